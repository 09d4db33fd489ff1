import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { Component, type Label } from '#engine'

/** How many people watch; whoever shows it opens their list. */
export class SpectatorEnterView extends Component {
  countLabel!: Label

  override onLoad(): void {
    GameCore.on(GameCore.UPDATE_SPECTTORLIST, this.updateCount, this)
    this.updateCount()
  }

  private updateCount(): void {
    this.countLabel.text = String(TableDataMgr.instance.spectatorList.length)
  }
}
