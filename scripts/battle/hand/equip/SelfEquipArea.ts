/*
 * Keeps the player's three equipment slots in step with his equipment zone and turns taps on them
 * into choices. Setting roleId subscribes to the cards that come and go, to offered skills and to
 * the buff that locks the armour slot. addCards and removeCards keep the list of ids and the slots
 * together, and give the flying cards their place. A tap on a usable card is passed on as an event
 * of the node; any other tap may be answered with the reason.
 */
import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { WornCards } from '#battle/state/battleViews'
import type { Card } from '#battle/state/cards/Card'
import { RoleData } from '#battle/state/roles/RoleData'
import { tellWhyNotCard, tellWhyNotSpell } from '#battle/state/tellWhy'
import { type Arrival, arrivedIds } from '#battle/table/arrivals'
import { BuffUIHandleType } from '#common/GameEnum'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { Component, type Node, type Touch } from '#engine'
import { gameconf, type logicmsg } from '#schema/messages'
import { ClickComponet } from '#ui/controls/buttons/ClickComponet'
import { openCardInfo } from '#ui/ways/openCardInfo'
import type { EquipCardComp } from './EquipCardComp'

const { CTWeapon, CTArmor, CTTreasure } = gameconf.CardType

/** What the player wears. Its node gets 'equipSelectedChanged' (card) when a usable thing is tapped. */
export class SelfEquipArea extends Component implements WornCards {
  weapon!: EquipCardComp
  armor!: EquipCardComp
  tressure!: EquipCardComp
  private _roleId = 0
  /** In the order in which they came. */
  private readonly _equipedCardIds: number[] = []

  get equipedCardIds(): readonly number[] {
    return this._equipedCardIds
  }

  private get slots(): [type: number, slot: EquipCardComp][] {
    return [
      [CTWeapon, this.weapon],
      [CTArmor, this.armor],
      [CTTreasure, this.tressure],
    ]
  }

  override start(): void {
    for (const [type, slot] of this.slots) {
      slot.type = type
      slot.node.on('touch-end', () => this.onEquipClicked(slot))
    }
    // On native platforms a long press anywhere within the area opens the card, and showCard finds
    // out which slot was meant.
    if (GameCore.isNative) this.node.add(ClickComponet, { within: true, LongPress: touch => this.showCard(touch) })
  }

  set roleId(roleId: number) {
    this._roleId = roleId
    const role = BattleMgr.getRoleById(roleId)
    // Without a role there is no zone to listen to, and nothing is subscribed.
    if (!role) return
    role.equipArea = this
    const zone = role.getZoneIdByType(gameconf.CardZoneType.CZTEquip)
    BattleMgr.on(`from${zone}`, this.removeCards, this)
    BattleMgr.on(`to${zone}`, this.addCards, this)
    for (const event of ['triggerSpell', 'askOperate', 'endOperate'] as const) {
      BattleMgr.on(event, () => this.updateCurrentTriggerSpell(), this)
    }
    BattleMgr.onUpdateBuffSP(
      roleId,
      BuffUIHandleType.EQUIP,
      ({ buff_id }) => {
        // The role is asked anew at each change of this buff, so one handler both locks and
        // unlocks.
        if (buff_id === SpellIds.BUFF_YSLL) this.updateYSLL(RoleData.hasYSLL(role))
      },
      this,
    )
  }

  private slotOf(cardType: number | undefined): EquipCardComp | undefined {
    return this.slots.find(([type]) => type === cardType)?.[1]
  }

  addCards(...arrival: Arrival): void {
    for (const id of arrivedIds(...arrival)) {
      // The id is kept even if the card fits none of the slots.
      this._equipedCardIds.push(id)
      const card = BattleMgr.getGamecardById(id)
      const slot = this.slotOf(card?.type)
      // A new card takes the slot over at once, though the old one may not have left the zone yet.
      if (slot && card) slot.card = card
    }
    // The waiting moves get the middle of the area as their goal, whichever slot the card lands
    // in.
    for (const move of BattleMgr.cardsMoveFromPos) move.toPos = this.place
  }

  removeCards({ cards }: logicmsg.MoveCard): void {
    for (const { id } of cards) {
      // An id that is not in the list gives -1, which splice would take as the last entry.
      const at = this._equipedCardIds.indexOf(id)
      if (at >= 0) this._equipedCardIds.splice(at, 1)
      // Its successor may be there already.
      const slot = this.slots.find(([, { card }]) => card?.id === id)?.[1]
      // The slot was looked up by the id of the card that leaves. With a successor in it nothing
      // is found, and the new card stays.
      if (slot) slot.card = null
    }
    for (const move of BattleMgr.cardsMoveFromPos) move.fromPos = this.place
  }

  /** Cards fly to the whole area. */
  private get place() {
    return BattleMgr.posConvert2CardMove(this.node.parent!, { x: this.node.x, y: this.node.y })
  }

  /** What is offered to the player has its light for as long as the offer stands. */
  updateCurrentTriggerSpell(spellId = 0): void {
    // With 0 each slot is marked, otherwise those whose card has that skill. The light itself is
    // chosen in the slot's next update.
    for (const [, slot] of this.slots) if (!spellId || slot.card?.spellId === spellId) slot.eanbleMarkDirty()
  }

  getEquipNodeBySpellId(spellId: number): Node | null {
    return this.slots.find(([, slot]) => slot.card?.spellId === spellId)?.[1].node ?? null
  }

  updateYSLL(locked: boolean): void {
    this.armor.Lock = locked
  }

  private onEquipClicked({ card }: EquipCardComp): void {
    AudioMgr.inst.playClick()
    if (!card) return
    const operating = BattleMgr.lastOperateSpell
    // An activated card is passed on in free play or while an operation runs. If the operation
    // wants cards, a refused one is explained as a card; without such an operation, a dark one is
    // explained by its skill.
    if (card.activated && (BattleMgr.isActive || operating)) {
      this.node.emit('equipSelectedChanged', card satisfies Card)
    } else if (operating?.cardFilter?.targetCntMin) tellWhyNotCard(card)
    else if (!card.activated) tellWhyNotSpell(card.spell)
  }

  private showCard(touch: Touch): void {
    const slot = this.slots.find(([, { node }]) => {
      // The finger may lie on a label or icon, so the way goes up from the touched node until it
      // meets a slot.
      for (let part: Node | null = touch.target; part; part = part.parent) if (part === node) return true
      return false
    })
    const card = slot?.[1].card
    if (!card || !this._roleId) return
    openCardInfo(this.node, { tmplId: card.tmplId, isDynamic: card.is_dynamic })
  }
}
