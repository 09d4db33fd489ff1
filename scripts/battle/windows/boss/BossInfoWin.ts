/*
 * Shows the picture, skills and cards of a boss. For a boss in battle the cards of his build zone
 * are counted by template; without one the window becomes a book, whose pages take the same facts
 * from the hero table. Both ways end in updateView, which gives the former card nodes back to
 * GameCore before it borrows new ones. The nodes are only on loan, so they are returned also when
 * the window is destroyed.
 */
import type { Spell } from '#battle/spells/Spell'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import { spellLines } from '#battle/windows/pick/spellLines'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { count } from '#common/tables/indexing'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { type Label, label, type Node, type RichText } from '#engine'
import { gameconf } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { PageBossComp } from './PageBossComp'

const scale = 0.8
const cardWidth = 154 * scale
const rowWidth = 1120
/**
 * Cards are placed by their middle, so the first stands half a width in: 123.2 / 2, rounded down
 * to 61.
 */
const firstCard = Math.floor(cardWidth / 2)
const bookGroup = 1

/** Card templates and how many there are of each */
type Deck = ReadonlyMap<number, number>

function countBy(templates: readonly number[]): Deck {
  const deck = new Map<number, number>()
  for (const template of templates) count(deck, template)
  return deck
}

/** A boss with his cards and skills: the one of the running battle, or all there are, page by page. */
export class BossInfoWin extends BaseWindow {
  override hideBanner = true
  override isAside = true
  bossImg!: RuntimeImg
  deckContainer!: Node
  nameLabel!: Label
  spellText!: RichText
  bossViewTabGruop!: Node
  prevNode!: Node
  nextNode!: Node
  pageComp!: PageBossComp
  private bossId: readonly number[] = []
  /**
   * No page has this index, so the first call with 0 counts as a change.
   */
  private _lastPageValue = -1

  override show(boss?: RoleData): void {
    super.show()
    this.bossViewTabGruop.active = !boss
    if (!boss) {
      this.initPage()
      return
    }
    const cards = BattleMgr.getCardIdsByZone(boss.getZoneIdByType(gameconf.CardZoneType.CZTBuild)) ?? []
    // Without cards in his build zone there is nothing to lay out, and the window closes again.
    if (cards.length === 0) {
      this.onClose()
      return
    }
    const templates = cards.map(id => BattleMgr.getGamecardById(id)?.tmplId ?? 0)
    this.updateView(boss.hero_id, boss.heroName, countBy(templates), boss.spells)
  }

  private initPage(): void {
    this.bossId = ModeDataMgr.bossIdGroup.get(bookGroup) ?? []
    const hasPages = this.bossId.length > 1
    this.prevNode.active = hasPages
    this.nextNode.active = hasPages
    // The ids are handed over before their number, since the page marks look up their boss in them
    // by index.
    this.pageComp.mData = this.bossId
    this.pageComp.node.on('pageChanged', this.onPagechanged, this)
    this.pageComp.max = this.bossId.length
    // Fills the first page without waiting for an event; should one for page 0 come too,
    // onPagechanged drops it as no change.
    this.onPagechanged(0)
  }

  private onPagechanged(index: number): void {
    if (index === this._lastPageValue) return
    this._lastPageValue = index
    const hero = HeroDataMgr.getHeroCard(this.bossId[index] ?? 0)
    if (!hero) return
    // The hero table names card ids, but the deck is keyed by template, so each id is translated.
    const deck = new Map(
      hero.BuildCards?.map(({ CardId, Count }) => [CardDataMgr.getCardTmplIdBy(CardId), Count] as const),
    )
    this.updateView(hero.Id, hero.Name, deck, [], hero.SpellIds)
  }

  onNextClick(): void {
    this.pageComp.next()
  }

  onPreClick(): void {
    this.pageComp.prev()
  }

  /** A boss who fights has spells, one of the book their ids. */
  updateView(
    heroId: number,
    name: string,
    deck: Deck,
    spells: readonly Spell[] = [],
    spellIds: readonly number[] = [],
  ): void {
    this.bossImg.load(`hero_big/${heroId}`)
    this.nameLabel.text = name
    this.spellText.text = spellLines([...spells.map(({ id }) => id), ...spellIds])
    this.returnCards()
    // Many cards overlap.
    const gap = Math.min(0, (rowWidth - deck.size * cardWidth) / (deck.size - 1))
    let x = firstCard
    for (const [template, count] of deck) {
      const row = CardDataMgr.GetBuildCardByTmplId(template)
      const card = row && this.createCard(row.Id, count)
      // A template without a card is skipped before x moves on, so it leaves no hole in the row.
      if (!card) continue
      card.x = x
      this.deckContainer.addChild(card)
      x += cardWidth + gap
    }
  }

  private createCard(cardId: number, count: number): Node | null {
    const card = GameCore.getBuildCardNode()
    const view = card?.need(BuildCardComp)
    if (!card || !view) return null
    view.showOwnstatu = false
    view.scale = scale
    view.cardId = cardId
    if (GameCore.isNative) card.on('touch-end', () => view.showCardInfoWin(), this)
    // Hangs below the card, whose name fills its foot.
    if (count > 1)
      card.addChild(label('count', { text: `x${count}`, size: 32, outline: 1.2, y: -102, anchorY: 1 }).node)
    return card
  }

  private returnCards(): void {
    // Goes through a copy, as returning a card may take it out of the children. The count label
    // was added by this window and has to go first, or the next user of the node would get it too.
    for (const card of [...this.deckContainer.children]) {
      card.child('count')?.destroy()
      GameCore.returnBuildCardNode(card)
    }
  }

  override onDestroy(): void {
    // Comes before the parent's cleanup, so that borrowed cards are out of the window by then.
    this.returnCards()
    super.onDestroy()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/battle/bossInfoWin': Parameters<BossInfoWin['show']>
  }
}
