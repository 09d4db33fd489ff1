import type { ModeConfRow } from '#common/tables/rows'
import { gamedef } from '#schema/messages'
import { play, playAnything, strengths } from '#server/battle/computer/player'
import { createGame } from '#server/battle/createGame'
import { difficulty } from '#server/contests/difficulty'
import { modeOf } from '#server/contests/modes'
import { firstScore } from '#server/ladders/ladderRecord'
import { starsOf } from '#server/ladders/ranks'
import { ladderOf } from '#server/ladders/seasons'
import type { Player } from '#server/Player'
import { Random } from '#server/Random'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'
import { playOut } from '#test/battles/simulate'
import { fight } from '#test/players/evenings'

const { ARENA_STATUS_CHALLENGE } = gamedef.ArenaStatus

/** How often they do what is best; else they play any useful card. */
const people = { simple: 0, middling: 0.5, good: 1 }

/** The ranks, or the victories in runs and months, at which it is told how often somebody wins. */
const standingsIn = ({ LadderType, ArenaType }: ModeConfRow) =>
  LadderType ? [1, 3, 5, 7, 9, 11, 13, 15] : ArenaType ? [0, 1, 2, 3, 4, 5, 6, 7, 8, 9] : [0, 25, 50, 75, 100, 125, 150]

/** Computers against whom everybody is measured; those between two of them are beaten about as often as lies between. */
const foes = [strengths.clumsy, strengths.mild, 0.25, 0.5, strengths.good, strengths.hard]
const battlesPerFoe = 200
/** Against whoever looks ahead, which takes long. */
const hardBattles = 40

const careerCount = 100
/** Half an hour, and a month of it. */
const battlesPerEvening = 6
const battlesPerMonth = 30 * battlesPerEvening

/** How often somebody wins who does what is best so often, beside and against computers of this skill. */
function winRate({ ModeId: mode, MinPlayerCount }: ModeConfRow, care: number, skill: number): number {
  const count = skill > strengths.good ? hardBattles : battlesPerFoe
  let won = 0
  for (let seed = 1; seed <= count; seed++) {
    const own = (seed % MinPlayerCount) + 1
    const seats = Array.from({ length: MinPlayerCount }, (_, i) => ({
      user_id: i + 1,
      skill: i + 1 === own ? strengths.good : skill,
    }))
    const game = createGame({
      mode,
      seats,
      seed,
      play: (battle, role) => (role.seat === own && battle.whim.next() >= care ? playAnything : play)(battle, role),
    })
    if (playOut(game).winners!.some(({ seat }) => seat === own)) won++
  }
  return won / count
}

/** The same for any skill. */
function winRates(mode: ModeConfRow, care: number): (skill: number) => number {
  const rates = foes.map(skill => winRate(mode, care, skill))
  return skill => {
    const above = Math.max(
      1,
      foes.findIndex(each => each >= skill),
    )
    const [from, to] = [foes[above - 1]!, foes[above]!]
    return rates[above - 1]! + ((rates[above]! - rates[above - 1]!) * (skill - from)) / (to - from)
  }
}

/** Lets the player begin anew, or at a rank or a number of victories. */
function place(player: Player, { LadderType }: ModeConfRow, standing = 0): void {
  const { state } = player
  const rank = Math.max(1, standing)
  const unfought = { rank, star: starsOf(rank), total_score: firstScore, max_score: 0, winning_streak: 0 }
  if (LadderType) Object.assign(ladderOf(player, LadderType)!, unfought)
  state.arena!.base_data = new gamedef.ArenaBaseData({ status: ARENA_STATUS_CHALLENGE, win_count: standing })
  state.competition = new gamedef.CompetitionData({ id: 1, win_count: standing })
  state.rounds = []
}

/** The rank after a month, or the victories of a run or a month. */
function reached(player: Player, { LadderType, ArenaType }: ModeConfRow): number {
  if (LadderType) return ladderOf(player, LadderType)!.rank
  return ArenaType ? player.state.arena!.base_data!.win_count : player.state.competition!.win_count
}

const percent = (part: number) => Math.round(part * 100)

/**
 * How often people win at each standing of a mode where victories pay, how many lose three in a row in their first
 * evening, and how far they come: the ladder of two, unless the number of another mode is given.
 */
export async function benchDifficulty(id = '2'): Promise<void> {
  const server = await startTestServer({ seed: 1 })
  await TestClient.login(server.port, '13700000000')
  const player = server.game.online[0]!
  const random = new Random(1)
  const mode = modeOf(Number(id))!
  const isOver = () => !!mode.ArenaType && player.state.arena!.base_data!.status !== ARENA_STATUS_CHALLENGE
  for (const [who, care] of Object.entries(people)) {
    const rateAgainst = winRates(mode, care)
    const rate = () => rateAgainst(difficulty(mode, [player]))
    const rates = standingsIn(mode).map(standing => {
      place(player, mode, standing)
      return `${standing}: ${percent(rate())}`
    })
    const ends: number[] = []
    let unlucky = 0
    for (let career = 0; career < careerCount; career++) {
      place(player, mode)
      let results = ''
      while (results.length < battlesPerMonth && !isOver()) {
        const isWon = random.next() < rate()
        fight(player, mode.ModeId, isWon)
        results += isWon ? '+' : '-'
      }
      if (results.slice(0, battlesPerEvening).includes('---')) unlucky++
      ends.push(reached(player, mode))
    }
    ends.sort((a, b) => a - b)
    const [low, middle, high] = [0.1, 0.5, 0.9].map(part => ends[Math.floor(part * careerCount)])
    console.log(
      `${mode.Name}, ${who} players win of 100 at ${rates.join(', ')}; first evenings with three defeats in a row: ${percent(unlucky / careerCount)} of 100; reached in the end: ${middle} (${low} to ${high})`,
    )
  }
  await server.close()
}
