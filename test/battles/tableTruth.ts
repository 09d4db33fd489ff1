/*
 * Compares what the table on the screen shows with the state of the game on the server, and puts
 * the differences into words. Values are read out of the scene tree, and lists of ids become
 * sorted strings, so that plain strict comparison works for both sides. Numbers of the whole table
 * come first, then the own hand and skills, then each role through its seat. The scene must be at
 * rest: cards still on their way count as a difference.
 */
import { SelfEquipArea } from '#battle/hand/equip/SelfEquipArea'
import { SpellComp } from '#battle/hand/spells/SpellComp'
import { EquipCardOtherComp } from '#battle/seats/equip/EquipCardOtherComp'
import type { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import { BuffComp } from '#battle/seats/icons/BuffComp'
import { JudgeComp } from '#battle/seats/icons/JudgeComp'
import { seatOf } from '#battle/seats/seatOf'
import { SpellIds } from '#battle/spells/SpellIds'
import { CardComp } from '#battle/table/card/CardComp'
import { DiscardPile } from '#battle/table/DiscardPile'
import { GameInfoView } from '#battle/table/GameInfoView'
import { DamageView } from '#battle/table/info/DamageView'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { type Component, Label, type Node, Sprite, scenes } from '#engine'
import type { Game } from '#server/battle/Game'
import type { Role } from '#server/battle/state/Role'

/**
 * Goes through the whole tree below the node, parents first, inactive nodes included. A missing
 * node gives an empty list, so an absent area counts as showing nothing.
 */
function within<C extends Component>(node: Node | null | undefined, type: new () => C): C[] {
  return node
    ? [...(node.get(type) ? [node.need(type)] : []), ...node.children.flatMap(child => within(child, type))]
    : []
}

/**
 * Sorts by number, not as text: 10, 2, 1 becomes "1,2,10". Duplicates stay, so a card shown twice
 * is noticed.
 */
const sorted = (ids: readonly number[]) => String(ids.toSorted((a, b) => a - b))
const idsOf = (cards: readonly { id: number }[]) => sorted(cards.map(({ id }) => id))
const numberOf = (label: { num: number } | null) => label?.num

const shields = [SpellIds.BUFF_SHIELPHYCS, SpellIds.BUFF_SHIELDALL]
const pointsOf = (role: Role, shield: number) =>
  role.buffs.reduce((sum, { conf, stack }) => sum + (conf === shield ? stack : 0), 0)

/**
 * Finds the icon by its picture. Without an icon or label the answer is 0, which is also what
 * pointsOf gives for a role without that shield.
 */
function pointsOn(seat: HeroCardComp, shield: number): number {
  const icon = seat.shieldNode?.children.find(each => each.get(Sprite)?.picture === `battle/hero/buff_${shield}`)
  return Number(icon?.getDeep(Label)?.text ?? 0)
}

/**
 * parseInt takes the leading digits and ignores text after them; a hidden label counts as 0.
 */
const comboOn = ({ comboLabel }: HeroCardComp) => (comboLabel?.node.active ? Number.parseInt(comboLabel.text, 10) : 0)

/** What the seat of the role shows, and what is true. */
function pairsOf(role: Role, seat: HeroCardComp, isSelf: boolean): [what: string, shown: unknown, truth: unknown][] {
  const row = isSelf ? scenes.root.find('buffSelf') : seat.node.find('buffArea')
  // One component of the own area holds several card ids, while at other seats each component
  // holds one.
  const worn = isSelf
    ? within(scenes.root.find('equipAreaSelf'), SelfEquipArea).flatMap(({ equipedCardIds }) => equipedCardIds)
    : within(seat.node.find('equipment'), EquipCardOtherComp).map(({ cardId }) => cardId)
  // Life and the other values are compared only for a role with an open hero that is no boss.
  const isKnown = !role.isFaceDown && !role.isBoss && !!role.hero
  const built = role.isBoss ? role.build.cards : role.buildCards
  // Buffs that are hidden, or that the tables do not know, are not expected to have an icon.
  const buffs = role.buffs.filter(({ conf }) => SpellDataMgr.getBuff(conf) && !SpellDataMgr.buffIsHidden(conf))
  // Where a seat lacks an optional node or label, both sides are made equal and the pair passes. A
  // combo of four cards has to read 3.
  return [
    ['fallen', seat.defeatedNode?.active ?? role.isDead, role.isDead],
    ['grey', seat.img.node.get(Sprite)?.grey ?? false, role.isDead],
    ['public cards', seat.pubCardLabel?.text ?? '', seat.pubCardLabel ? String(role.publicCards.length) : ''],
    ['own cards', seat.buildCardLabel?.text ?? '', seat.buildCardLabel ? String(built.length) : ''],
    ['combo', comboOn(seat), isSelf || !role.combo ? 0 : role.combo.cards.length - 1],
    ['equipment', sorted(worn), idsOf(role.equip.cards)],
    ['judgement', sorted(within(row, JudgeComp).map(({ cardId }) => cardId)), idsOf(role.judge.cards)],
    ...(isKnown ? ([['life', numberOf(seat.hpLabel), role.hp]] as const) : []),
    ...(isKnown && !role.isDead
      ? ([
          ['attack', numberOf(seat.attLabel), role.value('attack')],
          ['strength', numberOf(seat.strengthLabel), role.value('strength')],
          ['intellect', numberOf(seat.intellectLabel), role.value('intellect')],
          ['speed', numberOf(seat.speedLabel), role.value('speed')],
          ['shields', String(shields.map(id => pointsOn(seat, id))), String(shields.map(id => pointsOf(role, id)))],
          ['buffs', sorted(within(row, BuffComp).map(({ buff }) => buff!.id)), idsOf(buffs)],
        ] as const)
      : []),
  ].map(([what, shown, truth]) => [String(what), shown, truth])
}

/** Everything at a resting table that is not as the rules have it. */
export function falsehoods(game: Game, self: Role): string[] {
  const lies: string[] = []
  const compare = (what: string, shown: unknown, truth: unknown) => {
    // Strict, so a number never equals its text: both sides of a pair need the same type.
    if (shown !== truth) lies.push(`${what}: ${shown} instead of ${truth}`)
  }
  const hand = within(scenes.root.find('operateArea'), CardComp).map(({ cardId }) => cardId)
  const hud = scenes.root.getDeep(GameInfoView)!
  const { pile, discard, round } = game.battle
  compare('round', numberOf(hud.turnLabel), round)
  compare('pile', hud.pileCountLabel.text, String(pile.cards.length))
  compare('discarded', scenes.root.getDeep(DiscardPile)!.count.text, String(discard.cards.length))
  const damage = scenes.root.getDeep(DamageView)!
  // The view may keep an old number while hidden, so hidden means 0.
  compare('damage', damage.node.active ? damage.numLabel.num : 0, self.damage)
  compare('hand', sorted(hand), idsOf(self.hand.cards))
  if (!self.isDead) {
    const bar = within(scenes.root.find('spellAreaSelf'), SpellComp).map(({ spellId }) => spellId)
    // A skill without data stays in the list and has to be on the bar.
    const skills = self.skills.filter(id => !SpellDataMgr.getSpellData(id)?.IsHide && !SpellDataMgr.isSpiritSpell(id))
    compare('skills', sorted(bar.filter(id => id !== SpellIds.FACEUP)), sorted(skills))
  }
  for (const role of game.battle.roles) {
    const seat = seatOf(role.id)
    // Without a seat there is nothing to compare, so the absence itself is reported.
    if (!seat) lies.push(`no seat for ${role.id}`)
    else
      for (const [what, shown, truth] of pairsOf(role, seat, role === self))
        compare(`${what} of ${role.id}`, shown, truth)
  }
  // Apart from this one child, the layer of moving cards has to be empty.
  const flying = scenes.root.find('cardMove')!.children.filter(({ name }) => name !== 'trusteeship')
  compare('what still flies', String(flying.map(({ name }) => name)), '')
  return lies
}
