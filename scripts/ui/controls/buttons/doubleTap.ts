/** Seconds in which a second tap belongs to the first. */
export const doubleTap = 0.3
