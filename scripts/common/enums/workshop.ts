/** Part of a workshop rule. */
export enum EcaType {
  None = 0,
  Event = 1,
  Condition = 2,
  Action = 3,
}

/** Kind of a spell of a designed hero. */
export enum HeroSpellType {
  Active = 1,
  Lock = 2,
  Trigger = 3,
  ActiveLimit = 4,
  LockLimit = 5,
  TriggerLimit = 6,
}

/** Workshop scores shown in the banner bar. */
export enum BannerItemType {
  workshopScoreDesign = 1,
  workshopScoreVip = 2,
}
