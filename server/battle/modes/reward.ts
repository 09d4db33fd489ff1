/*
 * Draws cards for whoever defeated a king and lets him hand some of them on. rewardKiller repeats
 * the question of askGift until he declines, dies or reaches the limit, and carries out a gift
 * before it asks again. The growing list of gifts rules out seats that have had one and is shown
 * to the table.
 */
import { MoveCardType } from '#common/GameEnum'
import { logicmsg } from '#schema/messages'
import { draw, move } from '#server/battle/rules/moves'
import { spellQuestion } from '#server/battle/rules/spellQuestion'
import { ask, type Choice, type Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import type { Card } from '#server/battle/state/Card'
import type { Role } from '#server/battle/state/Role'

const rewardSpell = 10011
const choiceSeconds = 20
/** Cards for the victor, and how many of them he may hand on, each to another seat. */
const cardsDrawn = 4
const maxGifts = 2

interface Gift {
  card: Card
  to: Role
}

/** Whoever defeats a king draws cards, and may share them. */
export function* rewardKiller(battle: Battle, by: Role): Steps {
  const drawn = draw(battle, by, cardsDrawn, { spell: rewardSpell, caster: by })
  const gifts: Gift[] = []
  // No more gifts than other living seats: with 4 cards drawn and 2 alive the limit is 1, with 3
  // or more alive it is 2.
  while (!by.isDead && gifts.length < Math.min(maxGifts, drawn.length, battle.living.length - 1)) {
    const gift = yield* askGift(battle, by, drawn, gifts)
    if (!gift) break
    gifts.push(gift)
    move(battle, [gift.card], gift.to.hand, MoveCardType.MoveCardTypeGetCard, { spell: rewardSpell, caster: by })
  }
  // Told even when nothing was given, to mark the end of the sharing.
  tellGifts(battle, by, gifts, true)
}

function tellGifts(battle: Battle, by: Role, gifts: readonly Gift[], isDone: boolean, to?: readonly Role[]): void {
  const message = {
    opt_type: logicmsg.CNotifyOperateResult.OptType.SPELL,
    opt_role_id: by.id,
    spell_id: rewardSpell,
    spell_opt_type: 1,
    datas: [Number(isDone)],
    assign_card_result: gifts.map(gift => ({ role_id: gift.to.id, cards: [gift.card.id] })),
  }
  battle.tell(logicmsg.CNotifyOperateResult, message, to)
}

function askGift(battle: Battle, by: Role, drawn: readonly Card[], gifts: readonly Gift[]): Steps<Gift | null> {
  const read = ({ numbers = [], targets = [] }: Choice): Gift | undefined => {
    // A card given away stays in drawn, but its zone is no longer this hand, so it cannot be given
    // twice.
    const card = drawn.find(({ id, zone }) => id === numbers[0] && zone === by.hand)
    const to = battle.role(targets[0] ?? 0)
    const isFine = to && !to.isDead && to !== by && !gifts.some(gift => gift.to === to)
    return isFine && card && numbers.length === 1 ? { card, to } : undefined
  }
  return ask<Gift | null>({
    roles: [by],
    seconds: choiceSeconds,
    // Null declines and ends the sharing, while undefined is a choice that does not fit.
    read: (_, choice) => (choice ? read(choice) : null),
    idea() {
      const [card] = drawn.filter(each => each.zone === by.hand)
      const friend = battle.friends(by).find(each => each !== by && !gifts.some(({ to }) => to === each))
      // A computer gives to friends alone and declines when none is left.
      return card && friend ? { numbers: [card.id], targets: [friend.id] } : null
    },
    tell(to) {
      if (gifts.length) tellGifts(battle, by, gifts, false, to)
      const question = spellQuestion({ spell: rewardSpell, by }, [by], choiceSeconds, { can_cancel: true })
      const datas = [maxGifts, 1, drawn.length, ...drawn.map(({ id }) => id)]
      for (const seat of to ?? battle.roles) {
        // Only the one who shares learns the ids of the drawn cards; the others get the bare
        // question.
        battle.tell(logicmsg.CAskOperate, seat === by ? { ...question, datas } : question, [seat])
      }
    },
  })
}
