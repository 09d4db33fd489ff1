import type { Spell } from '#battle/spells/Spell'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import { messageHold } from '#battle/state/messageHold'
import type { RecordData } from '#battle/state/RecordData'
import type { RoleData } from '#battle/state/roles/RoleData'
import type { RecordWordsView } from '#battle/table/record/RecordWordsView'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { showTimes } from '#common/time/showTimes'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import {
  Component,
  type Node,
  node,
  Opacity,
  opacity,
  type RichText,
  Skeleton,
  type Sprite,
  sprite,
  type Tween,
} from '#engine'
import { gameconf, type logicmsg } from '#schema/messages'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { fadeIn, fadeOut, tweenFadeInOut } from '#ui/motion/tweens'
import { playOnce } from '#ui/runtime/playOnce'
import type { DamageView } from './DamageView'
import type { HeroSpellView } from './HeroSpellView'
import type { MainAttriView } from './MainAttriView'

type Done = () => void
type Targets = readonly Pick<logicmsg.TargetData, 'target_id'>[]

const slideDistance = 300
const resultSlideDistance = 150
const resultY = -174
const bannerHold = 1.2
const endHoldSeconds = 1.8
/** Of a result, in and out. */
const slideSeconds = 0.3
/** From here on each further card of a combo sounds the same. */
const maxComboSound = 4
/** So many characters a name and the dashes on one of its sides take up together. */
const nameAndDashes = () => (GameCore.isNative ? 13 : 18)

/** Behind the banner of a result; none where it does not concern the player. */
type Light = 'won' | 'scored' | 'lost' | ''
const lightOf = (isGood: boolean, isBad: boolean, good: Light): Light => (isGood ? good : isBad ? 'lost' : '')

/**
 * What tells the player about the battle: banners that run across the table for a moment, the record, and explanations of
 * his hero. While a battle is told again there are no banners, and nobody waits for them.
 */
export class BattleInfo extends Component {
  comboInfo!: Sprite
  comboLabel!: NumLabel
  phaseInfo!: Node
  phaseText!: RichText
  duelResult!: Sprite
  /** Stands on the banner of an attack among others, whose picture names nobody. */
  resultText!: RichText
  recordView!: RecordWordsView
  heroSpellView!: HeroSpellView
  attriView: MainAttriView | null = null
  damageView: DamageView | null = null
  private comboCount = 0
  private comboResult = 0
  private comboTween: Tween<Opacity> | null = null
  private phaseTween: Tween<Node> | null = null
  private phaseFade: Tween<Opacity> | null = null
  private resultTween: Tween<Node> | null = null
  /** What shines behind each banner. */
  private readonly lights = new WeakMap<Node, Node>()

  override start(): void {
    for (const question of ['askOperate', 'triggerSpell', 'multiSelect'] as const) {
      BattleMgr.on(question, () => this.makeRoom(), this)
    }
  }

  /** A question comes where the banners stand. */
  private makeRoom(): void {
    this.endPhaseInfo()
    this.endResult()
  }

  private get isReplay(): boolean {
    return TableDataMgr.gameIsReconnect
  }

  // The battle begins

  playGameStart(done: Done, thisArg?: unknown): void {
    if (this.isReplay) done.call(thisArg)
    else if (!TableDataMgr.isBest1V1) this.handleGameStart(done, thisArg)
    else this.playGameBo(BattleMgr.currentBest1v1BattleSeq, () => this.handleGameStart(done, thisArg))
  }

  playGameBo(gameNumber: number, done: Done, thisArg?: unknown): void {
    this.playStartBanner(`battle/ui/battle_${gameNumber}`, () => done.call(thisArg))
  }

  handleGameStart(done: Done, thisArg?: unknown): void {
    AudioMgr.inst.playUIEffect('ui_match')
    this.playStartBanner('battle/ui/battle_start', () => done.call(thisArg))
  }

  private playStartBanner(picture: string, done: Done): void {
    const banner = node('start', {}, sprite('ground', { picture: 'battle/ui/battle_bg' }), sprite('text', { picture }))
    this.node.addChild(banner)
    this.shine('turn', banner)
    tweenFadeInOut(banner, slideDistance, bannerHold, () => {
      done()
      banner.destroy()
    })
  }

  /** Won or lost: that stands on the table before anything else is told. */
  playEnd(result: gameconf.GameResultType): void {
    const { GRTWin, GRTLose } = gameconf.GameResultType
    // Its shade falls on the buttons in the corner, too.
    const place = this.node.parent!.addChild(node('end', { y: 40 }))
    if (result === GRTWin || result === GRTLose) {
      playOnce(place, `battle/light/${result === GRTWin ? 'victory' : 'defeat'}`)
      AudioMgr.inst.playUIEffect(result === GRTWin ? 'ui_triumph' : 'ui_downfall')
    }
    const word = place.addChild(node('word')).add(Skeleton, { path: `UI/gameresult/${result}/gameresult${result}` })
    word.play('animation')
    // Then windows tell the rest.
    this.after(endHoldSeconds, () => place.destroy())
  }

  // Turns and results

  playPhaseInfo(text: string, hold = bannerHold, isOwnTurn = false): void {
    if (!this.isReplay && !messageHold.isSkipped) this.slidePast(text, hold, isOwnTurn ? 'own' : 'phase')
  }

  /** Nothing else tells spectators how it ended: they read it however far they are behind. */
  playWinners(text: string, hold: number): void {
    this.slidePast(text, hold, 'phase')
  }

  private slidePast(text: string, hold: number, light: string): void {
    this.phaseTween?.stop()
    this.phaseFade?.stop()
    this.phaseText.text = text
    this.phaseInfo.active = true
    this.shine(light, this.phaseInfo)
    this.phaseTween = tweenFadeInOut(this.phaseInfo, slideDistance, hold, () => (this.phaseInfo.active = false))
  }

  /** A card, a verdict or a question comes where the banner stands. */
  endPhaseInfo(): void {
    if (!this.phaseInfo.active || !this.phaseTween) return
    this.phaseTween.stop()
    this.phaseTween = null
    this.phaseFade = fadeOut(this.phaseInfo, 0, 0.1, 1, () => (this.phaseInfo.active = false))
    const light = this.lights.get(this.phaseInfo)
    if (light) fadeOut(light, 0, 0.1, 1, () => light.destroy())
  }

  playMyDuelResult(result: number, done: Done, thisArg?: unknown): void {
    const { DRTWin, DRTLose } = gameconf.DuelResultType
    const light = lightOf(result === DRTWin, result === DRTLose, 'won')
    this.playResult(`battle/ui/duel_result_${result}`, light, () => done.call(thisArg))
  }

  /** By AttackResultType; 0 for an attack that does not concern the player, which may leave sooner. */
  playPKResult(kind: number, done: Done, thisArg?: unknown, told = '', hold = showTimes.judged): void {
    const light = lightOf(kind % 2 === 1, kind > 0 && kind % 2 === 0, 'scored')
    this.playResult(`battle/ui/pk_${kind}`, light, () => done.call(thisArg), told, hold)
  }

  private playResult(picture: string, light: Light, done: Done, told = '', hold = showTimes.judged): void {
    if (this.isReplay || messageHold.isSkipped) {
      done()
      return
    }
    this.endPhaseInfo()
    const { duelResult } = this
    duelResult.picture = picture
    this.resultText.text = told
    duelResult.node.active = true
    if (light) AudioMgr.inst.playUIEffect(light === 'lost' ? 'ui_lose_small' : 'ui_win_small')
    this.resultTween?.stop()
    // Verdicts among others let the battle go on before they leave.
    const stay = Math.max(hold, showTimes.judged)
    this.resultTween = tweenFadeInOut(duelResult.node, resultSlideDistance, stay, this.endResult, this, resultY)
    this.after(hold + slideSeconds, done)
    if (light) this.shine(light, duelResult.node)
  }

  private endResult(): void {
    this.resultTween?.stop()
    this.duelResult.node.active = false
    this.lights.get(this.duelResult.node)?.destroy()
  }

  /** Light behind a banner, which stays where that one slides, and goes with its words. */
  private shine(light: string, banner: Node, x = 0): void {
    this.lights.get(banner)?.destroy()
    const place = banner.parent!.addChild(opacity('light', { x, y: banner.y }).node, 0)
    this.lights.set(banner, place)
    playOnce(place, `battle/light/${light}`, 'animation', () => place.destroy())
  }

  // The player's own combo

  showComboInfo(count: number, duelResult: number): void {
    if (count < 1 || (count === this.comboCount && duelResult === this.comboResult)) return
    this.comboTween?.stop()
    this.comboCount = count
    this.comboResult = duelResult
    const { node: box } = this.comboInfo
    box.active = true
    this.comboInfo.picture = `battle/ui/bg_combo_${duelResult}`
    this.comboLabel.numColor = duelResult === gameconf.DuelResultType.DRTWin ? 'y' : 'b'
    this.comboLabel.num = count
    if (!box.get(Opacity)) box.add(Opacity)
    this.comboTween = fadeIn(box, 0, 0.15, 2, 1)
    if (this.isReplay || messageHold.isSkipped) return
    this.shine('combo', box, box.x)
    AudioMgr.inst.playUIEffect(`ui_combo_${Math.min(count, maxComboSound)}`)
  }

  clearComboInfo(): void {
    this.comboInfo.node.active = false
    this.comboCount = 0
    this.comboResult = 0
  }

  // The record

  private record(line: RecordData): void {
    if (!this.isReplay) this.recordView.addRecord(line)
  }

  addRecord(roleId: number, text: string, cause?: string, otherId?: number): void {
    this.record({ srcRoleId: roleId, tarRoleId: otherId, desc: text, cause })
  }

  addRecordSpell(sourceId: number, targets: Targets, _spell: Spell, _effect: number, text: string): void {
    this.record({ srcRoleId: sourceId, tarRoleId: targets[0]?.target_id ?? 0, desc: text })
  }

  addRecordUseCard(sourceId: number, targets: Targets, _card: Card, text: string): void {
    this.record({ srcRoleId: sourceId, tarRoleId: targets[0]?.target_id ?? 0, desc: text })
  }

  addRecordUpdateHp(sourceId: number, targetId: number, text: string, cause = ''): void {
    this.record({ srcRoleId: sourceId, tarRoleId: targetId, desc: text, cause })
  }

  addRecordMoveCard(line: RecordData): void {
    this.record(line)
  }

  addRecordJudgeCard(role: RoleData | null, card: Card, spell: Spell | null, verdict?: string): void {
    if (!role || !spell) return
    const text = CardDataMgr.getCardRichText(card)
    const line = StringUtils.Format(words_ch.recordJudgeResult, role.heroNameDesc, spell.spellName, text)
    this.addRecord(role.id, line, verdict)
  }

  addRecordPhaseBegin({ id, heroNameDesc }: RoleData): void {
    const dashes = words_ch.recordLine.repeat(Math.max(0, nameAndDashes() - heroNameDesc.length))
    const desc = StringUtils.Format(words_ch.recordPhaseBegin, dashes, heroNameDesc)
    this.record({ srcRoleId: id, desc, alignCenter: true })
  }

  showRecord(): void {
    this.recordView.active = !this.recordView.node.active
  }

  hideRecord(): void {
    this.recordView.active = false
  }

  // Explanations

  initAttriView(role: RoleData): void {
    if (!role.isSelf || !this.attriView) return
    this.attriView.active = true
    this.attriView.init(role.heroData)
  }

  updateComboView(): void {
    this.attriView?.udpateComboView()
  }

  /** For scripted lessons. */
  updateComboViewGuide(enabled: boolean, count = 0): void {
    if (!this.attriView) return
    this.attriView.active = true
    this.attriView.updateComboViewGuide(enabled, count)
  }

  hideComboPrompt(): void {
    this.attriView?.hideComboPrompt()
  }

  hideComboAndMainAttri(): void {
    if (this.attriView) this.attriView.active = false
  }

  /** `again`: without the hint for new players. */
  initHeroSpellView(again = false): void {
    this.heroSpellView.show(again)
  }

  updateHeroSpellViewVisible(visible: boolean): void {
    this.heroSpellView.active = visible
  }

  updateDamageView(): void {
    if (!this.damageView) return
    this.damageView.node.active = true
    this.damageView.damage = BattleMgr.selfRole?.damagePerRound ?? 0
    this.damageView.updateView()
  }

  hideDamageView(): void {
    if (this.damageView) this.damageView.node.active = false
  }
}
