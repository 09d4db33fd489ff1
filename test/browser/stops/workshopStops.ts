/*
 * Takes a player into the workshop, to design a god, to see one approved, and to vote on gods. The
 * ways form chains in which the later call the earlier: the lobby, the workshop, a window of it,
 * and a button in that window. The approval is brought about by writing into the server's own
 * state instead of tapping, in two steps between which the page is watched.
 */
import { FunctionId } from '#common/GameEnum'
import { gamedef } from '#schema/messages'
import { enterByPhone } from '#test/browser/checks/login'
import type { Player } from '#test/browser/Player'
import type { RunningGame } from '#test/browser/runningGame'
import { painted } from '#test/browser/visits'
import type { Stop } from './stops'

let designers = 0

/** Veterans may design from the start. */
async function lobby(player: Player): Promise<void> {
  await enterByPhone(player, `137${String(++designers).padStart(8, '1')}`)
  await player.reaches('lobbyscene')
  await player.page.waitForTimeout(1500)
}

/**
 * Kept apart from the lobby so that the server's state can be changed between the two, as the
 * approval does.
 */
async function workshopOf(player: Player): Promise<void> {
  await player.tap(`function${FunctionId.WORKSHOP}`)
  await player.reaches('workshopscene')
  await player.sees('workShopWin/card_0')
}

/**
 * The game goes unused, but it keeps the place of the second argument, so the function can itself
 * be a stop's visit. A visit is given just two arguments, and then nothing further is tapped.
 */
async function hub(player: Player, _game: RunningGame, tap?: string): Promise<void> {
  await lobby(player)
  await workshopOf(player)
  if (tap) await player.tap(tap)
  await painted(player)
}

/** The design window of the second god. */
async function design(player: Player, game: RunningGame): Promise<void> {
  await hub(player, game, 'workShopWin/card_1')
  await player.tap('heroDesignInfoWin/start')
  await player.tap('"确定"')
  await player.sees('heroDesignWin/btnNext')
  // Written in this order: attack 5, health 10, intellect 15. The numbers are texts because they
  // are written into the fields.
  for (const [name, number] of Object.entries({ 攻击: '5', 血量: '10', 智力: '15' })) {
    await player.write(`heroDesignWin/${name}/number`, number)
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

/** A skill whose action works only once, with another one behind it. */
async function refused(player: Player, game: RunningGame): Promise<void> {
  await design(player, game)
  await player.tap('heroDesignWin/btnNext')
  await player.write('heroDesignWin/nameBox', '影 火')
  await player.tap('heroDesignWin/row2/slot')
  for (const option of ['治疗', '设置生命值（仅限限定技）', '你']) await player.tap(`addEcaWin/"${option}"`)
  await player.tap('addEcaWin/confirm')
  await player.tap('heroDesignWin/addSpellNode')
  await player.tap('"技能一"')
  await painted(player)
}

/** The server approves a design while the player looks at his own. */
async function approved(player: Player, { server: { game } }: RunningGame): Promise<void> {
  await lobby(player)
  // The last player online is taken to be this visitor, who has just entered.
  const { state, id } = game.online.at(-1)!
  const { workshop } = game.store.world
  // The second stored design lends its hero and skills; with fewer than two the line throws.
  const { info, spells } = Object.values(workshop.designs)[1]!
  const { hero_base_data } = info
  const status = gamedef.UserWorkshopHeroDesignInfo.Status.STATUS_SUBMITTED
  state.designs.push(new gamedef.UserWorkshopHeroDesignInfo({ hero_base_data, spells, status }))
  // The workshop is entered with the submitted design already in the player's state, so its tab
  // has something to show.
  await workshopOf(player)
  await player.tap('workShopWin/tab_2')
  await player.sees('"系统审核中"')
  // Queued only after the page has shown the design under review, so the change happens before the
  // player's eyes. With the end of the wait set to the present moment, no waiting time is left.
  game.store.touch('workshop', 'waiting').push({ user_id: id, hero_id: hero_base_data!.hero_id, until: game.now })
  await player.sees('workShopWin/play')
  await player.page.waitForTimeout(1500)
}

async function vote(player: Player, game: RunningGame, tap?: string): Promise<void> {
  await hub(player, game, 'workShopWin/voteHall')
  await player.sees('heroVoteWin/heroDesignItem')
  if (tap) await player.tap(tap)
  await painted(player)
}

async function details(player: Player, game: RunningGame, tap?: string): Promise<void> {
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
  { name: 'workshop_refused', visit: refused },
  { name: 'workshop_approved', visit: approved },
  { name: 'workshop_approved_phone', phone: true, visit: approved },
  { name: 'vote', visit: vote },
  { name: 'vote_phone', phone: true, visit: vote },
  { name: 'vote_details', visit: details },
  { name: 'vote_details_phone', phone: true, visit: details },
  { name: 'vote_score', visit: (player, game) => details(player, game, 'heroVotingInfoWin/vote') },
  { name: 'vote_trial', visit: (player, game) => details(player, game, 'heroVotingInfoWin/play') },
]
