/*
 * Lets computers fight battles and prints how fast they run and how even the game is.
 * `benchBattles` chooses by its argument: one god, the lessons, the spirits, or a number of
 * battles. With a number, `benchAll` takes the speed first and then runs the reports on gods,
 * rounds, seats, strengths and lessons. The reports share the constants and the list of heroes but
 * no results: each plays battles of its own and prints its lines.
 */
import { logicmsg } from '#schema/messages'
import { play, playAnything, strengths } from '#server/battle/computer/player'
import { createGame } from '#server/battle/createGame'
import { everyHero } from '#server/battle/modes/pick'
import type { Battle, Listener } from '#server/battle/state/Battle'
import { conf } from '#server/battle/state/conf'
import type { Role, Spirit } from '#server/battle/state/Role'
import { usualDeck } from '#server/contests/picks'
import { companion, levelsOf } from '#server/features/spirits/spiritInfo'
import { rows } from '#server/tables'
import { lessonRate } from '#test/battles/lessonRate'
import { playOut, simulate } from '#test/battles/simulate'
import { winRates } from '#test/battles/winRates'

/** Battles of each mode in a hundred. */
const duelMode = 3
/**
 * 82 duels and three battles of each of six other modes make 100 entries. Seeds walk through them
 * in order: 1 to 81 are duels, 82 to 99 the other modes, and 100 is entry 0, a duel again. A run
 * of fewer than 82 battles therefore has duels only.
 */
const mix: readonly number[] = [
  ...Array(82).fill(duelMode),
  ...[1, 5, 7, 8, 11, 16].flatMap(mode => [mode, mode, mode]),
]

const heroes = everyHero()
/** Everybody meets everybody. */
const pairOf = (seed: number) => [
  heroes[seed % heroes.length]!,
  heroes[(seed * 7 + Math.floor(seed / heroes.length)) % heroes.length]!,
]

const modes = [1, 3, 7, 8, 5, 11, 16]
const battlesOfEach = 600
const roundsShown = 12
const lessonsOfEach = 100

/** How often each seat wins, and whoever begins: nobody should be better off. */
function benchSeats(): void {
  for (const mode of modes) {
    const won: number[] = []
    let begun = 0
    for (let seed = 1; seed <= battlesOfEach; seed++) {
      const { battle, winners } = simulate(mode, seed)
      // Seats start at 0, so one that never wins still shows as 0; `??=` keeps what earlier
      // battles counted. A boss gets no such start.
      for (const { seat } of battle.roles.filter(role => !role.isBoss)) won[seat - 1] ??= 0
      // Every winner of a battle counts, so where several win together the seats add up to more
      // than 100.
      for (const { seat } of winners!) won[seat - 1]!++
      if (winners!.some(({ seat }) => seat === battle.firstSeat)) begun++
    }
    const percent = (count: number) => Math.round((count / battlesOfEach) * 100)
    console.log(`mode ${mode}: seats win ${won.map(percent).join(', ')} of 100, who begins ${percent(begun)}`)
  }
}

/** How often the computer of each strength beats somebody who does any useful thing. */
function benchStrengths(): void {
  for (const [name, count] of [
    ['mild', 400],
    ['good', 1000],
    ['hard', 100],
  ] as const) {
    let won = 0
    for (let seed = 1; seed <= count; seed++) {
      // Odd seeds give the measured computer seat 1 and even seeds seat 2, so that the advantage
      // of a seat evens out.
      const isOurs = ({ seat }: Role) => seat % 2 === seed % 2
      // Both seats get the same skill; what tells them apart is `choose`, which lets the other one
      // play by playAnything.
      const seats = [1, 2].map(user_id => ({ user_id, skill: strengths[name] }))
      const choose = (battle: Battle, role: Role) => (isOurs(role) ? play : playAnything)(battle, role)
      if (isOurs(playOut(createGame({ mode: duelMode, seats, seed, play: choose })).winners![0]!)) won++
    }
    console.log(`${name} computers win ${Math.round((won / count) * 100)} of 100 against random useful moves`)
  }
}

/** How often beginners win each lesson, and in how many rounds: nobody should be stuck, and nobody bored. */
function benchLessons(): void {
  for (const stage of rows('mode', 'BeginnerChallengeStageConf')) {
    const rates = (['new', 'mild', 'good'] as const).map(pupil => {
      const [won, rounds] = lessonRate(stage, pupil, lessonsOfEach)
      return `${pupil} players win ${Math.round(won)} of 100 in ${rounds} rounds`
    })
    console.log(`${stage.StageName}: ${rates.join(', ')}`)
  }
}

/** What each god loses round by round: a battle should grow, and end before it tires anybody. */
function benchRounds(mode: number, name: 'mild' | 'good'): void {
  const lost: number[] = []
  // Indexed by round, as `lost` is: how many gods still lived when the round was announced. It is
  // the divisor for the losses of that round.
  const gods: number[] = []
  const length: number[] = []
  const hear: Listener = ({ id, isBoss, isDead, battle: { round } }, type, message) => {
    const { role_id, change_hp = 0 } = message as Partial<logicmsg.CNotifyUpdateHp>
    if (type === logicmsg.CNotifyGameRound && !isBoss && !isDead) gods[round] = (gods[round] ?? 0) + 1
    // Only a message about the hearer itself counts, so that a loss told to several roles is added
    // once.
    if (type === logicmsg.CNotifyUpdateHp && role_id === id && !isBoss) {
      // A change of -2 adds 2, and healing by 3 adds 0 instead of making up for losses.
      lost[round] = (lost[round] ?? 0) + Math.max(0, -change_hp)
    }
  }
  for (let seed = 1; seed <= battlesOfEach; seed++) {
    const size = conf.modes.get(mode)!.MinPlayerCount
    const seats = Array.from({ length: size }, (_, i) => ({ user_id: i + 1, skill: strengths[name] }))
    length.push(playOut(createGame({ mode, seats, seed, hear })).battle.round)
  }
  length.sort((a, b) => a - b)
  // Entry 0 is cut off, so i = 0 is round 1 and its losses are at i + 1. Dividing by the living
  // keeps late rounds comparable: 30 points lost among 20 gods print as 1.5, however many battles
  // were over by then.
  const losses = gods.slice(1, roundsShown + 1).map((count, i) => ((lost[i + 1] ?? 0) / count).toFixed(1))
  // Of 600 sorted lengths this takes number 300 counted from 0, the upper of the two in the
  // middle.
  const half = length[length.length >> 1]
  console.log(`mode ${mode}, ${name}: half are over after ${half} rounds; hit points lost in each: ${losses.join(' ')}`)
}

/**
 * One duel more or less moves the result by 0.1, the last digit that is printed.
 */
const duelsWithSpirit = 1000

/**
 * How many of a hundred duels more are won with each spirit, at the levels of its skills: all of them should be worth
 * their training.
 */
function benchSpirits(): void {
  // Gives the wins in a hundred of one seat, whose god has the spirit if there is one. Called
  // without a spirit it plays the same seeds and pairs, which makes it the measure for the others.
  const won = (spirit?: Spirit) => {
    let count = 0
    for (let seed = 1; seed <= duelsWithSpirit; seed++) {
      // An index and not a seat: seed 1 gives 1, which is seat 2, and seed 2 gives 0, which is
      // seat 1.
      const own = seed % 2
      const seats = pairOf(seed).map((hero, i) => {
        return { user_id: i + 1, fighter: { hero, cards: usualDeck(hero), ...(i === own && { spirit }) } }
      })
      if (playOut(createGame({ mode: duelMode, seats, seed })).winners!.some(({ seat }) => seat === own + 1)) count++
    }
    return (count / duelsWithSpirit) * 100
  }
  // Played once and subtracted from each result, so a gain of 3.0 means 30 more wins in the 1000
  // duels.
  const alone = won()
  for (const { Id: hero_spirit_id, Name } of rows('herospirit', 'HeroSpiritConf')) {
    // Takes the last entry as the highest, which relies on levelsOf listing levels in rising
    // order. Levels above it are left out below.
    const highest = levelsOf({ hero_spirit_id }).at(-1)!.Level
    const gains = [1, 25, 50, 75, 100]
      .filter(level => level <= highest)
      .map(level => `${(won(companion({ hero_spirit_id, level })) - alone).toFixed(1)} at level ${level}`)
    console.log(`${Name} wins more often by ${gains.join(', ')}`)
  }
}

const duelsPerPair = 4
/**
 * Best first, each god by name with the rounded rate.
 */
const sorted = (rates: Iterable<readonly [god: number, rate: number]>) =>
  [...rates]
    .sort(([, one], [, other]) => other - one)
    .map(([god, rate]) => `${conf.heroes.get(god)!.Name} ${Math.round(rate)}`)
    .join(', ')

function benchGods(gods: readonly number[]): void {
  for (const name of ['good', 'mild'] as const) {
    console.log(`of 100 duels between ${name} computers win: ${sorted(winRates(gods, duelsPerPair, strengths[name]))}`)
  }
}

/**
 * Lets computers fight, and prints how it went: a god by his name or id alone, the lessons, the spirits, or so many
 * battles of all.
 */
export function benchBattles(wanted = '10000'): void {
  // Gods are looked up first, so a number that is the id of a god means that god and not so many
  // battles.
  const god = [...conf.heroes.values()].find(({ Id, Name }) => wanted === Name || wanted === String(Id))
  if (god) benchGods([god.Id])
  else if (wanted === 'lessons') benchLessons()
  else if (wanted === 'spirits') benchSpirits()
  else benchAll(Number(wanted))
}

/**
 * Plays the mixed battles for speed and the length of duels, then runs the other reports, whose
 * time does not enter the speed.
 */
function benchAll(count: number): void {
  const rounds: number[] = []
  // Processor time of this process in microseconds, hence the 1e6 below; waiting while other
  // programs run does not count.
  const before = process.cpuUsage().user
  for (let seed = 1; seed <= count; seed++) {
    const mode = mix[seed % mix.length]!
    // Only duels get chosen heroes. With ten heroes, seed 3 pairs 3 with 21 % 10 = 1, and seed 13
    // pairs 3 with (91 + 1) % 10 = 2: each full turn of the seeds moves the second hero on by one.
    const { battle } = simulate(mode, seed, mode === duelMode ? pairOf(seed) : [])
    if (mode === duelMode) rounds.push(battle.round)
  }
  const seconds = (process.cpuUsage().user - before) / 1e6
  // Without the comparison numbers would be sorted as text, 10 before 9.
  const length = rounds.sort((a, b) => a - b)
  // For 82 duels the quarters are at 20 and 61, and the half between them is what gets printed.
  const at = (part: number) => length[Math.floor(length.length * part)]
  console.log(
    `battles: ${count}, ${Math.round(count / seconds)} a second; half of them last ${at(0.25)} to ${at(0.75)} rounds`,
  )
  benchGods(heroes)
  for (const mode of [duelMode, 7, 5]) for (const name of ['good', 'mild'] as const) benchRounds(mode, name)
  benchSeats()
  benchStrengths()
  benchLessons()
}
