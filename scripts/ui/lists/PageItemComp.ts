import { Component } from '#engine'

/** A toggle that stands for one page; subclasses show their data. */
export class PageItemComp<Data = unknown> extends Component {
  mData: Data | null = null

  setData(data: Data): void {
    this.mData = data
    this.refreshUi()
  }

  refreshUi(): void {}
}
