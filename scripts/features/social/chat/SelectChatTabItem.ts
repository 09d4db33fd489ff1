import type { ChatViewType, WarningEvent } from '#common/GameEnum'
import type { Label } from '#engine'
import type { WarningComponent } from '#ui/controls/marks/WarningComponent'
import { SelectContrlItem } from '#ui/lists/SelectContrlItem'

export interface ChatTab {
  type: ChatViewType
  title: string
  /** What its dot tells of. */
  warningType: WarningEvent
}

/** A tab of the chat: the channels, friends or strangers. */
export class SelectChatTabItem extends SelectContrlItem<ChatTab> {
  label!: Label
  redPoint!: WarningComponent

  override updateUi(): void {
    if (!this.data) return
    this.label.text = this.data.title
    this.redPoint.setData(this.data.warningType)
  }
}
