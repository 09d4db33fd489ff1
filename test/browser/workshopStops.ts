/*
 * Walks through the workshop, from its hub to the designing of a god and the voting on gods. Both
 * branches start at the hub, which logs in, waits for the scene and its first card, and may tap
 * one thing; the deeper ways hand it that tap and go on from the window it opens. Each way ends on
 * a settled picture, so the next one starts from a page at rest.
 */
import { FunctionId } from '#common/GameEnum'
import { enterByPhone } from './login'
import type { Player } from './Player'
import type { RunningGame } from './runningGame'
import type { Stop } from './stops'
import { painted } from './visits'

let designers = 0

/** Veterans may design from the start. */
async function hub(player: Player, _game: RunningGame, tap?: string): Promise<void> {
  await enterByPhone(player, `137${String(++designers).padStart(8, '1')}`)
  await player.reaches('lobbyscene')
  await player.page.waitForTimeout(1500)
  await player.tap(`function${FunctionId.WORKSHOP}`)
  await player.reaches('workshopscene', 30_000)
  await player.sees('workShopWin/card_0', 30_000)
  // A stop that uses this function as its visit passes no tap, and sees the hub as it opened.
  if (tap) await player.tap(tap)
  await painted(player)
}

/** The design window of the second god. */
async function design(player: Player, game: RunningGame): Promise<void> {
  await hub(player, game, 'workShopWin/card_1')
  await player.tap('heroDesignInfoWin/start')
  // What the start button asks has to be confirmed before the design window is waited for.
  await player.tap('"确定"')
  await player.sees('heroDesignWin/btnNext')
  for (const [name, number] of [
    ['攻击', 5],
    ['血量', 10],
    ['智力', 15],
  ] as const) {
    // The numbers are counts of taps on the plus button, 5 + 10 + 15 = 30 in all.
    for (let i = 0; i < number; i++) await player.tap(`heroDesignWin/${name}/plus`)
  }
  await painted(player)
}

async function skill(player: Player, game: RunningGame): Promise<void> {
  await design(player, game)
  await player.tap('heroDesignWin/btnNext')
  await player.tap('heroDesignWin/row1/slot')
  await player.tap('addEcaWin/optionItem')
  await painted(player)
}

async function vote(player: Player, game: RunningGame, tap?: string): Promise<void> {
  await hub(player, game, 'workShopWin/voteHall')
  await player.sees('heroVoteWin/heroDesignItem')
  if (tap) await player.tap(tap)
  await painted(player)
}

async function details(player: Player, game: RunningGame, tap?: string): Promise<void> {
  // The details button is the last tap of the voting way, so what is left here is to wait for the
  // window it opens.
  await vote(player, game, 'heroVoteWin/details')
  await player.sees('heroVotingInfoWin/play')
  if (tap) await player.tap(tap)
  await painted(player)
}

/** Where players design gods, and vote for them. */
export const workshopStops: Stop[] = [
  { name: 'workshop_hub', visit: hub },
  { name: 'workshop_hub_phone', phone: true, visit: hub },
  { name: 'workshop_votes', visit: (player, game) => hub(player, game, 'workShopWin/tab_3') },
  { name: 'workshop_permission', visit: (player, game) => hub(player, game, 'workShopWin/tab_4') },
  { name: 'workshop_hero', visit: (player, game) => hub(player, game, 'workShopWin/card_1') },
  { name: 'workshop_attributes', visit: design },
  { name: 'workshop_attributes_phone', phone: true, visit: design },
  { name: 'workshop_option', visit: skill },
  { name: 'vote', visit: vote },
  { name: 'vote_phone', phone: true, visit: vote },
  { name: 'vote_details', visit: details },
  { name: 'vote_details_phone', phone: true, visit: details },
  { name: 'vote_score', visit: (player, game) => details(player, game, 'heroVotingInfoWin/vote') },
  { name: 'vote_trial', visit: (player, game) => details(player, game, 'heroVotingInfoWin/play') },
]
