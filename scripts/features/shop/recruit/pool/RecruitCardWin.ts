/*
 * Lists what a pool can yield, by tabs and, for gods, by main attribute. The pool's entry in
 * previews supplies title, tabs, cell sizes and the fill function; the window clears the list,
 * lets fill add tiles and then resizes it. Tab changes go through list, attribute changes through
 * filter.
 */
import { words_ch } from '#common/texts/words_ch'
import type { Label } from '#engine'
import type { ComboBox } from '#ui/controls/choices/ComboBox'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { godsOf, listGods, type Preview, previews } from './previews'

const stats = [words_ch.all, words_ch.herocard_mainstat_1, words_ch.herocard_mainstat_2, words_ch.herocard_mainstat_3]

/** Everything that a pool can yield. */
export class RecruitCardWin extends BaseWindow {
  override updateCurrency = false
  title!: Label
  tabGroup!: TabGroup
  tagBox!: ComboBox
  ctrl!: ListViewCtrl
  private category = 0

  override show(category: number): void {
    super.show()
    this.category = category
    const preview = previews[category]
    this.tagBox.node.active = !!preview?.byAttribute
    // A pool without a preview leaves the window as built, with the attribute box hidden.
    if (!preview) return
    const { w, h, gapX, gapY, columns } = preview.cell
    this.ctrl.mustcolumn = true
    this.ctrl.initListCtrl(w, h, gapX, gapY)
    this.ctrl.column = columns
    this.title.text = preview.title
    this.tagBox.init(
      words_ch.build_attrName,
      stats.map((label, value) => ({ label, value })),
    )
    this.tagBox.node.on('selectedChanged', this.filter, this)
    this.tabGroup.node.on('onTabChanged', tab => this.list(preview, tab as number), this)
    // Comes last, after the grid is set up and the listener is attached: choosing the first tab is
    // what fills the list on opening.
    this.tabGroup.init(
      preview.tabs.map(([label, value]) => ({ label, value })),
      0,
      false,
    )
  }

  private list({ fill }: Preview, tab: number): void {
    // The listener is off while the box goes back to 0. Otherwise the reset could call filter,
    // which lists gods whatever the pool is.
    this.tagBox.node.off('selectedChanged', this.filter, this)
    this.tagBox.selectedValue = 0
    this.tagBox.node.on('selectedChanged', this.filter, this)
    this.ctrl.recoverAllItem()
    fill(this.ctrl, tab)
    this.ctrl.resizeContent()
  }

  /** By main attribute, counted from 1; here the gods that the book hides stay hidden. */
  private filter(stat: number): void {
    const gods = godsOf(this.tabGroup.selectedValue).filter(
      ({ HideInBook, MainStat = 0 }) => !HideInBook && (stat === 0 || MainStat + 1 === stat),
    )
    this.ctrl.recoverAllItem()
    listGods(
      this.ctrl,
      gods.map(({ Id }) => Id),
    )
    this.ctrl.resizeContent()
  }

  showRates(): void {
    WinMgr.showWin(WinMgr.RECRUITRATE, WinMgr.None, this.category)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/recruit/recruitCardWin': Parameters<RecruitCardWin['show']>
  }
}
