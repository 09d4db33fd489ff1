/*
 * Shows the guild's members, those who applied and those who are recommended, each under a tab,
 * with one list for members and another for both kinds of candidates. An update first settles
 * which tabs the player's rights allow and then runs `selectView`, which redraws whatever belongs
 * to the chosen tab. MemberOrder keeps the rows in place between updates, and only a rebuild sorts
 * them again. The menu beside a row and the selection of that row belong together: `hideMenu` ends
 * both.
 */
import { GuildListType, SortDirection, WarningType } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node, Sprite } from '#engine'
import type { GuildMyInfoComp } from '#features/guild/home/GuildMyInfoComp'
import type { TableMenuViewMobie } from '#features/room/menu/TableMenuViewMobie'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf, type gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { DataRows } from '#ui/lists/DataRows'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { TabPageView } from '#ui/windows/TabPageView'
import { WinMgr } from '#ui/windows/WinMgr'
import { GuildMemberItemComp } from './GuildMemberItemComp'
import { type GuildCandidate, GuildPlayerItemComp } from './GuildPlayerItemComp'
import { GuildSortType, MemberOrder } from './MemberOrder'
import { recruit } from './recruit'

const { MEMBER, APPLYLIST, RECOMMON } = GuildListType
const { GuildRoleRightsApproval, GuildRoleRightsSendRecruit } = gameconf.GuildRoleRightsType

/**
 * In the order in which they stand. A tab without `right` is open to everybody, so the members
 * come first and are there for each role.
 */
const tabs: { value: GuildListType; label: string; right?: gameconf.GuildRoleRightsType }[] = [
  { value: MEMBER, label: words_ch.member_tab_1 },
  { value: APPLYLIST, label: words_ch.member_tab_2, right: GuildRoleRightsApproval },
  { value: RECOMMON, label: words_ch.member_tab_3, right: GuildRoleRightsSendRecruit },
]

/** Who belongs to the guild, who wants to, and who could. */
export class GuildMemberView extends TabPageView {
  own!: GuildMyInfoComp
  tabGroup!: TabGroup
  headline!: Node
  /** By the key that they sort by. */
  arrows!: Record<GuildSortType, Sprite>
  memberNode!: ListViewCtrl
  recommendNode!: ListViewCtrl
  noFlag!: Node
  btnRefresh!: CommonBtn
  btnSendJoin!: CommonBtn
  btnExitGruop!: CommonBtn
  menu!: TableMenuViewMobie
  private readonly order = new MemberOrder()
  private readonly members = new DataRows<gamedef.GuildMemberInfo, GuildMemberItemComp>({
    list: () => this.memberNode,
    prefab: 'prefabs/win/guild/guildMemberUserItem',
    type: GuildMemberItemComp,
    // The user id is the key, so `members.selected` holds an id and not a place in the list.
    keyOf: ({ user_id }) => user_id,
    made: row => row.node.on('click', () => this.onClickMember(row)),
  })
  private readonly candidates = new DataRows<GuildCandidate, GuildPlayerItemComp>({
    list: () => this.recommendNode,
    prefab: 'prefabs/win/guild/guildPlayerItem',
    type: GuildPlayerItemComp,
    keyOf: ({ user_id }) => user_id,
  })
  private tab: GuildListType = MEMBER
  /**
   * Values of the open tabs joined to one string, to notice when the set has changed.
   */
  private shownTabs = ''
  /**
   * Ids in the order last shown, to tell whether the chosen row has moved since.
   */
  private shownMembers: readonly number[] = []

  override onLoad(): void {
    // Choosing another tab builds the list anew; an event for the one already shown only redraws
    // it.
    this.tabGroup.node.on('onTabChanged', (tab: GuildListType) => this.selectView(tab, tab !== this.tab))
    GameCore.on(GameCore.TABLEMENUCHANGE, this.hideMenu, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPGUILDINVITE, this.onInvited, this)
    // The menu is placed at the height of a row, so it has to go as soon as the rows move.
    this.memberNode.node.on('scroll', this.hideMenu, this)
    this.memberNode.node.on('touch-end', this.hideMenu, this)
  }

  override hide(): void {
    this.hideMenu()
    super.hide()
  }

  /** Rights come and go with the player's role, and tabs with them. */
  private updateTabs(): void {
    const { guildData } = UserDataMgr
    const open = tabs.filter(({ right }) => !right || guildData.hasRight(right))
    const key = open.map(({ value }) => value).join()
    // The tabs are set up again only if the set differs. The warning below is brought up to date
    // each time.
    if (key !== this.shownTabs) {
      this.shownTabs = key
      // Gives -1 if the chosen tab has just been closed, and `Math.max` turns that into 0, the
      // members.
      const chosen = open.findIndex(({ value }) => value === this.tabGroup.selectedValue)
      this.tabGroup.init(
        open.map(({ value, label }) => ({ value, label, needWarning: value === APPLYLIST })),
        Math.max(0, chosen),
      )
    }
    this.tabGroup.setWarningActive(APPLYLIST, guildData.hasApplicants ? WarningType.Warning : WarningType.None)
  }

  override updateView(): void {
    // Has to come first: it can replace the tabs, and the next line reads which one is selected.
    this.updateTabs()
    this.selectView(this.tabGroup.selectedValue, false)
  }

  /** Rows keep their places unless the list is built anew. */
  selectView(tab: GuildListType, rebuild: boolean): void {
    const { guildData } = UserDataMgr
    const isMembers = tab === MEMBER
    this.tab = tab
    // Leaves the selection, the kept order and the old candidates behind. Without it an update
    // would keep the rows where they are, which is what `updateView` wants.
    if (rebuild) {
      this.hideMenu()
      this.order.renew()
      this.candidates.clear()
    }
    this.own.redraw()
    this.headline.active = isMembers
    this.memberNode.node.active = isMembers
    this.recommendNode.node.active = !isMembers
    this.btnRefresh.node.active = tab === RECOMMON
    // Depends on the right alone, so the button stays through all tabs.
    this.btnSendJoin.node.active = guildData.hasRight(GuildRoleRightsSendRecruit)
    for (const [key, arrow] of Object.entries(this.arrows)) {
      // Keys of an object arrive as strings, hence `Number`. Only the arrow of the current key is
      // coloured, but both turn, because the keys share one direction.
      arrow.grey = Number(key) !== this.order.key
      arrow.node.angle = this.order.direction === SortDirection.Down ? 0 : 180
    }
    // More than a plain read: after `renew()`, or when the number of members or the leader has
    // changed, this sorts the list and remembers the new order.
    const { members } = this.order
    const candidates = tab === RECOMMON ? guildData.recommendRecruitList : guildData.applyDataList()
    if (isMembers) this.showMembers(members)
    else this.candidates.show(candidates)
    // An empty list of recommendations means nothing until `nextReqTime` is above 0, so the mark
    // for an empty list waits for that. The other tabs need no such check.
    const isKnown = tab !== RECOMMON || guildData.recommentUserData.nextReqTime > 0
    this.noFlag.active = isKnown && (isMembers ? members : candidates).length === 0
  }

  // Members

  /** When its row has moved, the menu would lie on another one's. Otherwise it follows the roles. */
  private showMembers(members: readonly gamedef.GuildMemberInfo[]): void {
    const ids = members.map(({ user_id }) => user_id)
    const { selected } = this.members
    if (selected) {
      // Must run before `shownMembers` is overwritten below. If the chosen member stood at 2 and
      // somebody above him leaves, he is now at 1 and the menu closes. If he has left himself, his
      // place is -1, which closes it too.
      if (ids.indexOf(selected) !== this.shownMembers.indexOf(selected)) this.hideMenu()
      else if (this.menu.node.active) this.menu.showGuildMenuView(selected)
    }
    this.shownMembers = ids
    this.members.show(members)
  }

  onClickSortRoleType(): void {
    this.sortBy(GuildSortType.RoleType)
  }

  onClickSortState(): void {
    this.sortBy(GuildSortType.State)
  }

  /**
   * Both steps are needed: the first turns the direction and sets the key, the second closes the
   * menu and draws the rows in the new order.
   */
  private sortBy(key: GuildSortType): void {
    this.order.sortBy(key)
    this.selectView(MEMBER, true)
  }

  /** The menu covers the figures of the chosen row. */
  private onClickMember(row: GuildMemberItemComp): void {
    // A second click on the same row leaves the open menu as it is.
    if (row.selected && this.menu.node.active) return
    this.members.selected = row.getUserId()
    // The row lives inside the list, so its height goes through world coordinates into those of
    // this view. Only y is taken over.
    this.menu.node.y = this.node.toLocal(0, row.node.toWorld(0, 0).y).y
    this.menu.showGuildMenuView(row.getUserId())
  }

  private hideMenu(): void {
    // Without this the row would stay marked after its menu has gone, and `showMembers` would go
    // on following it.
    this.members.selected = null
    this.menu.hide()
  }

  // Buttons

  onClickRefresh(): void {
    // Asks the server only while the recommendations are marked as outdated; otherwise the press
    // does nothing.
    if (UserDataMgr.guildData.recommentUserIsDirty) WebSocketMgr.instance.ReqGuildRecommendRecruitList()
  }

  onClickSendJoin(): void {
    recruit()
  }

  /** The leader has to hand the guild over first. */
  onClickExitGuild(): void {
    // The leader gets a notice without a callback, so confirming it sends nothing. For everybody
    // else the request leaves only with the confirmation.
    if (UserDataMgr.guildData.isLeader(GameCore.myUserData.userId)) {
      WinMgr.showConfirm(words_ch.guildExit)
      return
    }
    const leave = () => WebSocketMgr.instance.ReqGuildLeave()
    WinMgr.showConfirm(words_ch.guildExit2, { btnName: words_ch.confirm, callback: leave })
  }

  private onInvited({ error_code }: cmsg.CRespGuildInvite): void {
    // Only success is announced here; an error code passes without a message from this view.
    if (!error_code) GameCore.addActionInfo(words_ch.guildInviteSuccess)
  }
}
