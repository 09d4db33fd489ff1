import { gameconf, logicmsg } from '#schema/messages'
import type { Battle } from '../state/Battle'
import { conf } from '../state/conf'
import { type Role, stats } from '../state/Role'
import { showZone } from './moves'
import { deal } from './turn'

const OPENING_PUBLIC = 4
const OPENING_BUILD = 2
const HAND_LIMIT = 8
const DRAW = 2

/** What a seat brings into the battle. */
export interface Fighter {
  hero: number
  skin_id?: number
  is_dynamic_skin?: boolean
  /** Build cards of its deck. */
  cards?: readonly number[]
  /** Trained attributes instead of those of the table: strength, intellect, speed. */
  stats?: readonly number[]
  hp?: number
  attack?: number
  /** Skills besides those of the hero. */
  skills?: readonly number[]
  /** Cards in hand at the start instead of chance: ids of public or build cards. */
  hand?: readonly number[]
}

/** Shows the table before anybody has a hero. */
export function layOut(battle: Battle, to: readonly Role[] = battle.roles): void {
  const shared = [...battle.zones.values()].filter(zone => !zone.owner)
  const asMessage = ({ id, type, owner }: (typeof shared)[number]) => ({ id, type, owner: owner?.id ?? 0 })
  battle.tell(
    logicmsg.CNotifyGameData,
    { game_id: BigInt(battle.id), start_time: battle.startTime, game_zones: shared.map(asMessage) },
    to,
  )
  const role = battle.roles.map(({ id, seat, user_id, zones, isBoss }) => {
    return { id, seat, user_id, zones: zones.map(asMessage), is_boss: isBoss }
  })
  battle.tell(logicmsg.CNotifyRoles, { role }, to)
  for (const zone of battle.zones.values()) showZone(battle, zone, to)
  battle.tell(logicmsg.CNotifyFirstTurn, { seat_id: battle.firstSeat }, to)
}

/** The shared cards of the mode; more players need more of them. */
export function fillPile(battle: Battle): void {
  const { mode, pile, chance, roles } = battle
  const ids = conf.piles.get(mode.conf.ModeId)?.data ?? conf.piles.get(3)!.data
  const sets = Math.ceil(roles.length / 3)
  for (let i = 0; i < sets; i++) {
    for (const id of ids) {
      const row = conf.publicCards.get(id)
      if (!row) continue
      const card = battle.card(row.TemplateId, row.Suit, row.Number)
      card.zone = pile
      pile.cards.push(card)
    }
  }
  pile.cards.splice(0, pile.cards.length, ...chance.some(pile.cards))
}

/** Gives a role its hero. The client makes a new record of it, so numbers follow later. */
export function setHero(battle: Battle, role: Role, fighter: Fighter): void {
  const row = conf.heroes.get(fighter.hero)!
  role.hero = row.Id
  role.skin_id = fighter.skin_id || row.OriginSkin || row.Id
  role.is_dynamic_skin = fighter.is_dynamic_skin ?? false
  role.force = row.Force ?? 0
  role.maxHp = role.hp = fighter.hp ?? row.Hp
  Object.assign(role.base, { attack: fighter.attack ?? row.Atk, handLimit: HAND_LIMIT, draw: DRAW, attacks: 1 })
  stats.forEach((stat, i) => {
    role.base[stat] = fighter.stats?.[i] ?? row.DefaultStats?.find(each => (each.Stat ?? 0) === i)?.Value ?? 0
  })
  const own = [...(row.SpellIds ?? []), ...(row.MainStatSpellId ? [row.MainStatSpellId] : [])]
  role.skills.splice(0, role.skills.length, ...own, ...(fighter.skills ?? []))
  role.deck = fighter.cards ?? []
  for (const id of role.deck) {
    const build = conf.buildCards.get(id)
    if (!build) continue
    const card = battle.card(build.TemplateId, undefined, undefined, build.IsDynamic)
    card.zone = role.build
    role.build.cards.push(card)
  }
  role.build.cards.splice(0, role.build.cards.length, ...battle.chance.some(role.build.cards))
  role.changed()
}

export function tellHero(battle: Battle, role: Role, to?: readonly Role[]): void {
  const row = conf.heroes.get(role.hero)
  const message = {
    id: role.id,
    hero_conf_id: role.hero,
    skin_id: role.skin_id,
    is_dynamic_skin: role.is_dynamic_skin,
    has_main_stats: row?.MainStat !== undefined,
    main_stats: row?.MainStat ?? gameconf.HeroStatType.HSTStrength,
    is_face_down: role.isFaceDown,
  }
  battle.tell(logicmsg.CNotifySetHero, message, to)
}

/** Skills that the client does not know from the hero's row. */
export function tellSkills(battle: Battle, role: Role, to?: readonly Role[]): void {
  const own = conf.heroes.get(role.hero)?.SpellIds ?? []
  const spells = role.skills.filter(id => !own.includes(id)).map(spell_id => ({ spell_id }))
  if (spells.length) battle.tell(logicmsg.CNotifyAddSpell, { role_id: role.id, spells }, to)
}

/** Everybody has a hero: numbers, skills and the first cards. */
export function open(battle: Battle, hands: ReadonlyMap<Role, readonly number[]> = new Map()): void {
  battle.isOpen = true
  for (const role of battle.roles) {
    battle.tags(role)
    tellSkills(battle, role)
    showZone(battle, role.build)
  }
  for (const role of battle.roles) {
    const given = hands.get(role)
    if (given?.length) give(battle, role, given)
    else deal(battle, role, OPENING_PUBLIC, OPENING_BUILD)
  }
}

/** Puts certain cards into a hand: from the pile if one lies there, else a new one. */
export function give(battle: Battle, role: Role, ids: readonly number[]): void {
  for (const id of ids) {
    const row = conf.publicCards.get(id) ?? conf.buildCards.get(id)
    const template = conf.templates.get(row?.TemplateId ?? id)
    if (!template) continue
    const { Suit, Number: num } = (conf.publicCards.get(id) ?? {}) as { Suit?: number; Number?: number }
    const card = battle.card(template.Id, Suit, num)
    const from = card.isPublic ? battle.pile : role.build
    card.zone = from
    from.cards.unshift(card)
    deal(battle, role, card.isPublic ? 1 : 0, card.isPublic ? 0 : 1)
  }
}
