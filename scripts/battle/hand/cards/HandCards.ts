import { BattleMgr } from '#battle/state/BattleMgr'
import { CardMoveData } from '#battle/state/cards/CardMoveData'
import { CardComp } from '#battle/table/card/CardComp'
import { spreadCards } from '#battle/table/row'
import type { Node, Point } from '#engine'
import { gameconf } from '#schema/messages'
import { createCard } from '#ui/prefabs/widgetFactories'

const { CCATTBuild } = gameconf.CardCategoryType
/** How far a selected card stands out of the row. */
const selectedLift = 30

/** The cards of the hand, in one row: public ones, then build cards. The node's children stand in the same order. */
export class HandCards {
  /** From left to right. */
  readonly views: CardComp[] = []

  constructor(private readonly hand: { readonly node: Node }) {}

  find(cardId: number): CardComp | undefined {
    return this.views.find(view => view.card?.id === cardId)
  }

  /** The place before the first build card. */
  get lastPublic(): number {
    const firstBuild = this.views.findIndex(view => view.isBuild || view.card?.category === CCATTBuild)
    return Math.max(firstBuild - 1, 0)
  }

  add(cardIds: readonly number[]): CardComp[] {
    let place = this.lastPublic
    return cardIds.flatMap((id, move) => {
      const card = BattleMgr.getGamecardById(id)
      const view = card && this.newView()
      if (!view) return []
      view.init(card)
      const isBuild = card.category === CCATTBuild
      if (!isBuild && place > 0) place++
      this.insert(view, isBuild ? this.views.length : place, move)
      return view
    })
  }

  /** Who may not see the cards sees how many there are. */
  addBacks(count: number, isBuild: boolean): void {
    let place = this.lastPublic
    for (let move = 0; move < count; move++) {
      const view = this.newView()
      if (!view) continue
      view.init(null, false, false, isBuild)
      if (!isBuild && place > 0) place++
      this.insert(view, isBuild ? this.views.length : place, move)
    }
  }

  private newView(): CardComp | null {
    const view = createCard()?.need(CardComp) ?? null
    if (view) view.enableSelectedBorder = true
    return view
  }

  /** The card slides to its place from where it arrived. */
  private insert(view: CardComp, place: number, move: number): void {
    const { node } = this.hand
    this.views.splice(place, 0, view)
    node.addChild(view.node, place)
    const record = BattleMgr.cardsMoveFromPos[move]
    if (!record?.fromPos) return
    const from = BattleMgr.posConvert2TargetNode(node, record.fromPos)
    record.fromPos = from
    Object.assign(view, { startX: from.x, startY: from.y })
    Object.assign(view.node, from)
  }

  /** Their flights begin where they lay. Whoever sees only backs loses one of them for each. */
  remove(cardIds: readonly number[], areBacks = false): void {
    let count = 0
    for (const id of cardIds) {
      const view = areBacks ? this.backOf(id) : this.find(id)
      if (!view) continue
      const record = (BattleMgr.cardsMoveFromPos[count++] ??= CardMoveData.create())
      record.fromPos = this.takeOut(view)
    }
  }

  private backOf(cardId: number): CardComp | undefined {
    const isBuild = BattleMgr.getGamecardById(cardId)?.category === CCATTBuild
    return this.views.at(isBuild ? -1 : 0)
  }

  private takeOut(view: CardComp): Point {
    const from = BattleMgr.posConvert2CardMove(this.hand.node, { x: view.node.x, y: view.node.y })
    this.views.splice(this.views.indexOf(view), 1)
    view.node.destroy()
    return from
  }

  /** The others close the gap that a pulled card leaves. */
  spread(pulled: CardComp | null): void {
    const views = this.views.filter(view => view.alive)
    spreadCards(views, this.hand.node.width, ({ card }) => (card?.selected ? selectedLift : 0), pulled)
  }

  /** By template, build cards last, high numbers first. */
  sort(): void {
    const key = ({ card }: CardComp) => (card ? card.tmplId + (card.category === CCATTBuild ? 10_000 : 0) : 0)
    this.views.sort((a, b) => key(a) - key(b) || (b.card?.num ?? 0) - (a.card?.num ?? 0))
    for (const [place, view] of this.views.entries()) view.node.index = place
  }
}
