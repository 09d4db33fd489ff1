/*
 * Shows one decided pair of duel cards beside the table and marks those that can be chosen.
 * DuelCardArea creates the group, hands over the cards with setCards and later clears the names
 * before it burns them. In between, the group itself listens to offers and waiting phases and
 * switches the cards' activated state accordingly.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import type { CardComp } from '#battle/table/card/CardComp'
import { words_ch } from '#common/texts/words_ch'
import { Component, type Label, type Point } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { logicmsg } from '#schema/messages'

const colorYellow = 0xffcb6e
const colorWhite = 0xffffff
const winPos = { x: 42, y: -8 }
const losePos = { x: -38, y: 30 }
const scale = 0.7

/** The two cards of a duel, the winner in front, with the names of their heroes. */
export class DuelGroup extends Component {
  winName!: Label
  loseName!: Label
  firstCard: CardComp | null = null
  lastCard: CardComp | null = null

  override onLoad(): void {
    BattleMgr.on('CAskChooseUseCard', this.onAskChooseUseCard, this)
    WebSocketMgr.instance.on(ProtoBufId.LOGICMSG_CNOTIFYPHASEWAIT, this.onPhaseWait, this)
  }

  override onDestroy(): void {
    this.firstCard = null
    this.lastCard = null
  }

  /**
   * The other card is added first, so that the front card becomes the later child and lies over
   * it. A card without an opponent leaves the second name as it was.
   */
  setCards(front: CardComp, other: CardComp | null): void {
    this.firstCard = front
    this.lastCard = other
    if (other) this.take(other, losePos)
    this.take(front, winPos)
    this.showName(this.winName, front)
    if (other) this.showName(this.loseName, other)
  }

  clearNames(): void {
    this.winName.text = ''
    this.loseName.text = ''
  }

  /** The card slides over from where it lay. */
  private take(card: CardComp, place: Point): void {
    // The start is measured while the card still hangs on its old parent; after addChild its
    // coordinates would count from this node, and the card would jump before sliding.
    const start = this.node.pointFrom(card.node, 0, 0)
    Object.assign(this.node.addChild(card.node), start)
    card.tarScale = scale
    card.setLayout(place.x, place.y)
  }

  private showName(label: Label, { srcRoleId }: CardComp): void {
    // An unknown role gives an empty name instead of an error.
    const name = BattleMgr.getRoleById(srcRoleId)?.heroData?.Name ?? ''
    label.text = name + this.getPrompt(srcRoleId)
    label.color = BattleMgr.isSelf(srcRoleId) ? colorYellow : colorWhite
  }

  private getPrompt(roleId: number): string {
    return BattleMgr.getRoleById(roleId)?.isOwn ? `(${words_ch.DuelGroup})` : ''
  }

  /** The cards that may be taken after the duel. */
  onAskChooseUseCard({ cards }: logicmsg.CAskChooseUseCard): void {
    const { firstCard, lastCard } = this
    const isOffered = (card: CardComp) => cards.some(({ id }) => id === card.cardId)
    if (firstCard) firstCard.activated = isOffered(firstCard)
    if (!lastCard) return
    lastCard.activated = isOffered(lastCard)
    // Adding it again makes it the last child, which lifts an offered loser above the winner that
    // partly covers it.
    if (lastCard.activated) this.node.addChild(lastCard.node)
  }

  private onPhaseWait({ role_id }: logicmsg.CNotifyPhaseWait): void {
    // While the game waits for a role, the cards which that role played are active and the other
    // one is not.
    for (const card of [this.firstCard, this.lastCard]) if (card) card.activated = card.srcRoleId === role_id
  }
}
