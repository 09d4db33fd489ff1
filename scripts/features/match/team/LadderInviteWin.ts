/*
 * Shows the friends who can be invited and keeps the list in step with the server's news. Events
 * lead to redraw(), which works out the rows from the social data, the invited set and hasRoom and
 * passes them to DataRows. An invitation sent by a row is answered in onInvited, which changes the
 * invited set and draws again. The order of the rows is carried from one redraw to the next, so
 * that a change of status moves nobody.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import type { Label, Node } from '#engine'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { DataRows } from '#ui/lists/DataRows'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { addNoFlag } from '#ui/prefabs/widgetFactories'
import { showGlobInviateConfirm } from '#ui/ways/confirms'
import { SideWindow } from '#ui/windows/SideWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { type Invitable, LadderInviteItem } from './LadderInviteItem'

const { ChatMsgTeamInvite, ChatMsgTableInvite } = gameconf.ChatMsgType
const maxShown = 99

/** Of a team or a room; only teams' tell that nobody came. */
type InviteAnswer = cmsg.CRespTableSendInvite & Partial<Pick<cmsg.CRespTeamSendInvite, 'is_lapsed'>>

/** Friends who could join the player's team or his room; a trumpet asks everybody. */
export class LadderInviteWin extends SideWindow {
  override hideBanner = true
  protected override _showChat = true
  scrollCtrl!: ListViewCtrl
  labaNum!: Label
  btnAll!: CommonBtn
  private _modeId = 0
  /**
   * The trumpet's item, 0 until follow() has found its configuration; while it is 0, redraw()
   * leaves the count alone.
   */
  private itemId = 0
  private noFlag: Node | null = null
  /** There are other friends than before, not only other news of them. */
  private isNewList = false
  private order: readonly number[] = []
  /**
   * User ids whose invitation the server has accepted; a click alone adds nobody.
   */
  private readonly invited = new Set<number>()
  private readonly rows = new DataRows<Invitable, LadderInviteItem>({
    // A function, because this initialiser runs while the window is being constructed, before
    // scrollCtrl can be assigned.
    list: () => this.scrollCtrl,
    prefab: 'prefabs/win/ladder/ladderInviteItem',
    type: LadderInviteItem,
    keyOf: ({ friend }) => friend.userId,
    // A friend may be known by his id alone. His details are requested when his row is made, and
    // until they come the row stays blank.
    made({ data: { friend } }) {
      if (!friend.userInfo.nickname) WebSocketMgr.instance.ReqUserSimpleInfo(friend.userId)
    },
  })

  override show(modeId: number): void {
    super.show()
    this._modeId = modeId
    // Has to come before redraw(), which needs the itemId found here to show the trumpets.
    this.follow()
    this.slideIn(false, 'sineOut')
    this.redraw()
  }

  private follow(): void {
    this.itemId = SocialDataMgr.getInviteConfig(ChatMsgTeamInvite)?.ItemReq ?? 0
    if (!this.itemId) {
      console.error('找不到配置')
      return
    }
    const socket = WebSocketMgr.instance
    socket.on(ProtoBufId.CMSG_CRESPTEAMSENDINVITE, this.onInvited, this)
    socket.on(ProtoBufId.CMSG_CRESPTABLESENDINVITE, this.onInvited, this)
    socket.on(ProtoBufId.CMSG_CNOTIFYTABLEOTHERJOIN, this.redrawSoon, this)
    this.redrawOn(
      GameCore.UPDATE_ITEM,
      GameCore.DELETE_ITEM,
      GameCore.NOTIFY_UPDATESOCIALLIST,
      GameCore.UPDATE_TEAM_DATA,
      GameCore.UPDATE_TABLE_LEAVE,
      GameCore.UPDATE_SPECTTORLIST,
      GameCore.UPDATA_TABLE_SETTING,
      GameCore.UPDATA_TABLE_LOCKSEAT,
    )
    // Once true, the flag stays so until redraw() resets it; a later event with mere news of
    // friends must not cancel the new order.
    GameCore.on(GameCore.NOTIFY_UPDATESOCIALLIST, (_, isNewList) => (this.isNewList ||= !!isNewList), this)
  }

  /** Whoever finds a room full may watch, where that is allowed. */
  private get hasRoom(): boolean {
    const { isInTable, tableInfo, hasFreeSeat } = TableDataMgr.instance
    if (!isInTable) return !UserDataMgr.teamData.teamIsfull
    // A table whose details are not there yet counts as having room.
    return !tableInfo || hasFreeSeat || !!tableInfo.setting?.is_spectate_allowed
  }

  /** Friends are free, busy or away; nobody changes his place under the finger for that. */
  protected override redraw(): void {
    const friends = new Map(SocialDataMgr.instance.getSocialDataArr().map(each => [each.userId, each]))
    // The note is created at the first empty list and afterwards just switched on and off.
    if (friends.size === 0) this.noFlag ??= addNoFlag(words_ch.LadderInviteWin, this.scrollCtrl.node)
    if (this.noFlag) this.noFlag.active = friends.size === 0
    const { hasRoom } = this
    this.btnAll.interactable = hasRoom
    // When the last place is taken the invitations are forgotten, so everybody can be asked again
    // if one becomes free.
    if (!hasRoom) this.invited.clear()
    // Known friends keep their places and new ones follow. If the order was 3, 5, 8 and the
    // friends are now 8, 3, 9, the result is 3, 8, 9. With a new list nothing is kept, and it is
    // 8, 3, 9.
    const before = this.isNewList ? [] : this.order.filter(userId => friends.has(userId))
    this.isNewList = false
    this.order = [...new Set([...before, ...friends.keys()])]
    // Each id in the order is a key of the friends map, which is why the lookup needs no check.
    this.rows.show(
      this.order.map(userId => ({
        friend: friends.get(userId)!,
        modeId: this._modeId,
        isInvited: this.invited.has(userId),
        hasRoom,
      })),
    )
    // With 150 trumpets the label says 99.
    if (this.itemId) this.labaNum.text = String(Math.min(maxShown, UserDataMgr.itemData.getItemCount(this.itemId)))
  }

  /**
   * A lapsed invitation takes the friend out of the set, so his button works again. Answers from a
   * table have no is_lapsed and therefore count as invited.
   */
  private onInvited({ error_code, dest_user_id, is_lapsed }: InviteAnswer): void {
    if (error_code) return
    // Everybody was asked.
    if (!dest_user_id) GameCore.addActionInfo(words_ch.LadderInviteWin4)
    else if (is_lapsed) this.invited.delete(dest_user_id)
    else this.invited.add(dest_user_id)
    this.redraw()
  }

  /**
   * At a table and in a team the trumpet can be a different item, so it is looked up at each
   * click. A player who has one is asked to confirm, and one who has none is offered a single one
   * to buy.
   */
  onClickTrumpInvateAll(): void {
    const { isInTable } = TableDataMgr.instance
    const itemId = SocialDataMgr.getInviteConfig(isInTable ? ChatMsgTableInvite : ChatMsgTeamInvite)?.ItemReq
    if (!itemId) console.error('找不到配置')
    else if (UserDataMgr.itemData.getItemCount(itemId) > 0) showGlobInviateConfirm(this._modeId, !isInTable)
    else {
      const goods = ItemDataMgr.getItemDataById(itemId)?.TargetShopItemId
      WinMgr.showWin(WinMgr.QUICKBUY, WinMgr.None, goods, itemId, 1)
    }
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/ladder/ladderInviteWin': Parameters<LadderInviteWin['show']>
  }
}
