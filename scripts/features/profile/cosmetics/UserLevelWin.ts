import { DateUtils } from '#common/DateUtils'
import { ItemDataMgr } from '#common/ItemDataMgr'
import { words_ch } from '#common/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { type AnyEvent, event } from '#core/GameEvents'
import { UserData } from '#core/UserData'
import { UserDataMgr } from '#core/UserDataMgr'
import type { Label, Node } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/CommonBtn'
import type { TabGroup } from '#ui/controls/TabGroup'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { AvatarItemComp } from './AvatarItemComp'
import { isDefault, itemsOf, kinds } from './kinds'
import type { Look } from './Look'

const { ITGameBorder, ITChatBubble } = gameconf.ItemType

/** The player chooses what others see of him: his head and its ring, the border of his card, and how he speaks. */
export class UserLevelWin extends BaseWindow {
  override hideBanner = true
  override isBlur = true
  titleLabel!: Label
  tabGroup!: TabGroup
  mirror!: Look
  playerName!: Label
  ctrl!: ListViewCtrl
  details!: Node
  itemName!: Label
  desc!: Label
  source!: Label
  until!: Label
  use!: CommonBtn
  private items: AvatarItemComp[] = []
  private chosen: AvatarItemComp | null = null
  private takenOff: gameconf.ItemType | null = null
  /** What was looked at last, by its kind. */
  private readonly tried = new Map<gameconf.ItemType, number>()

  override show(): void {
    super.show()
    AudioMgr.inst.playUIOpen()
    this.playerName.text = GameCore.myUserData.baseInfo?.nickname ?? ''
    const ownInfo = event(`${GameCore.NOTIFY_USERINFO}0`) as AnyEvent
    this.redrawOn(ownInfo, GameCore.UPDATE_ITEM, GameCore.DELETE_ITEM as AnyEvent)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPUSEITEM, this.onUseItem, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPCANCELINUSEDITEM, this.onCancelUserItem, this)
    this.tabGroup.node.on('onTabChanged', this.onTabChanged, this)
    this.tabGroup.init(kinds)
  }

  private onTabChanged(type: gameconf.ItemType): void {
    this.titleLabel.text = this.tabGroup.selectedLabel
    this.ctrl.removeAllItems()
    this.chosen = null
    this.items = itemsOf(type).flatMap(id => {
      const item = createPrefabNode('prefabs/win/user/avatarItemView')?.need(AvatarItemComp)
      if (!item) return []
      item.init(type, ItemDataMgr.getItemEffectId(id))
      item.node.on('click', () => this.choose(item))
      this.ctrl.addItem(item.node)
      return [item]
    })
    this.ctrl.resizeContent()
    this.select(this.items.findLast(({ isUsing }) => isUsing) ?? null)
  }

  private choose(item: AvatarItemComp): void {
    AudioMgr.inst.playClick()
    this.tried.set(item.type, item.effectId)
    this.select(item)
  }

  private select(item: AvatarItemComp | null): void {
    this.chosen = item
    for (const each of this.items) each.selected = each === item
    this.showChosen()
  }

  protected override redraw(): void {
    for (const item of this.items) item.updateView()
    this.showChosen()
  }

  private showChosen(): void {
    const { chosen } = this
    this.mirror.wear(this.tried)
    this.details.active = !!chosen
    if (!chosen) return
    const { type, effectId, isUsing, isGet } = chosen
    const owned = isUsing ? undefined : UserDataMgr.itemData.getItemById(chosen.itemId)
    const row = owned
      ? ItemDataMgr.getItemDataById(owned.item_id)
      : (ItemDataMgr.getItemForverByTypeAndEffect(type, effectId) ??
        ItemDataMgr.getItemDataById(itemsOf(type).find(id => ItemDataMgr.getItemEffectId(id) === effectId) ?? 0))
    this.itemName.text = row?.Name ?? ''
    this.desc.text = row?.Desc ?? ''
    this.source.text = words_ch.source_desc + (row?.SourceDesc ?? '')
    const end = owned?.expire_time
    this.until.text = end ? words_ch.left_avatar_time + DateUtils.formatDateStringYMD(end) : ''
    this.use.node.active = isGet && !isUsing
  }

  /** To the default one goes back by taking off what is worn. */
  useClick(): void {
    const { chosen } = this
    if (!chosen) return
    if (isDefault(chosen.type, chosen.effectId)) {
      this.takenOff = chosen.type
      WebSocketMgr.instance.ReqInUserItem(chosen.type)
    } else WebSocketMgr.instance.ReqUseItem(chosen.itemId, 1)
  }

  /** The answer does not say what was taken off. */
  private onCancelUserItem({ error_code }: cmsg.CRespCancelInUsedItem): void {
    if (error_code) return
    const { myUserData } = GameCore
    if (this.takenOff === ITGameBorder) myUserData.gameBorderId = UserData.defaultGameBorder
    if (this.takenOff === ITChatBubble) myUserData.curChatBubble = UserData.defaultChatBubble
    this.redraw()
  }

  private onUseItem({ error_code, item_id }: cmsg.CRespUseItem): void {
    const name = ItemDataMgr.getItemDataById(item_id)?.Name ?? ''
    GameCore.addActionInfo(name + (error_code ? words_ch.UserLevelWin + error_code : words_ch.UserLevelWin1))
  }

  override handleClose(byUser?: boolean): void {
    UserDataMgr.itemData.clearAvatarItem()
    super.handleClose(byUser)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/user/userLevelWin': Parameters<UserLevelWin['show']>
  }
}
