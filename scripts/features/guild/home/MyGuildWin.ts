/*
 * Runs the guild window, whose four tabs share one place; the page now shown is kept in page.
 * Choosing a tab hides the old page, prepares the new one and exchanges the background and the
 * money counters, while game events only redraw what is there. Opening the window and reconnecting
 * both ask the server for data. Shop goods and answered applications are written into the player's
 * guild data here, and the redraws read that store.
 */
import { GuildListType, WarningType } from '#common/GameEnum'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node, Sprite } from '#engine'
import { questEvents } from '#features/quest/data/questEvents'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf } from '#schema/messages'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { Cover } from '#ui/screen/Cover'
import { Currencyitemcomp } from '#ui/tiles/money/Currencyitemcomp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { closeGuild } from './closeGuild'
import type { DisbandWarning } from './DisbandWarning'
import type { GuildPageCtrl } from './GuildPageCtrl'

const { STZhanGong } = gameconf.ShopType
const { GuildRoleRightsApproval, GuildRoleRightsSendRecruit } = gameconf.GuildRoleRightsType

/**
 * The numbers also form the names of the captions: MEMBER, being 3, takes words_ch.myGuild_tab_3.
 * Renumbering would swap the captions.
 */
enum Tab {
  MAIN = 1,
  QUEST = 2,
  MEMBER = 3,
  SHOP = 4,
}

/** The player's guild. */
export class MyGuildWin extends BaseWindow {
  override isFullScreen = true
  override hideBanner = true
  override black = 'popup/bg/bg/spriteFrame'
  ground!: Sprite
  tabGroup!: TabGroup
  disbandWarning!: DisbandWarning
  /** At the upper edge, where other pages have buttons. */
  money!: Node
  mainCtrl!: GuildPageCtrl
  taskCtrl!: GuildPageCtrl
  memberCtrl!: GuildPageCtrl
  shopCtrl!: GuildPageCtrl
  private page: GuildPageCtrl | null = null
  /** What only officers may know is asked for once the player is one. */
  private readonly asked = new Set<gameconf.GuildRoleRightsType>()

  override show(): void {
    super.show()
    const socket = WebSocketMgr.instance
    socket.on(ProtoBufId.CMSG_CNOTIFYGUILDDATA, this.onLogin, this)
    socket.on(ProtoBufId.CMSG_CRESPPERSONALSHOP, this.onShop, this)
    socket.on(ProtoBufId.CMSG_CRESPGUILDJOINAPPLYREPLY, this.onApplicationAnswered, this)
    GameCore.on(GameCore.UPDATE_TABLE_LEAVE, () => this.onClose(), this)
    this.redrawOn(
      GameCore.NOTIFY_GUILD_BASEINFO,
      GameCore.NOTIFY_GUILD_MEMBER_INFO,
      GameCore.NOTIFY_GUILD_JIESAN,
      GameCore.NOTIFY_SIMPLE_INFO,
      ...questEvents,
      GameCore.NOTIFY_UPDATE_PERSON_SHOP,
      GameCore.UPDATE_SHOP_LIMIT_DATA,
      GameCore.UPDATE_ITEM,
      GameCore.DELETE_ITEM,
    )
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, this.askForAll, this)
    this.askForAll()
  }

  /** Whoever was dismissed while the line was broken learns it from the next login. */
  private onLogin({ info }: cmsg.CNotifyGuildData): void {
    // A message that does carry info needs nothing here.
    if (!info) closeGuild(words_ch.guildLeft)
  }

  /** After a reconnection the stores lack what the server only tells on request. */
  private askForAll(): void {
    // Forgetting the rights already asked for lets the next redraw send those requests again.
    this.asked.clear()
    WebSocketMgr.instance.ReqGuildMemberList()
    // Goods already stored are not asked for again, not even after a reconnection.
    if (UserDataMgr.guildData.isEmptyShopData()) WebSocketMgr.instance.ReqPersonalShop(STZhanGong)
  }

  /** The window has its place by then, so that its pages can keep to the edges. */
  override start(): void {
    // Attached before init, so that a tab chosen during init would already find its handler.
    this.tabGroup.node.on('onTabChanged', this.onTabChanged, this)
    const tabs = [Tab.MAIN, Tab.QUEST, Tab.MEMBER, Tab.SHOP]
    this.tabGroup.init(
      tabs.map(value => ({ value, label: words_ch[`myGuild_tab_${value}`], needWarning: value === Tab.MEMBER })),
      0,
      false,
    )
  }

  private onTabChanged(tab: Tab): void {
    const pages = {
      [Tab.MAIN]: this.mainCtrl,
      [Tab.QUEST]: this.taskCtrl,
      [Tab.MEMBER]: this.memberCtrl,
      [Tab.SHOP]: this.shopCtrl,
    }
    // The old page must be hidden before page is overwritten, as nothing else refers to it as the
    // open one. At the first tab there is none.
    this.page?.hide()
    this.page = pages[tab]
    // Runs at each change of tab, but the page builds its prefab only while it has none.
    this.page.init()
    this.ground.picture = this.page.ground
    const cover = this.ground.node.need(Cover)
    // The focus has to be set before fit is called, since pages differ in where the middle of
    // their picture lies.
    cover.focusX = this.page.groundX
    cover.fit()
    this.money.destroyChildren()
    // A type of money is counted by its first item id. A type without ids gives undefined, which
    // becomes 0 in countMoney and adds no counter.
    for (const type of this.page.money) this.countMoney(ItemDataMgr.getItemIdsByType(type)?.[0])
    this.redraw()
  }

  private countMoney(itemId = 0): void {
    const counter = itemId && createPrefabNode('prefabs/common/currencyitemview')
    if (!counter) return
    counter.need(Currencyitemcomp).itemId = itemId
    this.money.addChild(counter)
  }

  protected override redraw(): void {
    const socket = WebSocketMgr.instance
    // Asked here and not in show, because a right may be granted while the window is open.
    this.askOnce(GuildRoleRightsApproval, () => socket.ReqGuildJoinApplyList())
    this.askOnce(GuildRoleRightsSendRecruit, () => socket.ReqGuildRecommendRecruitList())
    const { hasApplicants } = UserDataMgr.guildData
    this.tabGroup.setWarningActive(Tab.MEMBER, hasApplicants ? WarningType.Warning : WarningType.None)
    this.page?.updateView()
    for (const counter of this.money.children) counter.need(Currencyitemcomp).updateCount()
    // Before a tab is chosen there is no page, so the warning gets false and stays hidden.
    this.disbandWarning.show(!!this.page?.warnsOfDisband)
  }

  private askOnce(right: gameconf.GuildRoleRightsType, ask: () => void): void {
    // A player without the right is not noted down, so a later promotion still leads to the
    // request.
    if (this.asked.has(right) || !UserDataMgr.guildData.hasRight(right)) return
    // Noted before asking, so a redraw during the request cannot send it twice.
    this.asked.add(right)
    ask()
  }

  private onShop({ error_code, shop_type, shop }: cmsg.CRespPersonalShop): void {
    // Answers for other shops and failed ones leave the stored goods alone.
    if (!error_code && shop_type === STZhanGong) UserDataMgr.guildData.updateShopItems(shop?.shop_items)
  }

  private onApplicationAnswered({ error_code, user_id }: cmsg.CRespGuildJoinApplyReply): void {
    if (error_code) return
    if (user_id) UserDataMgr.guildData.deleteJoinApply(user_id)
    // Sent even if no user id came and nothing was deleted. This window listens to the same event,
    // so the mark on the member tab is renewed as well.
    GameCore.emit(GameCore.NOTIFY_GUILD_MEMBER_INFO, GuildListType.APPLYLIST, true)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/guild/myGuildWin': []
  }
}
