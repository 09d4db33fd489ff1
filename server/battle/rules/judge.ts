import { MoveCardType } from '#common/GameEnum'
import { logicmsg } from '#schema/messages'
import type { Card } from '#server/battle/state/Card'
import type { Use } from '#server/battle/state/Power'
import { move, top } from './moves'

const { JudgeResultTypeSuccess, JudgeResultTypeFailed } = logicmsg.JudgeResultType

/** Turns the top card of the pile for a spell and tells whether it suits. */
export function judge({ battle, by, spell }: Use, suits: (card: Card) => boolean): boolean {
  const [card] = top(battle, 1)
  if (!card) return false
  move(battle, [card], battle.stack, MoveCardType.MoveCardTypeJudgeShow, { spell, caster: by })
  battle.tell(logicmsg.CNotifyJudgeCard, { card: card.face })
  const isFine = suits(card)
  const result = isFine ? JudgeResultTypeSuccess : JudgeResultTypeFailed
  battle.tell(logicmsg.CNotifyJudgeResult, { card: card.face, role_id: by.id, spell_id: spell, result })
  move(battle, [card], battle.discard, MoveCardType.MoveCardTypeUseCardDiscard, { caster: by })
  return isFine
}
