/*
 * Dresses up one attribute row and fills it with numbers. `initView` picks pictures and colours by
 * whether the attribute is the main one, `updateAttribute` writes the text and `updateProgress`
 * sizes the bar. Text and bar don't follow each other, so a change needs both calls.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import type { HeroCardConfRow } from '#common/tables/rows'
import { Component, clamp, type Label, type Node, type RichText, Sprite } from '#engine'
import { gameconf } from '#schema/messages'

const { HSTStrength, HSTIntellect } = gameconf.HeroStatType
const fullWidth = 190
const mainColor = 0x31f797

function iconOf(stat: number): [plain: string, main: string] {
  if (stat === HSTStrength) return ['stength', 'strenth_main']
  return stat === HSTIntellect ? ['intellect', 'intellect_main'] : ['speed', 'speed_main']
}

/** One attribute of a hero: icon, name, value and bar; his main one in green. */
export class AttributeView extends Component {
  progress!: Node
  attributeValue!: RichText
  icon!: Sprite
  attributeLabel!: Label
  /** The value of a full bar. */
  max = 16

  initView(hero: Pick<HeroCardConfRow, 'MainStat'>, stat: number, mainStat = -1): void {
    // Either source is enough: the caller's `mainStat`, or the hero's own row. The default -1
    // leaves it to the row.
    const isMain = mainStat === stat || HeroDataMgr.isMainAttri(stat, hero)
    const [plain, main] = iconOf(stat)
    this.icon.picture = `battle/hero/${isMain ? main : plain}`
    this.attributeLabel.color = isMain ? mainColor : 0xffffff
    this.attributeValue.color = isMain ? mainColor : 0xffffff
    const bar = this.progress.get(Sprite)
    if (bar) bar.picture = `popup/illustratedbook/mainwin/bg_jingdutiao_0${isMain ? 3 : 2}`
  }

  updateAttribute(before: number, now: number): void {
    // The change is counted from the clamped value: from 5 to -2 it shows 0 and -5, from 5 to 8 it
    // shows 8 and +3.
    const value = Math.max(0, now)
    const change = value - before
    const sign = change > 0 ? '+' : ''
    const colour = change > 0 ? '#31f797' : '#FF6B6B'
    this.attributeValue.text = change === 0 ? String(value) : `${value}<color=${colour}>${sign}${change}</color>`
  }

  updateProgress(value: number): void {
    // With `max` at 16 a value of 8 gives 95, and 20 stays at 190.
    this.progress.width = fullWidth * clamp(value / this.max, 0, 1)
  }
}
