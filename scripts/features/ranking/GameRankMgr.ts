import { GameCore } from '#core/GameCore'
import type { cmsg } from '#schema/messages'

/** Lists of the best players. The server makes them anew from time to time; until then they are asked for once. */
export class GameRankMgr {
  private static inst: GameRankMgr | null = null
  private readonly lists = new Map<number, cmsg.CRespRankList>()

  static get instance(): GameRankMgr {
    GameRankMgr.inst ??= new GameRankMgr()
    return GameRankMgr.inst
  }

  private constructor() {
    GameCore.clearsAtLogout(this)
  }

  /** `param1` is a land, a map or a tournament. */
  getKey(listType: number, ladderType: number | null = 0, param1 = 0): number {
    return 1000 * listType + 100 * (ladderType ?? 0) + param1
  }

  /** Long lists come in pages. */
  updateRankData(page: cmsg.CRespRankList): void {
    const key = this.getKey(page.ranking_list_type, page.ladder_type, page.param1)
    const list = this.lists.get(key)
    if (list) list.rank_datas.push(...page.rank_datas)
    else this.lists.set(key, page)
  }

  getRankData(listType: number, ladderType: number | null = 0, param1 = 0): cmsg.CRespRankList | undefined {
    return this.lists.get(this.getKey(listType, ladderType, param1))
  }

  /** An old list goes at once, so that the new one does not grow from it. */
  rankDataIsDirty(listType: number, ladderType: number | null = 0, param1 = 0): boolean {
    const until = this.getRankData(listType, ladderType, param1)?.next_update_time
    if (until && GameCore.serverTimeStamp <= until) return false
    this.lists.delete(this.getKey(listType, ladderType, param1))
    return true
  }

  clear(): void {
    this.lists.clear()
  }
}
