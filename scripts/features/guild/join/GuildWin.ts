/*
 * Lists guilds that are recommended to the player or have invited him, and shows the chosen one
 * beside the list. Server answers and notices change the shared guildData, and redraw() reads the
 * entries from there again. A new tab, a new recommendation or a search result goes through
 * rebuild(), which starts the list afresh. Choosing a guild asks for its details, and the summary
 * from the recommendation serves until they arrive. Once the player has a guild, leave() takes him
 * out of here.
 */
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type EditBox, Label, type Node } from '#engine'
import { GuildDataMgr } from '#features/guild/data/GuildDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { DataRows } from '#ui/lists/DataRows'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import type { GuildInfoComp } from './GuildInfoComp'
import { GuildItemComp } from './GuildItemComp'
import { type GuildEntry, inviting, recommended } from './guildEntry'

/**
 * The values are part of text keys: 'guild_list_title_1' is the title over the recommendations.
 */
enum Tab {
  RECOMMEND = 1,
  INVITE = 2,
}

/** Guilds to join, for who has none. */
export class GuildWin extends BaseWindow {
  override isFullScreen = true
  override hideBanner = true
  override black = 'popup/bg/bg/spriteFrame'
  tabGroup!: TabGroup
  listTitleLabel!: Label
  /** What the colours of the banners mean. */
  legend!: Node
  guildInfoComp!: GuildInfoComp
  btnGuildCreate!: CommonBtn
  btnGuildAutoJoin!: CommonBtn
  ctrl!: ListViewCtrl
  noFlag!: Node
  refreshNode!: Node
  editbg!: Node
  editBox!: EditBox
  private readonly rows = new DataRows<GuildEntry, GuildItemComp>({
    list: () => this.ctrl,
    prefab: 'prefabs/win/guild/guildItem',
    type: GuildItemComp,
    // Rows are told apart by guild, and rows.selected holds such an id as well.
    keyOf: entry => entry.guildId,
    made: row => this.listenTo(row),
  })
  /** What was looked for was not found yet. */
  private isSearching = false
  /** The guild that was looked for, which the list then shows alone. */
  private found = 0

  override show(): void {
    super.show()
    const socket = WebSocketMgr.instance
    socket.on(ProtoBufId.CMSG_CNOTIFYGUILDDATA, this.onLogin, this)
    socket.on(ProtoBufId.CMSG_CRESPGUILDRECOMMEND, this.onRecommended, this)
    socket.on(ProtoBufId.CMSG_CRESPGUILDJOINAPPLY, this.redrawSoon, this)
    socket.on(ProtoBufId.CMSG_CNOTIFYGUILDJOIN, this.onJoined, this)
    GameCore.on(GameCore.SECOND_TICK, this.showRefresh, this)
    this.redrawOn(GameCore.NOTIFY_GUILD_INFO, GameCore.NOTIFY_SIMPLE_INFO, GameCore.NOTIFY_UPDATEPRIVATEMESSAGE)
    // Recommendations may have grown old while the line was down; askForGuilds sends nothing if
    // they are still fresh.
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, this.askForGuilds, this)
    this.tabGroup.node.on('onTabChanged', this.prepareList, this)
    const tabs = [
      { label: words_ch.guild_tab_1, value: Tab.RECOMMEND },
      { label: words_ch.guild_tab_2, value: Tab.INVITE },
    ]
    this.tabGroup.init(tabs, 0, false)
  }

  private listenTo(row: GuildItemComp): void {
    // The handlers keep the entry that the row had when it was made, and use nothing of it but the
    // guild id.
    const { node, data } = row
    node.on('click', () => {
      this.select(data.guildId)
      // select() marks the guild and asks for its details but paints nothing.
      this.redraw()
    })
    node.on('join', () => {
      this.select(data.guildId)
      UserDataMgr.guildData.applyTo(data.guildId)
    })
    node.on('reject', () => UserDataMgr.guildData.deleteDataList(data.guildId))
  }

  private get isInvited(): boolean {
    return this.tabGroup.selectedValue === Tab.INVITE
  }

  prepareList(): void {
    // Another tab ends a search that is still open.
    this.isSearching = false
    this.askForGuilds()
    this.rebuild()
  }

  /** Another list begins at its top, with its first guild. */
  private rebuild(found = 0): void {
    // Must be set before the redraw, because entries reads it. Without an argument an earlier
    // search result is dropped.
    this.found = found
    this.rows.clear()
    this.redraw()
  }

  /** A guild was founded, or let the player in, but the line broke before he heard of it. */
  private onLogin({ info }: cmsg.CNotifyGuildData): void {
    // A notice without a guild leaves the player where he is.
    if (!info) return
    if (this.leave()) WinMgr.showWin(WinMgr.MyGuildWin)
  }

  private askForGuilds(): void {
    // Only the recommendations are asked for here, and only when they are out of date.
    if (!this.isInvited && UserDataMgr.guildData.recommentIsDirty) WebSocketMgr.instance.ReqGuildRecommend()
  }

  /**
   * Both sources are turned into the same GuildEntry, so the rows need not know where a guild
   * comes from. A found guild replaces the whole recommendation.
   */
  private get entries(): GuildEntry[] {
    const { guildData } = UserDataMgr
    if (this.isInvited) return guildData.inviteDataList().map(inviting)
    const found = guildData.getGuildInfo(this.found)
    return (found ? [found] : guildData.recommentData.data).map(recommended)
  }

  protected override redraw(): void {
    const { entries, isInvited, rows } = this
    this.listTitleLabel.text = word(`guild_list_title_${this.tabGroup.selectedValue}`) ?? ''
    this.legend.active = !isInvited && entries.length > 0
    this.editbg.active = !isInvited
    // If the selected guild is no longer listed, the first one takes its place, or 0 in an empty
    // list. This comes before rows.show so that the rows are drawn with the right one marked.
    if (!entries.some(each => each.guildId === rows.selected)) this.select(entries[0]?.guildId ?? 0)
    rows.show(entries)
    // Invitations need no answer here. Recommendations count as known once a request time is
    // stored; until then an empty list must not be announced as "no guilds".
    const isKnown = isInvited || UserDataMgr.guildData.recommentData.lastReqTime > 0
    this.awaitsAnswer = !isKnown && WebSocketMgr.instance.isAsking(ProtoBufId.CMSG_CREQGUILDRECOMMEND)
    this.noFlag.active = isKnown && entries.length === 0
    this.noFlag.getDeep(Label)!.text = isInvited ? words_ch.guildListInviteEmpty : words_ch.guildListEmpty
    this.showChosen(entries.length > 0)
    this.showRefresh()
  }

  private select(guildId: number): void {
    // redraw() may come through here often; without this return it could send the same query each
    // time.
    if (guildId === this.rows.selected) return
    this.rows.selected = guildId
    // The id 0 clears the selection and has nothing to query.
    if (guildId) WebSocketMgr.instance.ReqQueryGuildInfo(guildId)
  }

  private showChosen(hasGuilds: boolean): void {
    const { guildInfoComp, btnGuildCreate, btnGuildAutoJoin, rows } = this
    const { guildData } = UserDataMgr
    const guildId = rows.selected ?? 0
    const guild =
      guildData.getGuildInfo(guildId) ?? guildData.recommentData.data.find(each => each.guild_id === guildId)
    // The details of a guild can outlast its place in the list, so an empty list hides the panel
    // even if a guild is found.
    guildInfoComp.node.active = hasGuilds && !!guild
    if (guild) guildInfoComp.show(guild)
    btnGuildCreate.interactable = this.mayAct
    btnGuildAutoJoin.interactable = this.mayAct
    guildInfoComp.setCanJoin(this.mayAct && hasGuilds)
  }

  /**
   * One level, CreateReqLevel, opens founding, quick joining and applying in this window.
   */
  private get mayAct(): boolean {
    return GameCore.myUserData.level >= GuildDataMgr.globalData.CreateReqLevel
  }

  /** The list can be asked for anew once it is old. */
  private showRefresh(): void {
    const { recommentData, recommentIsDirty } = UserDataMgr.guildData
    this.refreshNode.active = !this.isInvited && recommentData.lastReqTime > 0 && recommentIsDirty
  }

  private onRecommended({ error_code, infos }: cmsg.CRespGuildRecommend): void {
    // Waiting ends with an error too, otherwise the window would go on waiting for an answer that
    // has already come.
    this.awaitsAnswer = false
    if (error_code) return
    UserDataMgr.guildData.updateRecommentData(infos)
    // The data is stored on either tab, but a late answer does not disturb the list of
    // invitations.
    if (!this.isInvited) this.rebuild()
  }

  // Search

  clickSearch(): void {
    const { text } = this.editBox
    if (!text) return
    const socket = WebSocketMgr.instance
    this.isSearching = true
    // The id 0 means that the guild is looked for by its text instead.
    socket.ReqQueryGuildInfo(0, text.trim())
    socket.hearAnswer(ProtoBufId.CMSG_CRESPGUILDQUERYINFO, this.onFound, this)
  }

  /** Whoever has emptied the field, or looks at his invitations, has given up the search. */
  private onFound({ guild_info }: cmsg.CRespGuildQueryInfo): void {
    // An answer without a guild changes nothing, and the search stays open until the field is
    // emptied or the list is prepared anew.
    if (!guild_info?.guild_id || !this.editBox.text || this.isInvited) return
    this.isSearching = false
    this.rebuild(guild_info.guild_id)
  }

  onTextChanged(): void {
    // Acts only when the field has become empty during an open search, so typing does not rebuild
    // the list with each letter.
    if (this.editBox.text || !this.isSearching) return
    this.isSearching = false
    this.rebuild()
  }

  // Joining

  clickCreate(): void {
    const { CreateReqLevel } = GuildDataMgr.globalData
    // Below the needed level the click explains itself with a message that names the level.
    if (this.mayAct) WinMgr.showWin(WinMgr.GuildCreaeWin)
    else GameCore.addActionInfo(StringUtils.Format(words_ch.createGuild_level_unsatisfy, CreateReqLevel))
  }

  clickAutoJoin(): void {
    WebSocketMgr.instance.CReqQuickJoinGuild()
  }

  /** The lobby welcomes the new member once it is seen again. */
  private onJoined({ info }: cmsg.CNotifyGuildJoin): void {
    if (!info) return
    // The notice brings the guild but its members are asked for separately, before the window
    // goes.
    WebSocketMgr.instance.ReqGuildMemberList()
    this.leave()
  }

  /** A member has nothing to look for here. Answers whether he was still looking. */
  private leave(): boolean {
    // Covered by the founding window the player still counts as looking for a guild; covered by
    // something else he does not, and then only this window closes. The answer is worked out first
    // because clear() may change what it rests on.
    const isLooking = !this.isCovered || WinMgr.isPopWin(WinMgr.GuildCreaeWin)
    if (isLooking) WinMgr.clear()
    else this.handleClose()
    return isLooking
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/guild/guildWin': []
  }
}
