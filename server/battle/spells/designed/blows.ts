import { gameconf } from '#schema/messages'
import { addBuff, removeBuff } from '#server/battle/state/buffs'
import type { Moments } from '#server/battle/state/Moments'
import type { DesignedUse, Effect } from './aims'
import { changed, dealtBlows, kindOfBlows, nextBlow } from './buffs'

const { DTPhysical } = gameconf.DamageType
/** Whole turns, and for ever what is so from the beginning. What comes at the end of a turn is meant for the next one. */
export const turnsFrom = ({ moment }: DesignedUse): number =>
  moment === 'battleStart' ? 0 : moment === 'turnEnd' ? 2 : 1

/** How it is used again replaces how it was. */
function prepare({ battle, by, spell }: DesignedUse, conf: number, data: number[], lasts = {}): void {
  const before = by.buffs.find(buff => buff.conf === conf && buff.spell === spell)
  if (before) removeBuff(battle, before)
  addBuff(battle, { conf, role: by, caster: by, spell, data, ...lasts })
}

const isAt = ({ moment, event, by }: DesignedUse, ...moments: (keyof Moments)[]) =>
  event?.role === by && moment !== null && moments.includes(moment)

/** Changes the blow that is on its way, or else the next one that its user deals. */
export const changeBlow = (value: number, isMore: boolean): Effect => ({
  do(use) {
    const { harm, attack } = use.event ?? {}
    // Nobody adds to what he takes himself.
    if (harm && (isAt(use, 'dealing') || (!isMore && isAt(use, 'taking'))))
      harm.amount = changed(harm.amount, value, isMore)
    else if (attack && isAt(use, 'attacking')) attack.damage = changed(attack.damage, value, isMore)
    else prepare(use, nextBlow, [value, Number(isMore)])
    return undefined
  },
  worth: () => (isMore ? 1 : -1),
})

/** What its user deals, or takes, is of another kind: this blow, or all until his next turn. */
export const turnBlows = (direction: number, type: gameconf.DamageType): Effect => ({
  do(use) {
    const isDealt = direction === dealtBlows
    const { harm } = use.event ?? {}
    if (harm && isAt(use, isDealt ? 'dealing' : 'taking')) harm.type = type
    else prepare(use, kindOfBlows, [direction, type], { turns: turnsFrom(use), untilCaster: !isDealt })
    return undefined
  },
  worth: () => ((direction === dealtBlows) === (type === DTPhysical) ? -0.2 : 0.2),
})
