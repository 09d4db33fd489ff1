import { UserConfMgr } from '#common/tables/UserConfMgr'
import { openingText } from '#common/texts/openingText'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Button, Component, type Label, type Node, type Sprite } from '#engine'
import { WarningComponent } from '#ui/controls/marks/WarningComponent'
import { playOnce } from '#ui/runtime/playOnce'
import type { ActIconItem } from './ActIconItem'

const burst = 'UI/functionOpen/jsxgn_bao/jsxgn_bao'
/** What a lock moves up, and how large the picture above it is. */
const lift = 13
const liftedScale = 0.88

/** A lobby button that opens at a player level. Until then it is locked, or not there at all. */
export class BtnFunComp extends Component {
  btnId = 0
  sprite: Sprite | null = null
  /** Says at which level the button opens. */
  lockText!: Label
  /** Holds it, with a padlock. */
  lock!: Node
  /** Make room for it. */
  lifted: Node[] = []
  /** Darkens the picture while it is locked. */
  mask: Node | null = null
  /** Whether there is anything behind the button at the moment. */
  isOn: () => boolean = () => true
  /** A word that changes, and what it says. */
  noteText: Label | null = null
  note: () => string = () => ''
  /** For what ends by itself, and when it does. */
  countdown: ActIconItem | null = null
  endTime: () => number = () => 0
  /** As far as the player's level decides. */
  private hasLevel = true
  private burstShown = false

  override onLoad(): void {
    this.node.on('touch-end', this.tellReason, this)
  }

  private get isOpen(): boolean {
    return UserDataMgr.instance.checkIsFunctionOpen(this.btnId)
  }

  private tellReason(): void {
    if (!this.isOpen && this.lockText.text) GameCore.addActionInfo(this.lockText.text)
  }

  initButton(): void {
    this.updateBtnStatus()
    if (this.noteText) GameCore.on(GameCore.SECOND_TICK, this.follow, this)
  }

  /** What it stands for may have begun or ended. */
  follow(): void {
    this.node.active = this.hasLevel && this.isOn()
    if (this.noteText) this.noteText.text = this.note()
    if (this.countdown && this.node.active) this.countdown.endTime = this.endTime()
  }

  /** The player has just reached its level. */
  activeBtn(): void {
    this.updateBtnStatus()
    this.openFunctionAnim()
  }

  private openFunctionAnim(): void {
    if (this.burstShown) return
    this.burstShown = true
    playOnce(this.node, burst)
  }

  private updateBtnStatus(): void {
    const row = UserConfMgr.getFunctionOpenById(this.btnId)
    if (!row) {
      this.follow()
      return
    }
    const { isOpen } = this
    const isLocked = !isOpen && !row.isHiden
    this.hasLevel = isOpen || isLocked
    this.follow()
    if (this.sprite) this.sprite.picture = `lobby/ui/${this.btnId}`
    if (isLocked) this.addLock()
    else this.unLock()
    const warning = this.node.get(WarningComponent)
    if (warning) warning.isMuted = !isOpen
    const button = this.node.get(Button)
    if (button) {
      button.greyWhenOff = false
      button.interactable = isOpen
    }
  }

  addLock(): void {
    this.setLocked(true)
    this.addLabel()
  }

  private setLocked(isLocked: boolean): void {
    if (this.lock.active === isLocked) return
    this.lock.active = isLocked
    if (this.mask) this.mask.active = isLocked
    if (this.sprite) this.sprite.node.scale = isLocked ? liftedScale : 1
    for (const node of this.lifted) node.y += isLocked ? lift : -lift
  }

  addLabel(): void {
    this.lockText.text = openingText(UserConfMgr.getFunctionOpenLevel(this.btnId), words_ch.lockLevelReqMode)
  }

  unLock(): void {
    this.setLocked(false)
    this.lockText.text = ''
  }
}
