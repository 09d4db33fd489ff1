/*
 * Rebuilds past battles of people whom the server plays, as a list for one of them or as the
 * details of a single game. Seats are not stored here: seatsOf derives them from the battle and
 * from fate, and lineup turns a seat into the fields that both answers share. The game id links
 * the two, because recordsOf packs the player into it and pastBattle takes him out again.
 */
import { ZszbFigureType } from '#common/GameEnum'
import type { ModeConfRow } from '#common/tables/rows'
import { cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import { careersOf, robot, townspeople } from '#server/people/robots'
import { row, rows } from '#server/tables'
import { deckOf, fate, favourites, maxRememberedBattles, type PastBattle } from './Career'

const { GRTWin, GRTLose } = gameconf.GameResultType
const { GRTFactionBattle, GRTZhuShenZhengBa } = gameconf.GameRuleType
const { ShenWang, ShenWei, MoWang, MoWei, Abandon } = ZszbFigureType
const { Record } = cmsg.CRespGameRecordDetailInfo
/** Battles have the numbers of their player, their season and their own, one behind the other. */
const seasonsEach = 100
const numbersEach = 100_000
const battleSeconds = 600
const cast = [ShenWang, MoWang, ShenWei, MoWei, Abandon]

/**
 * The parts come apart again only while season stays below 100 and number below 100,000. Player
 * 200001, season 3, battle 42 gives 2000010300042.
 */
const idOf = (user_id: number, { season, number }: PastBattle) =>
  (user_id * seasonsEach + season) * numbersEach + number

/**
 * The running season comes last, so cutting from the end drops older seasons first.
 */
const latestOf = (user_id: number, now: number) =>
  careersOf(user_id, now)
    .flatMap(each => each.latest)
    .slice(-maxRememberedBattles)

const camp = (figure: number) =>
  figure === ShenWang || figure === ShenWei ? ShenWang : figure === Abandon ? 0 : MoWang

const forceOf = (hero: number) => row('heroes', 'HeroCardConf', 'Id', hero)?.Force ?? 0

interface Seat {
  user_id: number
  hero: number
  figure: number
  isWon: boolean
}

/** Who sat there; the first one is whose battle it is. */
function seatsOf(user_id: number, { mode, number, hero, isWon }: PastBattle): Seat[] {
  const people = townspeople()
  const isIdentity = mode.RuleType === GRTZhuShenZhengBa
  const isFactions = mode.RuleType === GRTFactionBattle
  const count = isIdentity ? cast.length : mode.MaxPlayerCount
  const first = Math.floor(fate(user_id, number, 20) * people.length)
  // One more is drawn than there are free seats, because the player himself may be among them and
  // is then filtered out. Steps of 17 meet nobody twice while count does not exceed the number of
  // people and that number is no multiple of 17.
  const others = Array.from({ length: count }, (_, i) => people[(first + i * 17) % people.length]!.user_id)
  const seated = [user_id, ...others.filter(id => id !== user_id)].slice(0, count)
  const turn = Math.floor(fate(user_id, number, 21) * count)
  // The cast is dealt round from a drawn start. In other modes the first half gets 1 and the rest
  // 2, so four seats get 1, 1, 2, 2.
  const figureOf = (seat: number) => (isIdentity ? cast[(seat + turn) % count]! : 1 + Number(seat >= count / 2))
  const seats = seated.map((user_id, seat) => {
    const played = seat ? favourites(user_id)[0]! : hero
    const figure = figureOf(seat)
    return { user_id, hero: played, figure, side: isFactions ? forceOf(played) : isIdentity ? camp(figure) : figure }
  })
  // After a defeat the first seat of another side names the winners: behind a MoWei sits Abandon,
  // whose side 0 then wins alone.
  const own = seats[0]!.side
  // If all were of one force, they lost to the boss.
  const winner = isWon ? own : seats.find(({ side }) => side !== own)?.side
  return seats.map(({ side, ...seat }) => ({ ...seat, isWon: side === winner }))
}

const praise = (user_id: number, number: number) =>
  [1, 2, 3, 4, 5, 6]
    .filter(title => fate(user_id, number, title, 22) < 0.3)
    .slice(0, 3)
    .map(String)

function lineup(number: number, isBest: boolean, { user_id, hero, figure, isWon }: Seat) {
  return {
    hero_id: hero,
    skin_id: row('heroes', 'HeroCardConf', 'Id', hero)?.OriginSkin,
    hero_force: forceOf(hero),
    build_cards: deckOf(user_id, hero),
    figure,
    result: isWon ? GRTWin : GRTLose,
    is_mvp: isBest,
    game_title: isBest ? praise(user_id, number) : [],
  }
}

/** Of the winners, one was the best. */
const bestOf = (seats: readonly Seat[], number: number) => {
  const winners = seats.filter(each => each.isWon)
  // Without winners the remainder is NaN and the result undefined, which pastBattle takes as a
  // victory of the boss.
  return winners[number % winners.length]
}

/** The latest battles of somebody whom the server plays. */
export function recordsOf(user_id: number, now: number): gamedef.UserGameRecord[] {
  return latestOf(user_id, now).map(battle => {
    // bestOf returns one of these very objects, so the comparison by identity needs both to come
    // from the same call of seatsOf.
    const seats = seatsOf(user_id, battle)
    const [own] = seats
    return new gamedef.UserGameRecord({
      ...lineup(battle.number, own === bestOf(seats, battle.number), own!),
      game_id: BigInt(idOf(user_id, battle)),
      mode_id: battle.mode.ModeId,
      game_start_time: battle.time - battleSeconds,
      game_end_time: battle.time,
    })
  })
}

const boss = (mode: ModeConfRow, number: number, isWon: boolean): Init<cmsg.CRespGameRecordDetailInfo.UserDetail>[] => {
  if (mode.RuleType !== GRTFactionBattle) return []
  const bosses = rows('mode', 'FactionBattleConf')[0]?.Boss ?? []
  return [{ hero_id: bosses[number % bosses.length]?.HeroId, is_boss: true, result: isWon ? GRTWin : GRTLose }]
}

/** Everybody who took part in such a battle. */
export function pastBattle(game_id: bigint, now: number): cmsg.CRespGameRecordDetailInfo.Record | undefined {
  const user_id = Math.floor(Number(game_id) / numbersEach / seasonsEach)
  // Ids of residents lie near 2e12, where Number is still exact. A battle that is no longer among
  // the latest is not found.
  const battle = robot(user_id, now) && latestOf(user_id, now).find(each => idOf(user_id, each) === Number(game_id))
  if (!battle) return undefined
  const { mode, time, number } = battle
  const seats = seatsOf(user_id, battle)
  const best = bestOf(seats, number)
  const people = seats.map(seat => {
    const { nickname, gender, avatar_data } = robot(seat.user_id, now)!
    const ori_figure = mode.RuleType === GRTZhuShenZhengBa ? seat.figure : 0
    return { user_id: seat.user_id, nickname, gender, avatar_data, ori_figure, ...lineup(number, seat === best, seat) }
  })
  const user_detail = [...people, ...boss(mode, number, !best)]
  return new Record({ mode_id: mode.ModeId, game_end_time: time, user_detail })
}
