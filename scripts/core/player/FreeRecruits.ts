/*
 * Works out which recruit pools give a free draw now, from the pool table, the player's level and
 * the usage data the server sends. Each server message is merged into recruitFreeData, then the
 * pools are counted again, and a changed count raises the recruit warning.
 */
import { WarningEvent } from '#common/GameEnum'
import { RecruitDataMgr } from '#common/tables/RecruitDataMgr'
import { GameCore } from '#core/GameCore'
import { type cmsg, gameconf } from '#schema/messages'
import { Purchases } from './Purchases'

type FreeRecruit = cmsg.CNotifyRecruitFreeData.FreeData

/** Which pools may be drawn from for nothing, and when. */
export class FreeRecruits extends Purchases {
  recruitFreeData: FreeRecruit[] = []
  /** Pools that give a free draw now. */
  freeRecruitCount = 0

  getRecruitFreeData(category: number): FreeRecruit | undefined {
    return this.recruitFreeData.find(data => data.category === category)
  }

  /** A category that the server never told about was not used yet. */
  recruitDataIsFree(data: FreeRecruit | null | undefined): boolean {
    // With 1 draw in total, 0 used and next_refresh_time 100, it is free from 101 on, not at 100
    // itself.
    return !data || (data.total_times > data.used_times && data.next_refresh_time < GameCore.serverTimeStamp)
  }

  recruitIsFree(category: number): boolean {
    if (!GameCore.myUserData.baseInfo) return false
    const free = RecruitDataMgr.getRecruitParam(category, gameconf.RecruitType.RTFree)
    if (!free || (free.LevelReq ?? 0) > GameCore.myUserData.level) return false
    return this.recruitDataIsFree(this.getRecruitFreeData(category))
  }

  updateRecruitFreeData({ is_update_all, datas }: cmsg.CNotifyRecruitFreeData): void {
    if (is_update_all) this.recruitFreeData = datas
    else {
      for (const data of datas) {
        const held = this.getRecruitFreeData(data.category)
        // Merging into the held entry keeps one per category, as the lookup returns the first
        // match.
        if (held) Object.assign(held, data)
        else this.recruitFreeData.push(data)
      }
    }
    this.updateFreeRecruit()
  }

  /** Waiting times run out. */
  protected updateFreeRecruit(): void {
    const free = RecruitDataMgr.recruitDatas.filter(pool => this.recruitIsFree(pool.Category)).length
    // The warning follows the number of free pools, not each message.
    if (free === this.freeRecruitCount) return
    this.freeRecruitCount = free
    GameCore.emitWarning(WarningEvent.recruit)
  }

  override clear(): void {
    super.clear()
    this.recruitFreeData = []
  }
}
