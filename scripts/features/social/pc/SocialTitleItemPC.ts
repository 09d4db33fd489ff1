import { WarningEvent } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import { Component, type Label, type Node } from '#engine'
import { SocialDataType } from '#features/social/data/SocialDataMgr'
import type { WarningComponent } from '#ui/controls/marks/WarningComponent'

const { Friend, Recent, Stranger, Black } = SocialDataType

/** The groups of the friends' window, in their order, with their names. */
export const groupNames = new Map<SocialDataType, string>([
  [Friend, words_ch.SocialTitleItemPC1],
  [Recent, words_ch.SocialTitleItemPC3],
  [Stranger, words_ch.SocialTitleItemPC2],
  [Black, words_ch.SocialTitleItemPC],
])

/** Groups in which somebody may have written */
const unread = new Map([
  [Friend, WarningEvent.privatemessage],
  [Stranger, WarningEvent.privateOthermessage],
])

/** The headline of a group; a touch opens or closes it. */
export class SocialTitleItemPC extends Component {
  lbTitle!: Label
  num!: Label
  arrow!: Node
  /** While the group is closed; in an open one it is at who wrote. */
  unread!: WarningComponent
  type = SocialDataType.Friend

  init(type: SocialDataType, isOpen: boolean): void {
    this.type = type
    this.lbTitle.text = groupNames.get(type) ?? ''
    this.arrow.angle = isOpen ? 0 : 90
    this.unread.setData(isOpen ? WarningEvent.None : (unread.get(type) ?? WarningEvent.None))
  }

  setData(online: number, total: number): void {
    this.num.text = `${online} / ${total}`
  }
}
