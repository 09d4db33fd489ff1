import { playCardMove } from '#battle/playback/cardFlights'
import { seatNode } from '#battle/seats/seatOf'
import type { Answers } from '#battle/state/Answers'
import { BattleMgr } from '#battle/state/BattleMgr'
import { Card } from '#battle/state/cards/Card'
import { CardMoveData } from '#battle/state/cards/CardMoveData'
import { RoleData } from '#battle/state/roles/RoleData'
import type { Point } from '#engine'
import { gameconf, logicmsg } from '#schema/messages'

// A battle that no server tells: a script seats the heroes and moves the cards, and the views of the table follow as
// they always do. What the player decides comes to the `answers` with which the battle was begun.

const { CZTHand, CZTEquip, CZTJudge, CZTBuild, CZTStack, CZTDiscard, CZTPile } = gameconf.CardZoneType
const { CCATTBuild } = gameconf.CardCategoryType

/** The zones that all share carry the number of their type. */
export const zoneOf = (type: gameconf.CardZoneType, role?: RoleData) => (role ? Math.abs(role.id) * 100 : 0) + type

export function beginBattle(answers: Answers): void {
  BattleMgr.clear()
  BattleMgr.init(answers)
  for (const type of [CZTPile, CZTStack, CZTDiscard]) addZone(type)
}

function addZone(type: gameconf.CardZoneType, owner = 0): logicmsg.CardZone {
  const zone = new logicmsg.CardZone({ id: Math.abs(owner) * 100 + type, type, owner })
  BattleMgr.cardZoneData.set(zone.id, zone)
  return zone
}

/** Views and hero come next. The seat of the player's user id is his own. */
export function takeSeat(id: number, seat: number, userId: number): RoleData {
  const zones = [CZTHand, CZTEquip, CZTJudge, CZTBuild].map(type => addZone(type, id))
  const role = RoleData.create({ id, seat, user_id: userId, zones })
  BattleMgr.addRole(role)
  if (role.isSelf) BattleMgr.selfRoleId = id
  return role
}

export function makeCard(templateId: number, { suit = 0, num = 0 } = {}): Card {
  const card = Card.create(1000 + BattleMgr.gamecards.size, templateId, true)
  BattleMgr.gamecards.set(card.id, card)
  return Object.assign(card, { suit, num })
}

/** From where they lie to the zone; new ones come from `start`, a place on the layer over which cards fly. */
export function moveCards(cards: readonly Card[], toZone: number, start: Point = { x: 0, y: 0 }): void {
  const from = cards[0]?.zone ?? null
  const to = BattleMgr.getZoneData(toZone) ?? null
  const data = new logicmsg.MoveCard({
    from_zone_id: from?.id ?? 0,
    to_zone_id: toZone,
    cards: cards.map(({ id, tmplId, suit, num }) => ({ id, template_id: tmplId, suit, num })),
    category_card_count: countOf(cards),
    total_card_count: cards.length,
  })
  for (const card of cards) {
    const left = BattleMgr.getCardIdsByZone(from?.id ?? 0)
    left?.splice(left.indexOf(card.id), 1)
    card.zone = to
  }
  BattleMgr.cards.set(toZone, [...(BattleMgr.getCardIdsByZone(toZone) ?? []), ...data.cards.map(({ id }) => id)])
  const leaving = placeOf(from) ?? start
  const arriving = placeOf(to)
  BattleMgr.cardsMoveFromPos = cards.map(({ id }) =>
    Object.assign(CardMoveData.create(), { cardId: id, fromPos: { ...leaving } }),
  )
  countHand(from, data, -1)
  countHand(to, data, 1)
  if (from) BattleMgr.emit(`from${from.id}`, data)
  BattleMgr.emit(`to${toZone}`, data, new logicmsg.CNotifyMoveCard({ data, end_mark: true }))
  if (!arriving || !BattleMgr.cardMoveNode) return
  for (const move of BattleMgr.cardsMoveFromPos) move.toPos = { ...arriving }
  const isHidden = to?.type === CZTHand
  const backs = cards.map(({ category }, i) =>
    Object.assign(CardMoveData.create(), BattleMgr.cardsMoveFromPos[i], {
      cardId: 0,
      isBuild: category === CCATTBuild,
    }),
  )
  playCardMove(BattleMgr.cardMoveNode, isHidden ? backs : BattleMgr.cardsMoveFromPos)
}

/** The player's own zones bring their cards in and out themselves. */
function placeOf(zone: logicmsg.CardZone | null): Point | null {
  const seat = zone?.owner && !BattleMgr.isSelf(zone.owner) ? seatNode(zone.owner) : null
  return seat && BattleMgr.cardMoveNode ? BattleMgr.posConvert2CardMove(seat, { x: 0, y: 0 }) : null
}

function countOf(cards: readonly Card[]): Record<number, number> {
  const counts: Record<number, number> = {}
  for (const { category } of cards) counts[category] = (counts[category] ?? 0) + 1
  return counts
}

function countHand(zone: logicmsg.CardZone | null, { category_card_count }: logicmsg.MoveCard, way: 1 | -1): void {
  if (zone?.type !== CZTHand) return
  const role = BattleMgr.getRoleById(zone.owner)
  role?.updatePubCount(way * (category_card_count[gameconf.CardCategoryType.CCATTPublic] ?? 0))
  role?.updateBuildCount(way * (category_card_count[gameconf.CardCategoryType.CCATTBuild] ?? 0))
}
