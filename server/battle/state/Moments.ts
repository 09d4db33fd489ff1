import type { gameconf } from '#schema/messages'
import type { Card } from './Card'
import type { Role } from './Role'

/** Something that happens to a role, and who else has to do with it. */
export interface Event {
  readonly role: Role
  readonly other?: Role | null
}

export interface Harm {
  readonly target: Role
  readonly by: Role | null
  amount: number
  type: gameconf.DamageType
  readonly kind: 'attack' | 'combo' | 'spell'
  readonly spell: number
  readonly card?: Card | null
}

export interface HarmEvent extends Event {
  readonly harm: Harm
}

export interface AttackEvent extends Event {
  readonly attack: { target: Role; need: number; damage: number; readonly cards: readonly Card[] }
}

/** The moments at which powers act by themselves. `role` is whose moment it is. */
export interface Moments {
  battleStart: Event
  turnStart: Event
  turnEnd: Event
  /** The public cards of the turn are about to come, and then they are there. */
  drawing: Event
  drew: Event
  /** Damage is about to be dealt; its amount can still change. */
  dealing: HarmEvent
  taking: HarmEvent
  dealt: HarmEvent
  taken: HarmEvent
  /** Hit points are gone, by damage or otherwise, and the role lives on. */
  weakened: Event & { /** Hit points that it had. */ readonly before: number }
  healed: Event & { readonly amount: number }
  attacking: AttackEvent
  /** Somebody else may step in. */
  attacked: AttackEvent
  /** Now it stands who has to defend himself. */
  facing: AttackEvent
  won: AttackEvent
  defended: AttackEvent
  /** An attack is over, however it went. */
  struck: AttackEvent
  /** A card went on with the combo. */
  comboed: Event & { readonly card: Card }
  /** Before a card does what it does. */
  playing: Event & { readonly card: Card; readonly spell: number }
  /** The spell differs from that of the card where a skill lets it stand for another one. */
  played: Event & { readonly card: Card; readonly spell: number }
  equipped: Event & { readonly card: Card }
  discarded: Event & { readonly cards: readonly Card[] }
  /** No hit points are left, and nobody has been asked for help yet. */
  dying: Event & { /** By damage, and not because they were lost. */ readonly isDamaged: boolean }
  died: Event & { /** Hit points that it had before the last blow. */ readonly before: number }
}
