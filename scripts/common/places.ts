import { gameconf } from '#schema/messages'
import { FunctionId, LinkToType } from './GameEnum'
import { UserConfMgr } from './tables/UserConfMgr'

const { ADVENTURE, ADVENTURE_PASS, GUILD_HALL, LADDER, RECRUITMENT, SHOP, SIGN_IN, WORKSHOP } = FunctionId
const { ItemType, QuestConditionType, QuestType } = gameconf
/** The arena lies behind it. */
const { ENTRY_ACTIVITY } = UserConfMgr

/** The ids of features, and of entries in the lobby, with which their opening levels are found. */
type Places = Readonly<Record<number, number | undefined>>

/** Where things are of use. Those of the whole game are not here, and tickets for recruits may gather from the start. */
export const placeOfItem: Places = {
  [ItemType.ITRefineStone]: ADVENTURE,
  [ItemType.ITOGExpelTicket]: ADVENTURE,
  [ItemType.ITOGExpelMapItem]: ADVENTURE,
  [ItemType.ITCardHeroSpirit]: ADVENTURE,
  [ItemType.ITHeroSpirit]: ADVENTURE,
  [ItemType.ITHeroSpiritExp]: ADVENTURE,
  [ItemType.ITHeroSpiritQuestSpeedUp]: ADVENTURE,
  [ItemType.ITHeroSpiritTicket]: ADVENTURE,
  [ItemType.ITHeroSpiritQuestRefresh]: ADVENTURE,
  [ItemType.ITHeroSpiritReshape]: ADVENTURE,
  [ItemType.ITBattlePassCoin]: ADVENTURE_PASS,
  [ItemType.ITBattlePassAdvance]: ADVENTURE_PASS,
  [ItemType.ITTicket]: ENTRY_ACTIVITY,
  [ItemType.ITArenaHeroRefresh]: ENTRY_ACTIVITY,
  [ItemType.ITLadderScoreProtect]: LADDER,
  [ItemType.ITLadderQuestRefresh]: LADDER,
  [ItemType.ITGuildCreate]: GUILD_HALL,
  [ItemType.ITGuildEmblem]: GUILD_HALL,
  [ItemType.ITGuildFlag]: GUILD_HALL,
  [ItemType.ITGuildExp]: GUILD_HALL,
  [ItemType.ITZhanGong]: GUILD_HALL,
  [ItemType.ITGuildMailTicket]: GUILD_HALL,
  [ItemType.ITGuildActiveScore]: GUILD_HALL,
  [ItemType.ITChangeGuildName]: GUILD_HALL,
  [ItemType.ITZhanGongShopRefresh]: GUILD_HALL,
  [ItemType.ITGuildDailyQuestRefresh]: GUILD_HALL,
  [ItemType.ITGuildZhaoMuLing]: GUILD_HALL,
  [ItemType.ITSignIn]: SIGN_IN,
  [ItemType.ITWorkshopVoteScore]: WORKSHOP,
}

/** Where the player does what a task asks for. */
export const placeOfCondition: Places = {
  [QuestConditionType.QCTShopBuy]: SHOP,
  [QuestConditionType.QCTShopBuyAny]: SHOP,
  [QuestConditionType.QCTDrawSkin]: RECRUITMENT,
  [QuestConditionType.QCTDrawHero]: RECRUITMENT,
  [QuestConditionType.QCTDrawBuildCard]: RECRUITMENT,
  [QuestConditionType.QCTRecruitTimes]: RECRUITMENT,
  [QuestConditionType.QCTInGuild]: GUILD_HALL,
  [QuestConditionType.QCTLadderRank]: LADDER,
  [QuestConditionType.QCTArenaWinCount]: ENTRY_ACTIVITY,
  [QuestConditionType.QCTHeroSpiritQuestStart]: ADVENTURE,
  [QuestConditionType.QCTHeroSpiritTreasuryReward]: ADVENTURE,
  [QuestConditionType.QCTOGExpelPass]: ADVENTURE,
  [QuestConditionType.QCTOGExpelNotPass]: ADVENTURE,
  [QuestConditionType.QCTHaveSpirit]: ADVENTURE,
  [QuestConditionType.QCTHaveSpiritCount]: ADVENTURE,
  [QuestConditionType.QCTRecruitSpirit]: ADVENTURE,
}

/** Where whole families of tasks are read. What is done before the others are read counts for them. */
export const placeOfQuest: Places = {
  [QuestType.QTBattlePass]: ADVENTURE_PASS,
  [QuestType.QTBattlePassWeek]: ADVENTURE_PASS,
  [QuestType.QTGuildDaily]: GUILD_HALL,
}

export const placeOfLink: Places = {
  [LinkToType.recruit]: RECRUITMENT,
  [LinkToType.recruitCard]: RECRUITMENT,
  [LinkToType.pve]: ADVENTURE,
  [LinkToType.herospirit]: ADVENTURE,
  [LinkToType.guild]: GUILD_HALL,
  [LinkToType.shop]: SHOP,
}
