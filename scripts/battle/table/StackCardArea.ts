import { BattleMgr } from '#battle/state/BattleMgr'
import { Card } from '#battle/state/cards/Card'
import { messageHold } from '#battle/state/messageHold'
import { MoveCardType } from '#common/GameEnum'
import { AudioMgr } from '#core/AudioMgr'
import { Component, type Node, Opacity, type Point } from '#engine'
import { gameconf, type logicmsg } from '#schema/messages'
import { fadeIn, fadeOut } from '#ui/motion/tweens'
import { burnOut } from '#ui/scene/burnOut'
import type { Arrival } from './arrivals'
import type { CardComp } from './card/CardComp'
import { slam } from './card/slam'
import type { DiscardPile } from './DiscardPile'
import { addToRow, layOutCards } from './row'

const maxCardCount = 7
const fromPileScale = 1.6

/** The middle of the table: what is played, discarded and judged. It is swept when a combo ends. */
export class StackCardArea extends Component {
  discarded: DiscardPile | null = null
  /** Oldest first */
  private cardPrefabs: CardComp[] = []
  private layoutmarkDirty = false
  private stackZoneId = 0

  override start(): void {
    BattleMgr.on('NOTIFY_JUDGERESULT', this.openCard, this)
  }

  /** The shared zones of the battle. */
  initZoneEvent(discardZoneId: number, stackZoneId: number, removeZoneId: number): void {
    this.stackZoneId = stackZoneId
    this.discarded?.initZoneEvent(discardZoneId)
    BattleMgr.on(`to${discardZoneId}`, this.cardToDiszone, this)
    BattleMgr.on(`from${stackZoneId}`, this.removeCards, this)
    BattleMgr.on(`to${stackZoneId}`, this.cardToStack, this)
    BattleMgr.on(`to${removeZoneId}`, this.cardToRemove, this)
    BattleMgr.on('END_COMBO', this.clearCards, this)
    BattleMgr.on('DUEL_SHOWN', this.giveWay, this)
  }

  /** The names of the cards would look out from under a duel. */
  private giveWay(isShown: boolean): void {
    const light = this.node.get(Opacity) ?? this.node.add(Opacity)
    light.value = isShown ? 0 : 255
  }

  override onDestroy(): void {
    this.cardPrefabs = []
  }

  override update(): void {
    if (!this.layoutmarkDirty) return
    this.layoutmarkDirty = false
    layOutCards(this.cardPrefabs, this.node.width)
  }

  // Cards that come

  /** Cards that are discarded from the middle of the table lie here already. */
  private cardToDiszone(...[data, notice]: Arrival): void {
    if (data && data.from_zone_id !== this.stackZoneId) this.addCards(data, notice, true)
  }

  /** Whoever comes back finds what is being played. */
  private cardToStack(...[data, notice]: Arrival): void {
    if (data) this.addCards(data, notice)
    else this.addCardIds(notice)
  }

  private cardToRemove(...[data, notice]: Arrival): void {
    if (!data) return
    this.addCards(data, notice)
    for (const { id } of data.cards) {
      const view = this.find(id)
      if (view) burnOut([view], 1, () => this.removeCardById(id))
    }
  }

  addCards(data: logicmsg.MoveCard, notice: logicmsg.CNotifyMoveCard, dimmed = false): void {
    const isDrawn = BattleMgr.getZoneTypeById(data.from_zone_id) === gameconf.CardZoneType.CZTPile
    for (const [i, { id }] of data.cards.entries()) {
      if (this.find(id)) continue
      const view = this.add(BattleMgr.getGamecardById(id) ?? null)
      if (!view) continue
      if (this.cardPrefabs.length > maxCardCount) this.cardPrefabs.shift()!.node.destroy()
      if (isDrawn) this.appear(view)
      else this.flyIn(view, i, !dimmed)
      if (dimmed) view.activated = false
      this.updateCardInfo(view, data, notice)
    }
  }

  /** What the player discards himself; nothing has to make room for it. */
  addCardIds(ids: readonly number[]): void {
    for (const [i, id] of ids.entries()) {
      const view = this.find(id) ? null : this.add(BattleMgr.getGamecardById(id) ?? null)
      if (view) this.flyIn(view, i, false)
    }
  }

  /** The boss answers with a card that he does not hold, if he can. The battle waits for the outcome. */
  addVirtualCard(count: number, templateId: number): void {
    const view = this.add(Card.create(0, templateId, true), false)
    if (!view) return
    const release = messageHold.take()
    this.appear(view)
    view.playBossVirtual(count > 0, () => {
      release()
      if (count === 0) this.remove(view)
      this.layoutmarkDirty = true
    })
  }

  private add(card: Card | null, listen = true): CardComp | null {
    const view = addToRow(this.node, card, listen)
    if (!view) return null
    this.cardPrefabs.push(view)
    this.layoutmarkDirty = true
    return view
  }

  /** In its own place, large at first. */
  private appear(view: CardComp): void {
    layOutCards(this.cardPrefabs, this.node.width)
    view.startScale = fromPileScale
    view.node.x = view.startX = view.tarX
    view.node.y = view.startY = view.tarY
    view.node.add(Opacity)
    fadeIn(view.node, 0, 0.5)
    AudioMgr.inst.playUIEffect('ui_draw')
  }

  private flyIn(view: CardComp, index: number, isPlayed: boolean): void {
    const from: Point | null | undefined = BattleMgr.cardsMoveFromPos[index]?.fromPos
    if (from) Object.assign(view.node, from)
    if (isPlayed) slam(view, this.cardPrefabs)
    else AudioMgr.inst.playUIEffect('ui_discard')
  }

  private updateCardInfo(view: CardComp, data: logicmsg.MoveCard, notice: logicmsg.CNotifyMoveCard): void {
    const use = BattleMgr.lastUseCard
    if (use && data.type === MoveCardType.MoveCardTypeUseCard) {
      if (use.cards[0]?.id === view.cardId) view.showUseInfo(use)
    } else if (notice.from_spell) view.showMoveCardInfo(notice, data.src_role_id)
  }

  /** Cards given away by a skill tell who gets them. */
  updateEnzeMoveCardInfo(notice: logicmsg.CNotifyMoveCard): void {
    for (const { id } of notice.data?.cards ?? []) this.find(id)?.showMoveCardInfo(notice, notice.spell_caster)
  }

  openCard({ card, result }: logicmsg.CNotifyJudgeResult): void {
    const view = this.find(card?.id ?? 0)
    view?.after(0.5, () => view.playJudgeResult(result))
  }

  // Cards that go

  /** Cards that were taken away stay visible here, darkened, until the table is swept. */
  private removeCards({ cards }: logicmsg.MoveCard): void {
    for (const { id } of cards) {
      const view = this.find(id)
      if (view) view.activated = false
    }
  }

  removeCardById(id: number): void {
    const view = this.find(id)
    if (!view) return
    this.remove(view)
    this.layoutmarkDirty = true
  }

  clearCards(): void {
    for (const { node } of this.cardPrefabs.splice(0)) {
      if (!node.get(Opacity)) node.add(Opacity)
      fadeOut(node, 0, 0.16, node.scale * 0.9, () => node.destroy())
    }
  }

  private remove(view: CardComp): void {
    this.cardPrefabs = this.cardPrefabs.filter(one => one !== view)
    view.node.destroy()
  }

  // Where other views look for a card

  getCardById(id: number): Node | null {
    return this.find(id)?.node ?? null
  }

  getCardByTmplId(templateId: number): Node | null {
    return this.cardPrefabs.find(({ card }) => card?.tmplId === templateId)?.node ?? null
  }

  private find(id: number): CardComp | undefined {
    return this.cardPrefabs.find(({ cardId }) => cardId === id)
  }
}
