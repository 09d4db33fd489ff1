/** First element of a jump target [kind, parameter]. */
export enum LinkToType {
  ladder = 1,
  recharge = 2,
  recruit = 3,
  userinfo = 4,
  pve = 5,
  herospirit = 6,
  recruitCard = 7,
  guild = 8,
  shop = 9,
}

/** Features that open with the player level. */
export enum FunctionId {
  SIGN_IN = 1,
  QUEST = 2,
  ANNOUNCE = 3,
  ADVENTURE_PASS = 4,
  EVENTS = 5,
  GUIDE = 6,
  RECRUITMENT = 7,
  READINESS = 8,
  PERFECT_CODEX = 9,
  GUILD_HALL = 10,
  LEADERBOARD = 11,
  BAG = 12,
  MATCH = 13,
  ARENA = 14,
  ADVENTURE = 15,
  LADDER = 16,
  SHOP = 17,
  FIRST_CHARGE_BONUS = 18,
  WORKSHOP = 19,
  SEVEN_DAY_CHALLENGE = 20,
  FLASH_SALE = 21,
  DAILY_DEALS = 22,
  COMPENDIUM = 23,
  PUSH_NOTIFICATION_BUNDLE = 24,
  ZSL = 25,
  CAIQUAN = 26,
  RookieJourney = 27,
  KAIFU = 28,
  SAISHI = 20027,
}

/** Room errors that are answered by a window instead of a prompt line. */
export enum TableJoinErrCode {
  joinErrCode = 40057,
  joinErrCode2 = 40056,
  passwordErrCode = 30020,
  passwordErrCode2 = 40055,
}
