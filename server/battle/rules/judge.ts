import { MoveCardType } from '#common/GameEnum'
import { logicmsg } from '#schema/messages'
import type { Card } from '#server/battle/state/Card'
import type { Use } from '#server/battle/state/Power'
import { move, top } from './moves'

const { JudgeResultTypeSuccess, JudgeResultTypeFailed } = logicmsg.JudgeResultType

/** Turns the top card of the pile for a spell and tells what it makes of it; nothing is a failure. */
export function judge<T>({ battle, by, spell }: Use, read: (card: Card) => T): T | undefined {
  const [card] = top(battle, 1)
  if (!card) return undefined
  move(battle, [card], battle.stack, MoveCardType.MoveCardTypeJudgeShow, { spell, caster: by })
  battle.tell(logicmsg.CNotifyJudgeCard, { card: card.face })
  const outcome = read(card)
  const result = outcome ? JudgeResultTypeSuccess : JudgeResultTypeFailed
  battle.tell(logicmsg.CNotifyJudgeResult, { card: card.face, role_id: by.id, spell_id: spell, result })
  move(battle, [card], battle.discard, MoveCardType.MoveCardTypeUseCardDiscard, { caster: by })
  return outcome
}
