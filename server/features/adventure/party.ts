import type { OuterGodsExpelLandConfRow } from '#common/tables/rows'
import { gamedef } from '#schema/messages'
import type { Role } from '#server/battle/state/Role'
import { usualDeck } from '#server/contests/picks'
import type { Player } from '#server/Player'
import { row } from '#server/tables'

const { CARD_DECK_TYPE_NORMAL } = gamedef.OGExpelCardDeckType
/** Blessings of the lands that count on the map; those that count in battles name a skill. */
const shelterBlessing = 1
const breathBlessing = 2
const afterlifeBlessing = 8
const shelterHp = 3
/** After each battle. */
const breathHp = 3

/** What the land does for a hero who is at home there. */
const blesses = ({ FirstForce, SceneSpells = [] }: OuterGodsExpelLandConfRow, hero: number, blessing: number) =>
  row('heroes', 'HeroCardConf', 'Id', hero)?.Force === FirstForce && SceneSpells.includes(blessing)

export const blessingsOf = (land: OuterGodsExpelLandConfRow, hero: number): number[] =>
  (land.SceneSpells ?? [])
    .filter(id => blesses(land, hero, id))
    .flatMap(id => row('wsqz', 'OuterGodsExpelLandSpellConf', 'Id', id)?.SpellId ?? [])

/** A hero as he sets out: trained by his player and unhurt. */
export function recruit(
  { state }: Player,
  land: OuterGodsExpelLandConfRow,
  hero_id: number,
  card_ids = usualDeck(hero_id),
): gamedef.OGExpelMapHero {
  const { Hp = 0, Atk = 0, DefaultStats = [] } = row('heroes', 'HeroCardConf', 'Id', hero_id) ?? {}
  const usual = (stat: number) => DefaultStats.find(each => (each.Stat ?? 0) === stat)?.Value ?? 0
  const own = state.heroes[hero_id]
  const max_hp = Hp + (blesses(land, hero_id, shelterBlessing) ? shelterHp : 0)
  return new gamedef.OGExpelMapHero({
    base_data: {
      hero_id,
      hp: max_hp,
      max_hp,
      atk: Atk,
      strength: own?.strength ?? usual(0),
      intellect: own?.intellect ?? usual(1),
      speed: own?.speed ?? usual(2),
    },
    decks: { [CARD_DECK_TYPE_NORMAL]: { card_ids } },
  })
}

/** What a battle leaves of each hero of the party. Who has fallen does not get up again by himself. */
export function hpAfter(
  land: OuterGodsExpelLandConfRow,
  { hero_id, hp, max_hp }: gamedef.OGExpelMapHero.BaseData,
  fighter: Role,
  isWon: boolean,
): number {
  const isFighter = hero_id === fighter.hero
  const left = isFighter ? Number(isWon) && fighter.hp : hp
  if (left) return Math.min(max_hp, left + breathHp * Number(blesses(land, hero_id, breathBlessing)))
  return isFighter ? Number(blesses(land, hero_id, afterlifeBlessing)) : 0
}
