import { WarningEvent } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { Component, type Node } from '#engine'
import { SocialDataMgr, SocialDataType } from '#features/social/data/SocialDataMgr'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { listPeople } from './listPeople'

/** Requests for the player's friendship, in the desktop window. */
export class AcceptContentCtrl extends Component {
  ctrl!: ListViewCtrl
  /** Shown while nobody asks */
  noFlag!: Node

  override onEnable(): void {
    GameCore.on(GameCore.NOTIFY_UPADTEACCEPTLIST, this.refreshList, this)
    this.refreshList()
  }

  override onDisable(): void {
    GameCore.removeAll(this)
  }

  /** Who is listed here is no news any more. */
  private refreshList(): void {
    const asking = SocialDataMgr.instance.getAcceptListDataArr()
    listPeople(this.ctrl, asking, SocialDataType.Accept)
    this.noFlag.active = asking.length === 0
    SocialDataMgr.instance.clearAcceptFriendFlag()
    GameCore.emitWarning(WarningEvent.friend)
  }
}
