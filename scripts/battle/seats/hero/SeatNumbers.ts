/*
 * Writes the numbers of a seat and decides which changes are worth an animation. expect fills in
 * the table's attributes and notes them as unconfirmed; setStat then takes the first value for
 * each silently and animates later ones. The main attribute's icon gives way to a looping light,
 * which showMainStat places and playMainStat runs. Strength ties the two together, as crossing a
 * step sets off the trigger animation.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { LoopingMark } from '#battle/table/LoopingMark'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { Sprite, type Tween, tween } from '#engine'
import { gameconf } from '#schema/messages'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { updateAttriView } from '#ui/describe/attributes'
import { playOnce } from '#ui/runtime/playOnce'
import type { HeroCardComp } from './HeroCardComp'

const { HSTStrength, HSTIntellect, HSTSpeed } = gameconf.HeroStatType

/** Strength adds to the attack at every fifth point, unless a buff adds more already. */
const strengthStep = 5

/** The numbers of a seat. They leap when they rise, and the main attribute has a light of its own. */
export class SeatNumbers {
  /**
   * The running leap of each label, kept so that a new one can stop it.
   */
  private readonly pulses = new Map<NumLabel, Tween<object>>()
  private readonly light: LoopingMark
  /** Attributes of which the server has told nothing yet. */
  private readonly expected = new Set<gameconf.HeroStatType>()
  mainStat = -1

  constructor(private readonly card: HeroCardComp) {
    // SeatLook creates this object while its own fields are being set up, when secAttriNode is
    // still null. The function reads the node later, and playMainStat hides the light instead of
    // showing it if there is none.
    this.light = new LoopingMark(
      () => card.secAttriNode!,
      '',
      () => 0,
    )
  }

  /** Until a new hero's attributes are told he has those of the table. */
  expect(heroId: number): void {
    // A 0 from the table becomes NaN, so an attribute without a default is not taken for a real
    // zero.
    const known = (value: number) => value || Number.NaN
    this.card.initAttribute(
      known(HeroDataMgr.getHeroStengthDefault(heroId)),
      known(HeroDataMgr.getHeroIntelelctDefault(heroId)),
      known(HeroDataMgr.getHeroSpellDefault(heroId)),
    )
    for (const stat of [HSTStrength, HSTIntellect, HSTSpeed]) this.expected.add(stat)
  }

  /** Hit points and attack. */
  set(label: NumLabel, value: number): void {
    const before = label.num
    label.num = value
    if (value > before) this.playTweenScale(label)
  }

  setStat(stat: gameconf.HeroStatType, value: number): void {
    const { label, icon } = this.partsOf(stat)
    if (!label) return
    // What begins to be known did not change.
    const before = this.expected.delete(stat) ? Number.NaN : label.num
    label.num = value
    const rose = value > before
    // This comes before the return below, so a rise from 0 to 5 still sets off the trigger
    // although the label does not leap.
    if (stat === HSTStrength && rose && this.mainStat === HSTStrength) this.awakeStrength(before, value)
    // NaN and 0 both end here: a first value, or one that rises from nothing, is written without
    // animation.
    if (!before || value === before) return
    if (rose) this.playTweenScale(label)
    if (icon) BattleMgr.animateMgr?.playShuxing(icon, rose)
  }

  /**
   * Whole steps are compared, not points: from 4 to 5 the step goes from 0 to 1 and the light
   * plays, from 5 to 9 it stays 1. A bonus of 5 or more suppresses it.
   */
  private awakeStrength(before: number, now: number): void {
    const bonus = BattleMgr.getRoleById(this.card.roleId)?.getLLJXAtkvalue() ?? 0
    const step = (strength: number) => Math.trunc(strength / strengthStep)
    if (bonus < strengthStep && step(now) > step(before)) this.playMainStat(true)
  }

  private playTweenScale(label: NumLabel): void {
    this.pulses.get(label)?.stop()
    // A leap cut short leaves the label enlarged, so it is set back to its own scale before the
    // next one starts.
    label.node.scale = label.originScale
    const leap = tween(label.node).to(0.15, { scale: 2 }).to(0.15, { scale: label.originScale })
    this.pulses.set(label, leap.start())
  }

  showMainStat(stat: number): void {
    // Stored before anything else, because playMainStat reads it, and kept even if the card has no
    // hero yet.
    this.mainStat = stat
    const { card } = this
    if (!card.secAttriNode || !card.hero) return
    this.paintIcons(stat)
    this.playMainStat(false)
    if (stat < 0 || !this.light.node) return
    for (const one of [HSTStrength, HSTIntellect, HSTSpeed]) {
      const { icon } = this.partsOf(one)
      if (!icon) continue
      icon.active = one !== stat
      // The light takes the place of the icon just hidden, with the position converted to
      // secAttriNode, under which it hangs.
      if (one === stat) Object.assign(this.light.node, card.secAttriNode.pointFrom(icon, 0, 0))
    }
  }

  /** -1 shows the attribute that the hero's row names. */
  paintIcons(stat = -1): void {
    const { hero, strengthNode, speedNode, intellectNode, strengthLabel, speedLabel, intellectLabel } = this.card
    if (!hero || !strengthNode || !speedNode || !intellectNode) return
    // The order is strength, speed, intellect, here and in the call below; changing it in one
    // place alone would swap icons.
    const [strength, speed, intellect] = [strengthNode, speedNode, intellectNode].map(icon => icon.need(Sprite))
    updateAttriView(hero, strength!, strengthLabel, speed!, speedLabel, intellect!, intellectLabel, stat)
  }

  playMainStat(trigger: boolean): void {
    const { mainStat, card, light } = this
    if (mainStat < 0 || !card.secAttriNode) {
      light.hide()
      return
    }
    const path = `battle/sxtx/mainstat_${mainStat}`
    if (!trigger) {
      light.show('animation', path)
      return
    }
    // When the trigger ends, the looping light comes back. mainStat is read anew then, so a change
    // in the meantime is respected.
    light.playOnce('trigger', path, () => this.playMainStat(false))
    playOnce(card.node, `battle/sxtx/mainstat_trgger_${mainStat}`)
    card.play('rise')
    if (!TableDataMgr.gameIsReconnect) AudioMgr.inst.playUIEffect('ui_awaken')
  }

  private partsOf(stat: gameconf.HeroStatType) {
    const { strengthLabel, intellectLabel, speedLabel, strengthNode, intellectNode, speedNode } = this.card
    if (stat === HSTStrength) return { label: strengthLabel, icon: strengthNode }
    if (stat === HSTIntellect) return { label: intellectLabel, icon: intellectNode }
    // Whatever is neither strength nor intellect is treated as speed.
    return { label: speedLabel, icon: speedNode }
  }
}
