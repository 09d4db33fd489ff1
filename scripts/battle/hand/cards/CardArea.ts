/*
 * Lays out the cards of one zone for a choice and reports each tap. addCards creates the views,
 * hooks up a lesson if there is one and then places the whole row. A tap flips the selection of
 * its view and is passed on as an event; how many may be selected is not limited here.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { Card } from '#battle/state/cards/Card'
import { CardComp } from '#battle/table/card/CardComp'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { GuideConf } from '#common/tables/GuideConf'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { Component, type Label, type Node } from '#engine'
import type { logicmsg } from '#schema/messages'
import { GuideComp } from '#ui/guide/GuideComp'
import { createCard } from '#ui/prefabs/widgetFactories'

type Zone = Pick<logicmsg.CAskChooseCard['datas'][number], 'zone_id' | 'cards' | 'card_count'>

const zoneNames: Record<number, string> = {
  1: words_ch.CARDZONE_1,
  2: words_ch.CARDZONE_2,
  3: words_ch.CARDZONE_3,
  4: words_ch.CARDZONE_4,
  5: words_ch.CARDZONE_5,
}
/** Between cards that have room. */
const maxGap = 5

/**
 * Owner-independent cards, made afresh from the table at each call.
 */
const cardOfTable = (id: number) => Card.create(0, CardDataMgr.getCardTmplIdBy(id))

/**
 * The cards of one zone among which the player chooses: first those he may see, then backs. The node gets
 * 'selectedChanged' with the tapped card's node.
 */
export class CardArea extends Component {
  zoneName!: Label
  content!: Node
  readonly cards: Node[] = []

  addCards({ zone_id, cards, card_count }: Zone, guideStep = 0, mayOperate = true): void {
    const isLesson = guideStep > 0
    // Lessons name types of zones and cards of the table instead of what lies in this battle.
    const cardOf = isLesson ? cardOfTable : BattleMgr.getGamecardById
    this.zoneName.text = zoneNames[isLesson ? zone_id : BattleMgr.getZoneTypeById(zone_id)] ?? ''
    // A view that could not be made stays in the list as null, so each index still matches the one
    // in cards.
    const faces = cards.map(({ id }) => this.add(cardOf(id) ?? null, zone_id, mayOperate))
    // Backs can be tapped even when mayOperate is false.
    const backs = Array.from({ length: card_count }, () => this.add(null, zone_id, true))
    if (isLesson) {
      // A lesson without a card points at the first back. If its card is not among these, nothing
      // is marked.
      const wanted = GuideConf.getGuideDataByIndexedId(guideStep)?.cardId
      const view = wanted ? faces[cards.findIndex(({ id }) => id === wanted)] : backs[0]
      if (view) this.addGuideComp(view, guideStep)
    }
    this.layoutCards()
  }

  private add(card: Card | null, zoneId: number, mayOperate: boolean): Node | null {
    const view = createCard()?.need(CardComp)
    if (!view) return null
    view.zoneId = zoneId
    view.enableSelectedBorder = true
    view.init(card, false)
    this.cards.push(view.node)
    this.content.addChild(view.node)
    if (mayOperate) view.node.on('touch-end', () => this.onCardClick(view))
    return view.node
  }

  private addGuideComp(view: Node, step: number): void {
    view.on('guideClicked', () => this.onCardClick(view.need(CardComp)), this)
    this.after(0.1, () => {
      // The view may have been destroyed during the delay.
      if (view.alive) view.add(GuideComp, { guideIds: [step] })
    })
  }

  layoutCards(): void {
    const [first] = this.cards
    if (!first) return
    const count = this.cards.length
    // Six cards 100 wide in 500 get a gap of -20 and overlap, 80 apart. Three would have 100 to
    // spare, but the gap is capped at 5. A single card must not divide by zero.
    const room = count > 1 ? (this.content.width - first.width * count) / (count - 1) : maxGap
    const step = first.width + Math.min(room, maxGap)
    for (const [i, view] of this.cards.entries()) {
      // Half a width is added because x is the middle of a card.
      view.x = (first.width >> 1) + i * step
      view.y = 0
    }
    // The row lies in the middle, however long it is.
    this.content.x = -(first.width + step * (count - 1)) / 2
  }

  private onCardClick(view: CardComp): void {
    AudioMgr.inst.playClick()
    // Flipped before the event, so that listeners read the new state.
    view.selected = !view.selected
    this.node.emit('selectedChanged', view.node)
  }

  override onDestroy(): void {
    this.cards.length = 0
  }
}
