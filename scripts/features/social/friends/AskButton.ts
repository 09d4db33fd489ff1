import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Component } from '#engine'
import type { FriendData } from '#features/social/data/FriendData'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'

const pauseSeconds = 10

/** Asks somebody to be a friend, and rests for a while afterwards; the wait is his and outlives the row. */
export class AskButton extends Component {
  button!: CommonBtn
  /** What it says while it can be pressed. */
  words = ''
  private entry: FriendData | null = null

  /** Nobody asks a friend, or himself. */
  setData(entry: FriendData): void {
    const { userId } = entry
    this.entry = entry
    this.node.active = userId !== GameCore.myUserData.userId && !SocialDataMgr.instance.isFriend(userId)
    this.nextTimeSchedule(Math.min(pauseSeconds, entry.nextAcceptTime - GameCore.serverTimeStamp))
  }

  private nextTimeSchedule(seconds: number): void {
    const isResting = seconds > 0
    this.stopTimers()
    this.button.interactable = !isResting
    this.button.labelstring = isResting ? words_ch.acceptLab : this.words
    if (isResting) this.after(seconds, () => this.nextTimeSchedule(0))
  }

  ask(): void {
    const { entry } = this
    if (!entry) return
    const socket = WebSocketMgr.instance
    const onAnswer = ({ error_code }: cmsg.CRespFriendRequest) => {
      if (!error_code) return
      entry.nextAcceptTime = 0
      // The row may show somebody else by now.
      if (this.entry) this.setData(this.entry)
    }
    socket.ReqFriendAdd(entry.userId)
    socket.hearAnswer(ProtoBufId.CMSG_CRESPFRIENDREQUEST, onAnswer, this)
    entry.nextAcceptTime = GameCore.serverTimeStamp + pauseSeconds
    this.nextTimeSchedule(pauseSeconds)
  }
}
