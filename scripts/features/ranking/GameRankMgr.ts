import { words_ch } from '#common/texts/words_ch'
import { event } from '#core/events/GameEvents'
import { GameCore } from '#core/GameCore'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg, gamedef } from '#schema/messages'

/** `param1` is a land, a map or a tournament. */
export type ListId = [listType: number, ladderType?: number | null, param1?: number]

/** Lists of the best players. The server makes them anew from time to time; until then they are asked for once. */
export class GameRankMgr {
  /** A list that was asked for is there, or will not come. */
  static readonly CHANGED = event('RANKING_CHANGED')
  private static inst: GameRankMgr | null = null
  private readonly lists = new Map<number, cmsg.CRespRankList>()
  /** Lists that were asked for and are not there yet. */
  private readonly asked = new Map<number, ListId>()
  /** Where the player himself stands. */
  private readonly places = new Map<number, gamedef.UserRankData | null>()
  private readonly askedPlaces = new Map<number, ListId>()
  /** By their map, the one that was looked at last. */
  private readonly bestRuns = new Map<number, cmsg.CRespUserOGExpelMapBestFinishInfo>()

  static get instance(): GameRankMgr {
    GameRankMgr.inst ??= new GameRankMgr()
    return GameRankMgr.inst
  }

  private constructor() {
    GameCore.clearsAtLogout(this)
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, this.askAgain, this)
  }

  getKey(...[listType, ladderType = 0, param1 = 0]: ListId): number {
    return 1000 * listType + 100 * (ladderType ?? 0) + param1
  }

  /** Asks for a list that is missing or too old, unless it is on its way. What is there can be shown meanwhile. */
  request(...list: ListId): void {
    const key = this.getKey(...list)
    if (this.asked.has(key) || !this.rankDataIsDirty(...list)) return
    this.asked.set(key, list)
    WebSocketMgr.instance.ReqGameRank(...list)
  }

  /** It is on its way. */
  isAsked(...list: ListId): boolean {
    return this.asked.has(this.getKey(...list))
  }

  /** Answers were lost with the line. */
  private askAgain(): void {
    for (const [key, list] of this.asked) {
      this.lists.delete(key)
      WebSocketMgr.instance.ReqGameRank(...list)
    }
    for (const list of this.askedPlaces.values()) this.requestOwn(...list)
  }

  /** The player may stand where no list reaches; `CHANGED` follows. */
  requestOwn(...list: ListId): void {
    const [listType, ladderType, param1] = list
    this.askedPlaces.set(this.getKey(...list), list)
    WebSocketMgr.instance.ReqUserRank(GameCore.myUserData.userId, listType, ladderType, param1)
  }

  onUserRank({ error_code, user_id, ranking_type, ladder_type, param1, data }: cmsg.CRespUserRank): void {
    if (error_code || user_id !== GameCore.myUserData.userId) return
    const key = this.getKey(ranking_type, ladder_type, param1)
    this.askedPlaces.delete(key)
    this.places.set(key, data)
    GameCore.emit(GameRankMgr.CHANGED)
  }

  /** null: he is not ranked; undefined: nobody knows yet. */
  ownPlace(...list: ListId): gamedef.UserRankData | null | undefined {
    return this.places.get(this.getKey(...list))
  }

  onRankList(page: cmsg.CRespRankList): void {
    if (page.error_code) {
      // It does not say which list was refused.
      this.asked.clear()
      GameCore.addActionInfo(words_ch.RankWin + page.error_code)
      GameCore.emit(GameRankMgr.CHANGED)
      return
    }
    this.updateRankData(page)
    if (!page.is_finish) return
    this.asked.delete(this.getKey(page.ranking_list_type, page.ladder_type, page.param1))
    GameCore.emit(GameRankMgr.CHANGED)
  }

  /** Long lists come in pages, which may be handed in twice. What follows the last one begins the list anew. */
  updateRankData(page: cmsg.CRespRankList): void {
    const key = this.getKey(page.ranking_list_type, page.ladder_type, page.param1)
    const list = this.lists.get(key)
    if (list === page) return
    if (!list || list.is_finish) {
      this.lists.set(key, page)
      return
    }
    list.rank_datas.push(...page.rank_datas)
    list.is_finish = page.is_finish
  }

  getRankData(...list: ListId): cmsg.CRespRankList | undefined {
    return this.lists.get(this.getKey(...list))
  }

  /** The server has made the list anew since it told it. */
  isOld(...list: ListId): boolean {
    const until = this.getRankData(...list)?.next_update_time
    return !!until && GameCore.serverTimeStamp > until
  }

  /** An old list goes at once, so that the new one does not grow from it. */
  rankDataIsDirty(...list: ListId): boolean {
    if (this.getRankData(...list)?.next_update_time && !this.isOld(...list)) return false
    this.lists.delete(this.getKey(...list))
    return true
  }

  updateOGExpelMapBestFinishInfo(mapId: number, answer: cmsg.CRespUserOGExpelMapBestFinishInfo): void {
    this.bestRuns.set(mapId, answer)
  }

  getRespUserOGExpelMapBestFinishInfo(mapId: number): cmsg.CRespUserOGExpelMapBestFinishInfo | undefined {
    return this.bestRuns.get(mapId)
  }

  clear(): void {
    this.askedPlaces.clear()
    this.bestRuns.clear()
    this.lists.clear()
    this.asked.clear()
    this.places.clear()
  }
}
