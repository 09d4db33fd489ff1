/** On parchment, and how parchment looks once its task is done. */
export const ink = { dark: 0x4a2206, soft: 0x7a5a34, faded: 0xcfc8cc }
