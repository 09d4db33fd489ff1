import { gameconf } from '#schema/messages'
import type { Battle } from './Battle'
import type { Buff } from './Buff'
import type { Card, Zone } from './Card'
import { conf } from './conf'
import type { Moments } from './Moments'
import type { Gift, Power, Reaction, Use } from './Power'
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

interface Working {
  power: Power
  use: Use
}

export interface Uses {
  turn: number
  game: number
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
  isBoss = false
  isFaceDown = false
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
  /** Damage dealt in this turn. */
  damage = 0
  readonly tally = newTally()
  /** Cards that teammates asked for. */
  readonly needed = new Set<number>()

  private working: Working[] | null = null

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
    let sum = this.base[gift] ?? 0
    for (const { power, use } of this.powers) {
      const given = power.gives?.[gift]
      if (given !== undefined) sum += typeof given === 'function' ? given(use) : given
    }
    return Math.max(0, sum)
  }

  is(gift: Gift): boolean {
    return this.value(gift) > 0
  }

  /** What acts for this role without being played. */
  get powers(): readonly Working[] {
    return (this.working ??= this.isDead ? [] : this.findPowers())
  }

  /** Skills, equipment or buffs changed. */
  changed(): void {
    this.working = null
  }

  reactions<M extends keyof Moments>(moment: M): { use: Use; reaction: Reaction<Moments[M]> }[] {
    return this.powers.flatMap(({ power, use }) => {
      const found = power.when?.[moment] as Reaction<Moments[M]> | readonly Reaction<Moments[M]>[] | undefined
      return found ? [found].flat().map(reaction => ({ use, reaction: reaction as Reaction<Moments[M]> })) : []
    })
  }

  use(spell: number, card: Card | null = null, buff: Buff | null = null): Use {
    return { battle: this.battle, by: this, spell, card, buff, cards: [], targets: [], index: 0 }
  }

  private findPowers(): Working[] {
    const { spells, buffs } = this.battle.book
    const found: Working[] = []
    const add = (power: Power | undefined, use: Use) => {
      if (power?.gives || power?.when) found.push({ power, use })
    }
    if (!this.isFaceDown) for (const id of this.skills) add(spells[id], this.use(id))
    for (const card of this.equip.cards) add(spells[card.spell], this.use(card.spell, card))
    for (const card of this.judge.cards) add(spells[card.spell], this.use(card.spell, card))
    for (const buff of this.buffs) add(buffs[buff.conf], this.use(buff.spell, null, buff))
    return found
  }
}
