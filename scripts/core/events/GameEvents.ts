/*
 * Carries news between parts of the client that need not know each other: one side emits a name
 * with arguments, and the handlers subscribed to that name receive them. At run time a name is a
 * plain string, but its type records the arguments, so the compiler holds sender and listener to
 * the same list. All traffic goes through one shared emitter. Most names are constants; families
 * of events add a number to a base, and their own methods build the string so that both sides
 * arrive at the same one.
 */
import type { EcaType, WarningEvent } from '#common/GameEnum'
import type { ShopItemConfRow } from '#common/tables/rows'
import type { ShowItemData } from '#core/player/ShowItemData'
import { LastingEvents, type Node, type Point } from '#engine'
import type { client, cmsg, gamedef, logicmsg } from '#schema/messages'

/**
 * Only what a recommendation has to say, so an object without the other fields of a deck will do.
 */
type RecommendedDeck = Pick<gamedef.Deck, 'name' | 'hero_id' | 'cards'>

/**
 * Exists for the compiler alone: a declared constant produces no code, so no name has such a
 * property at run time. As the symbol is not exported, other modules cannot write the property
 * themselves and get their names from the function event.
 */
declare const carried: unique symbol

/** The name of an event that carries these arguments. */
export type GameEvent<Args extends unknown[] = []> = string & { readonly [carried]: Args }

/**
 * A tuple of whatever types fits unknown[], so this accepts each GameEvent and refuses a plain
 * string.
 */
export type AnyEvent = GameEvent<unknown[]>
/**
 * Reads the arguments back out of a name: for UPDATE_TABLE_LEAVE it gives [seat: number].
 */
export type ArgsOf<E extends AnyEvent> = E extends GameEvent<infer Args> ? Args : never

/**
 * Returns the string unchanged; the argument list is a promise to the compiler that nothing checks
 * at run time. Without a type argument the event carries nothing. Two names with the same string
 * are one event, even if their types differ.
 */
export const event = <Args extends unknown[] = []>(name: string) => name as GameEvent<Args>

/**
 * What the two numbers mean depends on the event; either may be missing, so a handler has to allow
 * for undefined.
 */
type Told = [a?: number, b?: number]

/** The event bus: carries what anybody in the client may want to hear. Below are the names, by topic. */
export class GameEvents {
  static readonly eventMgr = new LastingEvents()

  /**
   * The types of the handler's parameters follow from the event. A subscriber that passes a target
   * can later drop all its handlers at once with removeAll.
   */
  static on<E extends AnyEvent>(event: E, handler: (...args: ArgsOf<E>) => void, target?: unknown): void {
    GameEvents.eventMgr.on(event, handler, target)
  }

  /**
   * Needs the very handler that was given to on: an arrow function written again is another
   * object, even with the same body.
   */
  static off<E extends AnyEvent>(event: E, handler: (...args: ArgsOf<E>) => void, target?: unknown): void {
    GameEvents.eventMgr.off(event, handler, target)
  }

  static hasListner<E extends AnyEvent>(event: E, handler: (...args: ArgsOf<E>) => void, target?: unknown): boolean {
    return GameEvents.eventMgr.has(event, handler, target)
  }

  /**
   * Takes exactly the arguments in the type of the name: none for a bare event, while those marked
   * optional may be left out.
   */
  static emit<E extends AnyEvent>(event: E, ...args: ArgsOf<E>): void {
    GameEvents.eventMgr.emit(event, ...args)
  }

  /**
   * Ends the subscriptions made with this target, whichever events they were for, so an owner need
   * not keep a list of them.
   */
  static removeAll(target: unknown): void {
    GameEvents.eventMgr.offAll(target)
  }

  // Families of events: a base and a number. What they carry is as in Told

  static emitWarning(kind: WarningEvent, ...told: Told): void {
    // Adding the number leaves a plain string, which emit would refuse; event makes it a name
    // again. Kind 7 goes out as NOTIFY_WARNING_7.
    this.emit(event<Told>(GameEvents.NOTIFY_WARNING_ + kind), ...told)
  }

  /**
   * Hears this one kind only; a handler that depends on several has to subscribe for each of them.
   */
  static onWarning(kind: WarningEvent, handler: (...told: Told) => void, target?: unknown): void {
    this.on(event<Told>(GameEvents.NOTIFY_WARNING_ + kind), handler, target)
  }

  static offWarning(kind: WarningEvent, handler: (...told: Told) => void, target?: unknown): void {
    // The name is built anew, which works because equal strings are the same name.
    this.off(event<Told>(GameEvents.NOTIFY_WARNING_ + kind), handler, target)
  }

  /** The player's record was replaced. */
  static userInfo(index = 0): GameEvent<Told> {
    // The index is part of the name even when it is 0: userInfo() gives NOTIFY_USERINFO0, and a
    // listener to the base without a number would hear nothing.
    return event<Told>(GameEvents.NOTIFY_USERINFO + index)
  }

  /**
   * The first argument is the index, not news: emitUserInfo(5) goes to index 5 and tells nothing,
   * emitUserInfo(0, 5) tells 5 to the listeners of index 0.
   */
  static emitUserInfo(index = 0, ...told: Told): void {
    // In a static method `this` is the class it was called on, so these helpers must be called as
    // methods and not handed over as loose functions.
    this.emit(this.userInfo(index), ...told)
  }

  static listenUserInfo(index: number, handler: (...told: Told) => void, target?: unknown): void {
    this.on(this.userInfo(index), handler, target)
  }

  /** Any count of what the player has may be another one: of currencies, of items, and of those that ran out. */
  static listenOwned(handler: () => void, target?: unknown): void {
    // Covers index 0 of the player's record only. The three events carry different arguments, so
    // the handler takes none and has to read the stores. It may run several times for one change,
    // and removing it takes an off for each name or one removeAll. The constant tuple keeps the
    // type of each name; inside the loop `event` hides the function of that name.
    for (const event of [this.userInfo(), this.UPDATE_ITEM, this.DELETE_ITEM] as const) this.on(event, handler, target)
  }

  static emitClickFeedback(...told: Told): void {
    this.emit(GameEvents.CLICK_FEEDBACK, ...told)
  }

  static emitBannerItem(type: number, ...told: Told): void {
    // The base ends in an underscore, so type 3 becomes UPDATE_BANNERITEM_TYPE_3.
    this.emit(event<Told>(GameEvents.UPDATE_BANNERITEM_TYPE + type), ...told)
  }

  static onBannerItem(type: number, handler: (...told: Told) => void, target?: unknown): void {
    this.on(event<Told>(GameEvents.UPDATE_BANNERITEM_TYPE + type), handler, target)
  }

  static emitGuidePrompt(id: number): void {
    // The id lives in the name alone: 12 gives ACTIVATE_GUIDE_PROMPT_12, and the handler is told
    // nothing more.
    this.emit(event(GameEvents.ACTIVATE_GUIDE_PROMPT + id))
  }

  static onGuidePrompt(id: number, handler: () => void, target?: unknown): void {
    this.on(event(GameEvents.ACTIVATE_GUIDE_PROMPT + id), handler, target)
  }

  static emitGuide(step: number): void {
    // The step is in the name and in the argument as well: step 4 goes out as guide4 with 4, so
    // one handler can serve several steps and still tell them apart.
    this.emit(event<[step: number]>(`guide${step}`), step)
  }

  static onGuide(step: number, handler: (step: number) => void, target?: unknown): void {
    // No constant holds this base, so the literal has to stay the same as in emitGuide.
    this.on(event<[step: number]>(`guide${step}`), handler, target)
  }

  // Names, by topic. The values of a few differ: other names or suffixes rely on them

  // Clock, application and scene
  static readonly SECOND_TICK = event('SECOND_TICK')
  /**
   * The flag may be missing: GameDataListner sends the event bare. It sets GameCore.appIsHide
   * first, so a handler can read the state there.
   */
  static readonly NOTIFY_GAMEAPP_FOCUS_CHANGED = event<[isHidden?: boolean]>('NOTIFY_GAMEAPP_FOCUS_CHANGED')
  static readonly NOTIFY_RECONNECTINFO = event('NOTIFY_RECONNECTINFO')
  static readonly NOTIFY_BACK_LOBBYSCENE = event('NOTIFY_BACK_LOBBYSCENE')
  static readonly CANVANS_CLICK = event('CANVANS_CLICK')
  static readonly CLOSE_CHATEMOJI = event('CLOSE_CHATEMOJI')
  /** A window needs the room that the enlarged chat takes. */
  static readonly LOWER_CHAT = event('LOWER_CHAT')
  static readonly CLICK_FEEDBACK = event<Told>('CLICK_FEEDBACK')
  static readonly CHANGE_BG = event<[backgroundId: number]>('CHANGE_BG')
  static readonly UPDATE_SETTING = event('UPDATE_SETTING')
  static readonly UPDATE_SETTING_Operate = event('UPDATE_SETTING_Operate')

  // Login and host
  static readonly NOTIFY_NATIVE_ONTOKEN =
    event<[account: string, token: string, extra?: string | gamedef.AccountLoginType]>('NOTIFY_NATIVE_ONTOKEN')
  static readonly NOTIFY_PLATFORM_NAME = event<[name: string]>('NOTIFY_PLATFORM_NAME')

  /** The player wants to leave the app. */
  static readonly APP_EXIT = event('app_exit')

  // What opens or closes windows without the player's doing
  static readonly RECHARGE_WANTED = event<[row: ShopItemConfRow | null | undefined]>('RECHARGE_WANTED')
  static readonly VIP_LEVEL_ROSE = event('VIP_LEVEL_ROSE')
  static readonly TEAM_JOINED = event<[modeId: number, isBack: boolean]>('TEAM_JOINED')
  static readonly TABLE_JOINED = event('TABLE_JOINED')
  /** The windows of the table go; it stays open itself when the match goes on. */
  static readonly TABLE_LEFT = event<[staysOpen: boolean]>('TABLE_LEFT')
  /**
   * Covers invitations to a team and to a table; the handler has to tell the two notices apart.
   */
  static readonly INVITED = event<[invitation: cmsg.CNotifyTeamInvite | cmsg.CNotifyTableInvite]>('INVITED')
  /** Whether invitations in the chat can be followed has changed. */
  static readonly INVITATION_OVER = event('INVITATION_OVER')
  static readonly GUILD_LEFT = event<[why: gamedef.LeaveGuildReason]>('GUILD_LEFT')
  static readonly ITEM_NEEDS_HERO = event<[itemId: number, count: number]>('ITEM_NEEDS_HERO')

  // Player record and red dots
  /** Beginnings of names, no events: `userInfo` and `onWarning` add the number. */
  static readonly NOTIFY_USERINFO = 'NOTIFY_USERINFO'
  /**
   * Typed as a plain string, so on and emit refuse it until a number was added and event has made
   * a name of it.
   */
  static readonly NOTIFY_WARNING_ = 'NOTIFY_WARNING_'
  /**
   * The new level comes first: a rise from 9 to 10 is told as 10, 9.
   */
  static readonly NOTIFY_UPDATE_EXP = event<[level: number, oldLevel: number]>('NOTIFY_UPDATE_EXP')
  static readonly NOTIFY_EXP_BATTLEREWARD = event<[notice: cmsg.CNotifyUpdateExp]>('NOTIFY_EXP_BATTLEREWARD')
  static readonly NOTIFY_UPDATEVIPEXP = event('NOTIFY_UPDATEVIPEXP')
  static readonly UER_COUTER = event('UER_COUTER')
  static readonly NOTIFY_GAMERECORD = event('NOTIFY_GAMERECORD')
  static readonly NOTIFY_GAMERESULT_DATA = event('NOTIFY_GAMERESULT_DATA')
  static readonly NOTIFY_SIMPLE_INFO = event('NOTIFY_SIMPLE_INFO')

  // Items, rewards and draws
  static readonly GET_ITEM = event<[data: ShowItemData, queued?: boolean]>('GET_ITEM')
  /**
   * This and the next two carry the same type of notice, so the compiler does not notice when one
   * is used in place of another.
   */
  static readonly GET_DRAWCARD = event<[notice: cmsg.CNotifyGetItems]>('GET_DRAWCARD')
  static readonly GET_DRAWCARDSPIRIT = event<[notice: cmsg.CNotifyGetItems]>('GET_DRAWCARDSPIRIT')
  static readonly GET_DRAW_GOLD = event<[notice: cmsg.CNotifyGetItems]>('GET_DRAW_GOLD')
  static readonly DELETE_ITEM = event<[itemIds: number[]]>('DELETE_ITEM')
  static readonly UPDATE_ITEM = event<[isNew?: boolean]>('UPDATE_ITEM')
  static readonly UPDATE_ITEM_USE = event<[item: gamedef.Item]>('UPDATE_ITEM_USE')
  static readonly NOTIFY_BUYITEM = event('NOTIFY_BUYITEM')
  static readonly NOTIFY_GET_ITEM_CLOSED = event<[buildCardId: number]>('NOTIFY_GET_ITEM_CLOSED')
  /** The result of a draw closes. */
  static readonly DRAW_AGAINST = event<[again: boolean, isSingle?: boolean]>('DRAW_AGAINST')
  static readonly NOTIFY_RECRUIT_JUMP = event('NOTIFY_RECRUIT_JUMP')

  // Shop
  static readonly NOTIFY_DELETE_SHOP = event<[cell: Node]>('NOTIFY_DELETE_SHOP')
  static readonly UPDATE_SHOP_LIMIT_DATA = event<[limit?: gamedef.UserShopItemLimitData]>('UPDATE_SHOP_LIMIT_DATA')
  static readonly UPDATE_SHOP_RECORD_DATA = event('UPDATE_SHOP_RECORD_DATA')
  /**
   * The shop may be left out, so a handler has to cope with not knowing which one changed.
   */
  static readonly NOTIFY_UPDATE_PERSON_SHOP = event<[shopType?: number]>('NOTIFY_UPDATE_PERSON_SHOP')
  /** Buttons of the lobby that come and go are looked at anew. */
  static readonly NOTIFY_UPDATE_ACT_BTN = event<[shopType?: number]>('NOTIFY_UPDATE_ACT_BTN')

  // Quests, sign-in and battle pass
  static readonly UPDATE_REWARDED_QUEST = event<[questId: number]>('UPDATE_REWARDED_QUEST')
  /**
   * The flag speaks for the whole list, so quests that came and quests that went need an event
   * each.
   */
  static readonly NOTIFY_QUEST = event<[questIds: number[], removed: boolean]>('NOTIFY_QUEST')
  static readonly NOTIFY_QUESTDATA = event<[questId: number, isNew?: boolean]>('NOTIFY_QUESTDATA')
  /** How often its reward was taken, while the quest itself stays as it is. */
  static readonly REWARDED_COUNT_CHANGED = event<[questId: number]>('REWARDED_COUNT_CHANGED')
  /**
   * The ids in one event share one quest type; completed quests of two types take two events.
   */
  static readonly NOTIFY_QUESTCOMPLETE_DATA =
    event<[questType: number, questIds: number[]]>('NOTIFY_QUESTCOMPLETE_DATA')
  static readonly NOTIFY_SIGNINDATA = event<[consecutiveDays?: number, day?: number]>('NOTIFY_SIGNINDATA')
  static readonly NOTIFY_UPDATEBATTLEPASS = event<[claimedLevels?: Set<number>]>('NOTIFY_UPDATEBATTLEPASS')
  static readonly NOTIFY_HeroJourneyData = event('NOTIFY_HeroJourneyData')

  // Collection and decks
  static readonly BUILD_UPDATE_CARD =
    event<[cardId: number, isAdded: boolean, flight?: [scale: number, from: Point]]>('build_update')
  /**
   * The flag holds for the whole list. A single unknown deck is told as new, the same deck sent
   * again is not, and several decks at once are told as not new even if unknown.
   */
  static readonly NOTIFY_UPDATE_DECK = event<[decks: gamedef.Deck[], isNew: boolean]>('NOTIFY_UPDATE_DECK')
  static readonly REMOVE_DECK = event<[deckId: number]>('REMOVE_DECK')
  static readonly Notify_DECK_MAXCOUNT = event('Notify_DECK_MAXCOUNT')
  /**
   * Carries the skins when some arrive and nothing when some are deleted, so a handler without an
   * argument has to look at the store.
   */
  static readonly NOTIFY_UPDATESKIN = event<[skins?: gamedef.Skin[]]>('NOTIFY_UPDATESKIN')
  /**
   * Comes alike for a hero gained and a hero lost and does not say which: handlers read the heroes
   * anew.
   */
  static readonly NOTIFY_UPDATEHERO = event('NOTIFY_UPDATEHERO')
  static readonly NOTIFY_UPDATEBUILDCARD = event('NOTIFY_UPDATEBUILDCARD')
  static readonly NOTIFY_UPDATETITLE = event('NOTIFY_UPDATETITLE')
  static readonly SELECT_SKIN_CHANGED = event<[skinId: number]>('SELECT_SKIN_CHANGED')
  static readonly SELECT_SKIN_BTNCHANGE = event<[skinId: number]>('SELECT_SKIN_BTNCHANGE')
  /** An item of a list has another height now. */
  static readonly NOTIFY_RESIZE_LIST = event<[item?: Node]>('NOTIFY_RESIZE_LIST')
  static readonly NOTIFY_SELECT_BUILD = event<[deck: gamedef.Deck]>('NOTIFY_SELECT_BUILD')
  /**
   * The deck comes without an id, so a handler must use what it carries and cannot look it up
   * among the saved ones.
   */
  static readonly NOTIFY_RECOMMEND_CARD = event<[deck: RecommendedDeck]>('NOTIFY_RECOMMEND_CARD')
  static readonly UPDATE_SELECTHERO_DECK = event<[deckId: number]>('UPDATE_SELECTHERO_DECK')

  // Ladder, arena, teams, tables and spectators
  static readonly NOTIFY_UPDATE_LADDER = event<[ladderType: number, seasonId: number]>('NOTIFY_UPDATE_LADDER')
  /**
   * The ladder comes before the season here, while getLadderData takes the season first. Both are
   * numbers, so the compiler does not catch a swap.
   */
  static readonly NOTIFY_UPDATE_LADDER_DECK = event<[ladderType: number, seasonId: number]>('NOTIFY_UPDATE_LADDER_DECK')
  static readonly NOTIFY_PUNISH_DATA = event('NOTIFY_PUNISH_DATA')
  static readonly NOTIFY_LADDER_UPDATE = event('NOTIFY_LADDER_UPDATE')
  static readonly ARENA_DATA = event('ARENA_DATA')
  static readonly COMPETITION_DATA = event('COMPETITION_DATA')
  static readonly NOTIFY_CHALLENGE_DATA = event('NOTIFY_CHALLENGE_DATA')
  static readonly UPDATE_TEAM_DATA = event('UPDATE_TEAM_DATA')
  static readonly UPDATE_TABLE_DATA = event('UPDATE_TABLE_DATA')
  /**
   * The seat is the one that becomes free. It is also told when a player only moves: from seat 1
   * to 3 it carries 1, along with UPDATA_TABLE_CHANGE_SEAT.
   */
  static readonly UPDATE_TABLE_LEAVE = event<[seat: number]>('UPDATE_TABLE_LEAVE')
  static readonly NOTIFY_CURRENT_TABLE_LEAVE = event('NOTIFY_CURRENT_TABLE_LEAVE')
  static readonly UPDATE_TABLE_DESKINFO = event('UPDATE_TABLE_DESKINFO')
  static readonly UPDATE_TABLE_READY = event('UPDATE_TABLE_READY')
  static readonly UPDATA_TABLE_HOST = event<[notice: cmsg.CNotifyTableHost]>('UPDATA_TABLE_HOST')
  static readonly UPDATA_TABLE_SETTING = event<[notice: cmsg.CNotifyTableSetting]>('UPDATA_TABLE_SETTING')
  /**
   * A move is told in the form of a join, so a view can seat the player as it would a newcomer;
   * the seat he left comes through UPDATE_TABLE_LEAVE.
   */
  static readonly UPDATA_TABLE_CHANGE_SEAT = event<[join: cmsg.CNotifyTableOtherJoin]>('UPDATA_TABLE_CHANGE_SEAT')
  static readonly UPDATA_TABLE_LOCKSEAT = event<[notice: cmsg.CNotifyTableSeatStatus]>('UPDATA_TABLE_LOCKSEAT')
  static readonly UPDATA_TABLE_VIEW = event('UPDATA_TABLE_VIEW')
  /** The menu of this seat opens, all others close; 0 closes every one. */
  static readonly TABLEMENUCHANGE = event<[seat: number]>('TABLEMENUCHANGE')
  /**
   * False when the spectator sits down at the table he watched, true when the host removes him
   * from it.
   */
  static readonly UPDATE_SPECTATORINFO = event<[leavesTable?: boolean]>('UPDATE_SPECTATORINFO')
  static readonly UPDATE_SPECTTORLIST = event<[userId?: number, entered?: boolean]>('UPDATE_SPECTTORLIST')

  // Battle
  static readonly NOTIFY_UPDATE_BATTLE_ASK_INFO = event<[ask: logicmsg.CAskSelectHero]>('NOTIFY_UPDATE_BATTLE_ASK_INFO')
  /**
   * The result is optional, so a handler must be ready for an event without one.
   */
  static readonly NOTIFY_UPDATE_BATTLE1V1BANRESULTINFO = event<[banned?: logicmsg.CNotifyBanHeroResult.Data]>(
    'NOTIFY_UPDATE_BATTLE1V1BANRESULTINFO',
  )
  static readonly NOTIFY_UPDATE_BATTLE_ASK_BAN = event<[ask: logicmsg.CAskBanHero]>('NOTIFY_UPDATE_BATTLE_ASK_BAN')
  /** Who chooses his god now, for those who watch. */
  static readonly PICK_NEWS = event<[news: string]>('PICK_NEWS')
  /**
   * Three numbers in a row, in the order most, used, free: the compiler does not catch a mix-up.
   */
  static readonly NOTIFY_USE_TMZS =
    event<[most: number, used: number, free: number, unlimited: boolean]>('NOTIFY_USE_TMZS')

  // Social, chat and mail
  static readonly NOTIFY_UPDATESOCIALLIST = event<[kind?: number, rebuild?: boolean]>('NOTIFY_UPDATESOCIALLIST')
  static readonly NOTIFY_UPDATESTRANSLIST = event<[kind: number, userId: number]>('NOTIFY_UPDATESTRANSLIST')
  static readonly NOTIFY_UPDATARECENT = event('NOTIFY_UPDATARECENT')
  static readonly NOTIFY_UPDATAFINDFRIEND = event('NOTIFY_UPDATARECENT')
  static readonly UPDATESELECCHATTITEM = event<[partner: number]>('UPDATESELECCHATTITEM')
  /**
   * Separate from CHAT_MSG: the notice of a server stop arrives here and adds no line to the chat.
   */
  static readonly UPDATEMARQUEE = event<[notice: cmsg.CNotifyChatMessage]>('UPDATEMARQUEE')
  static readonly UPDATE_SEND_QUESTID = event<[userId: number]>('UPDATE_SEND_QUESTID')
  static readonly UPDATE_UPDATE_ONLINESTATUS = event('UPDATE_UPDATE_ONLINESTATUS')
  static readonly NOTIFY_UPADTEACCEPTLIST = event<[rebuild?: boolean]>('NOTIFY_UPADTEACCEPTLIST')
  /**
   * When somebody is removed who was both blocked and a friend, this comes before
   * NOTIFY_UPDATESOCIALLIST.
   */
  static readonly NOTIFY_UPADTEBLACKLIST = event<[rebuild?: boolean]>('NOTIFY_UPADTEBLACKLIST')
  static readonly NOTIFY_UPDATEPRIVATEMESSAGE = event('NOTIFY_UPDATEPRIVATEMESSAGE')
  static readonly NOTIFY_PC_SOCIALLIST = event<[rebuild: boolean]>('NOTIFY_PC_SOCIALLIST')
  static readonly UPDATEMOUSEVIEW = event('UPDATEMOUSEVIEW')
  /**
   * One event for one line. A notice about several drawn heroes is split up, so a handler may hear
   * it several times for a single message.
   */
  static readonly CHAT_MSG = event<[channel: number, partner: number, line: gamedef.ChatMessage]>('CHAT_MSG')
  /** The player is among others there now: what was said before is gone. */
  static readonly CHAT_CLEARED = event<[channel: number]>('CHAT_CLEARED')
  static readonly TRUMPET_MSG = event<[notice: cmsg.CNotifyChatMessage]>('TRUMPET_MSG')
  static readonly NOTIFY_UPDATEMAIL = event<[mailId: number, fresh?: number[]]>('NOTIFY_UPDATEMAIL')
  static readonly NOTIFY_DELETEMAIL = event<[mailId: number]>('NOTIFY_DELETEMAIL')
  static readonly NOTIFY_NEWMAIL = event('NOTIFY_NEWMAIL')

  // Guild
  static readonly NOTIFY_GUILD_MEMBER_INFO = event<[list: number, rebuild: boolean]>('NOTIFY_GUILD_MEMBER_INFO')
  static readonly NOTIFY_GUILD_INVITE_INFO = event('NOTIFY_GUILD_INVITE_INFO')
  static readonly NOTIFY_GUILD_BASEINFO = event('NOTIFY_GUILD_BASEINFO')
  static readonly NOTIFY_GUILD_SIGN = event('NOTIFY_GUILD_SIGN')
  static readonly NOTIFY_GUILD_INFO = event<[guildId: number]>('NOTIFY_GUILD_INFO')
  static readonly NOTIFY_GUILD_JIESAN = event('NOTIFY_GUILD_JIESAN')
  static readonly NOTIFY_USERGUILD_INFO = event('NOTIFY_USERGUILD_INFO')

  // Adventure and hero spirits
  static readonly NOTIFY_SPIRITDATA = event('NOTIFY_SPIRITDATA')
  static readonly NOTIFY_SPIRITPREVIEW = event('NOTIFY_SPIRITPREVIEW')
  static readonly NOTIFY_UPDATESPIRIT = event<[formerLevels: Record<number, number>]>('NOTIFY_UPDATESPIRIT')
  static readonly NOTIFY_UPDATETREASURY = event('NOTIFY_UPDATETREASURY')
  /** A spirit was reshaped into another. */
  static readonly NOTIFY_UPDATENEWSPIRIT =
    event<[spirit: gamedef.HeroSpirit, formerId: number]>('NOTIFY_UPDATENEWSPIRIT')
  static readonly NOTIFY_DELETESPIRIT = event<[spiritId: number]>('NOTIFY_DELETESPIRIT')
  static readonly NOTIFY_SPIRITQUEST_UPDATE = event('NOTIFY_SPIRITQUEST_UPDATE')
  static readonly NOTIFY_WSQZ_UPDATE_MAPINFO = event<[mapId: number]>('NOTIFY_WSQZ_UPDATE_MAPINFO')
  static readonly NOTIFY_WSQZ_SHOPITEMINFO = event('NOTIFY_SHOPITEMINFO')
  /**
   * The field of the notice may be empty, and NonNullable takes that case out: the sender has to
   * check it, and handlers can rely on the info being there.
   */
  static readonly NOTIFY_WSQZ_STAGEEVENT =
    event<[stageId: number, info: NonNullable<cmsg.CNotifyOGExpelUpdateEvent['info']>]>('NOTIFY_WSQZ_STAGEEVENT')
  static readonly NOTIFY_WSQZ_STAGEINFO = event('NOTIFY_WSQZ_STAGEINFO')
  static readonly WSQZ_START_BATTLE = event<[info: gamedef.OGExpelMapEventInfo]>('WSQZ_START_BATTLE')
  static readonly WSQZ_MAPZONE_Id = event<[zoneId: number]>('WSQZ_MAPZONE_Id')
  static readonly WSQZ_MAPHERO_BASEINFO = event<[hero: gamedef.OGExpelMapHero]>('WSQZ_MAPHERO_BASEINFO')
  static readonly WSQZ_GOTO_ZONE = event<[zone: gamedef.OGExpelMapZoneInfo]>('WSQZ_GOTO_ZONE')
  static readonly WSQZ_EVENT_REWARD = event('WSQZ_EVENT_REWARD')
  /** 0: no stage is meant any more. */
  static readonly NOTIFY_STORY_STAGEID = event<[stageId: number]>('NOTIFY_STORY_STAGEID')
  static readonly NOTIFY_STORY_Close = event('NOTIFY_STORY_Close')

  // Tutorial
  /** A step that has come, or a guide that is to begin. */
  static readonly ACTIVATE_GUIDE = event<[guideId: number, step?: number]>('ACTIVATE_GUIDE')
  static readonly INIT_BATTLE_GUIDE = event('INIT_BATTLE_GUIDE')
  static readonly NOTIFY_GUIDE_STEP_COMPLETE = event<[step: number]>('NOTIFY_GUIDE_STEP_COMPLETE')
  /**
   * A beginning like NOTIFY_WARNING_: emitGuidePrompt and onGuidePrompt add the id.
   */
  static readonly ACTIVATE_GUIDE_PROMPT = 'ACTIVATE_GUIDE_PROMPT_'

  // Workshop
  static readonly ADD_ECA = event<[optionId: number, type: EcaType, parentOptionId: number]>('ADD_ECA')
  static readonly UPDATE_ECA_PARAM = event<[part: client.WorkShopECAItemData]>('UPDATE_ECA_PARAM')
  static readonly WORKSHOP_CHANGED = event('WORKSHOP_CHANGED')
  /**
   * Another beginning, completed by emitBannerItem and onBannerItem with the type.
   */
  static readonly UPDATE_BANNERITEM_TYPE = 'UPDATE_BANNERITEM_TYPE_'

  // Voice lines
  static readonly DUBAUDIO_START = event<[name: string]>('DUBAUDIO_START')
  /**
   * Carries a name as DUBAUDIO_START does, by which a handler can tell the line it waits for from
   * another one.
   */
  static readonly DUBAUDIO_COMPETE = event<[name: string]>('DUBAUDIO_COMPETE')
}
