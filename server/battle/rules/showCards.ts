import { showTimes } from '#common/time/showTimes'
import { logicmsg } from '#schema/messages'
import type { Card } from '#server/battle/state/Card'
import type { Use } from '#server/battle/state/Power'
import type { Role } from '#server/battle/state/Role'

/** Everybody looks at cards for a while; they stay where they are. */
export function showCards({ battle, spell }: Use, cards: ReadonlyMap<Role, Card>): void {
  const [owner, ...others] = cards.keys()
  if (!owner) return
  battle.tell(logicmsg.CNotifyShowCard, {
    cards: [...cards.values()].map(card => card.face),
    wait_time: showTimes.showing,
    // The window has one name for them all.
    spell_caster_id: others.length ? 0 : owner.id,
    spell_id: spell,
  })
}
