/*
 * Visits the adventure in two ways. The long way is a chain in which each helper calls the one
 * before it and goes one screen further: hub, lands, land map, spirit, party and zone. The short
 * way, setOut and fight, has the server start a stage directly, so battles need none of those
 * screens. Both enter with a new phone number made from 137, and stories that come up in between
 * have to be closed before the next tap can reach its target.
 */
import { enterByPhone, newPhone } from '#test/browser/checks/login'
import type { Player } from '#test/browser/Player'
import type { RunningGame } from '#test/browser/runningGame'
import { lobbyOf, understand } from '#test/browser/visits'
import type { Stop } from './stops'

/**
 * Stage numbers for the adventure command: gate gives "adventure 117 13,3,16". After a win, gate
 * goes on to another foe and lamp to a story.
 */
const [gate, lamp] = [117, 127]

/**
 * Skips hub and map: the command alone brings up the choice of heroes, for which up to 20 seconds
 * are allowed.
 */
async function setOut(player: Player, game: RunningGame, stage: number): Promise<void> {
  await lobbyOf(player, newPhone('137'))
  game.server.console(`adventure ${stage} 13,3,16`)
  await player.sees('selectHeroWin', 20_000)
}

async function fight(player: Player, game: RunningGame, stage: number): Promise<void> {
  await setOut(player, game, stage)
  await player.tap('selectHeroWin/confirm')
  await player.sees('heroSelf', 20_000)
  // The battle needs its opening seconds before understand can deal with what is explained on the
  // table.
  await player.page.waitForTimeout(5000)
  await understand(player)
}

/** The way of somebody for whom adventures are open. */
export async function hub(player: Player): Promise<void> {
  // Does not use the plain lobby helper, whose player gets a text about unlocking instead of the
  // adventure, as the prompt stop shows.
  await enterByPhone(player, newPhone('137'))
  await player.reaches('lobbyscene', 60_000)
  await player.page.waitForTimeout(1500)
  await player.tap('modes/adventure')
  await player.reaches('adventurescene', 60_000)
  await player.sees('adventureWin')
}

async function lands(player: Player): Promise<void> {
  await hub(player)
  await player.tap('adventureWin/go')
  await player.sees('landWin')
}

async function landMap(player: Player): Promise<void> {
  await lands(player)
  await player.tap('landItemContainer/landItem')
  await player.tap('landInfo/enter')
  await player.sees('landMapWin')
}

/** Past everything that is told. */
async function listen(player: Player): Promise<void> {
  // Looks once per round and returns at once when no story is open, so callers have to be sure
  // that the first one has appeared.
  while (await player.shows('storyWin/close')) {
    await player.tap('storyWin/close')
    // The closed story must be gone before the next look, or the same window would be tapped
    // twice. The half second after it gives a following story time to open.
    await player.misses('storyWin')
    await player.page.waitForTimeout(500)
  }
}

async function chooseSpirit(player: Player): Promise<void> {
  await landMap(player)
  await player.tap('landMapWin/gotoBtn')
  await player.tap('confirmWin/ok')
  // Without this wait listen could look too early, find nothing and leave the story lying over the
  // choice of spirit.
  await player.sees('storyWin')
  await listen(player)
  await player.sees('selectSpiritWin')
}

async function chooseParty(player: Player): Promise<void> {
  await chooseSpirit(player)
  await player.tap('selectSpiritWin/confirm')
  await player.sees('editHeroWin')
}

async function zone(player: Player): Promise<void> {
  await chooseParty(player)
  // The position of the button is taken once and clicked again and again, since the same button
  // fills place after place until the party sets out.
  const { x, y } = await player.sees('editHeroWin/saveBtn')
  // The next place is free once the server has answered; the last one sets out.
  while (!(await player.shows('mapZoneWin'))) {
    await player.page.mouse.click(x, y)
    await player.page.waitForTimeout(700)
  }
  // A story may follow the map with a short delay, and listen would miss it without this pause.
  await player.page.waitForTimeout(800)
  await listen(player)
}

/** Battles of the adventure and what is told after them. */
export const adventureStops: Stop[] = [
  { name: 'adventure_hub', visit: hub },
  { name: 'adventure_lands', visit: lands },
  {
    name: 'adventure_land_details',
    async visit(player) {
      await lands(player)
      // Stops one tap before landMap goes on into the land, so the details stay open.
      await player.tap('landItemContainer/landItem')
    },
  },
  { name: 'adventure_land_map', visit: landMap },
  { name: 'adventure_spirit', visit: chooseSpirit },
  { name: 'adventure_party', visit: chooseParty },
  { name: 'adventure_zone', visit: zone },
  {
    name: 'adventure_monsters',
    async visit(player) {
      await zone(player)
      await player.tap('stops/stop_112')
    },
  },
  {
    name: 'adventure_decks',
    async visit(player) {
      await zone(player)
      await player.tap('mapZoneWin/prepare')
    },
  },
  {
    name: 'adventure_progress',
    async visit(player) {
      await zone(player)
      await player.tap('mapZoneWin/progress')
    },
  },
  {
    name: 'adventure_supplies',
    async visit(player) {
      await zone(player)
      await player.tap('mapZoneWin/bag')
    },
  },
  { name: 'adventure_pick', visit: (player, game) => setOut(player, game, gate) },
  { name: 'adventure_battle', visit: (player, game) => fight(player, game, gate) },
  {
    // One foe follows the other.
    name: 'adventure_next',
    async visit(player, game) {
      await fight(player, game, gate)
      game.server.console('win')
      // The next foe needs the same five seconds as the first, and new explanations may come with
      // it.
      await player.page.waitForTimeout(5000)
      await understand(player)
    },
  },
  {
    name: 'adventure_story',
    async visit(player, game) {
      await fight(player, game, lamp)
      game.server.console('win')
      await player.sees('storyWin')
    },
  },
]
