/** Rank of an adventure stage. */
export enum StageIconType {
  NORMAL = 100,
  JINGYING = 101,
  BOSS = 102,
}

/** Tabs of the adventure map information. */
export enum MapInfoTab {
  ZONE_INFO = 0,
  ITEM_PVE = 1,
  ITEM = 2,
}

/** Whose portrait speaks in an adventure story. */
export enum AvatarType {
  hero = 1,
  spirit = 2,
  monster = 3,
}

/** How an adventure story is shown. */
export enum StoryType {
  narration = 1,
  drama = 2,
}

/** When an adventure story is shown. */
export enum StoryTimeType {
  none = 0,
  map = 1,
  zone = 2,
  firstBattle = 3,
  battle = 4,
  mapFinish = 5,
}
