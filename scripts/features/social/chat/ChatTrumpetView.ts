/*
 * Shows trumpet calls one at a time. push queues a task for each line; setData fills the node,
 * fades light in, holds and fades it out, and then calls done to end the task. clear drops what
 * waits and hides the node at once.
 */
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, hex, type Label, type Opacity, register, type Sprite, stopTweens, tween } from '#engine'
import { gameconf, type gamedef } from '#schema/messages'
import { SerialTaskQueue } from '#ui/queues/SerialTaskQueue'
import type { UserHeadComp } from '#ui/tiles/UserHeadComp'

const places = { large: 410, small: -150 }
/** How long a call stays, and how long while others wait */
const hold = { alone: 3, busy: 1.5 }

/** Calls with the trumpet, one after the other across the chat. */
export class ChatTrumpetView extends Component {
  lbText!: Label
  userHeadComp!: UserHeadComp
  lbName!: Label
  lblevel!: Label
  bg!: Sprite
  light!: Opacity
  private readonly queue = new SerialTaskQueue()

  push(line: gamedef.ChatMessage): void {
    this.queue.pushTask(done => this.setData(line, done))
  }

  private setData(line: gamedef.ChatMessage, done: () => void): void {
    const { sender, msg_type } = line
    this.node.active = true
    // ChatMsgSpeaker stands at y 410, other types at -150.
    this.node.y = msg_type === gameconf.ChatMsgType.ChatMsgSpeaker ? places.large : places.small
    this.userHeadComp.avatar = sender?.avatar_data
    this.lbName.text = sender?.nickname ?? ''
    this.lbName.color = hex(UserDataMgr.instance.getUserNameColor(sender?.gender))
    this.lblevel.text = String(sender?.level ?? '')
    this.bg.picture = `popup/chat/msgType_${msg_type}`
    this.lbText.text = line.msg
    this.light.value = 0
    tween(this.light)
      .to(0.2, { value: 255 })
      .wait(this.queue.getTaskLength() > 0 ? hold.busy : hold.alone)
      .to(0.1, { value: 0 })
      .call(() => {
        this.node.active = false
        done()
      })
      .start()
  }

  clear(): void {
    this.queue.clearTask()
    // A stopped tween does not reach its last step, so light and node are reset here.
    stopTweens(this.light)
    this.light.value = 0
    this.node.active = false
  }
}
register('ChatTrumpetView', ChatTrumpetView)
