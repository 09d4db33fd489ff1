import { words_ch } from '#common/words_ch'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Label } from '#engine'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createHeroSpiritSkillItem } from '#ui/view/widgetFactories'
import { HeroSpiritDataMgr } from '../data/HeroSpiritDataMgr'
import { HeroSpiritSkillsItem } from '../tiles/HeroSpiritSkillsItem'

/** More than this scrolls. */
const tallest = 516
const head = 60

/** All steps of a spell, or what a level-up has changed. */
export class HeroSpiritSpellView extends Component {
  ctrl!: ListViewCtrl
  title!: Label
  /** The spell whose steps are shown. */
  previewed = 0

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

  /** `held` are the spells of the former level. */
  upgradeSpellView(spiritId: number, held: readonly number[], formerLevel: number): void {
    this.begin(words_ch.herospiritspellupgrade)
    const { hero_spirit_id: kind = 0, level = 0 } = UserDataMgr.spiritData.getSpiritById(spiritId) ?? {}
    const levelOf = (id: number) => HeroSpiritDataMgr.getSpiritSpellData(id)?.LevelReq ?? 0
    for (const former of held) {
      const reached = HeroSpiritDataMgr.getSpiritSpellDataList(former, kind).find(id => levelOf(id) <= level)
      if (!reached || (reached === former && formerLevel >= levelOf(former))) continue
      this.add(row => row.updateUpgradeItem(reached, former))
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

  private add(fill: (row: HeroSpiritSkillsItem) => void): void {
    const row = createHeroSpiritSkillItem()?.need(HeroSpiritSkillsItem)
    if (!row) return
    row.isPreview = false
    fill(row)
    this.ctrl.addItem(row.node, null, true)
  }

  private end(): void {
    const rows = this.ctrl.items
    this.node.active = rows.length > 0
    const height = rows.reduce((sum, { height }) => sum + height + this.ctrl.spacingy, 0)
    this.node.height = Math.min(tallest, height + head + 20)
    this.ctrl.resizeContent()
  }
}
