import { words_ch } from '#common/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import { Label, type Node } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { TabGroup } from '#ui/controls/TabGroup'
import { DataRows } from '#ui/lists/DataRows'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { GuildDataMgr } from '../data/GuildDataMgr'
import type { GuildInfoComp } from '../join/GuildInfoComp'
import { GuildRankItemComp, type RankedGuild } from './GuildRankItemComp'

/** All guilds by their level, and where the player's own stands. */
export class GuildRankWin extends BaseWindow {
  override isFullScreen = true
  override hideBanner = true
  override black = 'popup/bg/bg/spriteFrame'
  tabGroup!: TabGroup
  guildInfo!: GuildInfoComp
  myRankItem!: GuildRankItemComp
  list!: ListViewCtrl
  noFlag!: Node
  private readonly rows = new DataRows<RankedGuild, GuildRankItemComp>({
    list: () => this.list,
    prefab: 'prefabs/win/guild/guildRankItem',
    type: GuildRankItemComp,
    keyOf: ({ guild_id }) => guild_id,
    made: row => row.node.on('click', () => this.onTouchItem(row.data.guild_id)),
  })
  private guilds: readonly RankedGuild[] = []
  private isKnown = false

  override show(): void {
    super.show()
    AudioMgr.inst.playUIOpen()
    // Contests between guilds are still to come: both pages show the same order.
    const tabs = [
      { label: words_ch.rank_tab_1, value: 1 },
      { label: words_ch.rank_tab_2, value: 2 },
    ]
    this.tabGroup.init(tabs, 0, false)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPGUILDRANKLIST, this.onRankList, this)
    this.redrawOn(GameCore.NOTIFY_GUILD_INFO, GameCore.NOTIFY_SIMPLE_INFO, GameCore.NOTIFY_GUILD_BASEINFO)
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, this.askForOrder, this)
    this.askForOrder()
    this.redraw()
  }

  private askForOrder(): void {
    WebSocketMgr.instance.ReqGuildRank()
  }

  onRankList({ error_code, infos }: cmsg.CRespGuildRankList): void {
    if (error_code) {
      GameCore.addActionInfo(`请求排行数据错误：${error_code}`)
      return
    }
    this.guilds = infos
    this.isKnown = true
    const shown = infos.find(({ guild_id }) => guild_id === this.rows.selected) ?? infos[0]
    if (shown) this.select(shown.guild_id)
    this.redraw()
  }

  private onTouchItem(guildId: number): void {
    AudioMgr.inst.playClick()
    if (guildId === this.rows.selected) return
    this.select(guildId)
    this.redraw()
  }

  private select(guildId: number): void {
    this.rows.selected = guildId
    WebSocketMgr.instance.ReqQueryGuildInfo(guildId)
  }

  protected override redraw(): void {
    const { guilds, rows } = this
    const guild = UserDataMgr.guildData.getGuildInfo(rows.selected ?? 0)
    rows.show(guilds)
    this.noFlag.active = guilds.length === 0
    this.noFlag.getDeep(Label)!.text = this.isKnown ? words_ch.guildNoRank : words_ch.userinfo_noplay
    // The guild before stays until the chosen one is known.
    if (guild) this.guildInfo.show(guild)
    this.guildInfo.node.active = guilds.length > 0 && (!!guild || this.guildInfo.node.active)
    this.updateRankData()
  }

  /** Without a place among the listed ones it still shows how far the guild is. */
  updateRankData(): void {
    const { guildInfo: own, membelTotal } = UserDataMgr.guildData
    this.myRankItem.node.active = !!own
    if (!own) return
    const { guild_id, name, level } = own
    this.myRankItem.data = this.guilds.find(each => each.guild_id === guild_id) ?? {
      guild_id,
      name,
      level,
      member_count: membelTotal,
      max_member_count: GuildDataMgr.getGuildMemberCount(level),
      rank: 0,
    }
    this.myRankItem.redraw()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/guild/guildRankWin': []
  }
}
