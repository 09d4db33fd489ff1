import { openingText } from '#common/texts/openingText'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Component, type Label, type Node } from '#engine'

/** The lock over an entry that is not open to the player yet. */
export class UnlockView extends Component {
  lb_unlock!: Label
  lockNode!: Node

  set level(level: number) {
    if (level) this.lockInfo = openingText(level, words_ch.entry_unlock_level_prompt)
  }

  set lockInfo(reason: string) {
    if (!reason) return
    this.lb_unlock.text = reason
    this.lockNode.active = true
  }

  tellReason(): void {
    GameCore.addActionInfo(this.lb_unlock.text)
  }
}
