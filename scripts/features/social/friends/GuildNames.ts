import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'

const framesBetween = 6

/** Asks for the guilds of those who can be seen in a window, a few each second. */
export class GuildNames extends Component {
  private readonly waiting: number[] = []
  private frame = 0

  override onLoad(): void {
    GameCore.on(GameCore.UPDATE_SEND_QUESTID, this.ask, this)
  }

  private ask(userId: number): void {
    if (UserDataMgr.guildData.reqCheckTimeGuildUserInfo(userId)) this.waiting.push(userId)
  }

  override update(): void {
    if (this.waiting.length && this.frame++ % framesBetween === 0) {
      WebSocketMgr.instance.ReqGuildUserGuildInfo(this.waiting.shift()!)
    }
  }
}
