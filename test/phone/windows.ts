// With what the windows of the lobby are opened.
import { EcaType, ModeFilterType } from '#common/GameEnum'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { client, cmsg, gameconf } from '#schema/messages'
import { firstDesign } from '#test/openWindows/news'
import type { WindowKey } from '#ui/windows/WindowKeys'
import { WinMgr } from '#ui/windows/WinMgr'

/**
 * The ladder type that the season lookup shares with the rows for ladder tasks, ladder heroes and
 * the ladder deck, so that type and season match.
 */
const { LT1V1 } = gameconf.LadderType
/**
 * A function, since the rows call it inside their argument functions: the season is looked up when
 * those arguments are wanted, not when the module is loaded. Without a current season it answers
 * 0, so the windows get a number and not undefined.
 */
const season = () => ModeDataMgr.getCurrentLadderSeason(LT1V1)?.SeasonId ?? 0
/** The main skill of the second one takes two lines. */
const [thor, jadeEmperor] = [13, 15]
/**
 * Ids that the rows pass on. The trumpet serves twice for QUICKBUY: its item row gives the shop
 * item, and the id itself follows as the second argument. Without such a row the first argument
 * would be undefined.
 */
const [ring, trumpet, map] = [1000, 10011, 1]
/** The parameter of designed skills with the longest list. */
const namedCard = 19
/**
 * The hero of the first design. Rows that also pass a design id take it from `firstDesign()` too,
 * so hero and design belong together. The design must carry `hero_base_data`: the exclamation mark
 * checks nothing at run time, and reading the id would throw.
 */
export const votedHero = () => firstDesign().hero_base_data!.hero_id

/** The longest line that is no talk. */
function hearOfGuild(): void {
  // Renamed to the field of the message, so that it can go into the object below by its short
  // form.
  const { ChatMsgGuildInvite: msg_type } = gameconf.ChatMsgType
  const guild = { id: 6, name: '奥林匹斯之巅', level: 6 }
  const { ChatChannelWorld: channel } = gameconf.ChatChannelType
  // The line gets its length from the two names, the sender's and the guild's; shorter ones would
  // no longer test how it wraps.
  const chat_message = { channel, msg_type, sender: { user_id: 5, nickname: '世界树下' }, param: { guild } }
  // Goes straight into the client's own data, so no server has to send it.
  SocialDataMgr.instance.addChatMsg(new cmsg.CNotifyChatMessage({ chat_message }))
}

/** All others are looked at as drawn. */
export const windows: [key: WindowKey, ...args: unknown[]][] = [
  [WinMgr.QUEST],
  [WinMgr.newBieWin],
  [WinMgr.newbieHeroInfo, thor],
  [WinMgr.SIGNIN],
  [WinMgr.ACTIVITYCENTER],
  [WinMgr.ACTIVITYFIRSTCHARGE],
  [WinMgr.actKaifuWin],
  [WinMgr.ACTIVITYSEVENSHOP],
  [WinMgr.ACTIVITYSEVENSHOP, 2],
  [WinMgr.ZSLWin],
  [WinMgr.RewardTomorrowWin],
  [WinMgr.BATTLEPASS],
  [WinMgr.BPBuyLevelWin, 60],
  [WinMgr.BPAdvanceRewardWin, false],
  [WinMgr.BPBuyAdvanceWin],
  [WinMgr.HeroSpiritListWin],
  [WinMgr.HeroSpiritDetailWin, 1],
  [WinMgr.HeroSpiritReshapeWin, 7],
  [WinMgr.HeroSpiritRECRUIT],
  [WinMgr.SelectSpiritWin, map],
  [WinMgr.ExpeditionWin],
  [WinMgr.ExpeditionStartWin, 1],
  [WinMgr.TreasuryWin],
  [WinMgr.TreasuryIntroWin],
  [WinMgr.AdventureWin],
  [WinMgr.LandWin],
  [WinMgr.LandMapWin, map],
  [WinMgr.BAG],
  [WinMgr.USE_ITEM, () => [{ id: trumpet, count: 9 }]],
  [WinMgr.HEROBOOKWIN],
  [WinMgr.HEROBOOKINFOWIN, 1],
  [WinMgr.SKINBOOKWIN],
  [WinMgr.BOOKSKINDETAILWIN, 1, 10004001],
  [WinMgr.BOOKWIN],
  [WinMgr.ILLUSTRATEDBOOK],
  [WinMgr.HeroDetail, thor],
  [WinMgr.HeroDetail, jadeEmperor],
  [WinMgr.SkinDetail, 10013001],
  [WinMgr.HEROFULLSKIN, 10004101],
  [WinMgr.BuildDetail, ring],
  [WinMgr.BUILDWIN],
  [WinMgr.BuildRecommend, thor],
  [WinMgr.DeckModifyNameWin, '雷霆', 2],
  [WinMgr.SELECT_BUILD],
  [WinMgr.EditBuildWin, () => [UserDataMgr.deckData.commonDeck]],
  [WinMgr.HEROINFO, thor],
  [WinMgr.SOCIAL],
  [
    WinMgr.CHAT,
    () => {
      // Runs while the arguments are worked out, which has to be done before the window can be
      // given them, so the message is there when the chat is drawn. The empty list means that the
      // window itself gets no arguments.
      hearOfGuild()
      return []
    },
  ],
  [WinMgr.MAIL],
  [WinMgr.GuildWin],
  [WinMgr.MyGuildWin],
  [WinMgr.GuildLevel],
  [WinMgr.GuildSetting],
  [WinMgr.GuildMail],
  [WinMgr.GuildRank],
  [WinMgr.GuildShopPreview],
  [WinMgr.GuildModifyName],
  [WinMgr.GuildRoleSetWin, () => [UserDataMgr.guildData.memberDataList()[1]?.user_id]],
  [WinMgr.LADDERWIN, 0, 0, ModeFilterType.LADDER],
  [WinMgr.LADDERWIN, 0, 0, ModeFilterType.COMMMON],
  [WinMgr.LADDERWIN, ModeDataMgr.MODE_CAIQUAN],
  [WinMgr.LADDERWIN, 4],
  [WinMgr.LADDERWIN, 12, 1],
  [WinMgr.MODESELECTWIN, ModeFilterType.ACTIVITY],
  [WinMgr.LADDERTASKWIN, () => [LT1V1, season()]],
  [WinMgr.DeckWin, ModeDataMgr.LADDER_MODE_2V2],
  [WinMgr.LadderHeroWin, () => [LT1V1, season()]],
  [WinMgr.EditLadderDeckWin, () => [LT1V1, season(), { hero_id: thor, cards: [] }]],
  [WinMgr.editCompetitionDeckWin, 1, { hero_id: thor, cards: [] }],
  [WinMgr.LADDERINVITEWIN, ModeDataMgr.LADDER_MODE_2V2],
  [WinMgr.competitionRankWin],
  [WinMgr.competitionRuleWin],
  [WinMgr.competitionPromptWin, true],
  [WinMgr.ChallengeWin],
  [WinMgr.HelpWin, 3],
  [WinMgr.PUBCARD_WIN, 3],
  [WinMgr.BLOCKWIN],
  [WinMgr.ACCEPTFRIEND],
  [WinMgr.TRUMPETWIN],
  [WinMgr.USER],
  [WinMgr.USERLEVELWIN],
  [WinMgr.SETTING],
  [WinMgr.SETTING, 2],
  [WinMgr.GAMERECORD, 2],
  [WinMgr.GameReport, 900],
  [WinMgr.AnnounceWin],
  [WinMgr.RANK],
  [WinMgr.RANKReward],
  [WinMgr.SHOP],
  [WinMgr.shopCardPrefab],
  [WinMgr.RECHARGE],
  [WinMgr.RECHARGE, 2],
  [WinMgr.RECHARGE, 3],
  [WinMgr.RECRUIT],
  [WinMgr.RECRUITRATE, 1],
  [WinMgr.DRAWCARDPREVIEW, 1],
  [WinMgr.QUICKBUY, () => [ItemDataMgr.getItemDataById(trumpet)?.TargetShopItemId, trumpet]],
  [WinMgr.CREATE_TABLE],
  [WinMgr.TALBESEARCH],
  [WinMgr.GUIDEBOOK],
  [WinMgr.createRole],
  [WinMgr.WorkshopWin],
  [WinMgr.workhelpWin],
  [WinMgr.HeroDesignInfo, () => [votedHero()]],
  [WinMgr.HeroDesign, () => [votedHero()]],
  [WinMgr.AddEca, EcaType.Action],
  [WinMgr.SelectParam, namedCard, new client.WorkShopECAItemData()],
  [WinMgr.HeroVote],
  [WinMgr.HeroVotingInfo, () => [votedHero(), firstDesign().design_id]],
  [WinMgr.VoteScore, () => [votedHero(), 100, firstDesign().design_id]],
  [WinMgr.SelectMode, () => [[3, 7, 8], firstDesign().design_id, votedHero()]],
]
