import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { Component, type RichText } from '#engine'

/** Above and below the words. */
const marginsY = 42

/** What a land does for those who are at home there, as a tip of the height of its words. */
export class LandSpellTipComp extends Component {
  spellDesc!: RichText

  show(landId: number): void {
    this.spellDesc.text = WSQZDataMgr.getLandData(landId)?.SceneSpellsDesc ?? ''
    this.node.height = this.spellDesc.node.height + marginsY
  }
}
