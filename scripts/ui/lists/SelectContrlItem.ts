import { Component } from '#engine'

/** One choice of a `SelectContrl`; subclasses show their data. */
export class SelectContrlItem<Data = unknown> extends Component {
  protected data: Data | null = null
  protected index = -1

  setData(data: Data, index: number): void {
    this.data = data
    this.index = index
    this.updateUi()
  }

  getData(): Data | null {
    return this.data
  }

  updateUi(): void {}
}
