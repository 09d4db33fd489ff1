/*
 * Sets out a row of windows, one wide and the others narrow, and shows how far the player's level
 * is from the next god. The items are built once and stay; there is a single wide component, which
 * select fills anew and moves to the place of the chosen item while that item is hidden. Positions
 * are worked out from widths, with the middle of the row at x = 0. updateView refreshes items,
 * wide window and level bar without moving anything.
 */
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { ModeFilterType } from '#common/GameEnum'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { type Label, type Node, type Sprite, tween } from '#engine'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { FocusMark } from '#ui/scene/FocusMark'
import { TabPageView } from '#ui/windows/TabPageView'
import { WinMgr } from '#ui/windows/WinMgr'
import { levelGifts, levelOf } from './levelGifts'
import type { NewbieLevelInfoComp } from './NewbieLevelInfoComp'
import { NewbieLevelItem } from './NewbieLevelItem'

/** Who comes with the gifts, in their order. */
const heroIdBytaskId = [10, 19, 32, 43, 41]
const lights = [0xf2824a, 0x4cc494, 0x8e86f0, 0xf6bc4c, 0xe88a3a]
/**
 * Five windows fill the row exactly: 696 + 4 * (200 + 14) = 1552. A sixth would make 1766, and
 * build would shrink the row to about 0.88.
 */
const widths = { row: 1552, chosen: 696, closed: 200, gap: 14 }

/** Gods who join a new player on his first levels: one window is open, the others wait beside it. */
export class NewbieLevelView extends TabPageView {
  /** All that stands on the floor. */
  hall!: Node
  itemNode!: Node
  newbieInfoComp!: NewbieLevelInfoComp
  /** Behind the open window, in the colour of its glass. */
  glow!: Sprite
  goMatchNode!: Node
  level!: Label
  toNext!: Label
  fill!: Sprite
  /**
   * The width of the full bar, of which showLevel takes a share; at 0 the bar has no length.
   */
  fillWidth = 0
  private items: NewbieLevelItem[] = []
  private selected: NewbieLevelItem | null = null
  private readonly focus = new FocusMark()

  override init(owner: Node): void {
    super.init(owner)
    if (this.items.length === 0) this.build()
    this.updateView()
    // Once clickMatchBtn has stored its mark, the pointer to the match button is not shown again.
    if (LocalDataMgr.getStorageValue(LocalDataMgr.guide_gotoFirstGame, true)) return
    this.focus.pointAt(this.goMatchNode)
    this.focus.say('guide_gotoFirstGame', this.hall, -675, -375)
  }

  private build(): void {
    levelGifts().forEach((row, i) => {
      const item = createPrefabNode('prefabs/win/newbie/newBieLevelItem')?.need(NewbieLevelItem)
      if (!item) return
      this.itemNode.addChild(item.node)
      // Gods belong to gifts by position alone, so the order of both lists must agree. A gift
      // beyond the list gets the first god.
      item.setData(row, heroIdBytaskId[i] ?? heroIdBytaskId[0]!)
      item.node.on('click', () => this.select(item))
      item.light.color = lights[i] ?? lights[0]!
      this.items.push(item)
    })
    // A gift that can be claimed opens first, otherwise the first window. This waits until all
    // items exist, because the row's width depends on their number; 0 seconds puts them in place
    // without motion.
    const first = this.items.find(({ isComplete }) => isComplete) ?? this.items[0]
    if (first) this.select(first, 0)
    this.itemNode.scale = Math.min(1, widths.row / this.rowWidth)
  }

  private get rowWidth(): number {
    return widths.chosen + (this.items.length - 1) * (widths.closed + widths.gap)
  }

  private select(item: NewbieLevelItem, seconds = 0.24): void {
    // Choosing the open window again would otherwise fill it anew and repeat its motion.
    if (item === this.selected) return
    this.selected = item
    this.newbieInfoComp.setData(item.questId, item.hero_id)
    // Walks along the row with the left edge, while x is the middle of each window. With five and
    // the first one chosen, left starts at -776 and the wide window stands at -428; the next edge
    // is -66, so the others stand at 34, 248, 462 and 676.
    let left = -this.rowWidth / 2
    for (const each of this.items) {
      const isChosen = each === item
      const width = isChosen ? widths.chosen : widths.closed
      const x = left + width / 2
      left += width + widths.gap
      each.selected = isChosen
      if (isChosen) this.open(x, item.light.color, seconds)
      else this.slide(each.node, x, seconds)
    }
  }

  private slide(node: Node, x: number, seconds: number): void {
    if (seconds) tween(node).to(seconds, { x }, 'sineOut').start()
    else node.x = x
  }

  private open(x: number, color: number, seconds: number): void {
    const { node } = this.newbieInfoComp
    node.x = this.glow.node.x = x
    this.glow.color = this.newbieInfoComp.light.color = color
    if (!seconds) return
    // The window is at its place at once and only its width grows, from that of a narrow one: 200
    // / 696, about 0.29, up to 1.
    node.scaleX = widths.closed / widths.chosen
    tween(node).to(seconds, { scaleX: 1 }, 'sineOut').start()
  }

  override updateView(): void {
    for (const item of this.items) item.updateView()
    this.newbieInfoComp.updateView()
    this.showLevel()
  }

  /** How far it is to the next god. */
  private showLevel(): void {
    const { level } = GameCore.myUserData
    // Takes the first item above the level, so the gifts must come in rising order of level.
    const next = this.items.find(({ row }) => levelOf(row) > level)
    // The highest level already reached by a gift. The 0 keeps Math.max from giving -Infinity when
    // none is reached.
    const from = Math.max(0, ...this.items.map(({ row }) => levelOf(row)).filter(each => each <= level))
    const needed = next ? levelOf(next.row) : level
    this.level.text = String(level)
    this.toNext.text = next ? StringUtils.Format(words_ch.newbie_next, needed - level, next.who) : words_ch.newbie_all
    // At level 5 with gifts at 3 and 8 the share is (5 - 3) / (8 - 3) = 0.4. The divisor can't be
    // zero, as the next level lies above the player's; with no next gift the bar is full.
    const share = next ? (level - from) / (needed - from) : 1
    this.fill.node.active = share > 0
    this.fill.node.width = this.fillWidth * share
  }

  clickMatchBtn(): void {
    LocalDataMgr.setStrogeValueByKey(LocalDataMgr.guide_gotoFirstGame, 1, true)
    WinMgr.closeTargetWin(WinMgr.newBieWin)
    WinMgr.showWin(WinMgr.LADDERWIN, WinMgr.Hide, 0, 0, ModeFilterType.COMMMON)
  }
}
