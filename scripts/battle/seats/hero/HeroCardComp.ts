import { ForceFilterBarComp } from '#battle/seats/guess/ForceFilterBarComp'
import { SeatBubble } from '#battle/seats/SeatBubble'
import { enterSeat } from '#battle/seats/seatOf'
import { BattleMgr } from '#battle/state/BattleMgr'
import { tellWhyNotRole } from '#battle/state/tellWhy'
import { LoopingMark } from '#battle/table/LoopingMark'
import type { HeroItemRecord } from '#common/tables/HeroDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import type { Node, Touch } from '#engine'
import type { gamedef } from '#schema/messages'
import { playOnce } from '#ui/runtime/playOnce'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { WinMgr } from '#ui/windows/WinMgr'
import { fitSeat } from './fitSeat'
import { followRole } from './followRole'
import { onMarkTap } from './onTap'
import { SeatAttachments } from './SeatAttachments'
import { SeatBuffs } from './SeatBuffs'
import { SeatDefeat } from './SeatDefeat'
import { SeatFaceDown } from './SeatFaceDown'
import { SeatLook } from './SeatLook'
import { SeatMarks } from './SeatMarks'
import { SeatWatching } from './SeatWatching'

/** A hero at the table. It follows his role, and decides how each change looks. */
export class HeroCardComp extends SeatLook {
  private readonly marks = new SeatMarks(this)
  readonly buffs = new SeatBuffs(this)
  private readonly bubble = new SeatBubble(this)
  private readonly defeat = new SeatDefeat(this)
  private readonly attachments = new SeatAttachments(this)
  private readonly faceDown = new SeatFaceDown(this, this.attachments)
  private readonly watching = new SeatWatching(this)
  private readonly focus = new LoopingMark(() => this.node, 'battle/card_prompt/card_prompt', undefined, fitSeat)

  override start(): void {
    this.followMouse = false
    this.node.on('touch-end', this.onClick, this)
    const leads = () => TableDataMgr.is2v2 || this.mayBeGuessed
    if (this.figureNode) onMarkTap(this.figureNode, () => this.clickFigure(), leads)
  }

  override onDestroy(): void {
    super.onDestroy()
    this.buffs.clear()
    this.bubble.clear()
  }

  // Who sits here

  override get roleId(): number {
    return super.roleId
  }
  override set roleId(id: number) {
    if (id === this.role) return
    this.role = id
    if (this.cardCountArea) this.cardCountArea.roleId = id
    const role = BattleMgr.getRoleById(id)
    if (!role) return
    enterSeat(role, this)
    if (id > 0) this.attachments.attach(role)
    followRole(this, role)
  }

  /** Spectators who see no hand see no hidden hero either. */
  private get isOther(): boolean {
    return this.role > 0 && (!BattleMgr.isSelf(this.role) || TableDataMgr.isSpectatorNoCard)
  }

  init(hero: HeroItemRecord, skinId = 0): void {
    // The attributes of a new hero come later, and must not seem to rise or fall from those of the last one.
    if (hero.Id !== this.heroId) this.initAttribute(Number.NaN, Number.NaN, Number.NaN)
    this._hero = hero
    this.skinId = skinId
    if (this.hpLabel) this.hpLabel.num = hero.Hp
    if (this.attLabel) this.attLabel.num = hero.Atk
    this.measureHp()
    this.force = hero.Force
    this.heroName = hero.Name
    this.watching.showPlayer()
    const role = BattleMgr.getRoleById(this.role)
    if (!role) return
    if (hero.Id && !role.isSelf) this.isFacedown = false
    if (!GameCore.isNative && this.enableTips && !role.isBoss) this.toolTip = 'HeroTips'
    if (!role.isSelf && TableDataMgr.selfIsJudge) this.watching.initSpectatorJudgeNode()
  }

  /** A companion of an adventure. */
  showTeamFigure(offsetY = 10): void {
    this.attachments.showFigure('battle/hero/bg_zhenying_02')
    if (this.figureNode) Object.assign(this.figureNode, { x: -75, y: 110 + offsetY })
  }

  private get mayBeGuessed(): boolean {
    return TableDataMgr.isZSZB && !BattleMgr.getRoleById(this.role)?.figure
  }

  clickFigure(): void {
    const { figureNode } = this
    const side = figureNode?.children[0]
    if (TableDataMgr.is2v2) {
      if (side) side.active = !side.active
    } else if (figureNode && this.mayBeGuessed) {
      const bar = ForceFilterBarComp.show(this.role)
      if (bar) this.node.addChild(Object.assign(bar, { x: figureNode.x + 70, y: figureNode.y }))
    }
  }

  // Choice and turn

  get activate(): boolean {
    return this.marks.activate ?? false
  }
  set activate(activate: boolean) {
    this.marks.setActivate(activate)
  }

  get selected(): boolean {
    return this.marks.selected
  }
  set selected(selected: boolean) {
    this.marks.setSelected(selected)
  }

  set isActioning(isActioning: boolean) {
    this.marks.setActioning(isActioning)
    if (!isActioning) return
    this.play('rise')
    if (!this.isOther) AudioMgr.inst.playUIEffect('ui_match')
  }

  updateActiveAndSelect(attack = false): void {
    this.marks.updateTarget(attack)
  }

  clearActiveSpine(): void {
    this.marks.clearTarget()
  }

  activeTimingGuide(guideId: number): void {
    this.currentGuideId = guideId
    this.focus.show('hero')
  }

  disableTimingGuide(): void {
    this.currentGuideId = 0
    this.focus.hide()
  }

  onClick(): void {
    AudioMgr.inst.playClick()
    const role = BattleMgr.getRoleById(this.role)
    if (BattleMgr.roleSelectable) {
      if (BattleMgr.isDecided()) return
      if (role?.activate) role.tap()
      else if (role) tellWhyNotRole(role)
    } else if (role && UserDataMgr.guideData.isFinishAll && this.heroId) {
      WinMgr.showBattleinfoNatvie(role.id, this.heroId)
    }
  }

  // Life and death

  set isDying(isDying: boolean) {
    this.defeat.setDying(isDying)
  }

  get isDead(): boolean {
    return this.defeat.isDead
  }
  set isDead(isDead: boolean) {
    this.attachments.handIsOpen = !isDead
    this.defeat.setDead(isDead)
  }

  stopExplosion(): void {
    this.defeat.stopExplosion()
  }

  set isFacedown(isFaceDown: boolean) {
    if (this.isOther) this.faceDown.showOther(isFaceDown)
    else this.faceDown.showOwn(isFaceDown)
  }

  set hpLost(lost: number) {
    this.faceDown.hpLost = lost
  }

  /** Next to him, within `parent`. */
  showChat(message: gamedef.ChatMessage, parent: Node): void {
    this.bubble.show(message, parent)
  }

  // Effects

  /** All points of one kind of shield together. */
  updateShieldUI(buffId: number, count: number): void {
    this.buffs.shields.update(buffId, count)
  }

  /** A seal lies on the picture: the hero cannot act. */
  updateFengjinEffect(path: string, show = true): void {
    this.buffs.hold(this.img.node, path, show)
  }

  updateBuffEffect(path: string, show = true): void {
    this.buffs.hold(this.node, path, show)
  }

  playHero(path: string): void {
    this.nextFrame(() => playOnce(this.node, path))
  }

  updateForceFilter(): void {
    this.attachments.updateForceFilter()
  }

  // Place

  set buffIsRight(isRight: boolean) {
    this.attachments.buffIsRight = isRight
  }

  // The mouse

  override onMouseEnter(touch: Touch): void {
    if (this.heroId > 0) super.onMouseEnter(touch)
    this.watching.enter()
  }

  override onMouseLeave(): void {
    super.onMouseLeave()
    this.watching.leave()
  }

  override showTips(touch?: Touch): Node | null {
    const role = BattleMgr.getRoleById(this.role)
    // The card may come under a resting pointer before its numbers are there.
    return GameCore.isNative || !role?.maxHp ? null : TipsMgr.showTip('HeroTips', { role }, touch)
  }
}
