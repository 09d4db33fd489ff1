import { gameconf } from '#schema/messages'
import { play, playAnything } from '#server/battle/computer/player'
import { createGame, type Setup } from '#server/battle/createGame'
import type { Game } from '#server/battle/Game'
import { bossSeat } from '#server/battle/modes/boss'
import type { Seat } from '#server/battle/modes/Seat'
import { conf } from '#server/battle/state/conf'
import { rows } from '#server/tables'

/** Lets computers play a battle to its end without any waiting. */
export function playOut(game: Game, limit = 20_000): Game {
  if (!game.ask && !game.winners) game.start()
  for (let answers = 0; !game.winners; answers++) {
    const role = game.waiting[0]
    if (!role || answers > limit) throw new Error('the battle does not end')
    if (role.isDead) throw new Error('a dead role is asked')
    if (!game.answer(role, game.ask!.idea(role))) throw new Error('a computer chose something impossible')
  }
  return game
}

/** Plays a battle whose first seat has somebody new: he does any useful thing, and lets every blow pass. */
export function playOutAsNewcomer(setup: Setup): Game {
  const game = createGame({
    ...setup,
    play: (battle, role) => (role.seat === 1 ? playAnything : play)(battle, role),
  })
  game.start()
  while (!game.winners) {
    const role = game.waiting[0]!
    const isStruck = role.seat === 1 && !!game.ask!.lacks
    if (!isStruck || !game.answer(role, null)) game.decide(role)
  }
  return game
}

const { GRTFactionBattle } = gameconf.GameRuleType
const bosses = rows('mode', 'FactionBattleConf')[0]!.Boss

/** A battle between computers; they choose their heroes unless some are given. */
export function simulate(mode: number, seed: number, heroes: readonly number[] = []): Game {
  const size = Math.max(2, conf.modes.get(mode)!.MinPlayerCount)
  const seats: Seat[] = Array.from({ length: size }, (_, i) => ({
    user_id: i + 1,
    ...(heroes[i] && { heroes: [heroes[i]] }),
  }))
  if (conf.modes.get(mode)!.RuleType === GRTFactionBattle) seats.push(bossSeat(bosses[seed % bosses.length]!.HeroId))
  return playOut(createGame({ mode, seats, seed }))
}
