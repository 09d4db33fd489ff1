/*
 * Runs the swapping of public cards as one question put to all roles in `exchanges` together. Each
 * answer is checked and paid for in `read`, carried out in `answered`, and followed by another
 * question until the role declines. `used` and `content` hold the progress, so a repeated `tell`
 * shows what is left.
 */
import { MoveCardType } from '#common/GameEnum'
import { logicmsg } from '#schema/messages'
import type { Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import type { Role } from '#server/battle/state/Role'
import { move, shufflePile } from './moves'

const answerSeconds = 15
const maxExchanges = 3

/** How a player pays for new cards. */
export interface Exchange {
  /**
   * The choice must name this number first, or nothing is paid.
   */
  item: number
  /** How often it costs nothing today. */
  free(): number
  /** Whether it could be paid. */
  pay(): boolean
}

/** Before the first turn, players may swap all their public cards for new ones. */
export function* exchangeHands(battle: Battle, exchanges: ReadonlyMap<Role, Exchange>): Steps {
  const used = new Map<Role, number>()
  const roles = [...exchanges.keys()]
  if (!roles.length) return
  const content = new Set<Role>()
  const free = (role: Role) => exchanges.get(role)!.free()
  yield {
    roles,
    seconds: answerSeconds,
    read(role, choice) {
      if (!choice) return null
      const { item, pay } = exchanges.get(role)!
      const isFine = choice.numbers?.[0] === item && (used.get(role) ?? 0) < maxExchanges
      // The limit and the item are checked before `pay` runs, so a refused request costs nothing.
      // `pay` is called apart from its object and must not rely on `this`.
      return isFine && pay() ? 'new cards' : undefined
    },
    idea: () => null,
    answered(role, answer) {
      if (!answer) {
        content.add(role)
        return
      }
      used.set(role, (used.get(role) ?? 0) + 1)
      swap(battle, role)
      const opt_type = logicmsg.CNotifyOperateResult.OptType.SHOU_QI_KA
      const datas = [free(role), maxExchanges, 0, used.get(role)!]
      battle.tell(logicmsg.CNotifyOperateResult, { opt_type, opt_role_id: role.id, datas }, [role])
    },
    asksOn: (_, answer) => answer !== null,
    tell(to = battle.roles) {
      const message = {
        wait_data: { wait_time: answerSeconds },
        opt_type: logicmsg.CAskOperate.OperateType.COMMON,
        ask_type: logicmsg.CAskOperate.CommonAskType.SHOU_QI_KA,
        can_cancel: true,
      }
      // Whoever has declined is not asked again, even when the question is told anew.
      for (const role of roles.filter(each => to.includes(each) && !content.has(each))) {
        // Who comes back in between is asked for the rest.
        const datas = [free(role), maxExchanges - (used.get(role) ?? 0)]
        battle.tell(logicmsg.CAskOperate, { ...message, wait_role: [role.id], datas }, [role])
      }
    },
  }
}

function swap(battle: Battle, role: Role): void {
  const old = role.publicCards
  // The new cards are picked before the old ones enter the pile, so nobody gets his own cards
  // back. For four old cards these are the first four of the pile, or fewer if it holds fewer.
  const cards = battle.pile.cards.slice(0, old.length)
  move(battle, old, battle.pile, MoveCardType.MoveCardTypeShouQiKa)
  move(battle, cards, role.hand, MoveCardType.MoveCardTypeShouQiKa)
  shufflePile(battle, old)
}
