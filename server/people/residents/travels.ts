import { daySeconds } from '#common/time/seconds'
import { gamedef } from '#schema/messages'
import { secondsOf } from '#server/dates'
import { row, rows } from '#server/tables'
import { deckOf, fate, favourites } from './Career'

const { CARD_DECK_TYPE_NORMAL, CARD_DECK_TYPE_WAR } = gamedef.OGExpelCardDeckType
/** When the lands opened. */
const opening = secondsOf('2025-06-01 00:00:00')
/** Until the first of them sets out, and what a map takes. */
const maxDaysToStart = 300
const mapDays = { least: 5, most: 60 }
/** What somebody can reach, and what practice takes off. */
const bestSeconds = 540
const practiceSeconds = 1500
const warCards = 4

export interface Travel {
  /** The furthest map that was finished. */
  map: number
  /** When the whole land was, or 0. */
  finished: number
}

const mapsOf = (land: number) =>
  rows('wsqz', 'OuterGodsExpelMapConf').filter(each => each.LandId === land && !each.Hide)

/** When somebody finished each map of a land, the first ones first. */
function arrivals(user_id: number, skill: number, land: number): number[] {
  let time = opening + fate(user_id, land, 11) * maxDaysToStart * daySeconds
  return mapsOf(land).map((_, i) => {
    const ease = 1 - skill * 0.7
    time += (mapDays.least + fate(user_id, land, i, 12) * mapDays.most * ease) * daySeconds
    return Math.floor(time)
  })
}

/** How far somebody whom the server plays has come in a land. */
export function travel(user_id: number, skill: number, land: number, now: number): Travel | undefined {
  const times = arrivals(user_id, skill, land)
  const done = times.filter(time => time <= now).length
  const map = mapsOf(land)[done - 1]?.MapId
  return map ? { map, finished: done === times.length ? times[done - 1]! : 0 } : undefined
}

/** The seconds of somebody's best run, which practice makes shorter, and when it was. */
export function bestRun(user_id: number, skill: number, map_id: number, now: number) {
  const land = row('wsqz', 'OuterGodsExpelMapConf', 'MapId', map_id)?.LandId ?? 0
  const first = arrivals(user_id, skill, land)[mapsOf(land).findIndex(each => each.MapId === map_id)]
  if (!first || first > now) return undefined
  const tries = Math.floor((now - first) / (daySeconds * (2 + (user_id % 5))))
  const slowness = (1.4 - skill) * (0.7 + fate(user_id, map_id, 13) * 0.6)
  const seconds = Math.floor(bestSeconds + slowness * practiceSeconds * (0.5 + 1 / (2 + tries)))
  return { seconds, time: first + tries * daySeconds * (2 + (user_id % 5)) }
}

/** With whom that run was won. */
export function bestParty(user_id: number, map_id: number, update_time: number): gamedef.OGExpelBestFinishInfo {
  const spirits = rows('herospirit', 'HeroSpiritConf')
  const spirit = spirits[Math.floor(fate(user_id, map_id, 14) * spirits.length)]
  const heroes = row('wsqz', 'OuterGodsExpelMapConf', 'MapId', map_id)?.HeroCount ?? 3
  const cards = rows('cards', 'BuildCardConf').filter(
    each => !each.HideInBook && !each.IsDynamic && !each.ExclusiveHeroId,
  )
  return new gamedef.OGExpelBestFinishInfo({
    update_time,
    spirit: { conf_id: spirit?.Id, level: 5 + Math.floor(fate(user_id, 15) * 20) },
    heroes: favourites(user_id)
      .slice(0, heroes)
      .map(id => {
        const most = row('heroes', 'HeroCardConf', 'Id', id)?.Hp ?? 20
        const found = Array.from({ length: warCards }, (_, i) => cards[Math.floor(fate(user_id, id, i) * cards.length)])
        return {
          id,
          hp: 1 + Math.floor(fate(user_id, id, map_id) * most),
          decks: {
            [CARD_DECK_TYPE_NORMAL]: { card_ids: deckOf(user_id, id) },
            [CARD_DECK_TYPE_WAR]: { card_ids: found.flatMap(each => each?.Id ?? []) },
          },
        }
      }),
  })
}
