/** Kind of a hero voice line. */
export enum DubType {
  none = 0,
  start = 1,
  atk = 2,
  dead = 3,
  spell = 4,
  card = 5,
}

/** Tabs of the hero animation window. */
export enum HeroAnimateType {
  Start = 1,
  Atk = 2,
  Hurt = 3,
  Spell = 4,
}

/** Success band of a spirit expedition; suffix of its picture. */
export enum SpiritQuestRateType {
  Low = 1,
  Medium = 2,
  High = 3,
  Perfect = 4,
}
