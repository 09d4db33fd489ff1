import { GameStyles } from '#common/GameStyles'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { Component, hex, type Label, type Node, type Sprite, type Timer } from '#engine'
import type { SeatMenuRequest } from '#features/room/menu/seatMenu'
import { TableMenuViewMobie } from '#features/room/menu/TableMenuViewMobie'
import { type cmsg, gameconf, type gamedef } from '#schema/messages'
import { PlaceBubble } from '#ui/chat/PlaceBubble'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeNode } from '#ui/runtime/RuntimeNode'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import { closeQuestion, showTableReadyConfirm } from '#ui/ways/confirms'

const reminderSeconds = 5

interface Figure {
  root: Node
  god: RuntimeImg
  /** Where the pictures are on which he looks to the middle. */
  path: string
}

/** One seat of a room: who has it, or whether somebody may take it. */
export class TablePlayerItem extends Component {
  userInfoNode!: Node
  userhead!: UserHeadComp
  /** The god whose head the player wears, before his sun. Views of many seats have no room for him. */
  figure: Figure | null = null
  nicknameLabel!: Label
  titleImg!: RuntimeNode
  robotNode!: Node
  isReadyNode!: Node
  hostNode!: Node
  /** He still plays the battle in which the others fell. */
  playingNode!: Node
  /** His line is cut, and the seat waits for him. */
  awayNode!: Node
  /** All that an empty seat shows. */
  emptyNode!: Node
  inviteBg!: Sprite
  openNode!: Node
  closedNode!: Node
  cooldownLabel!: Label
  seatSp!: Sprite
  /** Counted from 1; given by the view. */
  seat = 0
  data: cmsg.CNotifyTableInfo.TableUser | null = null
  private _startBy = 0
  private _isHost = false
  private _isReady = false
  private _isLock = false
  /** The player has not been reminded since he sat down. */
  private _oncePop = true
  private menu: TableMenuViewMobie | null = null
  private bubble: PlaceBubble | null = null
  private bubbleLayer: Node | null = null
  private countdown: Timer | null = null
  private reminder: Timer | null = null
  private question: Node | null = null

  override onLoad(): void {
    const menu = createPrefabNode('prefabs/win/table/tableMeunViewMobie')
    if (menu) {
      menu.active = false
      this.menu = this.node.addChild(menu).need(TableMenuViewMobie)
    }
    this.bubble = new PlaceBubble(this.node, { x: 188, y: 120 })
    this.bubble.layer = this.bubbleLayer
    GameCore.on(GameCore.CHAT_MSG, this.onChat, this)
    GameCore.on(GameCore.TABLEMENUCHANGE, this.onMenuChange, this)
  }

  override onDestroy(): void {
    this.bubble?.destroy()
  }

  // Who sits here

  /** Shows who has the seat, or whether somebody may take it. */
  initData(user: cmsg.CNotifyTableInfo.TableUser | null): void {
    const info = user?.user_info ?? null
    const hasChanged = info?.user_id !== this.data?.user_info?.user_id
    this.data = info && user
    if (hasChanged) {
      this._oncePop = true
      this.isWaitedFor = false
      this.menu?.hide()
      this.bubble?.hide()
    }
    const table = TableDataMgr.instance
    this.userInfoNode.active = !!info
    this.emptyNode.active = !info
    this.isHost = !!info && table.isHost(info.user_id)
    this.isReady = !!info && !!user?.is_ready
    this.isLock = !info && (table.tableInfo?.seat_info.find(({ seat }) => seat === this.seat)?.is_close ?? false)
    this.menu?.keepTo(this.menuRequest)
    this.showSeatNumber()
    if (!info) {
      this.showGod()
      return
    }
    this.playingNode.active = info.is_playing
    this.awayNode.active = info.is_away
    this.nicknameLabel.text = info.nickname
    // Gold is the player himself, as everywhere; the host has a sign of his own.
    this.nicknameLabel.color =
      info.user_id === GameCore.myUserData.userId
        ? hex(GameStyles.hex_text_nicknameself)
        : (GameStyles.colour('color_gender_', info.gender) ?? GameStyles.color_gender_0)
    this.showLooks(info)
  }

  initView(): void {
    this.initData(null)
  }

  leave(): void {
    this.initData(null)
  }

  /** Where seats are drawn anew for each battle, numbers would mean nothing. */
  private showSeatNumber(): void {
    const isShown = !TableDataMgr.is2v2 && TableDataMgr.instance.isFixedSeat
    this.seatSp.node.active = isShown
    if (isShown) this.seatSp.picture = `battle/hero/seat_${this.seat}`
  }

  private showLooks({ user_id, avatar_data, show_title }: cmsg.CNotifyTableInfo.UserInfo): void {
    this.userhead.avatar = avatar_data
    this.showGod(ItemDataMgr.getItemEffectId(this.userhead.headId))
    this.robotNode.active = UserDataMgr.isRobot(user_id)
    const title = show_title?.id ?? 0
    if (!title) this.titleImg.clear()
    this.titleImg.node.active = title > 0
    if (title) this.titleImg.showVipEff(title, gameconf.ItemType.ITTitle)
  }

  private showGod(id = 0): void {
    if (!this.figure) return
    const { root, god, path } = this.figure
    root.active = id > 0
    if (id) god.load(path + id)
  }

  private get userId(): number {
    return this.data?.user_info?.user_id ?? 0
  }

  // Marks

  get isHost(): boolean {
    return this._isHost
  }
  set isHost(isHost: boolean) {
    this._isHost = isHost
    this.hostNode.active = isHost
  }

  get isReady(): boolean {
    return this._isReady
  }
  set isReady(isReady: boolean) {
    this._isReady = isReady
    this.isReadyNode.active = isReady
  }

  updateReady(): void {
    this.isReady = this.data?.is_ready ?? false
  }

  get isLock(): boolean {
    return this._isLock
  }
  set isLock(isLock: boolean) {
    this._isLock = isLock
    this.openNode.active = !isLock
    this.closedNode.active = isLock
    if (isLock) this.inviteBg.picture = 'popup/table/lock'
    else if (!this._isHost) this.inviteBg.picture = 'base/baseui/invite'
  }

  // Menu

  private get menuRequest(): SeatMenuRequest {
    return { userid: this.userId, seat: this.seat, isLock: this._isLock }
  }

  onClick(): void {
    // Whoever has none closes the others', too.
    GameCore.emit(GameCore.TABLEMENUCHANGE, this.seat)
    if (this._isLock ? !TableDataMgr.instance.selfIsHost : this._isHost) return
    const { menu } = this
    if (!menu) return
    // Seats that come later must not cover it; what is said may.
    if (this.bubbleLayer) this.node.index = this.bubbleLayer.index - 1
    if (!menu.node.active) menu.showTableMenuView(this.menuRequest)
  }

  private onMenuChange(seat: number): void {
    if (seat !== this.seat) this.menu?.hide()
  }

  // What he says

  setBubbViewParent(layer: Node): void {
    this.bubbleLayer = layer
    if (this.bubble) this.bubble.layer = layer
  }

  private onChat(channel: number, _partner: number, line: gamedef.ChatMessage): void {
    this.bubble?.hear(this.userId, channel, line)
  }

  // What he is waited for

  /** When the host's time to start ends, by the page's clock; 0 for none. */
  set startBy(end: number) {
    if (end === this._startBy) return
    this._startBy = end
    this.countdown?.stop()
    this.countDown()
    if (end) this.countdown = this.schedule(() => this.countDown(), 1)
  }

  /** -1 takes the countdown back. */
  updateTick(seconds: number): void {
    this.startBy = seconds < 0 ? 0 : performance.now() + seconds * 1000
  }

  /** By the clock: a page in the background misses seconds. */
  private countDown(): void {
    const seconds = Math.round((this._startBy - performance.now()) / 1000)
    this.cooldownLabel.text = seconds < 0 ? '' : `${seconds}s`
    if (seconds < 0) this.countdown?.stop()
  }

  /** He is the last one who is not ready. */
  set isWaitedFor(isWaited: boolean) {
    if (isWaited === (this.reminder !== null)) return
    this.reminder?.stop()
    this.reminder = isWaited ? this.after(reminderSeconds, () => this.remind()) : null
    closeQuestion(this.question)
  }

  start_ScheduleOnce(): void {
    this.end_ScheduleOnce()
    this.isWaitedFor = this.data !== null
  }

  end_ScheduleOnce(): void {
    this.isWaitedFor = false
  }

  private remind(): void {
    if (!this._oncePop || this._isHost || this.userId !== GameCore.myUserData.userId) return
    this._oncePop = false
    this.question = showTableReadyConfirm()
  }
}
