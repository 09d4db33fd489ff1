/*
 * Ties the path of a window to the arguments the window is opened with, almost wholly in types:
 * what remains at run time is a class of string constants. The literal types of those constants,
 * joined with the keys of the argument interface, form the set of accepted keys. From one key a
 * lookup type finds the tuple of arguments, or falls back to a loose array where none is declared.
 * The interface is open, so each window can add its tuple from its own file, and nothing here has
 * to import the window classes.
 */
import type { ConfirmBtnData, ConfirmToggleData } from './ConfirmBtnData'

/**
 * Null lets a caller pass over a button and still fill a later position, as in ['text', null,
 * null, true], where only showClose is set after the text.
 */
type Answer = ConfirmBtnData | null

/**
 * What each window is opened with. A window adds its own line in the file of its class:
 * declare module './WindowKeys' { interface WindowArgs { 'prefabs/win/...': Parameters<ItsClass['show']> } }
 */
export interface WindowArgs {
  /**
   * The order of this tuple is the contract, since its labels are only documentation to the
   * compiler. showClose and showTitle are both boolean, so swapping them still compiles; a new
   * argument belongs at the end and must be optional, or existing calls change meaning or stop
   * compiling.
   */
  confirmWin: [
    text: string,
    confirm?: Answer,
    cancel?: Answer,
    showClose?: boolean,
    showTitle?: boolean,
    toggle?: ConfirmToggleData | null,
    leftAlign?: boolean,
  ]
  /**
   * The fifth position is a title string here but the boolean showTitle in confirmWin, so an
   * argument list can't be moved from one to the other unchanged. Neither of these two keys has a
   * constant in the class; they count as window keys only because they are declared in this
   * interface.
   */
  privacysWin: [text: string, confirm?: Answer, cancel?: Answer, showClose?: boolean, title?: string]
}

/**
 * The type of the class itself, not of an instance, because the constants are static.
 */
type FixedKeys = typeof WindowKeys
/**
 * Indexing by the static names gives the union of their values, so the type holds
 * 'prefabs/win/getItem' and not 'GET_ITEM'. `prototype` has to be excluded: its type is the empty
 * instance type, which any string would satisfy, and misspelt keys would then compile. The second
 * half adds keys that exist only in WindowArgs, such as 'confirmWin'. Any other public static
 * member added to the class also lands in this union, so the class should hold nothing but keys.
 */
export type WindowKey = FixedKeys[Exclude<keyof FixedKeys, 'prototype'>] | keyof WindowArgs
/** Keys that nothing opens take anything. */
export type ArgsOf<Key extends WindowKey> = Key extends keyof WindowArgs ? WindowArgs[Key] : unknown[]

/** What windows are opened by: each key is the path of the window's prefab. Two pairs share one. */
export class WindowKeys {
  /**
   * `readonly` without a type annotation keeps the literal type 'prefabs/win/getItem'. If a single
   * constant were annotated as string, the whole WindowKey union would widen to string, and the
   * compiler would no longer reject an unknown path.
   */
  static readonly GET_ITEM = 'prefabs/win/getItem'
  static readonly ITEMPACK = 'prefabs/win/itemPackWin'
  static readonly QUICKBUY = 'prefabs/win/quickBuy'
  static readonly GAME_RESULT = 'prefabs/win/gameResult'
  static readonly CommonDeckWin = 'prefabs/win/commonDeckWin'
  static readonly NEWGET = 'prefabs/win/newGet'
  static readonly RECHARGE = 'prefabs/win/rechargeWin'
  /**
   * The last part begins with a capital here, unlike most of its neighbours. Paths are compared as
   * plain strings, so the case has to be kept, also in the key that a window declares in
   * WindowArgs.
   */
  static readonly HelpWin = 'prefabs/win/HelpWin'
  static readonly PUBCARD_WIN = 'prefabs/win/pubcardWin'
  static readonly ChestPreviewWin = 'prefabs/win/chestPreviewWin'
  static readonly AnnounceWin = 'prefabs/win/announceWin'
  static readonly ItemInfoWin = 'prefabs/win/ItemInfoWin'
  static readonly ZSLWin = 'prefabs/win/zslWin'
  static readonly ChallengeWin = 'prefabs/win/challengeWin'
  static readonly wegame = 'prefabs/win/wegameWin'

  static readonly ACTIVITYCENTER = 'prefabs/win/activity/activityCenterWin'
  static readonly ACTIVITYFIRSTCHARGE = 'prefabs/win/activity/actFirstChargeWin'
  /**
   * The constant speaks of a shop and the path of seven days. Arguments are looked up by the path,
   * so a WindowArgs entry has to be written with 'actSevenDayWin'.
   */
  static readonly ACTIVITYSEVENSHOP = 'prefabs/win/activity/actSevenDayWin'
  static readonly ACTIVITYTIGGER = 'prefabs/win/activity/actTiggerGiftWin'
  static readonly DeckIntroWin = 'prefabs/win/activity/deckIntroWin'
  static readonly RewardTomorrowWin = 'prefabs/win/activity/RewardTomorrowWin'
  static readonly actKaifuWin = 'prefabs/win/activity/actKaifuActiveWin'

  static readonly ARENA_UPGRADE = 'prefabs/win/arena/arenaUpgradeWin'
  static readonly ARENA_BUILD = 'prefabs/win/arena/arenaBuildWin'
  static readonly ArenaRewardWin = 'prefabs/win/arena/arenaRewardWin'

  static readonly BAG = 'prefabs/win/bag/bagWin'
  static readonly itemChooseGiftWin = 'prefabs/win/bag/itemChooseGiftWin'
  static readonly USE_ITEM = 'prefabs/win/bag/itemUseWin'

  static readonly Battle_selectCardWin = 'prefabs/win/battle/selectCardWindow'
  static readonly Battle_tmzsWin = 'prefabs/win/battle/tmzsWin'
  static readonly duelCardWin = 'prefabs/win/battle/duelCardWin'
  /**
   * This path is also the beginning of 'prefabs/win/battle/selectHeroWin2v2', so keys have to be
   * compared whole; a test with startsWith would take one for the other.
   */
  static readonly SELECTHEROWIN = 'prefabs/win/battle/selectHeroWin'
  static readonly SELECTHEROWIN2V2 = 'prefabs/win/battle/selectHeroWin2v2'
  static readonly SELECTHEROWINBest2V2 = 'prefabs/win/battle/selectHeroWinBest2v2'
  /**
   * The path has 'Best' in it although the constant doesn't, in contrast to the 2v2 pair above,
   * where one constant and one path have it and the others don't.
   */
  static readonly SELECTHEROWIN1V1 = 'prefabs/win/battle/selectHeroWinBest1v1'
  static readonly SELECTHERODECKWIN = 'prefabs/win/battle/selectheroDeckWin'
  static readonly BattlingInfoWin = 'prefabs/win/battle/battlingInfoWin'
  static readonly BattlingForceInfoWin = 'prefabs/win/battle/battlingforceInfoWin'
  /**
   * Holds the same string as BOSSINFOWin. Both names therefore mean one key at run time and share
   * one WindowArgs entry; a map or switch over keys can't tell them apart.
   */
  static readonly BOSSPUBCARD_WIN = 'prefabs/win/battle/bossInfoWin'
  static readonly MVP_WIN = 'prefabs/win/battle/mvpWin'
  static readonly FIGUREINFOWIN = 'prefabs/win/battle/figureInfoWin'
  static readonly BOSSINFOWin = 'prefabs/win/battle/bossInfoWin'
  static readonly HANDCARDINFOWIN = 'prefabs/win/battle/handcardInfoWin'
  static readonly ROLEINFOWIN = 'prefabs/win/battle/roleInfoWin'
  static readonly SelectSuitWin = 'prefabs/win/battle/selectSuitWin'
  static readonly ShowCardWin = 'prefabs/win/battle/showCardWin'
  static readonly surrenderWin = 'prefabs/win/battle/surrenderWin'

  /**
   * 'prefabs/win/battle' is a prefix of this folder as well, so picking out the battle windows by
   * path needs the closing slash: 'prefabs/win/battle/'.
   */
  static readonly BATTLEPASS = 'prefabs/win/battlepass/battlepassWin'
  static readonly BPBuyAdvanceWin = 'prefabs/win/battlepass/bpBuyAdvanceWin'
  static readonly BPAdvanceRewardWin = 'prefabs/win/battlepass/bpAdvanceRewardWin'
  static readonly BPBuyLevelWin = 'prefabs/win/battlepass/bpBuyLevelWin'

  static readonly BUILDWIN = 'prefabs/win/build/buildWin'
  static readonly EDITHEROWIN = 'prefabs/win/build/editHeroWin'
  /**
   * Holds the same string as EditBuildWin, so changing the path of one without the other would
   * split what is now a single key into two.
   */
  static readonly EDITCARDBUILDWIN = 'prefabs/win/build/editBuildWin'
  static readonly SELECT_BUILD = 'prefabs/win/build/selectBuildWin'
  /**
   * This path and the next have no 'Win' at the end, so the ending can't serve to recognise a
   * window key.
   */
  static readonly CARDINFO = 'prefabs/win/build/cardInfo'
  static readonly HEROINFO = 'prefabs/win/build/heroInfo'
  static readonly EditBuildWin = 'prefabs/win/build/editBuildWin'
  static readonly BuildRecommend = 'prefabs/win/build/buildRecommendWin'
  static readonly DeckModifyNameWin = 'prefabs/win/build/deckModifyNameWin'

  static readonly HEROBOOKWIN = 'prefabs/win/collectionbook/heroBookWin'
  static readonly HEROBOOKINFOWIN = 'prefabs/win/collectionbook/heroBookInfoWin'
  static readonly BOOKWIN = 'prefabs/win/collectionbook/bookWin'
  static readonly SKINBOOKWIN = 'prefabs/win/collectionbook/skinBookWin'
  static readonly BOOKSKINDETAILWIN = 'prefabs/win/collectionbook/bookSkinDetailInfoWin'

  static readonly createRole = 'prefabs/win/createrole/createroleWin'

  static readonly GUIDEPROMPTWIN = 'prefabs/win/guide/guidePromptWin'
  static readonly GuideDialogWin = 'prefabs/win/guide/guideDialogWin'
  static readonly GuideInfoWin = 'prefabs/win/guide/guideInfoWin'
  static readonly heroGuideInfoWin = 'prefabs/win/guide/heroGuideInfoWin'
  static readonly GUIDEBOOK = 'prefabs/win/guide/guideBookWin'

  static readonly GuildWin = 'prefabs/win/guild/guildWin'
  static readonly GuildJoinWin = 'prefabs/win/guild/guildJoinWin'
  static readonly MyGuildWin = 'prefabs/win/guild/myGuildWin'
  static readonly GuildCreaeWin = 'prefabs/win/guild/guildCreateWin'
  static readonly GuildRank = 'prefabs/win/guild/guildRankWin'
  static readonly GuildShopPreview = 'prefabs/win/guild/guildShopPreviewWin'
  static readonly GuildMail = 'prefabs/win/guild/guildWriteMailWin'
  static readonly GuildLevel = 'prefabs/win/guild/guildlevelWin'
  static readonly GuildSetting = 'prefabs/win/guild/guildSettingWin'
  static readonly GuildModifyName = 'prefabs/win/guild/guildModifyNameWin'
  static readonly GuildRoleSetWin = 'prefabs/win/guild/guildRoleRightWin'

  /**
   * The last part is just 'mainWin'; the folder is what identifies the window, so the full path
   * has to be kept wherever a key is stored or logged.
   */
  static readonly ILLUSTRATEDBOOK = 'prefabs/win/illustratedbook/mainWin'
  static readonly HEROFULLSKIN = 'prefabs/win/illustratedbook/heroFullSkinWin'
  /**
   * Differs from StoryWin further down only in case. The two lead to different prefabs, this one
   * to storySkinWin and the other to adventure/prefabs/storyWin, and both compile wherever a key
   * is accepted.
   */
  static readonly STORYWIN = 'prefabs/win/illustratedbook/storySkinWin'
  static readonly HeroDetail = 'prefabs/win/illustratedbook/heroDetailWin'
  static readonly SkinDetail = 'prefabs/win/illustratedbook/skinDetailWin'
  static readonly BuildDetail = 'prefabs/win/illustratedbook/buildcardDetailWin'
  static readonly dynamicCardAnimateWin = 'prefabs/win/illustratedbook/dynamicCardAnimateWin'
  static readonly HeroAnimateWin = 'prefabs/win/illustratedbook/heroAnimateWin'

  static readonly LADDERWIN = 'prefabs/win/ladder/ladderWin'
  static readonly MODESELECTWIN = 'prefabs/win/ladder/modeSelectWin'
  static readonly LADDERINVITEWIN = 'prefabs/win/ladder/ladderInviteWin'
  /**
   * Easy to mix up with CommonDeckWin, whose prefab lies directly in prefabs/win; this one belongs
   * to the ladder folder.
   */
  static readonly DeckWin = 'prefabs/win/ladder/ladderDecksWin'
  static readonly LADDERTASKWIN = 'prefabs/win/ladder/ladderTaskWin'
  static readonly LADDERUPGRADE = 'prefabs/win/ladder/ladderUpgradeWin'
  static readonly LadderHeroWin = 'prefabs/win/ladder/ladderHeroWin'
  static readonly GAMERECORD = 'prefabs/win/ladder/gameRecordWin'
  static readonly EditLadderDeckWin = 'prefabs/win/ladder/editLadderDeckWin'
  static readonly MatchReadyWin = 'prefabs/win/ladder/matchReadyWin'
  static readonly MatchStartInfoWin = 'prefabs/win/ladder/matchStartInfoWin'
  static readonly competitionPromptWin = 'prefabs/win/ladder/competitionPromptWin'
  static readonly competitionRuleWin = 'prefabs/win/ladder/competitionRuleWin'
  static readonly editCompetitionDeckWin = 'prefabs/win/ladder/editCompetitionDeckWin'
  static readonly competitionRankWin = 'prefabs/win/ladder/competitionRankWin'

  static readonly LogoWin = 'prefabs/win/login/logoWin'
  static readonly hotcheckWin = 'prefabs/win/login/hotcheckWin'
  static readonly homeWin = 'prefabs/win/login/homeWin'
  static readonly authenWin = 'prefabs/win/login/authLoginWin'
  static readonly LoginPhoneWin = 'prefabs/win/login/loginPhoneWin'
  static readonly bindDescWin = 'prefabs/win/login/bindDescWin'
  static readonly bindInfoWin = 'prefabs/win/login/bindInfoWin'
  static readonly steamBindWin = 'prefabs/win/login/steamBindWin'
  static readonly AgreePrivacyWin = 'prefabs/win/login/agreePrivacyWin'

  static readonly MAIL = 'prefabs/win/mail/mailWin'

  static readonly newBieWin = 'prefabs/win/newbie/newBieWin'
  static readonly newbieHeroInfo = 'prefabs/win/newbie/newBieHeroInfoWin'

  static readonly QUEST = 'prefabs/win/quest/questWin'

  static readonly RANK = 'prefabs/win/rank/rankWin'
  static readonly RANKReward = 'prefabs/win/rank/rankRewardWin'
  static readonly RankPveWin = 'prefabs/win/rank/rankPveDetailWin'

  static readonly vipGuildView = 'prefabs/win/recharge/vipGuildView'
  static readonly vipUpgradeWin = 'prefabs/win/recharge/vipUpgradeWin'
  static readonly rechargeChannelWin = 'prefabs/win/recharge/rechargeChannelWin'
  static readonly platformRechargingWin = 'prefabs/win/recharge/platformRechargingWin'

  static readonly RECRUIT = 'prefabs/win/recruit/recruitWin'
  static readonly RECRUITRATE = 'prefabs/win/recruit/recruitRateWin'
  /**
   * The three draw constants don't mirror their file names: this one leads to drawcardWin, the
   * next to drawcardItemWin, and DRAWCARDPREVIEW to recruitCardWin. Look up the path before adding
   * arguments for one of them.
   */
  static readonly GET_DRAWITEM = 'prefabs/win/recruit/drawcardWin'
  static readonly GET_GOLD_ITEM_DRAWITEM = 'prefabs/win/recruit/drawcardItemWin'
  static readonly DRAWCARDPREVIEW = 'prefabs/win/recruit/recruitCardWin'

  static readonly SETTING = 'prefabs/win/setting/gameSettingWin'
  static readonly GameReport = 'prefabs/win/setting/gameReportWin'

  static readonly SHOP = 'prefabs/win/shop/shopWin'
  static readonly shopCardPrefab = 'prefabs/win/shop/shopCardPrefabWin'

  static readonly SIGNIN = 'prefabs/win/signin/signinWin'

  static readonly BLOCKWIN = 'prefabs/win/social/mobie/blockWin'
  static readonly SEARCHWIN = 'prefabs/win/social/mobie/searchWin'
  static readonly ACCEPTFRIEND = 'prefabs/win/social/mobie/acceptWin'
  /**
   * The counterpart of FRIEND_WIN_PC, which has its own prefab in the pc folder. They are separate
   * keys, so arguments declared for one don't apply to the other.
   */
  static readonly SOCIAL = 'prefabs/win/social/mobie/friendWin'
  static readonly CHAT = 'prefabs/win/social/mobie/chatWin'
  static readonly TRUMPETWIN = 'prefabs/win/social/mobie/trumpetWin'

  static readonly FRIEND_WIN_PC = 'prefabs/win/social/pc/friendWinPC'

  static readonly CREATE_TABLE = 'prefabs/win/table/createTableWin'
  static readonly TABLE = 'prefabs/win/table/tableWin'
  static readonly TALBESETTING = 'prefabs/win/table/tableSettingWin'
  static readonly TALBESEARCH = 'prefabs/win/table/tableSearchWin'
  static readonly TALBEBEINVITE = 'prefabs/win/table/tableInviteWin'

  static readonly USER = 'prefabs/win/user/userInfoWin'
  static readonly BATTLE_DETAILINFO = 'prefabs/win/user/battleDetailinfoWin'
  static readonly USERLEVELWIN = 'prefabs/win/user/userLevelWin'
  static readonly levelUpgradeWin = 'prefabs/win/user/levelUpgradeWin'
  /**
   * The words are in another order in the path: levelFuncOpenWin leads to levelOpenFuncWin. A text
   * search for one doesn't find the other.
   */
  static readonly levelFuncOpenWin = 'prefabs/win/user/levelOpenFuncWin'

  /**
   * From here on the paths start with adventure/prefabs instead of prefabs/win, so code that
   * handles keys can't rely on one common beginning.
   */
  static readonly LandWin = 'adventure/prefabs/landWin'
  static readonly StoryWin = 'adventure/prefabs/storyWin'
  static readonly LandMapWin = 'adventure/prefabs/landMapWin'
  static readonly MapZoneWin = 'adventure/prefabs/mapZoneWin'
  static readonly WsqzBuildCardWin = 'adventure/prefabs/wsqzbuildcardWin'
  /**
   * This constant and the next say wsqz while their paths say event; WsqzBuildCardWin and
   * WsqzCardPromptWin keep wsqz in both. Renaming by search has to cover both words.
   */
  static readonly wsqzShopWin = 'adventure/prefabs/eventShopWin'
  static readonly wsqzExploerWin = 'adventure/prefabs/eventExploerWin'
  static readonly MapInfoWin = 'adventure/prefabs/mapInfoWin'
  static readonly USEITEMFORHEROWIN = 'adventure/prefabs/useItemForHeroWin'
  static readonly AdventureWin = 'adventure/prefabs/adventureWin'
  static readonly WsqzCardPromptWin = 'adventure/prefabs/wsqzCardPromptWin'
  static readonly SelectSpiritWin = 'adventure/prefabs/selectSpiritWin'

  /**
   * These sit one folder deeper, in herospirit, so the number of path parts also varies among the
   * adventure windows.
   */
  static readonly TreasuryWin = 'adventure/prefabs/herospirit/treasuryWin'
  static readonly TreasuryIntroWin = 'adventure/prefabs/herospirit/treasuryIntroWin'
  static readonly ExpeditionWin = 'adventure/prefabs/herospirit/expeditionWin'
  static readonly ExpeditionStartWin = 'adventure/prefabs/herospirit/expeditionStartWin'
  static readonly ExpeditionSpeedupWin = 'adventure/prefabs/herospirit/expeditionSpeedupWin'
  /**
   * The constant says List but the prefab is heroSpiritMainWin.
   */
  static readonly HeroSpiritListWin = 'adventure/prefabs/herospirit/heroSpiritMainWin'
  static readonly HeroSpiritDetailWin = 'adventure/prefabs/herospirit/heroSpiritDetailWin'
  static readonly HeroSpiritRECRUIT = 'adventure/prefabs/herospirit/heroSpiritRecruitWin'
  static readonly HeroSpiritReshapeWin = 'adventure/prefabs/herospirit/heroSpiritReshapeWin'
  static readonly HeroSpiritDisBanWin = 'adventure/prefabs/herospirit/heroSpiritDisBanWin'
  static readonly HeroSpiritDrawWin = 'adventure/prefabs/herospirit/heroSpiritDrawcardWin'
  static readonly HeroSpiritInfoWin = 'adventure/prefabs/herospirit/heroSpiritInfoWin'

  /**
   * A third root, workshop/prefabs, with its prefabs directly inside it.
   */
  static readonly WorkshopWin = 'workshop/prefabs/workshopWin'
  static readonly HeroDesign = 'workshop/prefabs/heroDesignWin'
  static readonly AddEca = 'workshop/prefabs/addEcaWin'
  static readonly SelectParam = 'workshop/prefabs/selectParamWin'
  static readonly HeroDesignInfo = 'workshop/prefabs/heroDesignInfoWin'
  static readonly HeroVote = 'workshop/prefabs/heroVoteWin'
  static readonly HeroVotingInfo = 'workshop/prefabs/heroVotingInfoWin'
  static readonly VoteScore = 'workshop/prefabs/voteScoreWin'
  static readonly SelectMode = 'workshop/prefabs/selectModeWin'
  static readonly workhelpWin = 'workshop/prefabs/workhelpWin'
}
