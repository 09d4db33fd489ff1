import { cmsg } from '#schema/messages'
import { createGame } from '#server/battle/createGame'
import { bossSeat } from '#server/battle/modes/boss'
import type { Seat } from '#server/battle/modes/Seat'
import type { Guest } from '#server/battle/table/Audience'
import { Table } from '#server/battle/table/Table'
import type { GameServer } from '#server/GameServer'
import type { Player } from '#server/Player'
import { isComputer } from '#server/people/robots'
import type { Contest, Ending } from './Contest'
import { difficulty } from './difficulty'
import { handChangeOf } from './handChange'
import { shortened } from './shortBattles'

/** What may be settled before the battle, for trials, adventures and lessons. */
export interface Terms {
  /** The same seed and the same choices are the same battle. */
  seed?: number
  /** Heroes with their cards and hit points, sides and reserves, by seat. Whoever has no fighter chooses a hero. */
  seats?: Readonly<Record<number, Settled>>
  /** Developers try something out: they may deal themselves cards and heroes. */
  isTrial?: boolean
}

export type Settled = Pick<Seat, 'fighter' | 'begins' | 'reserves' | 'side' | 'skill'>

interface Running {
  table: Table
  contest: Contest
  isTrial: boolean
}

const running = new WeakMap<Player, Running>()

/** The battle that the player takes part in. */
export const battleOf = (player: Player): Running | undefined => running.get(player)

/** The player goes for good; a computer plays on in the same seat. */
export function leaveBattle(player: Player): void {
  const table = battleOf(player)?.table
  const role = table?.roleOf(player)
  if (role) table!.leave(role)
  running.delete(player)
}

/** Against computers, where nobody else may come to watch either. */
const isAlone = ({ contestants, table }: Contest) =>
  !table.table_id && contestants.filter(({ user }) => !isComputer(user)).length === 1

/** The boss of the table comes last, so that the players keep their seats. */
function seatsOf(contest: Contest, settled: NonNullable<Terms['seats']>): Seat[] {
  const { contestants, mode, table } = contest
  const skill = difficulty(
    mode,
    contestants.flatMap(({ player }) => player ?? []),
  )
  const seats = contestants.map(
    (one): Seat => ({
      user_id: one.user.user_id,
      skill: one.player ? 1 : skill,
      heroes: one.heroes,
      decks: one.decks,
      trained: hero => ({ ...shortened(contest, one, hero), ...one.trained?.(hero) }),
      exchange: one.player && handChangeOf(one.player),
      ...settled[one.seat],
    }),
  )
  return [...seats, ...(table.boss_list ?? []).map(bossSeat)]
}

/**
 * Plays a contest: shows everybody the table, lets them choose heroes, and answers for the computers and for whoever is
 * away. Players hear it through `show`; `over` follows the notice that the game is over.
 */
export function startBattle(
  server: GameServer,
  contest: Contest,
  over: (ending: Ending) => void,
  { seed, seats: settled = {}, isTrial = false }: Terms = {},
): Table {
  const contestants = [...contest.contestants].sort((a, b) => a.seat - b.seat)
  const id = server.now * 1000 + server.random.between(0, 999)
  const startTime = server.now
  const players = contestants.flatMap(({ player }) => player ?? [])
  const seats = seatsOf({ ...contest, contestants }, settled)
  const game = createGame({
    mode: contest.mode.ModeId,
    seats,
    seed: seed ?? server.random.between(1, 2 ** 31),
    startTime,
    id,
    hear: (...told) => table.hear(...told),
  })
  const guests = new Map(
    contestants.flatMap(({ player }, i) => (player ? [[game.battle.roles[i]!, player as Guest] as const] : [])),
  )
  const table = new Table(
    game,
    guests,
    server,
    results => {
      for (const player of players) if (running.get(player)?.table === table) running.delete(player)
      for (const [i, { total_win_count }] of contestants.entries()) results[i]!.total_win_count = total_win_count
      table.announce(results)
      const { roles, series } = game.battle
      over({ game_id: BigInt(id), startTime, roles, series, results, escaped: table.escaped })
    },
    isAlone(contest),
  )
  for (const player of players) {
    running.set(player, { table, contest, isTrial })
    player.show(cmsg.CNotifyTableStart, { table_id: contest.table.table_id ?? 0, game_mode: contest.mode.ModeId })
  }
  table.start()
  for (const player of players) if (!player.isOnline) table.away(table.roleOf(player)!)
  return table
}
