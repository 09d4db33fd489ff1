import { gameconf } from '#schema/messages'
import type { Battle } from './Battle'
import type { Buff } from './Buff'
import type { Card, Zone } from './Card'
import { conf } from './conf'
import type { Gift, Use } from './Power'
import { Powers } from './Powers'
import { newTally } from './Tally'

const { CZTHand, CZTEquip, CZTBuild, CZTJudge } = gameconf.CardZoneType

export type Stat = 'attack' | 'strength' | 'intellect' | 'speed'
export const stats = ['strength', 'intellect', 'speed'] as const

export interface Combo {
  target: Role
  /** The next card must be higher, unless it has no number. */
  num: number
  cards: number[]
}

export interface Uses {
  turn: number
  game: number
  /** Own turns until the spell can be used again. */
  wait: number
  /** How often it may be used; 0 is as often as one likes. */
  perTurn: number
  perBattle: number
}

/** A spirit that goes along, with the skills of its level. */
export interface Spirit {
  id: number
  level: number
  spells: readonly number[]
}

/** A seat of the battle with its hero. */
export class Role {
  readonly id: number
  readonly hand: Zone
  readonly equip: Zone
  readonly build: Zone
  readonly judge: Zone

  hero = 0
  skin_id = 0
  is_dynamic_skin = false
  force = 0
  /** Its identity in the identity mode, its side in two against two. */
  figure = 0
  firstFigure = 0
  /** Ids of the build cards that it came with. */
  deck: readonly number[] = []
  spirit: Spirit | null = null
  isBoss = false
  /** Everybody knows its figure. */
  isKnown = false
  isFaceDown = false
  /** Its hero is chosen, but foes learn of it only when all have chosen. */
  isSecret = false
  isDead = false
  isDying = false
  hp = 0
  maxHp = 0
  /** Numbers before skills, equipment and buffs. */
  readonly base: Record<Gift, number> = {} as Record<Gift, number>
  readonly skills: number[] = []
  readonly buffs: Buff[] = []
  readonly uses = new Map<number, Uses>()
  /** Turns that worn equipment still lasts, by card id. */
  readonly wear = new Map<Card, number>()
  combo: Combo | null = null
  /** Made in the present play phase, or the last one. */
  moves = 0
  /** What skills keep in mind until the turn ends, by spell. */
  readonly memory = new Map<number, number[]>()
  /** How well a computer plays in this seat: 1 is as well as it can. */
  skill = 1
  /** Damage dealt in this turn. */
  damage = 0
  readonly tally = newTally()
  /** What everybody saw it do to others, in hit points; harm counts less than nothing. */
  readonly deeds = new Map<Role, number>()
  /** Sides to which everybody saw beyond doubt that it belongs, or does not. */
  readonly proofs = new Map<number, boolean>()
  /** Skills that may turn the hidden hero up by themselves. */
  readonly previews = new Set<number>()
  /** Cards that teammates asked for. */
  readonly needed = new Set<number>()

  private working: Powers | null = null

  constructor(
    readonly battle: Battle,
    readonly seat: number,
    readonly user_id: number,
  ) {
    this.id = 10 + seat
    this.hand = battle.addZone(CZTHand, this)
    this.equip = battle.addZone(CZTEquip, this)
    this.build = battle.addZone(CZTBuild, this)
    this.judge = battle.addZone(CZTJudge, this)
  }

  get zones(): Zone[] {
    return [this.hand, this.equip, this.build, this.judge]
  }

  get publicCards(): Card[] {
    return this.hand.cards.filter(card => card.isPublic)
  }

  get buildCards(): Card[] {
    return this.hand.cards.filter(card => !card.isPublic)
  }

  get isHurt(): boolean {
    return this.hp < this.maxHp
  }

  get name(): string {
    return conf.heroes.get(this.hero)?.Name ?? ''
  }

  worn(type: gameconf.CardType): Card | undefined {
    return this.equip.cards.find(card => card.template.Type === type)
  }

  buff(id: number): Buff | undefined {
    return this.buffs.find(buff => buff.conf === id)
  }

  value(gift: Gift): number {
    return Math.max(0, (this.base[gift] ?? 0) + this.powers.sum(gift))
  }

  is(gift: Gift): boolean {
    return this.value(gift) > 0
  }

  get powers(): Powers {
    return (this.working ??= this.findPowers())
  }

  /** Skills, equipment or buffs changed. */
  changed(): void {
    this.working = null
  }

  use(spell: number, card: Card | null = null, buff: Buff | null = null): Use {
    return { battle: this.battle, by: this, spell, card, buff, cards: [], targets: [], index: 0 }
  }

  private findPowers(): Powers {
    const { spells, buffs } = this.battle.book
    const found = new Powers()
    if (this.isDead) return found
    if (!this.isFaceDown) for (const id of this.skills) found.add(spells[id], this.use(id))
    else for (const id of this.previews) found.add({ when: spells[id]?.when }, this.use(id))
    for (const { cards } of [this.equip, this.judge]) {
      for (const card of cards) found.add(spells[card.spell], this.use(card.spell, card))
    }
    for (const buff of this.buffs) if (!buff.isWaiting) found.add(buffs[buff.conf], this.use(buff.spell, null, buff))
    return found
  }
}
