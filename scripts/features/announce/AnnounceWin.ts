/*
 * Lists the announcements and shows the text of the selected one. A tab change fills the list;
 * selecting an item, by tap or on filling, marks it as read, clears its red point and replaces the
 * text. The mark on the tab is worked out afterwards from all rows, and closing the window saves
 * what was read.
 */
import { WarningType } from '#common/GameEnum'
import type { AnnounceConfRow } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { RichText, ScrollView } from '#engine'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { AnnounceItem } from './AnnounceItem'

const systemTab = 1

/** The operator's announcements for this channel. What was shown counts as read once the window closes. */
export class AnnounceWin extends BaseWindow {
  listTabCtrl!: ListViewCtrl
  richTitle!: RichText
  titleImg!: RuntimeImg
  richContent!: RichText
  notice!: ScrollView
  tabGroup!: TabGroup
  override isBlur = true
  override hideBanner = true
  override updateCurrency = false
  private selected: AnnounceItem | null = null

  override show(): void {
    super.show()
    // Listens before `init`, so that a change reported during it already fills the list.
    this.tabGroup.node.on('onTabChanged', this.fill, this)
    this.tabGroup.init([{ label: words_ch.announce_title, value: systemTab, needWarning: true }], 0, false)
  }

  private fill(type: number): void {
    // The old item is about to leave the list and must not be deselected later.
    this.selected = null
    this.listTabCtrl.removeAllItems()
    // The first row counts as the newest. If it is of another type, nothing is selected here and
    // the text stays as it was.
    const [newest] = GameCore.getAnnounceArr()
    for (const row of GameCore.getAnnounceArr()) {
      if (row.type !== type) continue
      const item = createPrefabNode('prefabs/win/announceItem')?.need(AnnounceItem)
      if (!item) return
      item.init(row)
      item.node.on('click', () => this.tap(item, row))
      this.listTabCtrl.addItem(item.node)
      // Compared by identity, so both calls of `getAnnounceArr` must give the same row objects.
      if (row === newest) this.select(item, row)
    }
    this.listTabCtrl.resizeContent()
    this.updateTabRed()
  }

  private tap(item: AnnounceItem, row: AnnounceConfRow): void {
    this.select(item, row)
    this.updateTabRed()
  }

  private select(item: AnnounceItem, row: AnnounceConfRow): void {
    if (this.selected) this.selected.selected = false
    this.selected = item
    item.selected = true
    // Must precede `updateRedPoint`, which asks the same store whether the id is still unread.
    UserDataMgr.instance.addAnnounce(row.id)
    item.updateRedPoint()
    this.showContent(row)
  }

  /**
   * Looks at the rows, not at the items, so it does not depend on what the list holds.
   */
  private updateTabRed(): void {
    const unread = GameCore.getAnnounceArr().some(
      ({ type, id }) => type === systemTab && UserDataMgr.instance.getAnnounceRed(id),
    )
    this.tabGroup.setWarningActive(systemTab, unread ? WarningType.Warning : WarningType.None)
  }

  private showContent({ contentTitle, img, content }: AnnounceConfRow): void {
    this.richTitle.node.active = !!contentTitle
    this.richTitle.text = contentTitle ?? ''
    // The table may also say `none` for no picture.
    const hasPicture = !!img && img !== 'none'
    this.titleImg.node.active = hasPicture
    if (hasPicture) this.titleImg.load(`announce/${img}`)
    this.richContent.node.active = !!content
    this.richContent.text = content ? `\n${content}` : ''
    // The new text starts at its top, which is 1 here, however far the last one was scrolled.
    this.notice.scrollTo({ y: 1 })
  }

  override handleClose(byUser?: boolean): void {
    UserDataMgr.instance.saveAnnounceAvatar()
    super.handleClose(byUser)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/announceWin': Parameters<AnnounceWin['show']>
  }
}
