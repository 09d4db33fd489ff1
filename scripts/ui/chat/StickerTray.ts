/*
 * Shows a sticker button and opens or closes the sticker list with it. Team and table events run
 * `updateButton`, which takes the button away in a game or when the player is in neither. Events
 * are not heard while this is disabled, so `onEnable` brings the button up to date at once.
 */
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { Component, type Node } from '#engine'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { ChatDynamicEmojiView } from './ChatDynamicEmojiView'

/** Stickers that open above their button, for who sits at a table or is in a team. */
export class StickerTray extends Component {
  button!: Node
  private view: ChatDynamicEmojiView | null = null

  private get isOffered(): boolean {
    return TableDataMgr.instance.isInTable || UserDataMgr.teamData.isInAnyTeam
  }

  override onEnable(): void {
    GameCore.on(GameCore.CLOSE_CHATEMOJI, this.hide, this)
    GameCore.on(GameCore.UPDATE_TEAM_DATA, this.updateButton, this)
    GameCore.on(GameCore.UPDATE_TABLE_DATA, this.updateButton, this)
    this.updateButton()
  }

  override onDisable(): void {
    GameCore.removeAll(this)
    this.hide()
  }

  private updateButton(): void {
    this.button.active = this.isOffered && !GameCore.isInGame
    if (!this.button.active) this.hide()
  }

  onClickEmojiDynamic(): void {
    GameCore.emit(GameCore.TABLEMENUCHANGE, 0)
    if (!this.isOffered) return
    if (this.view?.node.active) this.hide()
    else this.open()
  }

  private open(): void {
    // Made at the first opening and then kept; if the prefab could not be made, the next click
    // tries again.
    this.view ??= createPrefabNode('prefabs/win/social/chatDynamicEmojiView')?.need(ChatDynamicEmojiView) ?? null
    if (!this.view) return
    this.node.addChild(this.view.node)
    this.view.node.active = true
    // The list is a child of this node, so the button's origin is converted to its coordinates.
    this.view.initEmoji(this.node.pointFrom(this.button, 0, 0))
  }

  private hide(): void {
    this.view?.hide()
  }
}
