import type { ModeConfRow } from '#common/tables/rows'
import { gameconf, type gamedef } from '#schema/messages'
import { strengths } from '#server/battle/computer/player'
import { difficulty } from '#server/contests/difficulty'
import { modeOf } from '#server/contests/modes'
import { today } from '#server/dates'
import type { GameServer } from '#server/GameServer'
import { rankAt } from '#server/ladders/ranks'
import { metLately } from '#server/people/encounters'
import type { Person } from '#server/people/people'
import { careersOf, newcomers, townspeople } from '#server/people/robots'
import { type Party, playersOf } from './Party'

/** People of the town are chosen from so many who stand near the player. */
const equalsWithin = 20
/**
 * Whoever plays well meets people who are so many levels ahead of him, unless a rank says how good they are. Beginners
 * would see giants: at a low level it is only a part of his own.
 */
const levelsAhead = 8
const partAhead = 0.3
/** Among people of the ladder, so many stars weigh as much as a level. */
const starsPerLevel = 2
/** So often the same two meet in a day where victories pay: nobody gets his stars, cups or prizes from a friend. */
const maxMeetings = 3
/** Runs of the arena meet those that have about as many victories, as the ranks of a ladder do. */
const winsOfBand = 3

const starsIn = (ladders: readonly gamedef.LadderData[] = [], ladder_type = 0) =>
  ladders.find(each => each.ladder_type === ladder_type)?.star ?? 0

/** What the best of them has on the ladder. */
const starsOf = (people: readonly Person[], ladder_type = 0) =>
  Math.max(...people.map(({ ladders }) => starsIn(ladders, ladder_type)))

const peopleOf = ({ members }: Party) => members.map(({ user }) => user)

/** Whether victories of the mode bring more than those of every battle. */
const isPaid = (mode?: ModeConfRow) =>
  !!mode?.LadderType || !!mode?.ArenaType || mode?.ModeGameType === gameconf.ModeGameType.MGTCompetition

/** Stars on the ladder, or victories of the run. */
function reached(party: Party, { LadderType, ArenaType }: ModeConfRow): number {
  if (LadderType) return starsOf(peopleOf(party), LadderType)
  const runs = playersOf(party.members).map(({ state }) => state.arena?.base_data?.win_count ?? 0)
  return ArenaType ? Math.max(...runs) : 0
}

/** Whether somebody of the one party has fought beside or against somebody of the other too often today. */
function haveMetOften({ now }: GameServer, one: Party, other: Party): boolean {
  return playersOf(one.members).some(({ state }) => {
    const met = Object.values(state.recordDetails)
      .filter(each => each.game_end_time >= today(now) && isPaid(modeOf(each.mode_id)))
      .flatMap(each => each.user_detail.map(({ user_id }) => user_id))
    return peopleOf(other).some(({ user_id }) => met.filter(id => id === user_id).length >= maxMeetings)
  })
}

/** Whether two parties play together where victories pay: they have come about as far, and do not meet all the time. */
function areFit(server: GameServer, mode: ModeConfRow, one: Party, other: Party): boolean {
  const bandOf = (party: Party) =>
    mode.LadderType ? (rankAt(reached(party, mode)).MatchRank ?? 0) : Math.floor(reached(party, mode) / winsOfBand)
  return Math.abs(bandOf(one) - bandOf(other)) <= 1 && !haveMetOften(server, one, other)
}

/** The party and those of the others with whom it plays, the nearest ones where it has come somewhere. */
export function gather<P extends Party>(server: GameServer, first: P, others: readonly P[]): P[] {
  const { mode } = first
  const distance = (party: Party) => Math.abs(reached(party, mode) - reached(first, mode))
  const parties = [first]
  let count = first.members.length
  for (const each of others.toSorted((a, b) => distance(a) - distance(b))) {
    if (count + each.members.length > mode.MaxPlayerCount) continue
    if (isPaid(mode) && !parties.every(party => areFit(server, mode, party, each))) continue
    parties.push(each)
    count += each.members.length
  }
  return parties
}

/** People of the town who have come about as far as these, and whom none of them has just met. */
export function equals(server: GameServer, mode: ModeConfRow, players: readonly Person[]): number[] {
  const { LadderType, LevelReq = 0 } = mode
  const stars = starsOf(players, LadderType)
  const levelOf = ({ user_id, level }: Person) => {
    const player = LadderType ? undefined : server.player(user_id)
    const ahead = Math.min(levelsAhead, level * partAhead)
    return player ? level + ahead * Math.min(strengths.good, difficulty(mode, [player])) : level
  }
  const highest = Math.max(...players.map(levelOf))
  const starsFrom = (id: number) =>
    LadderType ? Math.abs(starsIn(careersOf(id, server.now).at(-1)?.ladders, LadderType) - stars) : 0
  const distance = ({ user_id, level }: Person) => Math.abs(level - highest) + starsFrom(user_id) / starsPerLevel
  const known = new Set(players.flatMap(({ user_id }) => [user_id, ...metLately(server.player(user_id))]))
  return [...newcomers(), ...townspeople()]
    .filter(({ user_id, level }) => level >= LevelReq && !known.has(user_id))
    .map(each => ({ user_id: each.user_id, distance: distance(each) }))
    .sort((a, b) => a.distance - b.distance)
    .slice(0, equalsWithin)
    .map(({ user_id }) => user_id)
}
