import { GuildListType } from '#common/enums'
import { ItemDataMgr } from '#common/ItemDataMgr'
import { words_ch } from '#common/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import type { Node, Sprite } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf } from '#schema/messages'
import type { TabGroup } from '#ui/controls/TabGroup'
import { Currencyitemcomp } from '#ui/tiles/Currencyitemcomp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { TabPageView } from '#ui/windows/TabPageView'
import type { DisbandWarning } from './DisbandWarning'

const { STZhanGong } = gameconf.ShopType
const { ITZhanGong, ITZhanGongShopRefresh } = gameconf.ItemType
const { GuildRoleRightsApproval, GuildRoleRightsSendRecruit } = gameconf.GuildRoleRightsType

interface GuildTab {
  value: number
  label: string
  prefab: string
  ground: string
  /** What the page spends. */
  money?: gameconf.ItemType[]
  warnsOfDisband?: true
}

const tabs: GuildTab[] = [
  {
    value: 1,
    label: words_ch.myGuild_tab_1,
    prefab: 'prefabs/win/guild/guildHomeView',
    ground: 'guild/hall',
    warnsOfDisband: true,
  },
  {
    value: 2,
    label: words_ch.myGuild_tab_2,
    prefab: 'prefabs/win/guild/guildTaskView',
    ground: 'guild/court',
    money: [ITZhanGong],
  },
  {
    value: 3,
    label: words_ch.myGuild_tab_3,
    prefab: 'prefabs/win/guild/guildMemberView',
    ground: 'guild/wall',
    warnsOfDisband: true,
  },
  {
    value: 4,
    label: words_ch.myGuild_tab_4,
    prefab: 'prefabs/win/guild/guildShopView',
    ground: 'guild/wall',
    money: [ITZhanGongShopRefresh, ITZhanGong],
  },
]

/** The player's guild. Its pages are built when they are first seen. */
export class MyGuildWin extends BaseWindow {
  override isFullScreen = true
  override hideBanner = true
  override black = 'popup/bg/bg/spriteFrame'
  ground!: Sprite
  tabGroup!: TabGroup
  disbandWarning!: DisbandWarning
  /** At the upper edge, where other pages have buttons. */
  money!: Node
  private readonly pages = new Map<number, TabPageView>()
  private page: TabPageView | null = null
  /** What only officers may know is asked for once the player is one. */
  private readonly asked = new Set<gameconf.GuildRoleRightsType>()

  override show(): void {
    super.show()
    AudioMgr.inst.playUIOpen()
    const socket = WebSocketMgr.instance
    socket.on(ProtoBufId.CMSG_CRESPPERSONALSHOP, this.onShop, this)
    socket.on(ProtoBufId.CMSG_CRESPGUILDJOINAPPLYREPLY, this.onApplicationAnswered, this)
    GameCore.on(GameCore.UPDATE_TABLE_LEAVE, () => this.onClose(), this)
    this.redrawOn(
      GameCore.NOTIFY_GUILD_BASEINFO,
      GameCore.NOTIFY_GUILD_MEMBER_INFO,
      GameCore.NOTIFY_GUILD_JIESAN,
      GameCore.NOTIFY_SIMPLE_INFO,
      GameCore.NOTIFY_QUESTDATA,
      GameCore.NOTIFY_QUEST,
      GameCore.UPDATE_REWARDED_QUEST,
      GameCore.NOTIFY_UPDATE_PERSON_SHOP,
      GameCore.UPDATE_SHOP_LIMIT_DATA,
      GameCore.UPDATE_ITEM,
      GameCore.DELETE_ITEM,
    )
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, this.askForAll, this)
    this.askForAll()
  }

  /** A login in between leaves the stores without what is only told on request. */
  private askForAll(): void {
    this.asked.clear()
    WebSocketMgr.instance.ReqGuildMemberList()
    if (UserDataMgr.guildData.isEmptyShopData()) WebSocketMgr.instance.ReqPersonalShop(STZhanGong)
  }

  /** The window has its place by then, so that its pages can keep to the edges. */
  override start(): void {
    this.tabGroup.node.on('onTabChanged', this.onTabChanged, this)
    this.tabGroup.init(
      tabs.map(({ value, label }) => ({ value, label })),
      0,
      false,
    )
  }

  private get tab(): GuildTab | undefined {
    return tabs.find(({ value }) => value === this.tabGroup.selectedValue)
  }

  private onTabChanged(): void {
    const { tab } = this
    if (!tab) return
    this.page?.hide()
    this.page = this.pages.get(tab.value) ?? this.build(tab)
    this.page?.init(this.node)
    this.ground.picture = tab.ground
    this.money.destroyChildren()
    for (const type of tab.money ?? []) this.countMoney(ItemDataMgr.getItemIdsByType(type)?.[0])
    this.redraw()
  }

  private countMoney(itemId = 0): void {
    const counter = itemId && createPrefabNode('prefabs/common/currencyitemview')
    if (!counter) return
    counter.need(Currencyitemcomp).itemId = itemId
    this.money.addChild(counter)
  }

  private build({ value, prefab }: GuildTab): TabPageView | null {
    const page = createPrefabNode(prefab)?.get(TabPageView) ?? null
    if (!page) return null
    this.tabGroup.node.parent!.addChild(page.node, 0)
    this.pages.set(value, page)
    return page
  }

  protected override redraw(): void {
    const socket = WebSocketMgr.instance
    this.askOnce(GuildRoleRightsApproval, () => socket.ReqGuildJoinApplyList())
    this.askOnce(GuildRoleRightsSendRecruit, () => socket.ReqGuildRecommendRecruitList())
    this.page?.updateView()
    for (const counter of this.money.children) counter.need(Currencyitemcomp).updateCount()
    this.disbandWarning.show(!!this.tab?.warnsOfDisband)
  }

  private askOnce(right: gameconf.GuildRoleRightsType, ask: () => void): void {
    if (this.asked.has(right) || !UserDataMgr.guildData.hasRight(right)) return
    this.asked.add(right)
    ask()
  }

  private onShop({ error_code, shop_type, shop }: cmsg.CRespPersonalShop): void {
    if (!error_code && shop_type === STZhanGong) UserDataMgr.guildData.updateShopItems(shop?.shop_items)
  }

  private onApplicationAnswered({ error_code, user_id }: cmsg.CRespGuildJoinApplyReply): void {
    if (error_code) return
    if (user_id) UserDataMgr.guildData.deleteJoinApply(user_id)
    GameCore.emit(GameCore.NOTIFY_GUILD_MEMBER_INFO, GuildListType.APPLYLIST, true)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/guild/myGuildWin': []
  }
}
