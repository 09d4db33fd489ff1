/*
 * Shows a login card for the sender's VIP level. The text is set at once, while the card's
 * animation is looked up by level and loaded. When that calls back, the loop starts and the time
 * to stand begins, after which done is called.
 */
import { playerText } from '#common/texts/playerText'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type RichText } from '#engine'
import type { gamedef } from '#schema/messages'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'

const maxLevel = 12
const secondsShown = 3

/** The login card of a high VIP, which stands for a while. */
export class MarqueeVipOnlineItem extends Component {
  content!: RichText
  runSpine!: RuntimeSpine

  init({ sender }: gamedef.ChatMessage, done: () => void): void {
    // A missing sender counts as level 0.
    const level = sender?.vip_level ?? 0
    const isHighest = level >= maxLevel
    this.content.text = StringUtils.Format(
      words_ch.vip_marqueeVipOnline,
      isHighest ? '#432e85' : '#022e3e',
      '#fdff79',
      playerText(sender?.nickname),
    )
    this.content.node.y = isHighest ? -16 : -13
    const card = UserDataMgr.vipData.getLoginCardItemInfo(level)
    // The three seconds count from this callback, not from init.
    const stay = () => {
      this.runSpine.playAnimtion(true, 'loop')
      this.after(secondsShown, done)
    }
    this.runSpine.loadAndCrossPlay(card?.effPath, 'animation', false, false, stay, 0.5)
  }
}
