/*
 * Walks through what a player does with spirits: looking at them, raising and reshaping them,
 * recruiting new ones and sending them out. The ways build on each other: a short one enters the
 * lobby, has the console hand out what is needed and opens a window directly, and longer ones call
 * it and tap on. Spirits and items are granted after the lobby is reached and before the step that
 * uses them.
 */
import { seeDrawn } from '#test/browser/checks/draws'
import { newPhone } from '#test/browser/checks/login'
import type { Player } from '#test/browser/Player'
import type { RunningGame } from '#test/browser/runningGame'
import { lobbyOf, painted } from '#test/browser/visits'
import type { Stop } from './stops'

/** Spirits of all rarities, and what they need. */
function equip({ server }: RunningGame): void {
  // The pair '1 62' becomes the console line 'spirit 1 62'. Stops below tap as far as spirit_8, so
  // with a shorter list that tap may find nothing.
  for (const spirit of ['1 62', '2 8', '3 41', '3 12', '5 50', '6 33', '7 25', '8 17', '9 9']) {
    server.console(`spirit ${spirit}`)
  }
}

/**
 * Goes to the window by its path instead of by the buttons of the lobby. Further numbers are
 * passed on as they are, like the spirit's own number for the info window.
 */
async function open(player: Player, name: string, ...args: number[]): Promise<void> {
  await player.opens(`adventure/prefabs/herospirit/${name}`, ...args)
  await painted(player)
}

async function hall(player: Player, game: RunningGame): Promise<void> {
  await lobbyOf(player, newPhone('137'))
  equip(game)
  await open(player, 'heroSpiritMainWin')
}

async function detail(player: Player, game: RunningGame, card = 0): Promise<void> {
  await hall(player, game)
  await player.tap(`spirit_${card}`)
  await player.sees('heroSpiritDetailWin')
  await painted(player)
}

async function recruit(player: Player, game: RunningGame, button?: string): Promise<void> {
  await lobbyOf(player, newPhone('137'))
  game.server.console('grant 10039 20')
  await player.tap('getItem/ok')
  await open(player, 'heroSpiritRecruitWin')
  // Without a button the recruit window itself is the view. With 'drawTen' the way goes on through
  // the draw to the window with the again button.
  if (!button) return
  await player.tap(`heroSpiritRecruitWin/${button}`)
  await seeDrawn(player, 'heroSpiritDrawcardWin/again')
  await painted(player)
}

async function harbour(player: Player, game: RunningGame, tap?: string): Promise<void> {
  await lobbyOf(player, newPhone('137'))
  equip(game)
  await open(player, 'expeditionWin')
  if (!tap) return
  await player.tap(tap)
  await painted(player)
}

async function sail(player: Player, game: RunningGame): Promise<void> {
  // The harbour is entered with the first expedition's button as its last tap, which brings up the
  // start window for the two taps here.
  await harbour(player, game, 'expedition_1/confirm')
  await player.tap('expeditionStartWin/auto')
  await player.tap('expeditionStartWin/start')
  await player.sees('expedition_1/speedUp')
  await painted(player)
}

async function treasury(player: Player, game: RunningGame): Promise<void> {
  await lobbyOf(player, newPhone('137'))
  equip(game)
  await open(player, 'treasuryWin')
  await player.tap('guard/heroSpiritHead')
  await player.tap('heads/head_0')
  await painted(player)
}

async function guard(player: Player, game: RunningGame): Promise<void> {
  await treasury(player, game)
  await player.tap('treasuryWin/confirm')
  await player.sees('treasuryWin/collect')
  await painted(player)
}

/** The player's spirits: what they are, how they grow, and where they go. */
export const spiritStops: Stop[] = [
  { name: 'spirits', visit: hall },
  { name: 'spirits_phone', phone: true, visit: hall },
  { name: 'spirit_detail', visit: (player, game) => detail(player, game) },
  { name: 'spirit_detail_phone', phone: true, visit: (player, game) => detail(player, game) },
  {
    name: 'spirit_story',
    async visit(player, game) {
      await detail(player, game)
      await player.tap('heroSpiritDetailWin/tab_1')
      await painted(player)
    },
  },
  {
    name: 'spirit_level_up',
    async visit(player, game) {
      await hall(player, game)
      // Granted with the hall already open; the window that shows the gift has to go before a
      // spirit is tapped.
      game.server.console('grant 10045 40')
      await player.tap('getItem/ok')
      await player.tap('spirit_3')
      await player.tap('heroSpiritDetailWin/item_10045')
      await player.tap('heroSpiritDetailWin/useAll')
      await player.sees('heroSpiritDetailWin/steps/content')
      await painted(player)
    },
  },
  {
    name: 'spirit_reshape_preview',
    async visit(player, game) {
      await detail(player, game)
      await player.tap('heroSpiritDetailWin/reshape')
      await player.sees('heroSpiritReshapeWin')
      await painted(player)
    },
  },
  {
    name: 'spirit_reshaped',
    async visit(player, game) {
      await hall(player, game)
      game.server.console('grant 10047 20')
      await player.tap('getItem/ok')
      await player.tap('spirit_8')
      await player.tap('heroSpiritDetailWin/useAll')
      await player.tap('confirmWin/ok')
      // The quality shown after the rebirth is the end of this stop, with no wait for a settled
      // picture after it.
      await player.sees('rebirth/quality')
    },
  },
  {
    name: 'spirit_disband',
    async visit(player, game) {
      await detail(player, game)
      await player.tap('heroSpiritDetailWin/disband')
      await player.sees('heroSpiritDisBanWin')
      await painted(player)
    },
  },
  { name: 'spirit_recruit', visit: (player, game) => recruit(player, game) },
  { name: 'spirit_recruit_phone', phone: true, visit: (player, game) => recruit(player, game) },
  {
    name: 'spirit_pool',
    async visit(player, game) {
      await recruit(player, game)
      await player.tap('heroSpiritRecruitWin/pool')
      const { x, y } = await player.sees('recruitCardWin/list/content')
      // Moves the mouse 300 to the left of the list's point at the same height: from x 900 to 600,
      // for example.
      await player.page.mouse.move(x - 300, y)
      await painted(player)
    },
  },
  {
    name: 'spirit_info',
    async visit(player, game) {
      await lobbyOf(player, newPhone('137'))
      game.server.console('spirit 1 62')
      // Takes the first player online, which is right as long as this visitor is the only one;
      // with nobody online the line throws.
      const { user_id } = game.server.game.online[0]!.state.user
      const { spirits } = game.server.game.player(user_id)!.state
      // Keys of an object are strings, hence the Number. Small integer keys come in ascending
      // order, so with them the last is the highest; with no spirit at all the window would be
      // handed NaN.
      await open(player, 'heroSpiritInfoWin', Number(Object.keys(spirits).at(-1)))
    },
  },
  { name: 'spirit_draw', visit: (player, game) => recruit(player, game, 'drawTen') },
  { name: 'spirit_draw_phone', phone: true, visit: (player, game) => recruit(player, game, 'drawTen') },
  { name: 'expedition', visit: (player, game) => harbour(player, game) },
  { name: 'expedition_phone', phone: true, visit: sail },
  { name: 'expedition_start', visit: (player, game) => harbour(player, game, 'expedition_3/confirm') },
  {
    name: 'expedition_speed',
    async visit(player, game) {
      await sail(player, game)
      await player.tap('expedition_1/speedUp')
      await player.sees('expeditionSpeedupWin')
      await painted(player)
    },
  },
  { name: 'treasury_spirits', visit: treasury },
  { name: 'treasury', visit: guard },
  { name: 'treasury_phone', phone: true, visit: guard },
  {
    name: 'treasury_intro',
    async visit(player, game) {
      await treasury(player, game)
      await player.tap('treasuryWin/intro')
      await player.sees('treasuryIntroWin')
      await painted(player)
    },
  },
]
