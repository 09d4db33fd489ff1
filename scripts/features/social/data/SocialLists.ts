/*
 * Keeps players in one map per kind of list, by user id, with two sets of ids beside them for new
 * requests and for whom the player has asked. Additions run through `file`, which changes a known
 * entry in place or builds one of the class its list needs. The subclass brings in changes of
 * group through `hearRequest`, `block` and `befriend`; the `notifyUpdate` methods touch just those
 * who are listed already and then emit events. The same player may have separate entries in
 * several maps, so an update has to reach each of them.
 */
import { WarningEvent } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gamedef } from '#schema/messages'
import { FriendAcceptData, FriendBlackData, FriendData } from './FriendData'

/**
 * `All` has no map behind it: it goes along with events, and asking for its entries gives an empty
 * array.
 */
export enum SocialDataType {
  Friend = 0,
  Recent = 1,
  Stranger = 2,
  StrangerRecommon = 3,
  Nearby = 4,
  Black = 5,
  /** Requests that wait for an answer. */
  Accept = 6,
  All = 7,
}

const { Friend, Recent, Stranger, StrangerRecommon, Nearby, Black, Accept, All } = SocialDataType
const { USER_GAME_STATUS_OFFLINE, USER_GAME_STATUS_IN_GAME, USER_GAME_STATUS_FREE } = gamedef.UserGameStatus

/**
 * Lower sorts earlier. An unknown status ranks 2, together with offline.
 */
const rank = ({ onlineInfo }: FriendData) => {
  if (onlineInfo === USER_GAME_STATUS_FREE) return 0
  return onlineInfo === USER_GAME_STATUS_IN_GAME ? 1 : 2
}

/** Entries of lists that are no players to meet */
const entryTypes = new Map<SocialDataType, typeof FriendData>([
  [Accept, FriendAcceptData],
  [Black, FriendBlackData],
])

/**
 * Null where just the id is known, as when a stranger writes for the first time.
 */
type Info = Partial<gamedef.FriendUserInfo> | null
type Status = gamedef.UserGameStatus | undefined
/** Leaves the status of whoever is listed already as it is. */
const keptStatus = -1

/** Friends, strangers, whom the player blocked, and who asks for his friendship. */
export class SocialLists {
  private readonly _friendMap = new Map<number, FriendData>()
  private readonly _recentMap = new Map<number, FriendData>()
  private readonly _stranger = new Map<number, FriendData>()
  private readonly _strangerRecommonMap = new Map<number, FriendData>()
  private readonly _nearbyMap = new Map<number, FriendData>()
  private readonly _blackMap = new Map<number, FriendData>()
  private readonly _acceptMap = new Map<number, FriendData>()
  /**
   * Holds the very maps of the fields above, so these are emptied in place and not replaced; a new
   * map in a field would leave this one pointing at the old.
   */
  private readonly lists = new Map([
    [Friend, this._friendMap],
    [Recent, this._recentMap],
    [Stranger, this._stranger],
    [StrangerRecommon, this._strangerRecommonMap],
    [Nearby, this._nearbyMap],
    [Black, this._blackMap],
    [Accept, this._acceptMap],
  ])
  /**
   * Requests not looked at yet, a subset by id and apart from `_acceptMap`, which keeps them until
   * they are removed.
   */
  private readonly _newAcceptFriend = new Set<number>()
  private readonly _sendAddFriend = new Set<number>()

  /**
   * The `!` does not hold for `All`, so methods that take a type from outside look it up by
   * `getTypeMap` or `lists.get` first.
   */
  private list(type: SocialDataType): Map<number, FriendData> {
    return this.lists.get(type)!
  }

  /** Lists of players only, not who asks or is blocked. */
  getTypeMap(type: SocialDataType): ReadonlyMap<number, FriendData> | undefined {
    return entryTypes.has(type) ? undefined : this.lists.get(type)
  }

  /**
   * Does nothing for `Black`, `Accept` and `All`, as `getTypeMap` has no map for them; the first
   * two have methods of their own below.
   */
  updateSocialDataByID(userId: number, info: Info, status: Status, type = Friend): void {
    if (!this.getTypeMap(type)) return
    const isNew = this.file(userId, info, status, type)
    // Asked once, when the stranger is first filed; further lines from him find him known. The
    // answer comes to `updateStrangerInfo`.
    if (isNew && type === Stranger && !info) WebSocketMgr.instance.ReqUserSimpleInfo(userId)
  }

  /**
   * Changes the blacklist alone; `block` also takes him out of the lists of strangers.
   */
  updateBlackData(userId: number, info: Info, status: Status | typeof keptStatus): void {
    this.file(userId, info, status, Black)
  }

  /**
   * Does not mark the request as new, which `hearRequest` does.
   */
  updateAcceptData(userId: number, info: Info, status: Status | typeof keptStatus): void {
    this.file(userId, info, status, Accept)
  }

  /** Whether he was not in the list yet. */
  private file(userId: number, info: Info, status: Status | typeof keptStatus, type: SocialDataType): boolean {
    const known = this.list(type).get(userId)
    if (known) {
      // Undefined is not `keptStatus`: it overwrites the status that was known.
      if (status !== keptStatus) known.onlineInfo = status
      known.updateInfo(info)
      return false
    }
    const Entry = entryTypes.get(type) ?? FriendData
    // -1 is no real status and must not get into an entry, so a new one starts with undefined
    // instead.
    this.list(type).set(userId, new Entry(userId, info, status === keptStatus ? undefined : status, type === Friend))
    return true
  }

  /**
   * Also forgets that the player asked him, so `hasAdded` turns false. If he is not in that list,
   * nothing changes, not even that mark.
   */
  removeSocialData(userId: number, type = Friend): FriendData | undefined {
    const entry = this.lists.get(type)?.get(userId)
    if (!entry) return undefined
    this.list(type).delete(userId)
    this.removeAddedFriend(userId)
    return entry
  }

  removeblack(userId: number): FriendData | undefined {
    return this.removeSocialData(userId, Black)
  }

  removeAccept(userId: number): FriendData | undefined {
    // `delete` is true just while the request was still new, so answering one already seen raises
    // no warning.
    if (this._newAcceptFriend.delete(userId)) GameCore.emitWarning(WarningEvent.friend)
    return this.removeSocialData(userId, Accept)
  }

  /**
   * Empties the proposals; strangers who talk with the player stay in `_stranger`.
   */
  clearStrangerMap(): void {
    this._strangerRecommonMap.clear()
  }

  /**
   * Works on a copy, so sorting leaves the map alone; unsorted entries come in the order they were
   * added.
   */
  getSocialDataArr(type = Friend, sorted = true): FriendData[] {
    const entries = [...(this.getTypeMap(type)?.values() ?? [])]
    return sorted ? this.sortOnline(entries) : entries
  }

  /** The free ones first, then those in a game, then who left last. */
  sortOnline(entries: FriendData[]): FriendData[] {
    const left = ({ userInfo }: FriendData) => userInfo.last_offline_time
    // Sorts the given array itself. Of two with rank 2 who left at 100 and 200, the difference
    // puts 200 first; with rank 0 or 1 equals keep their order.
    return entries.sort((a, b) => rank(a) - rank(b) || (rank(a) === 2 ? left(b) - left(a) : 0))
  }

  getBlackListDataArr(): FriendData[] {
    return this.sortOnline([...this._blackMap.values()])
  }

  getAcceptListDataArr(): FriendData[] {
    return this.sortOnline([...this._acceptMap.values()])
  }

  /**
   * Counts whoever is not offline, those in a game too. `isSorted` relies on the order of
   * `sortOnline`: free, in game, offline, offline gives index 2, hence 2; with nobody offline, -1
   * turns into the full length.
   */
  getSocialOnlineFreeCount(entries: readonly FriendData[], isSorted = true): number {
    const isOffline = ({ onlineInfo }: FriendData) => onlineInfo === USER_GAME_STATUS_OFFLINE
    const firstOffline = entries.findIndex(isOffline)
    if (isSorted) return firstOffline < 0 ? entries.length : firstOffline
    return entries.filter(entry => !isOffline(entry)).length
  }

  getSocialData(userId: number): FriendData | undefined {
    // The first hit wins, so a friend's entry comes before his recent one. Blocked players and
    // requests are not searched.
    for (const type of [Friend, Recent, Stranger, StrangerRecommon, Nearby]) {
      const entry = this.list(type).get(userId)
      if (entry) return entry
    }
    return undefined
  }

  getSocialDataByType(userId: number, type = Friend): FriendData | undefined {
    return this.getTypeMap(type)?.get(userId)
  }

  isFriend(userId: number): boolean {
    return this._friendMap.has(userId)
  }

  isBlackUser(userId: number): boolean {
    return this._blackMap.has(userId)
  }

  hasRecentID(userId: number): boolean {
    return this._recentMap.has(userId)
  }

  /** Only of friends the server tells what they do. */
  updateRecordList(): void {
    for (const { user_info: user } of TableDataMgr.instance.recentlyUserInfo) {
      if (!user) continue
      // Whoever is no friend, or a friend of unknown status, is filed as offline.
      const status = this._friendMap.get(user.user_id)?.onlineInfo ?? USER_GAME_STATUS_OFFLINE
      this.updateSocialDataByID(user.user_id, user, status, Recent)
    }
  }

  /** Who was blocked is no stranger to talk to any more. */
  protected block(userId: number, info: Info, status: Status): void {
    this.updateBlackData(userId, info, status)
    this._stranger.delete(userId)
    this._strangerRecommonMap.delete(userId)
  }

  protected befriend(userId: number, info: Info, status: Status): void {
    this.updateSocialDataByID(userId, info, status)
    // The recent list has its own entry for him. The check keeps a new friend from being added to
    // it.
    if (this.hasRecentID(userId)) this.updateSocialDataByID(userId, info, status, Recent)
    // Unread lines are counted by the list a partner is in; left here, he would count among
    // friends and strangers alike.
    this._stranger.delete(userId)
  }

  /** What the server tells again after every login. */
  protected forgetTold(): void {
    // Runs at each logout; what `forgetMet` empties goes only when the player himself is
    // forgotten.
    for (const list of [this._friendMap, this._nearbyMap, this._blackMap, this._acceptMap]) list.clear()
    this._newAcceptFriend.clear()
    this._sendAddFriend.clear()
  }

  /** Those whom only this game has met. */
  protected forgetMet(): void {
    for (const list of [this._recentMap, this._stranger, this._strangerRecommonMap]) list.clear()
  }

  // Requests for friendship

  protected hearRequest(userId: number, info: Info, status: Status): void {
    this.updateAcceptData(userId, info, status)
    // A set, so a repeated request counts once; one already seen becomes new again.
    this._newAcceptFriend.add(userId)
  }

  /**
   * Whether a request is new, not whether one waits: after `clearAcceptFriendFlag` it is false
   * with the list still full.
   */
  get isAcceptFriend(): boolean {
    return this._newAcceptFriend.size > 0
  }

  clearAcceptFriendFlag(): void {
    this._newAcceptFriend.clear()
  }

  /**
   * Just notes the id; sending the request is up to the caller.
   */
  setAddedFriend(userId: number): void {
    this._sendAddFriend.add(userId)
  }

  hasAdded(userId: number): boolean {
    return this._sendAddFriend.has(userId)
  }

  removeAddedFriend(userId: number): void {
    this._sendAddFriend.delete(userId)
  }

  removeAddedAll(): void {
    this._sendAddFriend.clear()
  }

  // What the server tells of them

  notifyUpdateData({ datas }: cmsg.CNotifyUpdateFriendUserInfo): void {
    for (const { user_id, user_base_info: info } of datas) {
      this.updateKnown(user_id, entry => {
        // Without info the status becomes undefined.
        entry.onlineInfo = info?.user_status
        entry.updateInfo(info)
      })
    }
    GameCore.emit(GameCore.NOTIFY_UPDATESOCIALLIST, All, false)
  }

  notifyUpdateGameStatusData({ datas }: cmsg.CNotifyUpdateFriendGameStatus): void {
    for (const { user_id, user_status, last_offline_time, mode_id, table_id } of datas) {
      const isFriend = this.updateKnown(user_id, entry => {
        entry.onlineInfo = user_status
        entry.updateInfo({ last_offline_time, mode_id, table_id })
      })
      // One event for each friend in the notice, sent without a type, before the common one after
      // the loop.
      if (isFriend) GameCore.emit(GameCore.NOTIFY_UPDATESOCIALLIST)
    }
    GameCore.emit(GameCore.NOTIFY_UPDATESOCIALLIST, All, false)
  }

  /** Whether he is a friend. */
  private updateKnown(userId: number, update: (entry: FriendData) => void): boolean {
    // `update` runs once for each of these lists that has him, so it must bear repeating. Null
    // marks lists whose event the callers emit themselves; strangers, proposals and nearby players
    // are not reached.
    const events: [SocialDataType, typeof GameCore.NOTIFY_UPADTEBLACKLIST | null][] = [
      [Friend, null],
      [Recent, null],
      [Black, GameCore.NOTIFY_UPADTEBLACKLIST],
      [Accept, GameCore.NOTIFY_UPADTEACCEPTLIST],
    ]
    for (const [type, event] of events) {
      const entry = this.list(type).get(userId)
      if (!entry) continue
      update(entry)
      if (event) GameCore.emit(event)
    }
    return this.isFriend(userId)
  }

  updateStrangerInfo({ info, user_status }: cmsg.CRespUserSimpleInfo): void {
    // An answer that comes after he was befriended or blocked finds no entry and is dropped.
    const entry = info && this._stranger.get(info.user_id)
    if (!entry) return
    entry.updateInfo(info)
    entry.onlineInfo = user_status
    GameCore.emit(GameCore.NOTIFY_UPDATESTRANSLIST, Stranger, info.user_id)
  }
}
