/*
 * Puts the sender's name in front of his call and gives the mask the room that is left; the
 * inherited scrolling does the rest.
 */
import { plainPlayerText, playerText } from '#common/texts/playerText'
import type { Label } from '#engine'
import type { gamedef } from '#schema/messages'
import { MarqueeSystemInfoItem } from './MarqueeSystemInfoItem'

const textWidth = 510

/** What a player calls out to everybody, behind his name. */
export class MarqueeTrumpetInfoItem extends MarqueeSystemInfoItem {
  nickName!: Label

  override init({ sender, msg }: gamedef.ChatMessage, done: () => void): void {
    const name = this.nickName.node
    this.nickName.text = plainPlayerText(sender?.nickname)
    this.mask.x = name.x + name.width + 4
    // A name 100 wide leaves 402. This precedes super.init, which starts the text from the mask's
    // width.
    this.mask.width = Math.max(0, textWidth - name.width - 8)
    super.init({ msg: playerText(msg.replace(/[\r\n]/g, '')) }, done)
  }
}
