/*
 * Shows one recommended deck as a row of cards, with a reason that folds out below them. setData
 * has to come first; after that each call of showReason flips the reason and fits the node's
 * height to it. Taking the deck is only announced on the node, and the listener decides what
 * follows.
 */
import type { DeckRecommendRow } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, type RichText } from '#engine'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'

/** A deck that is recommended for a hero, and why. 'confirm' (row) on its node when the player takes it. */
export class BuildRecommendComp extends Component {
  headImg!: RuntimeImg
  deskName!: Label
  buildDesk!: Node
  btnUse!: CommonBtn
  recommendNode!: Node
  richText!: RichText
  arrow!: Node
  private _deck: DeckRecommendRow | null = null
  /** Without the reason. */
  private closedHeight = 0

  /** The animated cards stand in it where the player has them. */
  get deck(): DeckRecommendRow | null {
    return this._deck
  }

  setData(row: DeckRecommendRow): void {
    const CardIds = row.CardIds.map(id => UserDataMgr.buildCardData.getVariantToPlay(id))
    // A copy of the row, so that the table keeps its own card ids.
    this._deck = { ...row, CardIds }
    this.deskName.text = row.Name
    this.headImg.loadHeroHead(row.HeroId)
    for (const id of CardIds) this.addCard(id)
    // Closed while the height is measured. The call of showReason at the end flips it, so a row
    // with a reason begins open.
    this.recommendNode.active = false
    this.closedHeight = this.node.height
    this.arrow.active = !!row.Reason
    this.btnUse.labelstring = words_ch.use
    this.showReason()
  }

  private addCard(cardId: number): void {
    const card = GameCore.getBuildCardNode()
    if (!card) return
    const view = card.need(BuildCardComp)
    view.cardId = cardId
    view.seenAt = this.buildDesk.scale
    card.on('touch-end', () => view.showCardInfoWin(), this)
    this.buildDesk.addChild(card)
  }

  showReason(): void {
    const reason = this._deck?.Reason
    const isOpen = !this.recommendNode.active
    this.recommendNode.active = isOpen && !!reason
    this.arrow.angle = isOpen ? -90 : 0
    if (!reason) return
    this.richText.text = words_ch.build_recommend + reason
    this.recommendNode.height = this.richText.node.height + 24
    // Counted from the closed height, so that flips do not add up: 200 with a reason of 60 gives
    // 260, then 200 again.
    this.node.height = this.closedHeight + (isOpen ? this.recommendNode.height : 0)
  }

  showReasonNode(): void {
    if (!this._deck?.Reason) return
    this.showReason()
    // The height has changed, so the rows below must move. setData does without this, as the
    // window lays out its list once the rows are in.
    GameCore.emit(GameCore.NOTIFY_RESIZE_LIST)
  }

  btnUseCommon(): void {
    this.node.emit('confirm', this)
  }

  override onDestroy(): void {
    // Loops over a copy, because giving a card back may take it out of the children.
    for (const card of [...this.buildDesk.children]) GameCore.returnBuildCardNode(card)
  }
}
