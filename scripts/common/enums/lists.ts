/** Ownership filter of collection lists. */
export enum OwnFilterType {
  None = 0,
  New = 1,
  Own = 2,
  notOwn = 3,
}

/** Tab that lists a mode. */
export enum ModeFilterType {
  LADDER = 1,
  COMMMON = 2,
  ACTIVITY = 3,
}

/** Tabs of the public card window. */
export enum PubcardFilterType {
  BASE = 1,
  ATTRI = 2,
  EFFECT = 3,
}

/** Guild lists and tabs of the guild member view. */
export enum GuildListType {
  MEMBER = 1,
  APPLYLIST = 2,
  RECOMMON = 3,
  All = 4,
}

/** Direction of the guild member sort. */
export enum SortDirection {
  UP = 0,
  Down = 1,
}

/** Key of the guild member sort. */
export enum GuildSortType {
  RoleType = 0,
  State = 1,
}
