import { WarningEvent } from '#common/enums'
import { words_ch } from '#common/words_ch'
import { GameCore } from '#core/GameCore'
import { Component, type Node, register } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { SocialDataMgr, SocialDataType } from '../data/SocialDataMgr'
import { listPeople } from './listPeople'

/** Who wants to be the player's friend. */
export class AcceptContentCtrl extends Component {
  ctrl!: ListViewCtrl
  /** Shown while nobody asks */
  noFlag!: Node

  override onEnable(): void {
    GameCore.on(GameCore.NOTIFY_UPADTEACCEPTLIST, this.refreshList, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPFRIENDREQUESTREPLY, this.onReply, this)
    SocialDataMgr.instance.clearAcceptFriendFlag()
    GameCore.emitWarning(WarningEvent.friend)
    this.refreshList()
  }

  override onDisable(): void {
    GameCore.removeAll(this)
    WebSocketMgr.instance.removeAll(this)
  }

  private refreshList(): void {
    const asking = SocialDataMgr.instance.getAcceptListDataArr()
    listPeople(this.ctrl, asking, SocialDataType.Accept)
    this.noFlag.active = asking.length === 0
  }

  private onReply({ error_code, agree }: cmsg.CRespFriendRequestReply): void {
    if (!error_code && agree) GameCore.addActionInfo(words_ch.social_addSucces)
  }
}
register('AcceptContentCtrl', AcceptContentCtrl)
