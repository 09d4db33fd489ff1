import type { LadderSeasonConfRow, ModeConfRow } from '#common/tables/rows'
import { daySeconds, hourSeconds } from '#common/time/seconds'
import { gameconf, gamedef } from '#schema/messages'
import { playable } from '#server/battle/playable'
import { secondsOf } from '#server/dates'
import { firstScore, noteBattle } from '#server/ladders/ladderRecord'
import { rankAt } from '#server/ladders/ranks'
import { row, rows } from '#server/tables'

const { LT1V1, LT2V2, TTRTFactionBattle } = gameconf.LadderType
const { HRTCommon } = gameconf.HeroRarityType
const maxFavourites = 6
export const maxRememberedBattles = 30
/** Where the evening begins, and how long people play, in seconds since midnight. */
const evening = { from: 10 * hourSeconds, lasts: 13 * hourSeconds }
/** On average, half of them won. */
const expPerBattle = 90
const daysToReachLevel = 365
/** What is played how often, in hundredths. */
const habits: readonly [mode: number, share: number][] = [
  [2, 40],
  [6, 16],
  [3, 16],
  [7, 10],
  [8, 8],
  [5, 6],
  [10, 4],
]

/** From 0 up to, but not, 1: always the same for the same numbers. */
export function fate(...numbers: number[]): number {
  let mixed = 0x9e3779b9
  for (const number of numbers) {
    mixed = Math.imul(mixed ^ number, 0x85ebca6b)
    mixed = Math.imul(mixed ^ (mixed >>> 13), 0xc2b2ae35)
    mixed ^= mixed >>> 16
  }
  return (mixed >>> 0) / 2 ** 32
}

/** From here on people have come lately. */
export const firstNewcomer = 210_001

/** The gods that somebody plays, the dearest first. Newcomers have no rare ones yet. */
export function favourites(user_id: number): number[] {
  const able = playable()
    .filter(({ Rarity }) => user_id < firstNewcomer || Rarity === HRTCommon)
    .map(each => each.Id)
  return able.sort((a, b) => fate(user_id, a) - fate(user_id, b)).slice(0, maxFavourites)
}

/** One of the decks that are recommended for the god: everybody has his own taste. */
export function deckOf(user_id: number, hero: number): number[] {
  const known = rows('cards', 'DeckRecommend').filter(each => each.HeroId === hero)
  return known[Math.floor(fate(user_id, hero, 30) * known.length)]?.CardIds ?? []
}

export interface PastBattle {
  /** Within its season. */
  number: number
  season: number
  time: number
  mode: ModeConfRow
  hero: number
  isWon: boolean
}

let modes: ModeConfRow[] | undefined

/** Each mode as often as it is played. */
const usualModes = () =>
  (modes ??= habits.flatMap(([mode, share]) => {
    const found = row('mode', 'ModeConf', 'ModeId', mode)
    return found ? Array<ModeConfRow>(share).fill(found) : []
  }))

/** A season of somebody whom the server plays: everything that is told of it can be counted from the battles. */
export class Career {
  readonly results: Record<number, gamedef.GameResultData.RuleRecord> = {}
  readonly ladders: gamedef.LadderData[]
  latest: PastBattle[] = []
  /** The most stars that he had on a ladder. */
  mostStars = 0
  readonly start: number
  private readonly season: number
  private readonly end: number
  private readonly gods: number[]
  private readonly modes: readonly ModeConfRow[]
  /** Battles a day: nobody has fought more than his level tells. */
  private readonly pace: number
  private number = 0
  private lived = 0

  /** The better somebody plays, from 0 to 1, the higher he climbs. */
  constructor(
    private readonly user_id: number,
    private readonly skill: number,
    level: number,
    { SeasonId, StartTime, EndTime }: LadderSeasonConfRow,
  ) {
    this.season = SeasonId
    this.start = secondsOf(StartTime)
    this.end = secondsOf(EndTime)
    this.gods = favourites(user_id)
    const exp = row('user', 'LevelConf', 'Level', level)?.TotalExp ?? 0
    this.pace = Math.min(1 + (user_id % 3), exp / expPerBattle / daysToReachLevel)
    this.modes = skill ? usualModes() : usualModes().filter(each => !each.LevelReq)
    this.ladders = [LT1V1, LT2V2, TTRTFactionBattle].map(ladder_type => {
      const star = Math.floor(skill ** 3 * 90 * (ladder_type === LT1V1 ? 1 : 0.8))
      const total_score = firstScore + star * 10
      return new gamedef.LadderData({ ladder_type, season_id: SeasonId, star, rank: rankAt(star).Rank, total_score })
    })
  }

  private timeOf(number: number): number {
    const days = (number + fate(this.user_id, number, 1)) / this.pace
    const day = Math.floor(days)
    return this.start + day * daySeconds + evening.from + Math.floor((days - day) * evening.lasts)
  }

  /** What was lived cannot be undone, where a clock was set back. */
  isAfter(now: number): boolean {
    return this.lived > now
  }

  /** Plays what was to be played until now. */
  live(now: number): this {
    const until = Math.min(now, this.end)
    this.lived = now
    const fresh: PastBattle[] = []
    for (let time = this.timeOf(this.number); time <= until; time = this.timeOf(++this.number)) {
      const battle = this.play(this.number, time)
      if (battle) fresh.push(battle)
    }
    if (fresh.length) {
      this.latest = [...this.latest, ...fresh].slice(-maxRememberedBattles)
      for (const ladder of this.ladders) ladder.rank = rankAt(ladder.star).Rank
    }
    return this
  }

  private play(number: number, time: number): PastBattle | undefined {
    const { user_id, skill } = this
    const mode = this.modes[Math.floor(fate(user_id, number, 2) * this.modes.length)]
    if (!mode) return undefined
    const ladder = this.ladders.find(each => each.ladder_type === mode.LadderType)
    // The dearest gods are played most.
    const hero = this.gods[Math.floor(fate(user_id, number, 3) ** 2 * this.gods.length)]!
    // Matching brings equal foes: whoever stands higher than he plays comes down again.
    const chance = ladder ? 0.48 + (skill * 130 - ladder.star) / 250 : 0.38 + skill * 0.25
    const isWon = fate(user_id, number, 4) < chance
    const count = (this.results[mode.RuleType] ??= new gamedef.GameResultData.RuleRecord())
    count.total_count++
    if (isWon) count.win_count++
    else count.lose_count++
    if (ladder) climb(user_id, ladder, hero, isWon)
    this.mostStars = Math.max(this.mostStars, ladder?.star ?? 0)
    return { season: this.season, number, time, mode, hero, isWon }
  }
}

function climb(user_id: number, ladder: gamedef.LadderData, hero_id: number, isWon: boolean): void {
  const used = noteBattle(ladder, hero_id, isWon)
  if (used && !used.build_cards.length) used.build_cards = deckOf(user_id, hero_id)
  ladder.star = Math.max(0, ladder.star + (isWon ? 1 : -1))
}

const all = new Map<string, Career>()

/** The seasons of somebody until now, the running one last. */
export function careers(user_id: number, skill: number, level: number, now: number): Career[] {
  const begun = rows('mode', 'LadderSeasonConf').filter(
    each => each.LadderType === LT1V1 && secondsOf(each.StartTime) <= now,
  )
  // Not everybody is here from the beginning. Who is stays: his past never gets shorter.
  const first = Math.min(begun.length - 1, 2 - (user_id % 2))
  return begun.slice(first).map(season => {
    const key = `${user_id} ${season.SeasonId}`
    let career = all.get(key)
    if (!career || career.isAfter(now)) all.set(key, (career = new Career(user_id, skill, level, season)))
    return career.live(now)
  })
}
