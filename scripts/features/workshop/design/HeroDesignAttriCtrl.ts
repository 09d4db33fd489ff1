/*
 * Lets the player spend a fixed number of points on a god's values and writes the result into his
 * local design. A selector proposes a number, `onProposed` cuts it to what can be paid,
 * `updatePoints` counts the points again and draws the bars, and `save` stores the design and its
 * draft. `onLoad` must come before `heroId` is set, because it builds the list of attributes that
 * the other steps walk through.
 */
import type { WorkshopGlobalConfRow } from '#common/tables/rows/workshop'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { Component, type Label, type Node, type RichText, type Sprite } from '#engine'
import { WorkShopConfMgr } from '#features/workshop/data/WorkShopConfMgr'
import { WorkShopDataMgr } from '#features/workshop/data/WorkShopDataMgr'
import { gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { ComboBox } from '#ui/controls/choices/ComboBox'
import type { AttriNumSelector } from './AttriNumSelector'
import type { ForgedHero } from './ForgedHero'

const { HSTStrength, HSTIntellect, HSTSpeed } = gameconf.HeroStatType
const mainStats = [
  { value: HSTStrength, label: words_ch.herocard_mainstat_1 },
  { value: HSTIntellect, label: words_ch.herocard_mainstat_2 },
  { value: HSTSpeed, label: words_ch.herocard_mainstat_3 },
]

interface Attribute {
  selector: AttriNumSelector
  cost: number
  /** They share a limit of their own. */
  isStat: boolean
  /**
   * Names the field of the design that the selector is filled from and saved to.
   */
  key: 'atk' | 'hp' | 'strength' | 'intellect' | 'speed'
}

/** Spends the points of a design on the god's values. */
export class HeroDesignAttriCtrl extends Component {
  atkSelector!: AttriNumSelector
  hpSelector!: AttriNumSelector
  strengthSelector!: AttriNumSelector
  intellectSelector!: AttriNumSelector
  speedSelector!: AttriNumSelector
  mainAttriBox!: ComboBox
  mainIcon!: Sprite
  btnNext!: CommonBtn
  /** What keeps the player from going on. */
  lackLabel!: Label
  /** The tab of the first skill, and the wire to it. */
  spell1Node!: Node
  line1Node!: Node
  heroItem!: ForgedHero
  promptText!: RichText
  pointLabel!: Label
  /** What is spent lies side by side, what remains is free; in the order of the selectors. */
  ingots!: Node[]
  mouldWidth = 0
  private _heroId = 0
  private _pointRemain = 0
  private attributes: Attribute[] = []

  override onLoad(): void {
    const { rules } = this
    const { AtkPointRequest, HpPointRequest, StrengthPointRequest, IntellectPointRequest, SpeedPointRequest } = rules
    this.attributes = [
      { selector: this.atkSelector, cost: AtkPointRequest, isStat: false, key: 'atk' },
      { selector: this.hpSelector, cost: HpPointRequest, isStat: false, key: 'hp' },
      { selector: this.strengthSelector, cost: StrengthPointRequest, isStat: true, key: 'strength' },
      { selector: this.intellectSelector, cost: IntellectPointRequest, isStat: true, key: 'intellect' },
      { selector: this.speedSelector, cost: SpeedPointRequest, isStat: true, key: 'speed' },
    ]
    for (const each of this.attributes) each.selector.node.on('changed', (num: number) => this.onProposed(each, num))
    this.promptText.text = StringUtils.Format(
      words_ch.herodesign_point_prompt,
      StrengthPointRequest,
      rules.AttriMaxPoint,
      AtkPointRequest,
      HpPointRequest,
    )
    this.mainAttriBox.init('', mainStats, HSTStrength)
    // A change of the main stat costs nothing, so it goes straight to `save` without a new count.
    this.mainAttriBox.node.on('selectedChanged', this.save, this)
  }

  /**
   * The rules must have been loaded by `WorkShopConfMgr.init` before this component loads.
   */
  private get rules(): WorkshopGlobalConfRow {
    return WorkShopConfMgr.heroDesignData!
  }

  get pointRemain(): number {
    return this._pointRemain
  }

  set heroId(id: number) {
    this._heroId = id
    this.heroItem.heroId = id
    const { hero_base_data } = WorkShopDataMgr.instance.getDesignHeroData(id)
    // A copy, because `save` writes all values into the shared design. Should a control set it off
    // while this runs, the values still to be shown stay as they were.
    const values = { ...hero_base_data }
    for (const { selector, key } of this.attributes) selector.updateView(values[key])
    this.mainAttriBox.selectedValue = values.main_stats
    this.updatePoints()
  }

  /** A rise is cut to what the points can pay for. */
  private onProposed({ selector, cost, isStat }: Attribute, num: number): void {
    // A fall is accepted as it is. For a rise from 2 to 6 at a cost of 3 with 7 points left, 12 is
    // too much, so the number becomes 2 + floor(7 / 3) = 4.
    const rise = num - selector.lastnum
    // A stat has to fit both the points left in all and the limit that the stats share.
    const limit = isStat ? Math.min(this._pointRemain, this.statPointsLeft) : this._pointRemain
    const isTooMuch = rise > 0 && limit < cost * rise
    // With a limit below 0 the number stays at the last accepted one instead of falling. The
    // selector is updated in either case, which also replaces what was typed in its box.
    selector.updateView(isTooMuch ? selector.lastnum + Math.max(0, Math.floor(limit / cost)) : num)
    this.updatePoints()
  }

  /**
   * Counts accepted numbers, not typed ones. With a maximum of 10 and a cost of 2 each, stats of
   * 1, 2 and 0 leave 4.
   */
  private get statPointsLeft(): number {
    const stats = this.attributes.filter(({ isStat }) => isStat)
    return stats.reduce((left, { selector, cost }) => left - selector.lastnum * cost, this.rules.AttriMaxPoint)
  }

  /**
   * Counts from the full total each time, so no error can build up over many changes.
   */
  private updatePoints(): void {
    const { TotalPoint } = this.rules
    // The bars start at the left edge of the centred mould. With a width of 200 and 40 points in
    // all, the first 10 spent give a bar 50 wide at -100, and the next begins at -50.
    let x = -this.mouldWidth / 2
    this._pointRemain = TotalPoint
    this.attributes.forEach(({ selector, cost }, i) => {
      const spent = selector.currentNum * cost
      this._pointRemain -= spent
      selector.spentLabel.text = StringUtils.Format(words_ch.workshop_points, spent)
      const width = (this.mouldWidth * spent) / TotalPoint
      Object.assign(this.ingots[i]!, { active: spent > 0, x, width })
      x += width
    })
    this.pointLabel.text = StringUtils.Format(words_ch.herodesign_pointlabel, this._pointRemain)
    this.save()
  }

  /**
   * Reads the stored design and not the selectors, so `save` has to write the values first.
   */
  private updateValidity(): void {
    const { atk, hp, strength, intellect, speed } = WorkShopDataMgr.instance.getDesignHeroData(
      this._heroId,
    ).hero_base_data
    // The order must match that of `workshop_lacking_values`, since words are picked by position:
    // 3, 0, 2 names just the second. The stats count together, as in `getHeroDesignCanSubmit`.
    const counts = [atk, hp, strength + intellect + speed]
    const isValid = !counts.includes(0)
    const lacking = words_ch.workshop_lacking_values.filter((_, i) => !counts[i])
    this.lackLabel.text = isValid ? '' : StringUtils.Format(words_ch.workshop_lacks, lacking.join('、'))
    this.btnNext.interactable = isValid
    // The tab of the first skill is only ever shown here. It stays when a value falls back to 0,
    // while the button for going on is disabled.
    if (!isValid) return
    this.spell1Node.active = true
    this.line1Node.active = true
  }

  private save(): void {
    // The id is 0 until a hero is set; nothing may be written before that.
    if (!this._heroId) return
    const { hero_base_data } = WorkShopDataMgr.instance.getDesignHeroData(this._heroId)
    for (const { selector, key } of this.attributes) hero_base_data[key] = selector.currentNum
    hero_base_data.main_stats = this.mainAttriBox.selectedValue
    this.mainIcon.picture = `base/card/attri_${hero_base_data.main_stats}`
    this.heroItem.show(hero_base_data)
    this.updateValidity()
    // Comes last, so that the draft holds the new values.
    WorkShopDataMgr.instance.keepDraft(this._heroId)
  }
}
