/*
 * Plays battle effects on a started table and checks what stands on the layer and on the hero
 * while time is advanced by hand. `table` gives each test a fresh `GameAnimateMgr` on the table's
 * card layer; effects are recognised by the path of their skeleton. Many of the tests end by
 * checking that nothing stays behind or that a callback came exactly as often as it should.
 */
import { expect, test, vi } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { BallisticAnimateType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { assets, type Node, Skeleton, scenes } from '#engine'
import { gameconf } from '#schema/messages'
import { startTable } from '#test/battles/scenes'
import { NumLabel } from '#ui/controls/labels/NumLabel'
import { GameAnimateMgr } from './GameAnimateMgr'

const { DTPhysical, DTSpell } = gameconf.DamageType

async function table() {
  const { world } = await startTable(3)
  const layer = BattleMgr.cardMoveNode!
  const hero = scenes.root.find('heroEnemy')!
  // The hero's origin in the layer's space, against which the heights of the numbers are measured.
  const middle = layer.pointFrom(hero, 0, 0)
  // Looks only at direct children of the layer, in their order, so `.at(-1)` is the newest one.
  const played = (path: string) =>
    layer.children.flatMap(node => node.get(Skeleton) ?? []).filter(skeleton => skeleton.path === path)
  return { world, layer, hero, middle, played, animate: new GameAnimateMgr(layer) }
}

// The cuts go round in threes, 2, 3, 1 and again 2. Of these blows only the one of 6 gets the big
// number.
test('quick blows stack their numbers, and each cuts another way', async () => {
  const { world, hero, middle, played, animate } = await table()
  const ways: string[] = []
  const numbers: Node[] = []
  for (const damage of [5, 6, 3, 1]) {
    animate.playHurt(hero, -damage, DTPhysical)
    ways.push(played('battle/card_hit/hit_wl').at(-1)!.playing)
    numbers.push(played('battle/animate/hit_num/hit_number').at(-1)!.node)
    // Checked after the third blow, while all three numbers are still there: they stand 50 apart,
    // at -90, -40 and 10, and not in the order of the blows.
    if (numbers.length === 3) {
      world.advance(0.12)
      expect(numbers.map(({ y }) => Math.round(y - middle.y))).toEqual([-40, 10, -90])
    }
  }
  expect(ways).toEqual(['2', '3', '1', '2'])
  expect(numbers.map(node => node.need(Skeleton).playing)).toEqual(['animation', 'big', 'animation', 'animation'])
  expect(numbers[1]!.getDeep(NumLabel)!.num).toBe(-6)
})

// Lightning takes the seal from one following hurt only: the first shows just its number, the
// second has its seal again.
test('nothing covers lightning that strikes, only the number stands before it; other magic has its seal', async () => {
  const { hero, played, animate } = await table()
  const seals = () => played('battle/card_hit/hit_mf').length
  animate.playLightning(hero)
  animate.playHurt(hero, -3, DTSpell)
  expect([seals(), played('battle/animate/hit_num/hit_number').length]).toEqual([0, 1])
  animate.playHurt(hero, -3, DTSpell)
  expect(seals()).toBe(1)
})

// Blows every 0.05 s overlap, so each starts while the picture is still displaced by the one
// before. The place to return to must not be taken from such a moment.
test('blows in quick succession do not move a hero from his place', async () => {
  const { world, hero, animate } = await table()
  const picture = hero.find('body')!
  const { x, y } = picture.toWorld(0, 0)
  for (let i = 0; i < 5; i++) {
    animate.playHurt(hero, -1, DTPhysical)
    world.advance(0.05)
  }
  // The window may change at the same time.
  hero.x += 100
  world.advance(1)
  const after = picture.toWorld(0, 0)
  // The shift of 100 is in the parent's space and is scaled to compare it in world space. Only
  // this shift may remain.
  expect([Math.round(after.x - x), Math.round(after.y - y)]).toEqual([Math.round(100 * hero.parent!.scale), 0])
})

// The second blow falls while the table still shakes from the first; the board must nevertheless
// come back to where it stood before both.
test('heavy blows shake the table and leave it in its place, unless its player wants peace', async () => {
  const { world, layer, hero, animate } = await table()
  const board = layer.parent!
  const { x, y } = board
  const isShaken = () => {
    animate.playHurt(hero, -8, DTPhysical)
    world.advance(0.05)
    return board.y !== y
  }
  expect([isShaken(), isShaken()]).toEqual([true, true])
  world.advance(1)
  expect([board.x, board.y]).toEqual([x, y])
  // From here on the setting forbids the movement, and the same blow leaves the board still.
  vi.spyOn(GameCore, 'disableHeroAnimate', 'get').mockReturnValue(true)
  expect(isShaken()).toBe(false)
})

test.each([
  ['none', 0, 0],
  ['line', BallisticAnimateType.Common, 0.8],
  ['magic ball', BallisticAnimateType.Magic, 0.5],
  ['fire ball', BallisticAnimateType.FireBall, 0.5],
])('a shot reports its arrival once: %s', async (_, type, seconds) => {
  const { world, animate, layer } = await table()
  const arrived = vi.fn()
  animate.playBallistic(type, { x: -100, y: 0 }, { x: 300, y: 0 }, arrived)
  // The two steps enclose the expected moment: for 0.5 s nothing at 0.4 s, but an arrival by 0.6
  // s. Type 0 has to report without any time passing.
  if (seconds) {
    world.advance(seconds - 0.1)
    expect(arrived).not.toHaveBeenCalled()
    world.advance(0.2)
  }
  expect(arrived).toHaveBeenCalledTimes(1)
  world.advance(3)
  // Three seconds later the impact is gone from the layer, too, and has not reported a second
  // time.
  expect([arrived.mock.calls.length, layer.children.length]).toEqual([1, 0])
})

test('a weapon that is taken off while it still flies to its owner leaves nothing on him', async () => {
  const { world, hero, animate, layer } = await table()
  const before = hero.children.length
  const equip = () => animate.playUseCard(15, hero, [], { x: 0, y: 0 })
  equip()
  // At 0.6 s the card is still on its way, so taking the weapon off has to cancel what would
  // appear on landing.
  world.advance(0.6)
  animate.handleWeaponEquip(hero, 15, true)
  world.advance(1)
  expect([hero.children.length, layer.children.length]).toEqual([before, 0])
  // The cancelling must not outlast that one flight: put on again, the weapon leaves exactly one
  // node on the hero.
  equip()
  world.advance(1)
  expect(hero.children.length).toBe(before + 1)
})

// The lines stand 70 apart, and both go away by themselves.
test('what a hero does at once stands on him, one line above the other', async () => {
  const { world, hero, animate } = await table()
  hero.height = 300
  const before = hero.children.length
  animate.playBuildCard(hero, 5, 'first')
  animate.playBuildCard(hero, 5, 'second')
  expect(hero.children.slice(before).map(({ x, y }) => [x, y])).toEqual([
    [0, -115],
    [0, -45],
  ])
  world.advance(5)
  expect(hero.children.length).toBe(before)
})

// Both figures carry the same number 7, so the second replaces the first, and one removal by that
// number clears the mark.
test('an avenger bears one mark, that of the side for which he fights now', async () => {
  const { hero, animate } = await table()
  const before = hero.children.length
  for (const figure of [2, 4]) animate.playRevengeFigure(figure, hero, 7)
  const marks = hero.children.slice(before).map(node => node.need(Skeleton).path)
  expect(marks).toEqual(['battle/revenge/revengeeffect_4/revengeeffect_4'])
  animate.removeRevengeFigure(7)
  expect(hero.children.length).toBe(before)
})

// Without a prefab nothing could report an end, so the callback has to come synchronously.
test('a boss without an entrance does not keep the battle waiting', async () => {
  const { animate } = await table()
  vi.spyOn(assets, 'prefab').mockReturnValue(null)
  const entered = vi.fn()
  animate.playBossBorn(1, entered)
  expect(entered).toHaveBeenCalledTimes(1)
})

// Neither the blow that was running at `clear` nor one started afterwards may call back.
test('what still plays when the battle ends has no consequences', async () => {
  const { world, hero, animate } = await table()
  const done = vi.fn()
  animate.playHurt(hero, -3, DTPhysical, done)
  animate.clear()
  world.advance(3)
  animate.playHurt(hero, -3, DTPhysical, done)
  expect(done).not.toHaveBeenCalled()
})
