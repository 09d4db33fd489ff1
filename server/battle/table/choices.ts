/*
 * Turns the request messages of a running battle into the one shape of a Choice, looked up by the
 * name of the message. The functions keep no state and check nothing; they rename fields and
 * reduce targets to ids.
 */
import type { logicmsg } from '#schema/messages'
import type { Choice } from '#server/battle/state/asks'

const idsOf = (targets: readonly logicmsg.TargetData[]) => targets.map(({ target_id }) => target_id)

/** What the requests of a running battle choose; null declines. */
export const choices = {
  CReqUseCard: ({ card_id, spell_id, targets, effect_idx }: logicmsg.CReqUseCard): Choice => ({
    card: card_id,
    spell: spell_id,
    targets: idsOf(targets),
    index: effect_idx,
  }),
  // A from_equip_card_id of 0 spreads nothing, so the choice then has no card key.
  CReqUseSpell: ({ spell_id, cardIds, targets, from_equip_card_id, datas }: logicmsg.CReqUseSpell): Choice => ({
    spell: spell_id,
    cards: cardIds,
    targets: idsOf(targets),
    numbers: datas,
    ...(from_equip_card_id && { card: from_equip_card_id }),
  }),
  CReqChooseTriggerSpell: ({ spell_id, trigger_index }: logicmsg.CReqChooseTriggerSpell): Choice => ({
    spell: spell_id,
    index: trigger_index,
  }),
  CReqOperate: ({ datas, target_id }: logicmsg.CReqOperate): Choice => ({
    numbers: datas,
    targets: target_id ? [target_id] : [],
  }),
  // Cards named by id are joined over their zones, while a zone with a count is kept as hidden:
  // zone 4 with count 2 gives { zone: 4, count: 2 }.
  CReqChooseCard: ({ datas }: logicmsg.CReqChooseCard): Choice => ({
    cards: datas.flatMap(({ cards }) => cards),
    hidden: datas.filter(each => each.card_count).map(each => ({ zone: each.zone_id, count: each.card_count })),
  }),
  CReqCancel: (): null => null,
  CReqFaceUpHero: (): Choice => ({ isFaceUp: true }),
}
