import { SpellIds } from '#battle/spells/SpellIds'
import type { Card } from '#battle/state/cards/Card'
import type { Done } from '#common/HandlerData'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { TilePool } from '#core/assets/TilePool'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Clips, type Label, type Node, Opacity, type Sprite, sprite, type Touch } from '#engine'
import { gameconf, logicmsg } from '#schema/messages'
import { BaseComponent } from '#ui/controls/BaseComponent'
import { fadeIn } from '#ui/motion/tweens'
import { createCard } from '#ui/prefabs/widgetFactories'
import { LivingArt } from '#ui/runtime/LivingArt'
import { playOnce } from '#ui/runtime/playOnce'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { CardAttributeComp } from '#ui/tiles/cards/CardAttributeComp'
import { inkOf } from '#ui/tiles/cards/cardModel'
import { showRequirements } from '#ui/tiles/cards/requirementBadges'
import { CardTips } from '#ui/tips/CardTips'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { WinMgr } from '#ui/windows/WinMgr'
import { CardLights } from './CardLights'
import { CardNotes } from './CardNotes'
import { maskClip } from './maskClip'

const { CCATTPublic, CCATTBuild } = gameconf.CardCategoryType

export type Gesture = 'lift' | 'drop' | 'fly' | 'land' | 'nudge' | 'draw' | 'refuse'

/**
 * A card on the battle's table: its face, or its back while it is hidden, with all marks that the game puts on it. The
 * table says where it belongs, and it slides there by itself.
 */
export class CardComp extends BaseComponent {
  static readonly size = { width: 154, height: 210 }
  static readonly PC_SCALE = 0.86
  static readonly MOBILE_SCALE = 1
  private static readonly nodePool = new TilePool(createCard, node => node.get(CardComp))

  /** All that is drawn; gestures move it within the node, which the table moves. */
  body!: Node
  /** All that burns away with the card. */
  face!: Node
  cardImg!: RuntimeImg
  cardSuit!: Sprite
  cardNum!: Sprite
  /** The name and the frame of build cards; public ones carry their number. */
  cardName!: Label
  frame!: Sprite
  /** The column of requirements. */
  buildComp!: Node
  mask!: Sprite
  /** A glow behind the card. */
  selected_border!: Node
  duel!: Sprite

  private _card: Card | null = null
  /** Without a card: which of the two backs. */
  isBuild = false
  private open = true
  private readonly living = new LivingArt(257, 350)
  /** The zone that a window took the card from. */
  zoneId = 0
  /** Who laid it down in a duel. */
  srcRoleId = 0
  /** Whether the card gets a border while it is selected. */
  enableSelectedBorder = false
  /** Takes its full width in a row where cards lie over each other. */
  rollovered = false
  /** The lesson that points at this card. */
  currentGuideId = 0
  private isActivated = true
  private isSelected = false
  private result: number = gameconf.DuelResultType.DRTNone
  private readonly lights = new CardLights(() => this.body)
  private readonly notes = new CardNotes(() => this.body)
  /** Says that the partner asked for it. */
  private request: Node | null = null

  // Its way: it slides to its place in counted frames, and takes its new size meanwhile. Then its node gets 'arrived'.

  /** Keeps the size of its prefab on every device. */
  fixedScale = false
  startX = 0
  startY = 0
  tarX = 0
  tarY = 0
  startScale = 1
  tarScale = 1
  /** The node's scale: that of the device times the factor last set. */
  scale = 1
  isMoving = false
  /** So long it is on its way. */
  moveFrames = 10
  currentFrame = 0
  private originScale = 1

  // Nodes for reuse

  static createNode(): Node | null {
    return CardComp.nodePool.take()
  }

  static returnNode(card: Node): void {
    Object.assign(card, CardComp.size)
    CardComp.nodePool.giveBack(card)
  }

  static clearPool(): void {
    CardComp.nodePool.clear()
  }

  // The card

  /** Without `listen` it does not follow what the player does with the card. */
  init(card: Card | null, listen = true, tips = true, isBuild = false): void {
    this._card?.offAll(this)
    this._card = card
    this.isBuild = isBuild
    if (card && listen) {
      card.on('selectedChanged', () => (this.selected = card.selected), this)
      card.on('activatedChanged', () => (this.activated = card.activated), this)
    }
    this.updateUI(isBuild)
    this.nativeEnableTips = UserDataMgr.guideData.isFinishAll
    this.toolTip = card && tips ? CardTips : null
  }

  clear(): void {
    this._card?.offAll(this)
    this._card = null
    this.updateUI()
    this.isActivated = true
    this.mask.node.active = false
    this.isSelected = this.selected_border.active = false
    this.rollovered = false
    this.isMoving = false
    this.currentGuideId = 0
  }

  // Its face

  get card(): Card | null {
    return this._card
  }

  get cardId(): number {
    return this._card?.id ?? 0
  }

  set isOpen(open: boolean) {
    if (open === this.open) return
    this.open = open
    this.updateUI(this.isBuild)
  }

  updateUI(isBuild = false): void {
    const card = this.open ? this._card : null
    const built = card?.category === CCATTBuild ? card : null
    this.showArt(card, isBuild)
    this.updateSuitAndNum(card?.suit ?? 0, card?.num ?? 0)
    this.cardName.text = built?.name ?? ''
    const quality = built && CardDataMgr.GetBuildCardByTmplId(built.tmplId)?.Quality
    this.frame.picture = quality ? CardDataMgr.getCardQualityRes(quality) : ''
    if (built) showRequirements(this.buildComp, built)
    else this.buildComp.destroyChildren()
  }

  updateSuitAndNum(suit: number, num: number): void {
    this.cardSuit.node.active = this.cardNum.node.active = suit > 0
    if (suit === 0) return
    this.cardSuit.picture = `card/suit_${suit}`
    this.cardNum.picture = `card/${inkOf(suit)}_${num}`
  }

  /** The requirements that the player fulfils are green. */
  updateAttriUI(): void {
    for (const badge of this.buildComp.children) badge.need(CardAttributeComp).updateNumLabel()
  }

  private showArt(card: Card | null, isBuild: boolean): void {
    if (card?.is_dynamic) {
      this.cardImg.load('')
      this.living.play(this.face, `card/${card.tmplId}/${card.tmplId}`)
      return
    }
    this.living.stop()
    if (card) this.cardImg.loadCard(card.tmplId, false)
    else this.cardImg.load(`card/card_0_${isBuild ? CCATTBuild : CCATTPublic}`)
  }

  // What it tells

  override showTips(touch?: Touch): Node | null {
    return this._card && TipsMgr.showTip(CardTips, 'CardTips', this._card, touch)
  }

  /** It is chosen by them, wherever it lies. */
  protected override get takesTaps(): boolean {
    return true
  }

  /** Phones have no room for a tip beside the finger. */
  protected override onLongPress(): void {
    const card = this._card
    if (!card) return
    WinMgr.showWin(WinMgr.CARDINFO, WinMgr.None, {
      tmplId: card.tmplId,
      isDynamic: card.is_dynamic,
      instanceCardId: card.id,
    })
  }

  // Its way

  override onLoad(): void {
    super.onLoad()
    if (this.fixedScale) this.originScale = this.node.scale
    else this.originScale = GameCore.isNative ? CardComp.MOBILE_SCALE : CardComp.PC_SCALE
    this.setScale(1)
  }

  setScale(factor: number): void {
    this.scale = this.originScale * factor
    this.node.scale = this.scale
  }

  get width(): number {
    return this.node.width * this.scale
  }
  get height(): number {
    return this.node.height * this.scale
  }

  /** As wide as it will be at its place. */
  get finalWidth(): number {
    return this.node.width * this.originScale * this.tarScale
  }

  setLayout(x: number, y: number): void {
    const { node } = this
    if (x === this.tarX && y === this.tarY && x === node.x && y === node.y) return
    this.startX = node.x
    this.startY = node.y
    this.tarX = x
    this.tarY = y
    this.currentFrame = 0
    this.isMoving = true
  }

  override update(): void {
    if (!this.isMoving) return
    const { node, startX, startY, startScale, moveFrames } = this
    if (this.currentFrame >= moveFrames) {
      this.lastMoveComplete()
      return
    }
    const share = this.currentFrame / moveFrames
    node.x = startX + (this.tarX - startX) * share
    node.y = startY + (this.tarY - startY) * share
    this.currentFrame++
    this.setScale(startScale + ((this.tarScale - startScale) * this.currentFrame) / moveFrames)
  }

  lastMoveComplete(): void {
    this.isMoving = false
    this.startX = this.node.x = this.tarX
    this.startY = this.node.y = this.tarY
    this.startScale = this.tarScale
    this.setScale(this.tarScale)
    this.node.emit('arrived')
  }

  /** A gesture that breaks off another leaves the card as that one had it. */
  get isAtRest(): boolean {
    return this.alive && !this.isMoving && !this.node.need(Clips).playing
  }

  play(gesture: Gesture): void {
    this.node.need(Clips).play(gesture)
  }

  // What the player may do with it

  get activated(): boolean {
    return this.isActivated
  }
  set activated(activated: boolean) {
    if (activated === this.isActivated) return
    this.isActivated = activated
    const { mask } = this
    const clips = mask.node.get(Clips)
    mask.node.active = true
    mask.picture = ''
    if (!activated) (clips ?? mask.node.add(Clips, { clips: { mask: maskClip(mask) } })).play('mask')
    else clips?.play('mask', { speed: -1, done: () => (mask.node.active = false) })
  }

  get selected(): boolean {
    return this.isSelected
  }
  set selected(selected: boolean) {
    if (selected === this.isSelected) return
    this.isSelected = selected
    if (!this.enableSelectedBorder) return
    this.selected_border.active = selected
    this.play(selected ? 'lift' : 'drop')
  }

  /** Turns for which it may not be used. */
  set banRemain(turns: number) {
    if (this._card) this._card.banRemain = turns
    this.retellTips()
    this.notes.showBan(turns)
  }

  /** The partner asked for it. */
  set isTeamRequested(requested: boolean) {
    if (requested && !this.request) {
      this.request = this.body.addChild(sprite('request', { picture: 'base/card/bg_tishi', y: -30 }).node)
      this.request.add(Opacity)
      fadeIn(this.request, 0, 0.5)
    } else if (!requested) {
      this.request?.destroy()
      this.request = null
    }
  }

  updatePromptNode(show: boolean): void {
    this.lights.isHinted = show
  }

  activeTimingGuide(guideId: number): void {
    this.currentGuideId = guideId
    this.updatePromptNode(true)
  }

  disableTimingGuide(): void {
    this.currentGuideId = 0
    this.updatePromptNode(false)
  }

  /** It may follow the combo. */
  updateComboSpine(show: boolean): void {
    this.lights.showCombo(show)
  }

  /** It gets better with the hero's main stat. */
  updateMainStauSpine(show: boolean): void {
    this.lights.showMainStat(show)
  }

  /** The name of the card as which it is played, or nothing. */
  updateConvertData(name = ''): void {
    this.notes.showConverted(name)
  }

  // What happened to it

  showUseInfo(notice: logicmsg.CNotifyUseCard | null): void {
    this.notes.showUse(this.cardId, notice)
  }

  showMoveCardInfo(notice: logicmsg.CNotifyMoveCard, roleId: number): void {
    this.notes.showMove(this.cardId, notice, roleId)
  }

  get duelResult(): number {
    return this.result
  }
  set duelResult(result: number) {
    this.result = result
    this.duel.picture = `base/card/result_${result}`
    const mark = sprite('duelMark', { picture: `base/card/duel_${result}` }).node
    this.body.addChild(mark, this.duel.node.index)
  }

  playJudgeResult(result: logicmsg.JudgeResultType): void {
    const mark = this.body.addChild(sprite('judge', { picture: `base/card/judge_${result}` }).node)
    mark.add(Opacity)
    fadeIn(mark, 0.016, 0.5)
    this.activated = result === logicmsg.JudgeResultType.JudgeResultTypeSuccess
  }

  playMoveEffect(spellId: number): void {
    if (spellId === SpellIds.QIANYINGSHESHOU) playOnce(this.body, 'battle/card/card_44/card_44', 'targetCard')
  }

  /** A card that the boss makes out of nothing, if he can. */
  playBossVirtual(success: boolean, done: Done = null): void {
    this.body.addChild(sprite('virtual', { picture: 'card/huanxiangbianzhi_icon', y: -24 }).node)
    playOnce(this.body, 'battle/card_generate/card_generate', success ? 'success' : 'fail', done)
  }

  /** Only the face is left for the flames. */
  prepareBurn(): void {
    for (const part of this.body.children) part.active = part === this.face
    for (const part of this.node.children) part.active = part === this.body
  }

  /** Turns over on the way, as cards from the pile do. */
  turnUp(): void {
    this.isOpen = false
    this.play('draw')
    AudioMgr.inst.playUIEffect('ui_draw')
  }
}
