import { SortDirection } from '#common/GameEnum'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { gamedef } from '#schema/messages'

export enum GuildSortType {
  RoleType = 0,
  State = 1,
}

/** In which order members stand. Who gets another role keeps his place until the list is made anew. */
export class MemberOrder {
  direction = SortDirection.Down
  key = GuildSortType.RoleType
  private ids: number[] = []
  private leader = 0

  /** Both keys share the direction: each press turns it round. */
  sortBy(key: GuildSortType): void {
    this.direction = this.direction === SortDirection.Down ? SortDirection.UP : SortDirection.Down
    this.key = key
    this.renew()
  }

  renew(): void {
    this.ids = []
  }

  get members(): gamedef.GuildMemberInfo[] {
    const { guildData } = UserDataMgr
    const isSame = this.ids.length === guildData.membelTotal && this.leader === guildData.leaderId
    const known = isSame ? this.ids.flatMap(id => guildData.getMemberInfo(id) ?? []) : []
    if (known.length === guildData.membelTotal) return known
    const { key, direction } = this
    const sorted =
      key === GuildSortType.RoleType ? guildData.memberDataList(direction) : guildData.memeberDataStatus(direction)
    this.ids = sorted.map(({ user_id }) => user_id)
    this.leader = guildData.leaderId
    return sorted
  }
}
