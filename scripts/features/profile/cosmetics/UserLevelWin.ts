/*
 * Joins the tabs, two shelves and a mirror in which the player sees himself with what he tries on.
 * The kind behind a tab decides which shelf is filled and shown. A touch arrives as 'tried', is
 * noted by kind and worn by the mirror; 'asked' makes the window listen for the server's answer
 * and report it. Changes of the player's data or items refresh both shelves and the mirror.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf } from '#schema/messages'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { AvatarItemComp } from './AvatarItemComp'
import type { AvatarView } from './AvatarView'
import type { GameBorderView } from './GameBorderView'
import { kinds } from './kinds'
import type { Look } from './Look'

const { ITAvatarBorder, ITGameBorder, ITChatBubble } = gameconf.ItemType

/** The player chooses what others see of him: his head and its ring, the border of his card, and how he speaks. */
export class UserLevelWin extends BaseWindow {
  override hideBanner = true
  override isBlur = true
  titleLabel!: Label
  tabGroup!: TabGroup
  mirror!: Look
  playerName!: Label
  avatarView!: AvatarView
  gameBorderView!: GameBorderView
  /** What was looked at last, by its kind. */
  private readonly tried = new Map<gameconf.ItemType, number>()

  override show(): void {
    super.show()
    this.playerName.text = GameCore.myUserData.baseInfo?.nickname ?? ''
    this.redrawOn(GameCore.userInfo(), GameCore.UPDATE_ITEM, GameCore.DELETE_ITEM)
    for (const { node } of [this.avatarView, this.gameBorderView]) {
      node.on('tried', this.onTried, this)
      node.on('asked', this.onAsked, this)
    }
    // Heard before `init`, so that a first tab announced by it would not be missed.
    this.tabGroup.node.on('onTabChanged', this.onTabChanged, this)
    this.tabGroup.init(kinds)
    this.mirror.wear(this.tried)
  }

  private onTabChanged(tab: number): void {
    // Tab 3, for example, finds ITGameBorder, so the border shelf is filled and the avatar shelf
    // hidden. A value that `kinds` lacks counts as ITAvatarBorder.
    const type = kinds.find(({ value }) => value === tab)?.type ?? ITAvatarBorder
    const isBorder = type === ITGameBorder || type === ITChatBubble
    this.titleLabel.text = this.tabGroup.selectedLabel
    this.avatarView.node.active = !isBorder
    this.gameBorderView.node.active = isBorder
    if (isBorder) this.gameBorderView.showGameBorder(type)
    else this.avatarView.showAvatar(type)
  }

  /**
   * One entry for each kind: a second head replaces the first, while a head tried earlier stays on
   * when borders are looked at.
   */
  private onTried({ itemType, effectId }: AvatarItemComp): void {
    this.tried.set(itemType, effectId)
    this.mirror.wear(this.tried)
  }

  /**
   * The shelves are refreshed and not filled again, so the chosen item and the tried things
   * survive. A shelf that was not filled yet has no items and just hides its details.
   */
  protected override redraw(): void {
    this.avatarView.updateView()
    this.gameBorderView.updateView()
    this.mirror.wear(this.tried)
  }

  /** Refusals do not name what is to be put on. */
  private onAsked(itemId: number): void {
    WebSocketMgr.instance.hearAnswer(ProtoBufId.CMSG_CRESPUSEITEM, answer => this.onUseItem(answer, itemId), this)
  }

  private onUseItem({ error_code }: cmsg.CRespUseItem, itemId: number): void {
    const name = ItemDataMgr.getItemDataById(itemId)?.Name ?? ''
    // An error code of 5 gives the item's name, the refusal text and then 5; without a code the
    // name is followed by the text of success.
    GameCore.addActionInfo(name + (error_code ? words_ch.UserLevelWin + error_code : words_ch.UserLevelWin1))
  }

  override handleClose(byUser?: boolean): void {
    UserDataMgr.itemData.clearAvatarItem()
    super.handleClose(byUser)
  }
}

/**
 * `show` takes no parameters, so the arguments under this key are an empty tuple.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/user/userLevelWin': Parameters<UserLevelWin['show']>
  }
}
