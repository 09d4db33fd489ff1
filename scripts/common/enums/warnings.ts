/** Red-dot kinds. */
export enum WarningEvent {
  None = 0,
  quest_win_lobby = 1,
  item = 2,
  signin = 3,
  recruit = 4,
  heroSpiritRecruit = 5,
  illustrated = 6,
  spiritData = 7,
  mail = 8,
  friend = 9,
  message = 10,
  privatemessage = 11,
  privateOthermessage = 12,
  vipReward = 13,
  ladderTotal = 14,
  ladderReward = 15,
  ladderTask = 16,
  actWeekCard = 17,
  actMonthCard = 18,
  sevenDay = 19,
  sevenDayReward = 20,
  pbpass = 21,
  pbPassWeek = 22,
  pbPassSeason = 23,
  avatar = 24,
  announce = 25,
  shopDailySign = 26,
  firstCharge = 27,
  newBielevel = 28,
  kaifu = 29,
  /** The week card or the month card. */
  dailyCards = 30,
  /** The deck for whoever comes back on the next day. */
  rewardTomorrow = 31,
  /** Somebody asks to join the guild. */
  guild = 32,
  wsqz_new_get_card = 1000,
}

/** State of a badge. */
export enum WarningType {
  None = 0,
  Warning = 1,
  New = 2,
}
