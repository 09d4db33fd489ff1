import { BaseComponent } from '#ui/controls/BaseComponent'

/** A widget that draws one element of a list. */
export class LayoutItemComp<Data = unknown> extends BaseComponent {
  mData: Data | null = null

  setData(data: Data | null): void {
    this.mData = data
    this.refreshUI()
  }

  refreshUI(): void {}
}
