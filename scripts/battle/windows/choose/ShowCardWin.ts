/*
 * Lays out the given cards under a spell's name and the name of the hero who shows them, then
 * closes when its time bar hides. It asks nothing, so no answer is sent from this class.
 */
import type { TimeBar } from '#battle/hand/TimeBar'
import { BattleMgr } from '#battle/state/BattleMgr'
import { CardComp } from '#battle/table/card/CardComp'
import { spreadCards } from '#battle/table/row'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import type { Label, Node, RichText } from '#engine'
import { createCard } from '#ui/prefabs/widgetFactories'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** Somebody shows his cards for a while. */
export class ShowCardWin extends BaseWindow {
  override isGameOperate = true
  override isTimed = true
  override openingSound = ''
  title!: Label
  desc!: RichText
  timebar!: TimeBar
  cardContainer!: Node

  override show(cards: readonly { id: number }[], casterId: number, spellId: number, seconds: number): void {
    super.show()
    this.addCards(cards)
    const caster = BattleMgr.getRoleById(casterId)
    // A caster or spell that isn't found leaves its text untouched, and the cards are shown all
    // the same.
    if (caster) this.desc.text = StringUtils.Format(words_ch.showCardTitle, caster.heroNameDesc)
    const name = SpellDataMgr.getSpellPromptData(spellId)?.Name
    if (name) this.title.text = name
    // The listener stands before the countdown starts, so a hide that comes during that call isn't
    // missed.
    this.timebar.node.on('hide', () => this.onClose(), this)
    this.timebar.showCountDown(seconds)
  }

  private addCards(cards: readonly { id: number }[]): void {
    // An id without a card in the battle, or a card without a view, is dropped here. The row is
    // spread over the views that remain, so it has no gap for them.
    const views = cards.flatMap(({ id }) => {
      const card = BattleMgr.getGamecardById(id)
      const view = card && createCard()?.need(CardComp)
      if (!view) return []
      view.init(card, false)
      this.cardContainer.addChild(view.node)
      return view
    })
    spreadCards(views, this.cardContainer.width)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/battle/showCardWin': Parameters<ShowCardWin['show']>
  }
}
