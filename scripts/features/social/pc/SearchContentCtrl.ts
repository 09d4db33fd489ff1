/*
 * Runs the search for a player and the list of recommended people, which share one pane. Requests
 * go out over the socket; a search answer comes back to onFound, while changes of the social data
 * arrive at onList. Both are listened to just while the component is enabled. The answer, or the
 * note that nobody was found, takes its height from the recommendations, so showAnswer switches
 * the two together.
 */
import { GameCore } from '#core/GameCore'
import { Align, Component, type EditBox, type Node } from '#engine'
import { FriendData } from '#features/social/data/FriendData'
import { SocialDataMgr, SocialDataType } from '#features/social/data/SocialDataMgr'
import { searchPlayer } from '#features/social/friends/searchPlayer'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { listPeople } from './listPeople'
import { SocialUserInfoItemPC } from './SocialUserInfoItemPC'

const { Stranger, StrangerRecommon } = SocialDataType

/** Looks for somebody, and shows whom one could get to know. */
export class SearchContentCtrl extends Component {
  editNode!: EditBox
  resultItem!: SocialUserInfoItemPC
  ctrl!: ListViewCtrl
  /** Nobody was found. */
  noflag!: Node
  /** Nobody is recommended. */
  noRecommonFlag!: Node
  recommended!: Node
  /** Its heights: by itself, and below the answer to a search. */
  rest = { whole: 0, below: 0 }
  private curStr = ''

  override onEnable(): void {
    const socket = WebSocketMgr.instance
    GameCore.on(GameCore.NOTIFY_UPDATESOCIALLIST, this.onList, this)
    socket.on(ProtoBufId.CMSG_CRESPFRIENDSEARCH, this.onFound, this)
    if (SocialDataMgr.instance.isCanRecommon(false)) socket.ReqFriendRecommendList()
    // Shows the people already stored without waiting for an answer to the request; each opening
    // also starts without an old search result.
    this.refreshRecommon(StrangerRecommon)
    this.showAnswer(null)
  }

  override onDisable(): void {
    GameCore.removeAll(this)
    WebSocketMgr.instance.removeAll(this)
  }

  private onList(type?: SocialDataType): void {
    this.refreshRecommon(type)
    if (type === StrangerRecommon) return
    // Whoever was asked here may be a friend by now.
    const rows = this.ctrl.items.map(row => row.need(SocialUserInfoItemPC))
    // The search result may have no entry yet; its refreshUI returns at once then.
    for (const row of [this.resultItem, ...rows]) row.refreshUI()
  }

  /** In the server's order, with those who are friends already. */
  private refreshRecommon(type?: SocialDataType): void {
    // A call without a type, or for another group, leaves the recommended rows as they are.
    if (type !== StrangerRecommon) return
    const people = SocialDataMgr.instance.getSocialDataArr(StrangerRecommon, false)
    listPeople(this.ctrl, people, StrangerRecommon)
    this.noRecommonFlag.active = people.length === 0
  }

  onClickSearchPlayer(): void {
    const { text } = this.editNode
    // The same text is not sent again while its result is on show. After a failed search, or once
    // the pane was opened anew, the result is hidden and the same text may go out.
    if (text && text === this.curStr && this.resultItem.node.active) return
    if (searchPlayer(text)) this.curStr = text
  }

  private onFound(answer: cmsg.CRespFriendSearch): void {
    const { next_search_time, error_code, user_id, user_base_info: info } = answer
    if (next_search_time > 0) SocialDataMgr.instance.nextSearchTime = next_search_time
    this.showAnswer(error_code ? this.noflag : this.resultItem.node)
    if (error_code) return
    this.editNode.text = ''
    this.resultItem.setData(new FriendData(user_id, info, info?.user_status), 0, Stranger)
  }

  /** The recommendations make room for it. */
  private showAnswer(answer: Node | null): void {
    for (const each of [this.noflag, this.resultItem.node]) each.active = each === answer
    // The height has to be set before the alignment runs, since the pieces inside are placed by
    // its edges.
    this.recommended.height = answer ? this.rest.below : this.rest.whole
    Align.applyBelow(this.recommended)
  }

  onClickChangeRecommon(): void {
    WebSocketMgr.instance.ReqFriendRecommendList()
  }
}
