import { logicmsg } from '#schema/messages'
import type { Choice, Steps } from './asks'
import type { Battle } from './Battle'
import type { Buff } from './Buff'
import type { Card } from './Card'
import type { Moments } from './Moments'
import type { Role } from './Role'

/** Numbers and states of a role that skills, equipment and buffs change. */
export type Gift =
  | 'attack'
  | 'strength'
  | 'intellect'
  | 'speed'
  | 'handLimit'
  /** Public cards of the deal phase. */
  | 'draw'
  /** Attacks of a turn. */
  | 'attacks'
  /** Defence cards that its attacks ask for beyond their own number. */
  | 'pierce'
  /** Damage of a card that goes on with a combo. */
  | 'combo'
  /** Damage more of its sweeps. */
  | 'sweep'
  /** Any number goes on with a combo. */
  | 'comboFree'
  /** Attack and defence cards go on with a combo. */
  | 'comboBasics'
  /** Defence cards count as attack cards. */
  | 'defenceAttacks'
  | 'cannotAttack'
  | 'cannotDefend'
  | 'cannotCombo'
  | 'cannotBuild'
  | 'cannotUseSkillCards'
  | 'cannotUseSkills'
  | 'cannotHeal'
  | 'cannotWearArmor'
  | 'onlyNeighbors'
  /** No card or skill may choose it. */
  | 'untouchable'
  /** Its equipment can be neither destroyed nor taken. */
  | 'safeEquipment'

/** What a skill, a card or a buff is at work with: whose it is and what was chosen for it. */
export interface Use {
  readonly battle: Battle
  readonly by: Role
  /** The spell id, or that of the spell behind a buff. */
  readonly spell: number
  readonly card: Card | null
  readonly buff: Buff | null
  /** To whom it is worth something; its user unless somebody else thinks about it. */
  readonly judge?: Role
  /** Cards chosen with it. */
  cards: Card[]
  targets: Role[]
  /** The chosen one of several effects. */
  index: number
}

/** Everybody sees that it is at work. */
export function announce(use: Use): void {
  use.battle.tell(logicmsg.CNotifyUseSpell, {
    src_role_id: use.by.id,
    spell_id: use.spell,
    targets: use.targets.map(({ id }) => ({ target_id: id })),
    effect_index: use.index,
  })
}

export type Amount = number | ((use: Use, target: Role) => number)

export interface Act {
  /** Whom it concerns when nobody has been chosen. */
  reach?(use: Use): Role[]
  /** Pointless without a living target. */
  isAimed?: boolean
  /** It would change nothing; what works by itself waits for a better moment. */
  isVain?(use: Use): boolean
  do(use: Use): Steps | undefined
  /** How much better off its user is afterwards, or who judges it, in hit points; computers choose by it. */
  worth(use: Use): number
}

export interface Reaction<E> {
  /** By default a power reacts to what happens to its owner. */
  whose?: 'others' | 'friends' | 'all'
  if?(use: Use, event: E): boolean
  /** Its owner is asked first. */
  may?: boolean
  /** Whoever else has to do with the moment is not its target. */
  aimsItself?: boolean
  perTurn?: number
  perBattle?: number
  /** Numbers that the client needs to explain the offer. */
  params?(use: Use, event: E): number[]
  /** Nobody is told that it acts: what it does says so, or nobody would wonder. */
  isQuiet?: boolean
  /** What a computer gains by it, for reactions that are no plain act. */
  worth?(use: Use, event: E): number
  act: Act | ((use: Use, event: E) => Steps | undefined)
}

/** A card, skill or buff as the rules see it. */
export interface Power {
  /** What playing it does; for equipment, what the worn piece can be used for. */
  act?: Act
  /** What must hold for its user besides the tables. */
  if?(by: Role, battle: Battle): boolean
  /** What must hold for a target besides the tables. */
  aim?(by: Role, target: Role, battle: Battle): boolean
  perTurn?: number
  perBattle?: number
  /** Only while its user goes on with a combo. */
  inCombo?: boolean
  gives?: Partial<Record<Gift, number | ((use: Use) => number)>>
  when?: { [M in keyof Moments]?: Reaction<Moments[M]> }
  /** Which of the cards that the tables allow can really be chosen. */
  takes?(card: Card, by: Role): boolean
  /** The spell that the chosen cards stand for. */
  as?(cards: readonly Card[], by: Role): number
  /** Its user chooses no cards although the tables name them: they are for those who answer. Roles only in turns. */
  without?: 'cards' | 'roles'
  /** A buff that its owner carries as long as the power is at work, and when. */
  aura?: { buff: number; if?(use: Use): boolean }
  /** Works now and then: everybody is told when its aura begins, or when what it gives changes. */
  isTold?: boolean
  /** Does nothing to its owner when somebody else uses this spell. */
  shuns?(use: Use, spell: number, by: Role): boolean
  /** What happens to whoever discards the card. */
  dropped?: Act
  /** Its owner's side has lost when the owner falls. */
  leads?: boolean
  /** Heals, so it can save the dying. */
  saves?: boolean
}

/** Every spell and buff of the game by id. */
export interface Book {
  spells: Readonly<Record<number, Power>>
  buffs: Readonly<Record<number, Power>>
  /** What a computer answers in free play. */
  play(battle: Battle, role: Role): Choice | null
}
