export enum QuestConditionTagType {
  tick = 1,
}

/** Activity that lists a quest. */
export enum ClientQuestTagType {
  KaiFu = 1,
  Limit = 2,
  XSDB = 3,
  ZXYL = 4,
  QuestCards = 5,
  QuestWegame = 6,
  QuestHeroRecruit = 7,
  QuestBuildCardRecruit = 8,
}
