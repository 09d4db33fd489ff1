/*
 * Looks up what the tables say about a spirit and changes what it is busy with. The lookups start
 * from its kind, which leads to its rarity, levels and spells; companion turns the result into the
 * form a battle takes. post is the one function here that alters a player's state, and it tells
 * the client at once.
 */
import { cmsg, gameconf, gamedef } from '#schema/messages'
import type { Spirit } from '#server/battle/state/Role'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'

const { HERO_SPIRIT_STATUS_NONE } = gamedef.HeroSpiritStatus
const { HeroSpiritSpellTypeGame } = gameconf.HeroSpiritSpellType

type Held = Pick<gamedef.HeroSpirit, 'hero_spirit_id' | 'level'>

export const kindOf = ({ hero_spirit_id }: Pick<Held, 'hero_spirit_id'>) =>
  row('herospirit', 'HeroSpiritConf', 'Id', hero_spirit_id)

export const rarityOf = (spirit: Pick<Held, 'hero_spirit_id'>) =>
  row('herospirit', 'HeroSpiritRareConf', 'RareType', kindOf(spirit)?.Rare ?? 0)

export const levelsOf = (spirit: Pick<Held, 'hero_spirit_id'>) =>
  rows('herospirit', 'HeroSpiritLevelConf').filter(each => each.Rare === kindOf(spirit)?.Rare)

/** Ids of one spell's steps share their thousands. */
const familyOf = (spellId: number) => Math.trunc(spellId / 1000)

/** Of each spell the highest step that works at the spirit's level. */
export function spellsOf(spirit: Held, type: gameconf.HeroSpiritSpellType) {
  const known = (kindOf(spirit)?.Spells ?? []).flatMap(
    id => row('herospirit', 'HeroSpiritSpellConf', 'SpellId', id) ?? [],
  )
  // A spell without LevelReq works from the first level.
  const awake = known.filter(each => each.SpellType === type && (each.LevelReq ?? 0) <= spirit.level)
  // A later entry of a family replaces an earlier one, so Spells must list the steps in rising
  // order. Of 12001 and 12002, both of family 12, the second remains.
  return [...new Map(awake.map(each => [familyOf(each.SpellId), each])).values()]
}

/** The spirit as it goes into a battle. */
export function companion(spirit: Held): Spirit {
  const spells = spellsOf(spirit, HeroSpiritSpellTypeGame).flatMap(({ GameSpellId }) => GameSpellId ?? [])
  return { id: spirit.hero_spirit_id, level: spirit.level, spells }
}

/**
 * A missing spirit is not idle.
 */
export const isIdle = (spirit?: gamedef.HeroSpirit) => spirit?.status === HERO_SPIRIT_STATUS_NONE

/** Sends the spirits somewhere, or home. */
export function post(player: Player, ids: readonly number[], status = HERO_SPIRIT_STATUS_NONE): void {
  // Ids the player does not own are passed over, and if none is left, nothing is sent.
  const spirits = ids.flatMap(id => player.state.spirits[id] ?? [])
  for (const spirit of spirits) spirit.status = status
  if (spirits.length) player.tell(cmsg.CNotifyHeroSpiritUpdate, { spirits })
}
