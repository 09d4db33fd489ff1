import { type Init, logicmsg } from '#schema/messages'
import type { Role } from '#server/battle/state/Role'

type Question = Init<logicmsg.CAskOperate>

/** What the seats hear that are asked about a spell, or watch. */
export function spellQuestion(
  { spell, by }: { spell: number; by?: Role },
  roles: readonly Role[],
  seconds: number,
  more: Question = {},
): Question {
  return {
    wait_role: roles.map(({ id }) => id),
    wait_data: { wait_time: seconds },
    spell_id: spell,
    spell_caster_id: by?.id ?? 0,
    opt_type: logicmsg.CAskOperate.OperateType.SPELL,
    ...more,
  }
}
