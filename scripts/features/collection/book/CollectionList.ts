import { WarningType } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import { Component, type Node } from '#engine'
import type { ComboBox, ComboBoxItemData } from '#ui/controls/choices/ComboBox'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import type { ListItem, ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { addNoFlag } from '#ui/prefabs/widgetFactories'

/** Which part of the collection is listed. */
export enum OwnFilterType {
  None,
  New,
  Own,
  notOwn,
}

type ItemClass = abstract new () => ListItem

/** One list of the illustrated book. The filters above it belong to the window; each list fills them for itself. */
export abstract class CollectionList extends Component {
  ctrl!: ListViewCtrl
  tabGroup!: TabGroup
  tagBox!: ComboBox
  qualityBox!: ComboBox
  private noFlag: Node | null = null

  /** Fills the filters and sets the size of the tiles. */
  abstract init(): void
  /** The marks of the tabs, and which filters there are. */
  abstract updateView(): void
  abstract startFilter(own: OwnFilterType, keepPosition?: boolean): void

  protected initTabs(tabs: readonly [label: string | undefined, value: number][]): void {
    this.tabGroup.init(
      tabs.map(([label = '', value]) => ({ label, value, needWarning: true })),
      0,
      false,
    )
  }

  protected initBox(box: ComboBox, title: string, names: readonly (string | undefined)[]): void {
    const rows: ComboBoxItemData[] = names.map((label = '', i) => ({ label, value: i + 1 }))
    box.init(title, [{ label: words_ch.all, value: 0 }, ...rows])
  }

  protected mark(tab: number, isWarning: boolean, isNew: boolean): void {
    const state = isWarning ? WarningType.Warning : isNew ? WarningType.New : WarningType.None
    this.tabGroup.setWarningActive(tab, state)
  }

  protected list<Data>(
    list: readonly Data[],
    make: (data: Data) => Node | null,
    type: ItemClass,
    keepPosition = false,
  ): void {
    const { scrollView } = this.ctrl
    const { offset } = scrollView
    this.ctrl.recoverAllItem()
    this.ctrl.addTiles(list, make, type)
    this.noFlag ??= addNoFlag(words_ch.guildListEmpty, this.ctrl.node)
    if (this.noFlag) this.noFlag.active = list.length === 0
    if (!keepPosition) return
    scrollView.offset = offset
    this.ctrl.refreshViewRect()
  }

  reset(): void {
    this.ctrl.recoverAllItem()
    if (this.noFlag) this.noFlag.active = false
  }
}
