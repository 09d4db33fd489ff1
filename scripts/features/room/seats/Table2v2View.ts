import { words_ch } from '#common/texts/words_ch'
import { TableDataMgr } from '#core/TableDataMgr'
import type { Label, Node, Toggle } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { TableBaseView } from './TableBaseView'

/** Two teams of two; the host decides here whether they stay as they sit. */
export class Table2v2View extends TableBaseView {
  runtimeBlue!: RuntimeImg
  runtimeRed!: RuntimeImg
  toggle!: Toggle
  seatsLabel!: Label
  /** Shown while seats are fixed. */
  lock!: Node
  /** What only the host sees of the switch. */
  check!: Node

  override onLoad(): void {
    super.onLoad()
    this.runtimeBlue.load('table/bg_duiwu_zhuangshi_02')
    this.runtimeRed.load('table/bg_duiwu_zhuangshi_01')
    this.lock.active = false
    this.toggle.setQuietly(false)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPTABLEMODIFYSETTING, this.onReply, this)
  }

  /** The switch has turned already; what the server refuses turns it back. */
  private onReply({ error_code }: cmsg.CRespTableModifySetting): void {
    if (error_code) this.updateView()
  }

  override updateView(): void {
    super.updateView()
    this.onSetting()
  }

  override onSetting(): void {
    const { isFixedSeat, selfIsHost } = TableDataMgr.instance
    this.lock.active = isFixedSeat
    this.toggle.setQuietly(isFixedSeat)
    // Beside the host's switch stands what it turns on; a guest reads what holds.
    this.seatsLabel.text = selfIsHost || isFixedSeat ? words_ch.table_fixedSeats : words_ch.table_randomSeats
    this.check.active = selfIsHost
  }

  /** The touch has turned the switch. */
  onClickLock(): void {
    const isFixed = this.toggle.checked
    this.lock.active = isFixed
    const { tableInfo, roomPassword } = TableDataMgr.instance
    if (!tableInfo) return
    const mayWatch = tableInfo.setting?.is_spectate_allowed ?? false
    WebSocketMgr.instance.ReqTableModifySetting(roomPassword, isFixed, mayWatch)
  }
}
