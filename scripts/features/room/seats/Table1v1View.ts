/*
 * Gives the room for two its blue and red grounds, after the base class has numbered the seats.
 */
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { TableBaseView } from './TableBaseView'

/** Two players face each other. */
export class Table1v1View extends TableBaseView {
  runtimeBlue!: RuntimeImg
  runtimeRed!: RuntimeImg

  override onLoad(): void {
    super.onLoad()
    this.runtimeBlue.load('table/bg_duizhan_diban_02')
    this.runtimeRed.load('table/bg_duizhan_diban_01')
  }
}
