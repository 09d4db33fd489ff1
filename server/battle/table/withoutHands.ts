import { gameconf, type logicmsg } from '#schema/messages'
import type { Card } from '#server/battle/state/Card'
import { conf } from '#server/battle/state/conf'
import type { Role } from '#server/battle/state/Role'

const { CZTHand, CZTPile, CZTBuild } = gameconf.CardZoneType
const secret = new Set([CZTHand, CZTPile, CZTBuild])

/** One card of each kind that stands for all of its kind. */
const blank = (category: number) => [...conf.templates.values()].find(each => each.Category === category)?.Id
const masked = ({ id, template_id }: Card['face']) => ({
  id,
  template_id: blank(conf.templates.get(template_id)?.Category ?? 1),
})

/** How questions and moves look to a spectator who sees how many cards of each kind the seat holds, but not which. */
export function withoutHands({ battle, hand }: Role) {
  const isSecret = (zone_id: number) => secret.has(battle.zones.get(zone_id)?.type ?? 0)
  return {
    CAskChooseCard(ask: logicmsg.CAskChooseCard) {
      const datas = ask.datas.map(each => (isSecret(each.zone_id) ? { ...each, cards: each.cards.map(masked) } : each))
      return { ...ask, datas }
    },
    CAskDyingHelp: (ask: logicmsg.CAskDyingHelp) => ({ ...ask, card_spell: [] }),
    CNotifyCardZoneInfo: (info: logicmsg.CNotifyCardZoneInfo) =>
      isSecret(info.zone_id) ? { ...info, cards: [] } : info,
    CNotifyMoveCard(move: logicmsg.CNotifyMoveCard) {
      const { from_zone_id, to_zone_id, cards } = move.data!
      if (!cards || !isSecret(from_zone_id) || !isSecret(to_zone_id)) return move
      // Cards come face down. When they go, their kind tells which of them.
      return { ...move, data: { ...move.data, cards: to_zone_id === hand.id ? [] : cards.map(masked) } }
    },
  }
}
