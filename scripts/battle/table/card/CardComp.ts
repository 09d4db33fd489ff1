import { SpellIds } from '#battle/spells/SpellIds'
import type { Card } from '#battle/state/cards/Card'
import { LoopingMark } from '#battle/table/LoopingMark'
import type { Done } from '#common/HandlerData'
import { AudioMgr } from '#core/AudioMgr'
import { TilePool } from '#core/assets/TilePool'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Clips, type Node, Opacity, type Sprite, sprite, type Touch } from '#engine'
import { gameconf, logicmsg } from '#schema/messages'
import { fadeIn } from '#ui/motion/tweens'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { createCard } from '#ui/prefabs/widgetFactories'
import { playOnce } from '#ui/runtime/playOnce'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { WinMgr } from '#ui/windows/WinMgr'
import { CardBanComp } from './CardBanComp'
import { CardConvertView } from './CardConvertView'
import { CardFace } from './CardFace'
import { CardUseInfo } from './CardUseInfo'
import { maskClip } from './maskClip'

/** A card on the battle's table, with all marks that the game puts on it. */
export class CardComp extends CardFace {
  private static readonly nodePool = new TilePool(createCard, node => node.get(CardComp))

  mask!: Sprite
  /** A glow behind the card. */
  selected_border!: Node
  duel!: Sprite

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
  private readonly hint = this.light('battle/card_prompt/card_prompt')
  private readonly comboLight = this.light('battle/kelianji/kelianji')
  private readonly mainStatLight = this.light('battle/zhushuxing/zhushuxing')
  private followsCombo = false
  private hasMainStat = false
  private ban: CardBanComp | null = null
  private convertView: CardConvertView | null = null
  private useInfo: CardUseInfo | null = null
  private request: Node | null = null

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
    this.toolTip = card && tips ? 'CardTips' : null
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

  override showTips(touch?: Touch): Node | null {
    return this._card && TipsMgr.showTip('CardTips', this._card, touch)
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
    if (turns > 0) {
      this.ban ??= this.overlay('prefabs/game/cardBanView', CardBanComp)
      if (this.ban) this.ban.turnRemain = turns
    } else {
      this.ban?.hide()
      this.ban = null
    }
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
    if (show) this.hint.show('card')
    else this.hint.hide()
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
    this.followsCombo = show
    this.showLight()
  }

  /** It gets better with the hero's main stat. */
  updateMainStauSpine(show: boolean): void {
    this.hasMainStat = show
    this.showLight()
  }

  /** The combo matters more than the hero's stat. */
  private showLight(): void {
    if (this.followsCombo) this.comboLight.show()
    else this.comboLight.hide()
    if (this.hasMainStat && !this.followsCombo) this.mainStatLight.show()
    else this.mainStatLight.hide()
  }

  /** The name of the card as which it is played, or nothing. */
  updateConvertData(name = ''): void {
    if (name) this.convertView ??= this.overlay('prefabs/game/cardConvertView', CardConvertView)
    if (!this.convertView) return
    this.convertView.node.active = name !== ''
    this.convertView.label = name
  }

  // What happened to it

  showUseInfo(notice: logicmsg.CNotifyUseCard | null): void {
    this.useInfoView?.setUseCard(notice)
  }

  showMoveCardInfo(notice: logicmsg.CNotifyMoveCard, roleId: number): void {
    this.useInfoView?.setMoveCard(notice, roleId)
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

  private get useInfoView(): CardUseInfo | null {
    this.useInfo ??= this.overlay('prefabs/game/cardUseInfo', CardUseInfo)
    if (this.useInfo) this.useInfo.cardId = this.cardId
    return this.useInfo
  }

  private light(path: string): LoopingMark {
    return new LoopingMark(() => this.body, path)
  }

  private overlay<C extends CardBanComp | CardConvertView | CardUseInfo>(prefab: string, type: new () => C): C | null {
    const made = createPrefabNode(prefab)
    return made && this.body.addChild(made).need(type)
  }
}
