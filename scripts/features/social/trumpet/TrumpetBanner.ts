import { Component, type Opacity, stopTweens, tween } from '#engine'
import type { cmsg } from '#schema/messages'
import { SerialTaskQueue } from '#ui/queues/SerialTaskQueue'

/** Calls with the trumpet, one after the other. */
export abstract class TrumpetBanner extends Component {
  /** On its own node */
  light!: Opacity
  /** For how many seconds a call stays, and how long while others wait */
  hold = { alone: 3, busy: 1.5 }
  private readonly queue = new SerialTaskQueue()

  abstract setData(notice: cmsg.CNotifyChatMessage): void

  push(notice: cmsg.CNotifyChatMessage): void {
    if (notice.chat_message) this.queue.pushTask(done => this.run(notice, done))
  }

  private run(notice: cmsg.CNotifyChatMessage, done: () => void): void {
    const { light, node, hold } = this
    node.active = true
    this.setData(notice)
    light.value = 0
    tween(light)
      .to(0.2, { value: 255 })
      .wait(this.queue.getTaskLength() > 0 ? hold.busy : hold.alone)
      .to(0.1, { value: 0 })
      .call(() => {
        node.active = false
        done()
      })
      .start()
  }

  clear(): void {
    this.queue.clearTask()
    stopTweens(this.light)
    this.light.value = 0
    this.node.active = false
  }
}
