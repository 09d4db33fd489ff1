/** Tags of shop goods; some are also tabs of the shop window. */
export enum ClientShopTagType {
  first = 1,
  minor = 2,
  recommend = 3,
  common = 4,
  special = 5,
  secKill = 6,
  new = 7,
  hot = 8,
  exclusiveIcon = 9,
  hidden = 10,
  buildCard = 11,
  buyAndUse = 12,
  gold = 13,
  diamond = 14,
  itemRes = 15,
  levels = 16,
  recharge = 17,
  battlePass = 18,
  zsl = 19,
  ClientShopTagTypeCardsGifts = 20,
  monthCard = 998,
  dailyspecial = 999,
}

/** Marks a purchase, so that the screen that made it knows the answer. */
export enum BuyParamType {
  buqian = 1,
  createGuild = 2,
  wsqzTicket = 3,
  wsqzShopItemUse = 4,
  unlockDeck = 5,
}

/** Kind of a VIP reward panel. */
export enum VipRewardType {
  Week = 0,
  Exclusive = 1,
  goto = 2,
  active = 3,
}

export enum GoldRecruitTab {
  Hero = 0,
  BuildCard = 1,
  Item = 2,
}
