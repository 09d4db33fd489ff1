/*
 * Shows the ranking of guilds, the details of the chosen one and the place of the player's own.
 * Opening the window asks the server for the order; the reply fills the list, picks a guild and
 * asks for its details. Those details are read from UserDataMgr.guildData, and events make the
 * window draw itself again when the store changes. The chosen guild is kept as an id in rows,
 * which the list and the details share.
 */
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Label, type Node } from '#engine'
import { GuildDataMgr } from '#features/guild/data/GuildDataMgr'
import type { GuildInfoComp } from '#features/guild/join/GuildInfoComp'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { DataRows } from '#ui/lists/DataRows'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { GuildRankItemComp, type RankedGuild } from './GuildRankItemComp'

enum Tab {
  GROUPLIST = 1,
  CHAGE = 2,
}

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
  /**
   * The rows are keyed by guild id, so the selection refers to a guild and survives a changed
   * order.
   */
  private readonly rows = new DataRows<RankedGuild, GuildRankItemComp>({
    list: () => this.list,
    prefab: 'prefabs/win/guild/guildRankItem',
    type: GuildRankItemComp,
    keyOf: ({ guild_id }) => guild_id,
    // The click is connected when a row is made. It passes the component, and the guild is looked
    // up from that component's data at the time of the click.
    made: row => row.node.on('click', () => this.onTouchItem(row)),
  })
  private guilds: readonly RankedGuild[] = []
  /**
   * Tells an order that has not come yet from one that came empty; only the second may show the
   * mark for no guilds.
   */
  private isKnown = false

  override show(): void {
    super.show()
    // Without contests between guilds both pages show the same order.
    const tabs = [
      { label: words_ch.rank_tab_1, value: Tab.GROUPLIST },
      { label: words_ch.rank_tab_2, value: Tab.CHAGE },
    ]
    this.tabGroup.init(tabs, 0, false)
    // Listening starts before the request further down, so the reply cannot come before the
    // listener.
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPGUILDRANKLIST, this.onRankList, this)
    this.redrawOn(GameCore.NOTIFY_GUILD_INFO, GameCore.NOTIFY_SIMPLE_INFO, GameCore.NOTIFY_GUILD_BASEINFO)
    // After a reconnect the order is asked for afresh.
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, this.askForOrder, this)
    this.askForOrder()
    // Draws once without waiting for the reply; until it comes, isKnown keeps the empty mark and
    // the own row hidden.
    this.redraw()
  }

  private askForOrder(): void {
    WebSocketMgr.instance.ReqGuildRank()
  }

  onRankList({ error_code, infos }: cmsg.CRespGuildRankList): void {
    // A failed reply leaves the former order and selection on the screen.
    if (error_code) {
      GameCore.addActionInfo(`${words_ch.RankWin}：${error_code}`)
      return
    }
    this.guilds = infos
    this.isKnown = true
    // The selection has to be settled before the drawing, which reads rows.selected for the
    // details.
    this.setDefaultGuild()
    this.redraw()
  }

  /** An order that is asked for again keeps the guild that the player looks at. */
  setDefaultGuild(): void {
    const { guilds, rows } = this
    // If guild 12 is selected and still in the new order, it stays selected; if it has dropped
    // out, the first one is taken. An empty order gives null and sends no request.
    const shown = guilds.find(({ guild_id }) => guild_id === rows.selected) ?? guilds[0]
    rows.selected = shown?.guild_id ?? null
    if (shown) WebSocketMgr.instance.ReqQueryGuildInfo(shown.guild_id)
  }

  onTouchItem(item: GuildRankItemComp): void {
    // A second click on the chosen guild would only repeat the request.
    if (item.selected) return
    WebSocketMgr.instance.ReqQueryGuildInfo(item.guildId)
    this.selectComp(item)
  }

  selectComp({ guildId }: GuildRankItemComp): void {
    this.rows.selected = guildId
    // Shows at once what the store already has of the guild; otherwise the details wait for a
    // later redraw.
    this.updateGuildDetailInfo(guildId)
  }

  protected override redraw(): void {
    this.rows.show(this.guilds)
    this.showEmpty()
    // Without a selection this passes 0, which differs from null, so the details are left as they
    // are.
    this.updateGuildDetailInfo(this.rows.selected ?? 0)
    this.updateRankData()
  }

  showEmpty(): void {
    const isEmpty = this.guilds.length === 0
    this.noFlag.active = this.isKnown && isEmpty
    this.noFlag.getDeep(Label)!.text = words_ch.guildNoRank
    // Hides the details only. They come back in updateGuildDetailInfo, once a selected guild is
    // known.
    if (isEmpty) this.guildInfo.node.active = false
  }

  /** The guild before stays until the chosen one is known. */
  updateGuildDetailInfo(guildId: number): void {
    const guild = UserDataMgr.guildData.getGuildInfo(guildId)
    // Comparing with the selection keeps the details of another guild from being drawn under the
    // chosen row.
    if (!guild || guildId !== this.rows.selected) return
    this.guildInfo.node.active = true
    this.guildInfo.show(guild)
  }

  /** Without a place among the listed ones it still shows how far the guild is. */
  updateRankData(): void {
    const { guildInfo: own, membelTotal } = UserDataMgr.guildData
    // Hidden until the order is known, since before that a listed guild would be drawn as having
    // no place.
    this.myRankItem.node.active = this.isKnown && !!own
    if (!own) return
    const { guild_id, name, level } = own
    const unlisted = {
      guild_id,
      name,
      level,
      member_count: membelTotal,
      max_member_count: GuildDataMgr.getGuildMemberCount(level),
      rank: 0,
    }
    // The listed entry wins because it carries the real rank; the one made from the store has rank
    // 0, which the row draws as no place.
    this.myRankItem.setData(this.guilds.find(each => each.guild_id === guild_id) ?? unlisted)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/guild/guildRankWin': []
  }
}
