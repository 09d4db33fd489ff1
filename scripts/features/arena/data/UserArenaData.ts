import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { cmsg, gamedef } from '#schema/messages'

const { ARENA_STATUS_NONE, ARENA_STATUS_END, ARENA_STATUS_REWARD } = gamedef.ArenaStatus
const { HERO } = cmsg.CNotifyArenaSelectData.SelectType

/** The player's run in each arena. It outlives a reconnection until the server tells it anew. */
export class UserArenaData {
  data: cmsg.CNotifyUserData.ArenaData[] = []

  updateArenaBasedata(base: gamedef.ArenaBaseData): void {
    const held = this.getArenaDataByType(base.arena_type)
    if (held) held.base_data = base
    else this.data.push(new cmsg.CNotifyUserData.ArenaData({ base_data: base }))
    GameCore.emit(GameCore.ARENA_DATA)
  }

  /** What the player may pick next. It also comes while no window shows it. */
  updateOffers({ arena_type, select_type, datas }: cmsg.CNotifyArenaSelectData): void {
    const run = this.getArenaDataByType(arena_type)
    if (!run) return
    if (select_type === HERO) run.wait_select_hero = new gamedef.ArenaWaitSelHero({ hero_ids: datas })
    else run.wait_select_build_card = new gamedef.ArenaWaitSelBuildCard({ card_ids: datas })
  }

  getArenaDataByType(arenaType: number): cmsg.CNotifyUserData.ArenaData | undefined {
    return this.data.find(run => run.base_data?.arena_type === arenaType)
  }

  private statusOf(arenaType: number): gamedef.ArenaStatus {
    return this.getArenaDataByType(arenaType)?.base_data?.status ?? ARENA_STATUS_NONE
  }

  getArenaStatu(modeId: number): gamedef.ArenaStatus {
    return this.statusOf(ModeDataMgr.getModeByid(modeId)?.ArenaType ?? 0)
  }

  canReward(arenaType: number): boolean {
    return this.statusOf(arenaType) === ARENA_STATUS_END
  }

  /** A run that was not rewarded yet. */
  isjoin(modeId: number): boolean {
    const status = this.getArenaStatu(modeId)
    return status > ARENA_STATUS_NONE && status < ARENA_STATUS_REWARD
  }

  forgetPlayer(): void {
    this.data = []
  }
}
