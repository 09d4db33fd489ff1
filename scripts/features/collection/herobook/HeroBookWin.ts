/*
 * Builds one page of collections, each at the position its table gives, and joins the finished
 * ones by lines. The items are created once, in show; later hero and quest events only refresh
 * them and the total count. A tap opens the window of that collection, and the second tick lets a
 * random item play its hover.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node, RichText } from '#engine'
import { questEvents } from '#features/quest/data/questEvents'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { drawBookLines } from './bookLines'
import { HeroBookItem } from './HeroBookItem'

/** All collections of gods, as stars on one sky. */
export class HeroBookWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  countText!: RichText
  content!: Node
  private books: HeroBookItem[] = []
  private tick = 0

  override show(page = 1): void {
    super.show()
    this.redrawOn(GameCore.NOTIFY_UPDATEHERO, ...questEvents)
    GameCore.on(GameCore.SECOND_TICK, this.onTick, this)
    // A page that the table does not know gives an empty sky, while the total count is still
    // shown.
    for (const id of HeroDataMgr.heroBookPageData.get(page) ?? []) this.addBook(id)
    const finished = this.books.flatMap(({ node, bookId }) => {
      // A time of 0 marks a collection that is not finished and keeps it out of the lines.
      const time = UserDataMgr.heroData.getBookActiveTime(bookId)
      return time > 0 ? { node, time } : []
    })
    // The items have to be placed by now, since the lines take their ends from the positions of
    // the nodes.
    drawBookLines(this.content, finished)
    this.redraw()
  }

  private addBook(id: number): void {
    const node = createPrefabNode('prefabs/win/collectionbook/heroBookItem')
    if (!node) return
    const [x, y] = HeroDataMgr.getHeroCollectionData(id)?.pos ?? [0, 0]
    Object.assign(node, { x, y, name: `book_${id}` })
    const book = node.need(HeroBookItem)
    book.bookId = id
    node.on('click', () => this.touchItem(book))
    this.content.addChild(node)
    this.books.push(book)
  }

  private touchItem(book: HeroBookItem): void {
    book.playClick()
    WinMgr.showWin(WinMgr.HEROBOOKINFOWIN, WinMgr.Hide, book.bookId)
  }

  protected override redraw(): void {
    for (const book of this.books) book.updateView()
    const all = [...HeroDataMgr.heroBookIds]
    const owned = all.filter(id => UserDataMgr.heroData.hasHero(id)).length
    this.countText.text = StringUtils.Format(words_ch.heroBook_count, owned, all.length)
  }

  /** Now and then one of them catches the eye. */
  private onTick(): void {
    // Drawn anew at each tick, from 6 to 10. At a count of 7 a draw of 6 starts a hover and leaves
    // 1, while a draw of 7 waits on; at 11 no draw can hold it back.
    const wait = Math.floor(5 * Math.random() + 6)
    if (++this.tick <= wait) return
    this.tick -= wait
    // On an empty page the index finds nothing and no hover plays. Otherwise it lasts 5 or 6
    // seconds, and an inactive item ignores the call.
    this.books[Math.floor(Math.random() * this.books.length)]?.randomPlayHover(Math.floor(2 * Math.random() + 5))
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/collectionbook/heroBookWin': Parameters<HeroBookWin['show']>
  }
}
