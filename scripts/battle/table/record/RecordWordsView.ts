/*
 * Keeps the lines of the battle and shows them as rows in a list. A new line goes into the store
 * first; then its row is added at once if the panel is open and idle, otherwise the line waits in
 * a queue that update empties in batches. Choosing a tab drops the queue and builds the list anew
 * from the store. Rows are held by line, so both ways come upon the same row, and a line that the
 * store gives up hands its row to a pool for later lines.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RecordData } from '#battle/state/RecordData'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { Align, Component, type Node, type Tween, tween, view } from '#engine'
import { OpenMenu } from '#ui/controls/choices/OpenMenu'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { convertionNotchScreen } from '#ui/motion/geometry'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { RecordHeroComp } from './RecordHeroComp'
import { RecordLines, rolesOf } from './RecordLines'
import { RecordWordsComp } from './RecordWordsComp'

const maxCountPerFrame = 20
/**
 * With a notch of 90 the panel is 540 wide and its tabs stand out beyond that, so it has to go
 * further than its own width to be out of sight.
 */
const closedX = -670
const slideSeconds = 0.15
/** Wide phones have a notch where the panel lies. */
const phone = { width: 450, notch: 90, margin: 20 }

/** The record of the battle, which slides in from the left: all lines, or those of one seat. */
export class RecordWordsView extends Component {
  ctrl!: ListViewCtrl
  tabContainer!: Node
  content!: Node
  private readonly lines = new RecordLines()
  /** Rows live as long as their line, also while another seat is shown. */
  private readonly rows = new Map<RecordData, Node>()
  private readonly pool: Node[] = []
  /** They came while the panel was closed or busy. */
  private cachedData: RecordData[] = []
  private isAdding = false
  private hasScrolled = false
  private tabs: RecordHeroComp[] = []
  private selectedTab: RecordHeroComp | null = null
  private isOpen = false
  private slide: Tween<Node> | null = null

  override onLoad(): void {
    this.node.on('back', this.clickHide, this)
    this.node.add(OpenMenu)
    if (!GameCore.isNative) return
    view.on('resize', this.fit, this)
    this.fit()
  }

  /**
   * A notch of 90 makes the panel 540 wide and the scroll view 520, and sets the spacing to 110.
   * The content is measured last, when these widths are in place.
   */
  private fit(): void {
    const notch = Math.max(convertionNotchScreen(phone.notch, 0), view.coveredLeft)
    this.content.width = phone.width + notch
    this.ctrl.scrollView.node.width = this.content.width - phone.margin
    this.ctrl.spacingx = notch + phone.margin
    Align.applyBelow(this.content)
    this.ctrl.resizeContent()
  }

  override start(): void {
    // The tab of seat 0 takes the lines of all seats. Until it is selected here, addRecord can
    // only queue.
    this.addTab(0)
    this.selectTab(this.tabs[0]!)
    this.initRoleTabs()
    BattleMgr.on('NOTIFY_SETHEROFinished', this.initRoleTabs, this)
  }

  override onDestroy(): void {
    for (const row of [...this.pool, ...this.rows.values()]) row.destroy()
  }

  // Lines

  addRecord(line: RecordData): void {
    if (!line.desc) return
    // The line that falls out is dealt with first, so that its row is in the pool when the new
    // line needs one.
    const forgotten = this.lines.add(line)
    if (forgotten) this.forget(forgotten)
    const roleId = this.selectedTab?.roleId ?? 0
    // A line that does not concern the selected seat stays in the store and turns up when a tab
    // that takes it is chosen.
    if (this.selectedTab?.viewSeatId && !rolesOf(line).has(roleId)) return
    if (this.node.active && !this.isAdding && this.selectedTab) {
      this.handleAdd(line)
      this.refreshList()
    } else {
      this.cachedData.push(line)
      this.isAdding = true
    }
  }

  override update(): void {
    if (!this.isAdding) return
    // With 45 lines waiting, three frames take 20, 20 and 5; the fourth finds none and ends the
    // adding. Until then new lines queue behind the old ones, which keeps their order, and touched
    // tabs only give a notice.
    const batch = this.cachedData.splice(0, maxCountPerFrame)
    if (batch.length === 0) {
      this.isAdding = false
      return
    }
    for (const line of batch) this.handleAdd(line)
    this.refreshList()
  }

  private handleAdd(line: RecordData): void {
    const row = this.rows.get(line) ?? this.getNode(line)
    if (row) this.ctrl.addItem(row, RecordWordsComp, true)
  }

  private getNode(line: RecordData): Node | null {
    const row = this.pool.pop() ?? createPrefabNode('prefabs/game/recordWodItem')
    if (!row) return null
    row.need(RecordWordsComp).data = line
    this.rows.set(line, row)
    return row
  }

  /** Null until the line has been shown. */
  getRecordComp(line: RecordData): RecordWordsComp | null {
    return this.rows.get(line)?.need(RecordWordsComp) ?? null
  }

  private forget(line: RecordData): void {
    this.cachedData = this.cachedData.filter(one => one !== line)
    const row = this.rows.get(line)
    if (!row) return
    this.rows.delete(line)
    if (row.parent) this.ctrl.removeItem(row, -1, true)
    this.pool.push(row)
  }

  /** The list follows the newest line until the player looks at older ones, and again when he comes back. */
  private refreshList(isOpening = false): void {
    const { scrollView } = this.ctrl
    const offset = Math.trunc(scrollView.offset.y)
    // Taken before resizeContent can move the end: who stood at 200 of 200 was at the bottom, even
    // if the end lies at 232 once the new row counts.
    const isAtBottom = offset >= Math.trunc(scrollView.max.y)
    if (!isOpening && offset > 0) this.hasScrolled = true
    this.ctrl.resizeContent()
    const follows = !this.hasScrolled || isAtBottom
    if (follows && !scrollView.scrolling && !scrollView.gliding && scrollView.max.y > 0) this.ctrl.scrollToBottom()
  }

  // Tabs

  private initRoleTabs(): void {
    for (const { fixedViewSeat } of BattleMgr.roles) {
      if (!this.tabs.some(({ viewSeatId }) => viewSeatId === fixedViewSeat)) this.addTab(fixedViewSeat)
    }
    this.sortTabs()
    this.updateHeroTabs()
  }

  private sortTabs(): void {
    this.tabs.sort((a, b) => a.viewSeatId - b.viewSeatId)
    for (const { node } of this.tabs) this.tabContainer.addChild(node)
  }

  /** Heroes may have changed since, and in a series who has which seat. */
  private updateHeroTabs(): void {
    // The role is compared around the update: if the selected seat has passed to another role, the
    // rows in the list are those of the former one and are built anew.
    const shown = this.selectedTab?.roleId
    for (const tab of this.tabs) tab.updateHeadImg()
    if (this.selectedTab?.roleId !== shown) this.showRecord()
  }

  private addTab(viewSeat: number): void {
    const tab = createPrefabNode('prefabs/game/recordheroItem')?.need(RecordHeroComp)
    if (!tab) return
    tab.viewSeatId = viewSeat
    tab.select = false
    this.tabs.push(tab)
    this.tabContainer.addChild(tab.node)
    tab.node.on('touch-end', () => this.onTouchTab(tab))
  }

  private onTouchTab(tab: RecordHeroComp): void {
    AudioMgr.inst.playClick()
    if (this.isAdding) GameCore.addActionInfo(words_ch.recordingWordsiniting)
    else this.selectTab(tab)
  }

  selectTab(tab: RecordHeroComp): void {
    if (tab.viewSeatId === this.selectedTab?.viewSeatId) return
    if (this.selectedTab) this.selectedTab.select = false
    this.selectedTab = tab
    tab.select = true
    this.showRecord()
  }

  /** The lines of the selected tab, with the newest in sight. */
  private showRecord(): void {
    // Queued lines are in the store already, so they come back with the loop below; left in the
    // queue they would be added twice.
    this.cachedData = []
    this.ctrl.removeAllItems(true, false)
    this.ctrl.resizeContent()
    for (const line of this.lines.of(this.selectedTab?.roleId ?? 0)) this.handleAdd(line)
    this.refreshList()
  }

  // In and out

  get active(): boolean {
    return this.isOpen
  }
  set active(open: boolean) {
    this.isOpen = open
    this.slide?.stop()
    if (open) {
      this.content.x = closedX
      this.node.active = true
      // An offset left from the last time does not count as scrolling by the player while the
      // panel opens.
      this.refreshList(true)
      this.updateHeroTabs()
    }
    this.slide = tween(this.content)
      .to(slideSeconds, { x: open ? 0 : closedX })
      .call(() => {
        // The node stays active until the panel has slid out, or the way out would not be seen.
        if (!this.isOpen) this.node.active = false
      })
      .start()
  }

  clickHide(): void {
    this.active = false
  }
}
