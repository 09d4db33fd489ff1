import { HeroSpellType } from '#common/GameEnum'
import type { client } from '#schema/messages'

/** What keeps a skill from being written, by its code in the table of errors, where the reason stands in words. */
export const skillFlaws = {
  onceOnly: 12156, // 设置生命值仅限限定技。
  blowIsOver: 12157, // 该事件发生时伤害已经结算，不能再增减。
  blowOfOthers: 12158, // 受到伤害时，只能减少本次伤害。
} as const

const { ActiveLimit, LockLimit, TriggerLimit } = HeroSpellType
const worksOnce = (type: HeroSpellType) => type === ActiveLimit || type === LockLimit || type === TriggerLimit

/** Options whose name says that they are for skills that work once in a battle. */
const onceOnly = [3020201, 3020209, 3020202]
/** They change the points of the present blow. */
const changesBlow = [3010403, 3010404]
/** When these come, the blow has been dealt. */
const afterBlow = [10302, 10303, 10304, 10306, 10308]

/** The one that his user takes can only become less. */
const addsToBlow = [3010403]
const takesBlow = 10307

/** Why a skill must not, or could not, do what its sentence says. The editor and the server judge by it. */
export function flawOf(
  type: HeroSpellType,
  { event, action, child_action }: client.WorkShopECAData,
): number | undefined {
  const does = (options: readonly number[]) =>
    [action, child_action].some(part => options.includes(part?.optionId ?? 0))
  if (does(onceOnly) && !worksOnce(type)) return skillFlaws.onceOnly
  if (does(changesBlow) && afterBlow.includes(event?.optionId ?? 0)) return skillFlaws.blowIsOver
  if (does(addsToBlow) && event?.optionId === takesBlow) return skillFlaws.blowOfOthers
  return undefined
}
