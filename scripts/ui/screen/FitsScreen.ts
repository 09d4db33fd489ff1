import { Component, view } from '#engine'

/** Fits itself to the screen whenever that changes its size. */
export abstract class FitsScreen extends Component {
  override onLoad(): void {
    view.on('resize', this.fit, this)
    this.fit()
  }

  protected abstract fit(): void
}
