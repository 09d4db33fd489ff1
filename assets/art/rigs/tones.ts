// The colours of effects: each says one thing, everywhere.
export const tones = {
  white: 0xffffff,
  cream: 0xfff3cf,
  /** honour, choice, one's own turn */
  gold: 0xffc046,
  /** a blow */
  ember: 0xff7a3c,
  /** danger, an enemy as a target */
  red: 0xff3a50,
  /** magic */
  violet: 0xb26cff,
  /** protection */
  blue: 0x4ea2ff,
  /** skills */
  teal: 0x37dbd9,
  /** life */
  green: 0x4dffa0,
  /** what is over */
  ash: 0x8694b6,
  night: 0x0b1230,
  blood: 0x3a0a1c,
} as const
