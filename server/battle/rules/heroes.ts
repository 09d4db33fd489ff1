import { gameconf, logicmsg } from '#schema/messages'
import type { Battle } from '#server/battle/state/Battle'
import { conf } from '#server/battle/state/conf'
import { type Role, type Spirit, stats } from '#server/battle/state/Role'

const handLimit = 8
const cardsPerTurn = 2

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
  /** Missing: the hero comes unhurt. */
  maxHp?: number
  attack?: number
  /** Skills instead of those of the hero. */
  ownSkills?: readonly number[]
  /** Skills besides them. */
  skills?: readonly number[]
  spirit?: Spirit
  /** Cards in hand at the start instead of chance: ids of public or build cards. */
  hand?: readonly number[]
}

/** What the table gives the hero, in this mode. */
export function usualLife(battle: Battle, role: Role, hero: number): number {
  const { Hp } = conf.heroes.get(hero)!
  return Math.round(battle.mode.life?.(role, Hp) ?? Hp)
}

/** Gives a role its hero. The client makes a new record of it, so numbers follow later. */
export function setHero(battle: Battle, role: Role, fighter: Fighter): void {
  const row = conf.heroes.get(fighter.hero)!
  role.hero = row.Id
  role.skin_id = fighter.skin_id || row.OriginSkin || row.Id
  role.is_dynamic_skin = fighter.is_dynamic_skin ?? false
  role.force = row.Force ?? 0
  role.maxHp = fighter.maxHp ?? fighter.hp ?? usualLife(battle, role, row.Id)
  role.hp = Math.min(fighter.hp ?? role.maxHp, role.maxHp)
  Object.assign(role.base, { attack: fighter.attack ?? row.Atk, handLimit, draw: cardsPerTurn, attacks: 1 })
  stats.forEach((stat, i) => {
    role.base[stat] = fighter.stats?.[i] ?? row.DefaultStats?.find(each => (each.Stat ?? 0) === i)?.Value ?? 0
  })
  const born = [...(row.SpellIds ?? []), ...(row.MainStatSpellId ? [row.MainStatSpellId] : [])]
  const own = fighter.ownSkills ?? born
  role.skills.splice(0, role.skills.length, ...own, ...(fighter.skills ?? []), ...(fighter.spirit?.spells ?? []))
  role.spirit = fighter.spirit ?? null
  role.deck = fighter.cards ?? []
  for (const id of battle.random.some(role.deck)) {
    const build = conf.buildCards.get(id)
    if (!build) continue
    const card = battle.card(build.TemplateId, undefined, undefined, build.IsDynamic)
    card.zone = role.build
    role.build.cards.push(card)
  }
  // Everybody sees the cards of a boss with their numbers, which must not tell the order.
  if (role.isBoss) role.build.cards.splice(0, role.build.cards.length, ...battle.random.some(role.build.cards))
  role.changed()
}

/** Shows the hero to those who may know it; the others see that somebody sits there. */
export function tellHero(battle: Battle, role: Role, to: readonly Role[] = battle.roles): void {
  const row = conf.heroes.get(role.hero)
  const insiders = to.filter(each => battle.insiders(role).includes(each))
  const outsiders = to.filter(each => !insiders.includes(each))
  if (outsiders.length) battle.tell(logicmsg.CNotifySetHero, { id: role.id, is_face_down: true }, outsiders)
  const message = {
    id: role.id,
    hero_conf_id: role.hero,
    skin_id: role.skin_id,
    is_dynamic_skin: role.is_dynamic_skin,
    has_main_stats: row?.MainStat !== undefined,
    main_stats: row?.MainStat ?? gameconf.HeroStatType.HSTStrength,
    is_face_down: role.isFaceDown,
    hp: role.hp === row?.Hp ? 0 : role.hp,
  }
  battle.tell(logicmsg.CNotifySetHero, message, insiders)
  if (!role.spirit) return
  const { id: spirit_conf_id, level, spells } = role.spirit
  const spirit = { role_id: role.id, spirit_conf_id, level, spell_ids: [...spells] }
  battle.tell(logicmsg.CNotifyRoleHeroSpirit, spirit, insiders)
}

/** Skills that the client does not know from the hero's row. */
export function tellSkills(battle: Battle, role: Role, to: readonly Role[] = battle.roles): void {
  const own = conf.heroes.get(role.hero)?.SpellIds ?? []
  const spells = role.skills.filter(id => !own.includes(id)).map(spell_id => ({ spell_id }))
  const lacking = own.filter(id => !role.skills.includes(id))
  const insiders = to.filter(each => battle.insiders(role).includes(each))
  if (lacking.length) battle.tell(logicmsg.CNotifyRemoveSpell, { role_id: role.id, spell_ids: lacking }, insiders)
  if (spells.length) battle.tell(logicmsg.CNotifyAddSpell, { role_id: role.id, spells }, insiders)
}
