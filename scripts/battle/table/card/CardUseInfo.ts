/*
 * Fills the small panel on a card from one of two notices: a card was used, or a card was moved.
 * Both entry points first clear what the previous notice left, then set the source head, the
 * target, the label and the name the card was converted to. A move notice carries no targets, so
 * for these it looks at the last used spell in BattleMgr. Roles, cards and zones are looked up
 * there by id, and what isn't found leaves its part hidden or as it was.
 */
import { SpellIds } from '#battle/spells/SpellIds'
import { SpellMaps } from '#battle/spells/SpellMaps'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { Component, type Label, type Node } from '#engine'
import type { logicmsg } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { CardConvertView } from './CardConvertView'

export const headSize = 34

/** Tells on a card who played or moved it, on whom, and as what. */
export class CardUseInfo extends Component {
  comboNode!: Node
  srcHeroNode!: Node
  srcHeroImg!: RuntimeImg
  arrowNode!: Node
  tarHeroNode!: Node
  tarHeroImg!: RuntimeImg
  useLabel!: Label
  convertView!: CardConvertView
  /**
   * Read by `showLastUse` to tell whether the moved card was converted, so it has to be set before
   * `setMoveCard` runs.
   */
  cardId = 0

  /**
   * Null just clears the panel and its combo mark; the source head is then left as it was.
   */
  setUseCard(notice: logicmsg.CNotifyUseCard | null): void {
    this.clear()
    this.comboNode.active = notice?.is_combo ?? false
    if (!notice) return
    const { src_role_id, spell_id, from_spell_id, effect_idx, cards, targets } = notice
    const source = BattleMgr.getRoleById(src_role_id)
    const cardSpell = BattleMgr.getGamecardById(cards[0]?.id ?? 0)?.spell
    // A use that came from a skill takes its label from that skill of the source, otherwise from
    // the card's own spell. The conversion check further down compares with the card's spell in
    // both cases.
    const spell = from_spell_id ? source?.getSpell(from_spell_id) : cardSpell
    if (source) this.loadHeroHead(this.srcHeroImg, source)
    this.showTarget(targets, src_role_id)
    this.showUse(spell?.getCardSpellUseLabel(effect_idx))
    // With no card found, `cardSpell?.id` is undefined and differs from any spell id, so the name
    // of the spell is shown then as well.
    if (cardSpell?.id !== spell_id) this.showConverted(spell_id)
  }

  setMoveCard({ data, from_spell }: logicmsg.CNotifyMoveCard, roleId: number): void {
    this.clear()
    this.comboNode.active = false
    this.srcHeroNode.active = false
    const role = BattleMgr.getRoleById(roleId)
    const spell = role ? role.getSpell(from_spell) : SpellMaps.createSpell(from_spell)
    if (role) {
      const isGift = from_spell === SpellIds.ENZE
      // For ENZE the head is that of the zone's owner: if role 1 moves a card to a zone of role 3,
      // head 3 is shown. The label and the last use still go by role 1.
      const credited = isGift ? BattleMgr.getRoleById(BattleMgr.getRoleIdByZone(data?.to_zone_id ?? 0)) : role
      this.srcHeroNode.active = true
      if (credited) this.loadHeroHead(this.srcHeroImg, credited)
      this.showLastUse(from_spell, roleId)
    }
    this.showUse(spell?.getSpellMoveCardLabel())
  }

  /** Who has no hero yet is known by his seat, whose badge is half as large as a head. */
  loadHeroHead(image: RuntimeImg, role: RoleData): void {
    // The badge is laid out at 34 / 2 = 17 and scaled by 2, so it covers the same 34 units as a
    // head.
    const scale = role.hero_id ? 1 : 2
    Object.assign(image.node, { scale, width: headSize / scale, height: headSize / scale })
    if (role.hero_id) image.loadHeroHead(role.hero_id, true)
    else image.load(`battle/hero/seat_${role.fixedViewSeat}`)
  }

  /**
   * Leaves the combo mark and the source head alone; the callers set these themselves.
   */
  private clear(): void {
    for (const part of [this.convertView.node, this.arrowNode, this.tarHeroNode]) part.active = false
    this.showUse('')
  }

  /**
   * The last use counts if both its spell and its player match this move; otherwise the card would
   * show the targets of someone else's use.
   */
  private showLastUse(spellId: number, roleId: number): void {
    const use = BattleMgr.lastUseSpell
    if (use?.spell_id !== spellId || use.src_role_id !== roleId) return
    this.showTarget(use.targets, roleId)
    if (spellId !== SpellIds.JINGONG_SCENE) return
    // An attack made with another card.
    const card = BattleMgr.getGamecardById(this.cardId)
    if (card && card.spellId !== SpellIds.JINGONG) this.showConverted(spellId)
  }

  private showTarget(targets: readonly { target_id: number }[], sourceId: number): void {
    const [only, more] = targets
    // Exactly one target, other than the source, gets an arrow and a head. Targets [2] from role 1
    // show head 2, while [2, 3] or [1] show neither.
    const target = only && !more && only.target_id !== sourceId ? BattleMgr.getRoleById(only.target_id) : undefined
    this.arrowNode.active = this.tarHeroNode.active = !!target
    if (target) this.loadHeroHead(this.tarHeroImg, target)
  }

  /**
   * Undefined, as from a spell that wasn't found, turns into an empty text and hides the label.
   */
  private showUse(text = ''): void {
    this.useLabel.text = text
    this.useLabel.node.active = text !== ''
  }

  private showConverted(spellId: number): void {
    const name = SpellDataMgr.getSpellPromptData(spellId)?.Name
    if (!name) return
    this.convertView.node.active = true
    this.convertView.label = name
  }
}
