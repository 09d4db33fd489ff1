import { words_ch } from '#common/words_ch'
import { GameCore } from '#core/GameCore'
import { Component, type Label } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'

const framesPerDot = 6
const patience = 10_000

/** Covers the scene while the client waits, and gives up after ten seconds. */
export class LoadingView extends Component {
  infoLabel!: Label

  private text = ''
  private frames = 0
  private dots = 0
  private millisecondsLeft = patience
  private reconnecting = false
  private backToLobby = false
  private justClose = false

  show(reconnecting = false, backToLobby = false, text = '', justClose = false): void {
    this.reconnecting = reconnecting
    this.backToLobby = backToLobby
    this.justClose = justClose
    this.millisecondsLeft = patience
    this.frames = 0
    this.dots = 0
    this.text = text || (reconnecting ? words_ch.reconnecting : words_ch.loading)
  }

  hide(): void {
    if (this.alive) this.node.detach()
  }

  override update(dt: number): void {
    if (this.millisecondsLeft < 0) {
      this.giveUp()
      return
    }
    this.millisecondsLeft -= dt * 1000
    if (this.frames % framesPerDot === 0) {
      this.dots = (this.dots + 1) % 4
      this.infoLabel.text = this.text + '.'.repeat(this.dots)
    }
    this.frames++
  }

  private giveUp(): void {
    if (!this.justClose) {
      if (this.backToLobby) GameCore.gotoLobby()
      else GameCore.onLogout()
    }
    // Said in the scene that comes; a server that never answered counts as lost, too.
    if (this.reconnecting || !WebSocketMgr.instance.IsConnected) GameCore.addActionInfo(words_ch.reconnect_fail)
    this.hide()
  }
}
