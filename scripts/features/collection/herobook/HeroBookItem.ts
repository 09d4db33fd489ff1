/*
 * Shows one collection as an animated figure with heads, a counted name and a warning mark.
 * Setting the id fills the heads and paints the rest. The painting also reads whether the
 * collection is active, and that flag decides about the animations: an inactive one stays in
 * 'lock', an active one idles in 'loop' and comes back to it after a hover or a click.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Node, type RichText } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'

/** One collection on its page. It shines once all of its gods are there. */
export class HeroBookItem extends Component {
  icon!: RuntimeSpine
  /** The first gods of the collection: one in front, the others at his sides. */
  heads!: RuntimeImg[]
  nameText!: RichText
  warningNode!: Node
  private _bookId = 0
  private _isActive = false

  get bookId(): number {
    return this._bookId
  }
  set bookId(id: number) {
    this._bookId = id
    for (const [i, head] of this.heads.entries()) {
      // There can be more heads than gods: with three heads and two gods the third finds undefined
      // and is hidden.
      const hero = this.heroIds[i]
      if (hero) head.loadHeroHead(hero)
      else head.node.active = false
    }
    this.updateView()
  }

  private get heroIds(): readonly number[] {
    return HeroDataMgr.getHeroCollectionData(this._bookId)?.HeroIds ?? []
  }

  override onEnable(): void {
    this.node.on('mouse-enter', this.onMouseEnter, this)
    this.node.on('mouse-leave', this.playIdle, this)
  }

  override onDisable(): void {
    // Undoes what onEnable attaches, so that hiding and showing the node does not double the
    // listeners.
    this.node.offAll(this)
  }

  updateView(): void {
    const { heroData } = UserDataMgr
    const book = HeroDataMgr.getHeroCollectionData(this._bookId)
    const owned = heroData.getHeroOwnCountInBook(this._bookId)
    this.nameText.text = StringUtils.Format(words_ch.heroBook_name, book?.Name ?? '', owned, this.heroIds.length)
    this._isActive = heroData.getBookIsActive(this._bookId)
    for (const [i, head] of this.heads.entries()) head.gray = !heroData.hasHero(this.heroIds[i] ?? 0)
    this.warningNode.active = heroData.collectionHasCompleteQuest(this._bookId)
    // Comes last, because it chooses the animation by the flag set above.
    this.playIdle()
  }

  private play(animation: string, done: (() => void) | null = null): void {
    // The third argument is true without a callback, as for idle and hover, and false for a click,
    // which has to end before its callback can lead back to idle.
    this.icon.loadAndPlay(`UI/heroCollection/heroCollection_${this._bookId}`, animation, !done, done, false)
  }

  private playIdle(): void {
    this.play(this._isActive ? 'loop' : 'lock')
  }

  private onMouseEnter(): void {
    if (this._isActive) this.play('hover')
  }

  randomPlayHover(seconds: number): void {
    if (!this._isActive) return
    // The wait of an earlier hover would otherwise cut this one short.
    this.stopTimers()
    this.play('hover')
    this.after(seconds, () => this.playIdle())
  }

  /** The window goes on to the collection. */
  playClick(): void {
    if (this._isActive) this.play('click', () => this.playIdle())
  }
}
