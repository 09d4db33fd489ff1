/*
 * Checks the collections of gods, first the lines alone and then whole windows in a started lobby.
 * The lobby tests choose which gods the player has, clear the open windows, and let time advance
 * after each step so that windows and animations can follow.
 */
import { expect, test } from 'vitest'
import { FunctionId } from '#common/GameEnum'
import { type Node, node } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { startLobby } from '#test/battles/scenes'
import { WinMgr } from '#ui/windows/WinMgr'
import { drawBookLines } from './bookLines'
import { HeroBookItem } from './HeroBookItem'
import { HeroSlideComp } from './HeroSlideComp'

test('complete collections are joined in the order in which they were completed', () => {
  const book = (x: number, time: number) => ({ node: node('book', { x }), time })
  const page = node('page')
  // By time the books stand at 100, 250 and 0, so the first line runs 150 to the right and the
  // second 250 back to the left, at 180 degrees.
  drawBookLines(page, [book(0, 300), book(100, 100), book(250, 200)])
  const ways = page.children.map(({ x, width, angle }) => [x, width, angle])
  // Each line goes in at index 0, so the children stand in the reverse order of the drawing.
  expect(ways.toReversed()).toEqual([
    [100, 150, 0],
    [250, 250, 180],
  ])
})

test('a complete collection shines again after a visit', async () => {
  const heros = [9, 61, 4].map(hero_id => ({ hero_id }))
  const { world } = await startLobby({ user: { level: 30, guide_step: 9999 }, heros })
  WinMgr.clear()
  WinMgr.showWin(WinMgr.HEROBOOKWIN, WinMgr.Hide)
  world.advance(0.5)
  const { icon } = world.need('heroBookWin/book_2').need(HeroBookItem)
  expect(icon.animationName).toBe('loop')
  // The tap starts the click animation and opens the other window; after the way back the same
  // icon has to idle again.
  world.tap('heroBookWin/book_2')
  world.advance(0.5)
  world.tap('heroBookInfoWin/close')
  world.advance(2)
  expect(icon.animationName).toBe('loop')
})

test('a lent god who stays completes a collection, and the lobby tells of its chest', async () => {
  // The expire_time makes the third god a lent one, with whom the collection does not yet count as
  // complete.
  const heros = [{ hero_id: 9 }, { hero_id: 61 }, { hero_id: 4, expire_time: 9e9 }]
  const { world, server } = await startLobby({
    user: { level: 30, guide_step: 9999 },
    heros,
    quests: [{ quest_id: 501 }],
  })
  WinMgr.clear()
  const dot = () => world.find(`function${FunctionId.PERFECT_CODEX}/warning`) !== null
  expect(dot()).toBe(false)
  // The same god now comes without an expire_time and so stays, and the dot has to appear without
  // a new start of the lobby.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEHEROCARD, { hero: [{ hero_id: 4 }] })
  expect(dot()).toBe(true)
})

test('the ring of a collection turns to the god that was tapped', async () => {
  const heros = [{ hero_id: 35 }, { hero_id: 62, expire_time: 9e9 }]
  const { world } = await startLobby({ user: { level: 30, guide_step: 9999 }, heros })
  WinMgr.clear()
  WinMgr.showWin(WinMgr.HEROBOOKINFOWIN, WinMgr.Hide, 1)
  world.advance(0.5)
  // Sorted from left to right, since the order of the children need not be that of their places.
  const heads = (): Node[] => world.need('heroBookInfoWin/heads').children.toSorted((a, b) => a.x - b.x)
  const chosen = () => world.need('heroBookInfoWin/heads').need(HeroSlideComp).selectHeroId
  expect([heads().length, chosen()]).toEqual([7, 62])
  // He is only lent.
  expect(world.find('heroBookInfoWin/composeView')).not.toBeNull()
  // Of seven heads index 3 is the middle one, so this tap is two places to its right; after the
  // turn that god lies at 0.
  world.tap(heads()[5]!)
  world.advance(0.5)
  expect([heads().length, chosen(), heads()[3]!.x]).toEqual([7, 35, 0])
  // Who has the god needs not make him.
  expect(world.find('heroBookInfoWin/composeView')).toBeNull()
})
