import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Component, type Label } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'

const frameFrequent = 6
const connectTimeoutMs = 10_000

/** Covers the scene while the client waits, and gives up after ten seconds, besides those in which a scene loads. */
export class LoadingView extends Component {
  infoLabel!: Label

  private infoStr = ''
  private totalFrame = 0
  /** How many dots are shown. */
  private index = 0
  /** Milliseconds that are left. */
  private maxConnecTime = connectTimeoutMs
  private reconnecting = false
  private _backToLobby = false
  private _justClose = false

  show(reconnecting = false, backToLobby = false, text = '', justClose = false): void {
    this.reconnecting = reconnecting
    this._backToLobby = backToLobby
    this._justClose = justClose
    this.maxConnecTime = connectTimeoutMs
    this.totalFrame = 0
    this.index = 0
    this.infoStr = text || (reconnecting ? words_ch.reconnecting : words_ch.loading)
  }

  hide(): void {
    if (this.alive) this.node.detach()
  }

  override update(dt: number): void {
    if (this.maxConnecTime < 0) {
      this.giveUp()
      return
    }
    // The server has answered by then. A slow device must not lose its battle to that.
    if (!GameCore.isLoadingScene) this.maxConnecTime -= dt * 1000
    if (this.totalFrame % frameFrequent === 0) {
      this.index = (this.index + 1) % 4
      this.infoLabel.text = this.infoStr + '.'.repeat(this.index)
    }
    this.totalFrame++
  }

  private giveUp(): void {
    if (!this._justClose) {
      if (this._backToLobby) GameCore.gotoLobby()
      else {
        // Who has to log in again is not logged in by a line that opens late.
        WebSocketMgr.instance.Close()
        GameCore.onLogout()
      }
    }
    // Said in the scene that comes; a server that never answered counts as lost, too.
    if (this.reconnecting || !WebSocketMgr.instance.IsConnected) GameCore.tellOnArrival(words_ch.reconnect_fail)
    this.hide()
  }
}
