import type { VipJumpConfRow } from '#common/tables/rows'
import { Component, type Node, type RichText } from '#engine'
import { questLinkto } from '#ui/ways/links'
import { WinMgr } from '#ui/windows/WinMgr'

/** One way to earn VIP experience. */
export class VipGuildComp extends Component {
  jumbtn!: Node
  contentLabel!: RichText
  private row: VipJumpConfRow | null = null

  /** The line is as high as its text needs. */
  setData(row: VipJumpConfRow): void {
    this.row = row
    this.jumbtn.active = !!row.LinkTo
    this.contentLabel.text = row.Name ?? ''
    this.node.height = Math.max(this.node.height, this.contentLabel.node.height + 24)
  }

  clickBtn(): void {
    const { LinkTo = 0, Param } = this.row ?? {}
    WinMgr.closeTargetWin(WinMgr.vipGuildView)
    questLinkto([LinkTo, Param?.[0] ?? 0])
  }
}
