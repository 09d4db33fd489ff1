/*
 * Lists spell steps in a view that is filled anew for each use. Both ways of filling go through
 * begin, add and end: begin empties the list, add makes the rows and end decides whether the view
 * is shown and how high it is. Showing and hiding the node also moves the spirit aside and back.
 */
import { HeroSpiritDataMgr, levelReq } from '#common/tables/HeroSpiritDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, type Tween, tween } from '#engine'
import { HeroSpiritSkillsItem } from '#features/spirit/tiles/HeroSpiritSkillsItem'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createHeroSpiritSkillItem, createHeroUpgradeItem } from '#ui/prefabs/widgetFactories'

/** Around the rows. */
const frameHeight = 70
/** More rows scroll. */
const most = { rows: 4, height: 516 }
/** How far the spirit steps aside, so that his face is seen. */
const steppedAsideX = -252

/** All steps of a spell, or what a level-up has changed. */
export class HeroSpiritSpellView extends Component {
  ctrl!: ListViewCtrl
  title!: Label
  /**
   * May stay null; then nothing steps aside.
   */
  spirit: Node | null = null
  private step: Tween<Node> | null = null
  /** The spell whose steps are shown. */
  previewed = 0

  override onEnable(): void {
    this.moveSpirit(steppedAsideX)
  }

  override onDisable(): void {
    this.moveSpirit(0)
  }

  private moveSpirit(x: number): void {
    const { spirit } = this
    // Opening and closing can follow quickly, and two tweens must not pull at the same x. A spirit
    // out of sight is put in place at once.
    this.step?.stop()
    if (spirit?.shown) this.step = tween(spirit).to(0.24, { x }, 'sineInOut').start()
    else if (spirit) spirit.x = x
  }

  previewData(spellId: number, level: number, kind: number): void {
    this.begin(words_ch.herospiritspellpreview)
    this.previewed = spellId
    for (const id of HeroSpiritDataMgr.getSpiritSpellDataList(spellId, kind)) {
      this.add(row => {
        Object.assign(row, { level, spellConfigId: id })
        row.updatePreviewTitle()
      })
    }
    this.end()
  }

  /** `held` are the rows of the former level, some of them still locked. */
  upgradeSpellView(spiritId: number, held: readonly number[], formerLevel: number): void {
    this.begin(words_ch.herospiritspellupgrade)
    const { hero_spirit_id: kind = 0, level = 0 } = UserDataMgr.spiritData.getSpiritById(spiritId) ?? {}
    for (const former of held) {
      // Takes the first step in the list that the new level reaches, so the result depends on
      // higher steps standing before lower ones.
      const reached = HeroSpiritDataMgr.getSpiritSpellDataList(former, kind).find(id => levelReq(id) <= level)
      // A locked row that needs level 5 is new when the spirit rises from 3 to 7, although the
      // step is the same. A known row whose step has not changed is left out.
      const wasKnown = formerLevel >= levelReq(former)
      if (!reached || (reached === former && wasKnown)) continue
      // A spell just learned has no former step, so the new one is given for both.
      this.add(row => row.updateUpgradeItem(reached, wasKnown ? former : reached), createHeroUpgradeItem)
    }
    this.end()
  }

  hide(): void {
    this.previewed = 0
    this.node.active = false
  }

  private begin(title: string): void {
    this.previewed = 0
    this.title.text = title
    this.ctrl.removeAllItems()
  }

  private add(fill: (row: HeroSpiritSkillsItem) => void, make = createHeroSpiritSkillItem): void {
    // If no row can be made the step is skipped and the others still appear.
    const row = make()?.need(HeroSpiritSkillsItem)
    if (!row) return
    row.isPreview = false
    fill(row)
    this.ctrl.addItem(row.node, null, true)
  }

  private end(): void {
    const { items, spacingy } = this.ctrl
    // A level-up that changes no spell leaves the list empty, and the view stays hidden.
    this.node.active = items.length > 0
    // Starts at minus one gap, as there is one gap fewer than rows: three rows of 100 with gaps of
    // 10 give 320, and 390 with the frame.
    const height = items.reduce((sum, { height }) => sum + height + spacingy, -spacingy)
    this.node.height = items.length > most.rows ? most.height : height + frameHeight
    this.ctrl.resizeContent()
  }
}
