import { MoveCardType } from '#common/enums'
import { logicmsg } from '#schema/messages'
import { ask, type Choice, type Steps } from '../rules/asks'
import { draw, move } from '../rules/moves'
import type { Battle } from '../state/Battle'
import type { Card } from '../state/Card'
import type { Role } from '../state/Role'

const REWARD = 10011
const SECONDS = 20
/** Cards for the victor, how many of them he may hand on, and how many to one seat. */
const DRAWN = 4
const GIVEN = 2
const EACH = 1

interface Gift {
  cards: Card[]
  to: Role
}

/** Whoever defeats a king draws cards, and may share them. */
export function* rewardKiller(battle: Battle, by: Role): Steps {
  const drawn = draw(battle, by, DRAWN, { spell: REWARD, caster: by })
  const gifts: Gift[] = []
  const shared = () => gifts.flatMap(gift => gift.cards)
  while (!by.isDead && shared().length < Math.min(GIVEN, drawn.length, battle.living.length - 1)) {
    const gift = yield* askGift(battle, by, drawn, gifts)
    if (gift) {
      gifts.push(gift)
      move(battle, gift.cards, gift.to.hand, MoveCardType.MoveCardTypeGetCard, { spell: REWARD, caster: by })
    }
    const isDone = !gift || shared().length >= GIVEN
    battle.tell(logicmsg.CNotifyOperateResult, {
      opt_type: logicmsg.CNotifyOperateResult.OptType.SPELL,
      opt_role_id: by.id,
      spell_id: REWARD,
      spell_opt_type: 1,
      datas: [Number(isDone)],
      assign_card_result: gifts.map(({ cards, to }) => ({ role_id: to.id, cards: cards.map(({ id }) => id) })),
    })
    if (!gift) return
  }
}

function askGift(battle: Battle, by: Role, drawn: readonly Card[], gifts: readonly Gift[]): Steps<Gift | null> {
  const read = (choice: Choice): Gift | undefined => {
    const cards = drawn.filter(card => card.zone === by.hand && choice.numbers?.includes(card.id))
    const to = battle.role(choice.targets?.[0] ?? 0)
    if (!to || to.isDead || to === by || !cards.length || cards.length !== choice.numbers?.length) return undefined
    const had = gifts.filter(gift => gift.to === to).flatMap(gift => gift.cards).length
    return had + cards.length <= EACH ? { cards, to } : undefined
  }
  return ask<Gift | null>({
    roles: [by],
    seconds: SECONDS,
    read: (_, choice) => (choice ? read(choice) : null),
    idea() {
      const [card] = drawn.filter(each => each.zone === by.hand)
      const friend = battle.friends(by).find(each => each !== by && !gifts.some(({ to }) => to === each))
      return card && friend ? { numbers: [card.id], targets: [friend.id] } : null
    },
    tell(to) {
      const message = {
        wait_role: [by.id],
        wait_data: { wait_time: SECONDS },
        spell_id: REWARD,
        spell_caster_id: by.id,
        opt_type: logicmsg.CAskOperate.OperateType.SPELL,
        can_cancel: true,
      }
      const datas = [GIVEN, EACH, drawn.length, ...drawn.map(({ id }) => id)]
      for (const seat of to ?? battle.roles) {
        battle.tell(logicmsg.CAskOperate, seat === by ? { ...message, datas } : message, [seat])
      }
    },
  })
}
