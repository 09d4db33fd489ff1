/*
 * Shows a page of skin collections and, after a click on one, its skins and quest rewards in the
 * same window. The show method builds the books once; redraw then renews counts, marks and rewards
 * whenever skins or quests change. Two nodes take turns: openBook hides the collections and fills
 * the other, and onClose turns that round.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node, RichText, Touch } from '#engine'
import { questEvents } from '#features/quest/data/questEvents'
import type { QuestRewards } from '#features/quest/rewards/QuestRewards'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { SkinBookInfoItem } from './SkinBookInfoItem'
import { SkinBookItem } from './SkinBookItem'

/** The collections of skins; a touch on one shows what belongs to it. */
export class SkinBookWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  countText!: RichText
  /** All collections of the page. */
  content!: Node
  /** The skins of one. */
  bookInfoContent!: Node
  questRewards!: QuestRewards
  listCtrl!: ListViewCtrl

  override show(page = 1): void {
    super.show()
    // A page without data adds no books.
    for (const id of HeroDataMgr.skinBookPageData.get(page) ?? []) this.addBook(id)
    // Skins change the counts, quests change the marks and rewards, so both lead to redraw.
    this.redrawOn(GameCore.NOTIFY_UPDATESKIN, ...questEvents)
    this.redraw()
  }

  protected override redraw(): void {
    // Copied into an array, since both filter and length are needed.
    const all = [...HeroDataMgr.skinBookIds]
    const owned = all.filter(id => UserDataMgr.skinData.hasSkin(id)).length
    this.countText.text = StringUtils.Format(words_ch.heroBook_count, owned, all.length)
    // Updates the existing books in place, so their pictures are not loaded again.
    for (const book of this.content.children) book.get(SkinBookItem)?.updateView()
    this.questRewards.updateView()
  }

  private addBook(id: number): void {
    const node = createPrefabNode('prefabs/win/collectionbook/skinBookItem')
    if (!node) return
    // Each collection brings its own place on the page; without one it stands at the middle.
    const [x, y] = HeroDataMgr.getSkinCollectionData(id)?.pos ?? [0, 0]
    Object.assign(node, { x, y, name: `book_${id}` })
    node.need(SkinBookItem).bookId = id
    // The id is bound here, so the click needs no look at the node.
    node.on('click', () => this.openBook(id))
    this.content.addChild(node)
  }

  private openBook(id: number): void {
    const book = HeroDataMgr.getSkinCollectionData(id)
    this.content.active = false
    this.bookInfoContent.active = true
    // Follows the opened collection; one without data gives an empty list of quests.
    this.questRewards.questIds = book?.QuestIds ?? []
    // The list is shared by the collections, so the skins of the last one opened are cleared
    // first.
    this.listCtrl.removeAllItems()
    this.listCtrl.addTiles(book?.SkinIds ?? [], skinId => this.createSkin(id, skinId))
  }

  private createSkin(bookId: number, skinId: number): Node | null {
    const node = createPrefabNode('prefabs/win/collectionbook/skinBookInfoItem')
    if (!node) return null
    node.need(SkinBookInfoItem).skinId = skinId
    // The ids go in the order that BookSkinDetailInfoWin.show takes them: collection first, then
    // skin.
    node.on('click', () => WinMgr.showWin(WinMgr.BOOKSKINDETAILWIN, WinMgr.Hide, bookId, skinId))
    return node
  }

  /** Back to the collections; from there out of the window. */
  override onClose(touch?: Touch): void {
    // The visible node tells where the player is: with no collection open, closing means the
    // window itself.
    if (!this.bookInfoContent.active) {
      super.onClose(touch)
      return
    }
    this.content.active = true
    this.bookInfoContent.active = false
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/collectionbook/skinBookWin': Parameters<SkinBookWin['show']>
  }
}
