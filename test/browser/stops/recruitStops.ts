/*
 * Shows the recruit window, the cards each pool holds, the rates and the results of a draw. A
 * visit opens a pool, draws from it if it has to, and then leaves the cards closed or has them all
 * turned. The pool ids are shared by every route, and the gold pool needs a route of its own
 * because its draws end in another window.
 */
import { turnAll } from '#test/browser/checks/draws'
import type { Player } from '#test/browser/Player'
import { lobby, painted } from '#test/browser/visits'
import type { Stop } from './stops'

/**
 * These numbers go into tab paths as they are: cards leads to recruitWin/pool_3.
 */
const [gods, cards, gold] = [1, 3, 5]

async function pool(player: Player, id = gods): Promise<void> {
  await lobby(player)
  await player.tap('trade/recruit')
  await player.sees('recruitWin')
  // The window opens on the gods pool, so only the other two are tapped.
  if (id !== gods) await player.tap(`recruitWin/pool_${id}`)
  await painted(player)
}

async function draw(player: Player, id = gods, button = 'drawTen'): Promise<void> {
  await pool(player, id)
  await player.tap(`recruitWin/${button}`)
  // Fits the gods and cards pools, whose draws open drawcardWin. The button defaults to ten cards;
  // draw_single passes drawOne.
  await player.sees('drawcardWin/all')
  await painted(player)
}

/**
 * Returns a visit rather than making one, so it can stand directly in the list below. holds(gold,
 * 2) taps recruitWin/pool_5, then the pool button, then recruitCardWin/tab_2. The check against
 * undefined means that even a tab 0 would be tapped.
 */
const holds = (id: number, tab?: number) => async (player: Player) => {
  await pool(player, id)
  await player.tap('recruitWin/pool')
  if (tab !== undefined) await player.tap(`recruitCardWin/tab_${tab}`)
  await painted(player)
}

/** Where heroes, build cards and more are drawn. */
export const recruitStops: Stop[] = [
  { name: 'recruit', visit: player => pool(player) },
  { name: 'recruit_phone', phone: true, visit: player => pool(player) },
  { name: 'recruit_cards', visit: player => pool(player, cards) },
  { name: 'recruit_gold', visit: player => pool(player, gold) },
  { name: 'recruit_pool', visit: holds(gods) },
  { name: 'recruit_pool_cards', visit: holds(cards) },
  { name: 'recruit_pool_gold', visit: holds(gold, 2) },
  {
    name: 'recruit_rates',
    async visit(player) {
      await pool(player, gold)
      await player.tap('recruitWin/rates')
      await player.sees('recruitRateWin')
      await painted(player)
    },
  },
  {
    name: 'draw_closed',
    async visit(player) {
      await draw(player)
      // sees also returns where the slot is. The mouse only moves there without pressing, so the
      // card stays closed under the pointer.
      const { x, y } = await player.sees('drawcardWin/slot_3')
      await player.page.mouse.move(x, y)
    },
  },
  {
    name: 'draw_open',
    async visit(player) {
      await draw(player)
      // Needs the closed cards that draw leaves behind.
      await turnAll(player)
    },
  },
  {
    name: 'draw_open_phone',
    phone: true,
    async visit(player) {
      await draw(player)
      await turnAll(player)
    },
  },
  {
    name: 'draw_cards_open',
    async visit(player) {
      await draw(player, cards)
      await turnAll(player)
    },
  },
  { name: 'draw_single', visit: player => draw(player, gods, 'drawOne') },
  {
    name: 'draw_gold',
    async visit(player) {
      await pool(player, gold)
      await player.tap('recruitWin/drawTen')
      // The gold pool shows its result in drawcardItemWin, so draw, which waits for
      // drawcardWin/all, cannot be used here.
      await player.sees('drawcardItemWin/again')
      await painted(player)
    },
  },
]
