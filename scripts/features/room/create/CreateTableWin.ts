/*
 * Lists the modes in which a room can be opened and sends the request for the chosen one, together
 * with password, seats and spectators. A click on a mode moves the marker to it, checks what the
 * player lacks and brings the choice rows up to date. The base class flips the check boxes and
 * stores each choice, which is read back here. The window closes once the request is sent and does
 * not wait for the answer.
 */
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { EditBox, Node, RichText } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { RoomChoiceWin } from './RoomChoiceWin'
import { RoomModeItem } from './RoomModeItem'

const { TSSMTFix, TSSMTRandom } = gameconf.TableSettingSeatModeType
const waitSeconds = 15

/** Opens a room: which mode is played there, and who may come in. */
export class CreateTableWin extends RoomChoiceWin {
  override hideBanner = true
  pwdEditBox!: EditBox
  modeContainer!: Node
  selectedNode!: Node
  confirmBtn!: CommonBtn
  conditionNode!: Node
  conditionText!: RichText
  /**
   * Null until the first click, as no mode is chosen beforehand; the confirm button stays disabled
   * until then.
   */
  private selected: RoomModeItem | null = null

  override show(): void {
    super.show()
    this.selectedNode.active = false
    for (const mode of ModeDataMgr.Modes) if (mode.IsAllowCreateTable && !mode.IsHide) this.addMode(mode.ModeId)
    this.updateSettingView()
    // Changes to decks, heroes or items can alter the answer of problemOf while the window is
    // open.
    this.redrawOn(GameCore.NOTIFY_UPDATE_DECK, GameCore.NOTIFY_UPDATEHERO, GameCore.UPDATE_ITEM, GameCore.DELETE_ITEM)
    this.redraw()
  }

  private addMode(modeId: number): void {
    const node = createPrefabNode('prefabs/win/table/roomModeItem')
    if (!node) return
    this.modeContainer.addChild(node)
    const item = node.need(RoomModeItem)
    // setData has to run for closed modes too, since it also fills in picture and name. Those get
    // no click handler and so can't become the selected one.
    if (item.setData(modeId)) node.on('click', () => this.selectItem(item), this)
  }

  private selectItem(item: RoomModeItem): void {
    if (item === this.selected) return
    this.selected = item
    this.selectedNode.active = true
    item.node.addChild(this.selectedNode)
    this.redraw()
    this.updateSettingView()
  }

  private updateSettingView(): void {
    this.allowSpectate.active = !!this.selected && ModeDataMgr.modeCanSetSpectator(this.selected.modeId)
    // Any stored value but TSSMTFix shows as random seats, and any but 1 as closed to spectators.
    this.showSeatChoice(LocalDataMgr.getStorageValue(LocalDataMgr.isLockSeat) === TSSMTFix)
    this.showSpectatorChoice(LocalDataMgr.getStorageValue(LocalDataMgr.isSpectate) === 1)
  }

  /** What the player may open, or what he lacks for it. */
  protected override redraw(): void {
    // An empty text means that nothing stands in the way: it enables the button and hides the
    // hint.
    const problem = this.selected ? this.problemOf(this.selected.modeId) : words_ch.createTable_choose
    this.confirmBtn.interactable = !problem
    this.conditionNode.active = !!problem
    this.conditionText.text = problem
  }

  /**
   * The deck is checked first, so the heroes are looked at only once it is complete.
   */
  private problemOf(modeId: number): string {
    if (!UserDataMgr.deckData.isCommonDeckComplete) return words_ch.createTable_deck_error
    return UserDataMgr.heroData.hasEnoughHeroInmode(modeId).prompt
  }

  onComfirm(): void {
    if (!this.selected) return
    const { modeId } = this.selected
    // The box may still be ticked from an earlier room while its row is hidden for this mode. So
    // the mode is asked again, and without TSSTOpen among its options false is sent.
    const canBeWatched = ModeDataMgr.getModeByid(modeId)?.SpectateOption?.includes(
      gameconf.TableSettingSpectateType.TSSTOpen,
    )
    WebSocketMgr.instance.ReqCreateTable(
      modeId,
      waitSeconds,
      '',
      this.pwdEditBox.text,
      this.lookAtYes.selected && !!canBeWatched,
      this.lockSeatYes.selected ? TSSMTFix : TSSMTRandom,
    )
    this.onClose()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/table/createTableWin': Parameters<CreateTableWin['show']>
  }
}
