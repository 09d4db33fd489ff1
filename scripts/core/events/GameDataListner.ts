import { features } from '#core/Feature'
import { GameCore } from '#core/GameCore'
import { playerNotices } from '#core/player/playerNotices'
import { restOfGame } from '#core/restOfGame'
import { hearNotices } from '#core/server/Notices'
import { sessionNotices } from '#core/server/sessionNotices'
import { app } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type ListenerMethods, listenerMethods } from './listenerMethods'

const Listener = Object as unknown as new () => ListenerMethods

/**
 * Hears everything the server tells the whole client, before any window does: whoever handles the same message
 * finds the stores up to date.
 */
export class GameDataListner extends Listener {
  constructor() {
    super()
    this.addListner()
    app.on('show', () => this.onEventShow())
    app.on('hide', () => this.onEventHide())
    app.on('network', () => WebSocketMgr.instance.doubt())
  }

  private addListner(): void {
    for (const notices of [sessionNotices, playerNotices]) hearNotices(notices, this, listenerMethods)
    restOfGame.when(() => {
      for (const { notices } of features) if (notices) hearNotices(notices, this, listenerMethods)
    })
  }

  private onEventShow(): void {
    GameCore.appIsHide = false
    const socket = WebSocketMgr.instance
    if (!socket.Connectting && socket.needTryReconnect) socket.handleReconnect()
    // The clock counts ticks, and many did not come.
    else if (GameCore.isLogin && socket.IsConnected) socket.ReqHeartBeat()
    GameCore.emit(GameCore.NOTIFY_GAMEAPP_FOCUS_CHANGED)
  }

  private onEventHide(): void {
    GameCore.appIsHide = true
    GameCore.emit(GameCore.NOTIFY_GAMEAPP_FOCUS_CHANGED)
  }
}
