/*
 * Checks what a seat shows when its role changes. The tests set up seats with `startSeats`, then
 * write to the role, call the card or send a buff, and read the node tree, if need be after moving
 * the world's time on. `playing` turns running effects into comparable strings, and `askForSeat`
 * makes the battle wait for a choice. Where `started` is compared, it is emptied just before the
 * change in question.
 */
import { expect, test, vi } from 'vitest'
import type { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { Label, Mesh, type Node, Skeleton, Sprite } from '#engine'
import { cmsg, logicmsg } from '#schema/messages'
import { modes } from '#test/battles/battle'
import { startSeats } from '#test/battles/seats'
import { NumLabel } from '#ui/controls/labels/NumLabel'
import { HeroTips } from '#ui/tips/HeroTips'
import { WinMgr } from '#ui/windows/WinMgr'

const { REMOVE } = logicmsg.CNotifyRoleBuffEffect.UpdateType

/** The effects that are to be seen in a tree, as "name state". */
function playing(node: Node): string[] {
  const own = node.get(Skeleton)
  const name = own?.path.split('/').at(-1)
  // Effects below an inactive child do not count, even if they run; the given node itself is not
  // checked for that.
  const below = node.children.filter(({ active }) => active).flatMap(playing)
  return own?.playing ? [`${name} ${own.playing}`, ...below] : below
}

/** The running operation asks for a seat. */
function askForSeat(spellId = 0): void {
  // Only a few fields of a spell are filled in, hence the cast; the id decides which kind of mark
  // a seat gets.
  BattleMgr.instance!.lastOperateSpell = {
    id: spellId,
    roleFilter: { targetCntMin: 1, refusal: () => '' },
    clear() {},
  } as unknown as Spell
}

test('hit points leap when they rise, and the bar is red when few are left', async () => {
  const { role, card, world } = await startSeats()
  const { hpLabel, lifeBar } = card(2)
  const { fill } = lifeBar!
  const leaps = (hp: number) => {
    role(2).hp = hp
    // The scale is read 0.15 seconds after the change, in the middle of a leap; the 0.3 seconds
    // that follow let it end before the next call.
    world.advance(0.15)
    const leapt = hpLabel!.node.scale > 1.5
    world.advance(0.3)
    return leapt
  }
  expect([leaps(5), leaps(7), leaps(5)]).toEqual([false, true, false])
  expect([fill.picture, fill.share]).toEqual(['kit/bar_low', 5 / role(2).maxHp])
  // With 5 points left of 50 the share is 0.1. The step is needed because the bar is measured in
  // `update`, not when the number is set.
  role(2).maxHp = 50
  world.steps(1)
  expect(fill.share).toBe(0.1)
})

// Each row holds the strength before and after, then what must start. Leaving 0 brings no
// `playShuxing`; `awakes` comes with 0 to 5 and with 9 to 10, but not with 10 to 12, where the
// threshold was already passed.
test.each([
  ['rises from nothing', [0, 3], []],
  ['rises from nothing to five', [0, 5], ['awakes']],
  ['falls', [3, 2], ['playShuxing']],
  ['passes ten', [9, 10], ['playShuxing', 'awakes']],
  ['stays above ten', [10, 12], ['playShuxing']],
])('strength that %s', async (_, [before, after], expected) => {
  const { role, card, started, world } = await startSeats()
  role(2).mainStat = 0
  role(2).strength = before!
  // Setting the first value may start effects of its own. They get three seconds to end, so that
  // only those of the second change are compared.
  world.advance(3)
  started.length = 0
  role(2).strength = after!
  const awakes = playing(card(2).node).includes('mainstat_trgger_0 animation')
  expect([...started, ...(awakes ? ['awakes'] : [])]).toEqual(expected)
})

test.each(['heal', 'strike', 'rise', 'born'] as const)(
  'a hero who was just hit stands straight after "%s"',
  async next => {
    const { card, world } = await startSeats()
    card(2).play('heavy')
    // The blow is broken off after 0.1 seconds, while the body may still be moved and turned; the
    // next gesture has to bring it back.
    world.advance(0.1)
    card(2).play(next)
    world.advance(1)
    expect(card(2).node.find('body')).toMatchObject({ x: 0, y: 0, angle: 0, scaleX: 1, scaleY: 1 })
  },
)

test('a hero who is not seen yet is painted for his full size, and nothing hangs in the air where he will be', async () => {
  const { card, world } = await startSeats()
  const parts = ['body', 'marks'].map(name => card(2).node.find(name)!)
  card(2).play('born')
  // The first steps are checked one by one: the width must be 0 from the start, while the height
  // stays 1.
  for (const _ of [0, 1, 2]) {
    world.steps(1)
    for (const { scaleX, scaleY } of parts) expect([scaleX, scaleY]).toEqual([0, 1])
  }
  // The hit breaks off the birth, which must not leave the hero without width.
  card(2).play('hit')
  world.advance(1)
  for (const { scaleX, scaleY } of parts) expect([scaleX, scaleY]).toEqual([1, 1])
})

test('who reads of a hero or his cards reads what is so by now', async () => {
  const { role, card, world } = await startSeats()
  card(2).toolTip = HeroTips
  const numbers = () => world.need('HeroTips/strength').find('digits')!.need(NumLabel).num
  // The highest hit points are set too, because `showTips` shows nothing while they are 0.
  Object.assign(role(2), { strength: 5, pubCardCount: 1, maxHp: 20 })
  world.hover(card(2).node)
  role(2).strength = 8
  // The pointer does not move again, so the open tip must take up the new number by itself.
  world.steps(2)
  expect(numbers()).toBe(8)
  world.hover(card(2).cardCountArea!.node)
  const before = world.texts('CommonTips')
  role(2).pubCardCount = 4
  world.steps(2)
  expect(world.texts('CommonTips')).not.toEqual(before)
})

test('another hero in the seat begins with his own numbers', async () => {
  const { role, card, started } = await startSeats()
  role(2).strength = 9
  // The strength of 9 belonged to the hero before; the label must fall back to the default of hero
  // 2.
  role(2).hero_id = 2
  expect(card(2).strengthLabel!.num).toBe(HeroDataMgr.getHeroStengthDefault(2))
  started.length = 0
  // The first strength that comes for a new hero is where he begins, not a change, so nothing may
  // start, though the label showed another number until now.
  role(2).strength = 4
  expect(started).toEqual([])
})

// The columns are whether the seat may be chosen, whether it is chosen, the spell that asks, and
// the mark expected; `undefined` stands for no mark.
test.each([
  ['may be chosen', true, false, 0, 'xzmb enable'],
  ['is chosen', true, true, 0, 'xzmb selected'],
  ['may be attacked', true, false, SpellIds.JINGONG_SCENE, 'jgmb enable'],
  ['is no target', false, false, 0, undefined],
])('a seat that %s', async (_, activate, selected, spell, mark) => {
  const { role, card, world } = await startSeats()
  askForSeat(spell)
  role(2).activate = activate
  role(2).setSelected(selected)
  card(2).updateActiveAndSelect()
  expect(playing(card(2).node).find(effect => /xzmb|jgmb/.test(effect))).toBe(mark)
  // The picture does not have its final colour at once. A seat that may not be chosen ends at
  // 0x646464, which is 100 of 255 in each channel.
  world.advance(0.3)
  expect(card(2).img.node.need(Sprite).color).toBe(activate ? 0xffffff : 0x646464)
})

test('a seat shines like its border, though its player has left the room', async () => {
  const { role, card } = await startSeats()
  role(2).game_borderid = 800008
  // The border id is read from the role: 800008 gives the effect `active_800008`.
  role(2).isActioning = true
  expect(playing(card(2).node)).toContain('acting active_800008')
})

test('the name of who plays stands on his seat, and not on the own one, unless that is watched', async () => {
  const user = (user_id: number, nickname: string) => ({ user_info: { user_id, nickname } })
  const { role, card } = await startSeats()
  TableDataMgr.instance.tableInfo = new cmsg.CNotifyTableInfo({ user_info: [user(7, '我'), user(8, '小明')] })
  const names = () =>
    [1, 2].map(seat => {
      // `init` runs again for each reading, since it is what writes the player's name. A hidden
      // label gives false in place of its text.
      card(seat).init(role(seat).heroData!)
      const { node, text } = card(seat).nicknameLabel!
      return node.shown && text
    })
  expect(names()).toEqual([false, '小明'])
  // From here on the viewer only watches, and is no judge, so seat 1 counts as a watched seat and
  // bears its name too.
  vi.spyOn(TableDataMgr, 'isSpectator', 'get').mockReturnValue(true)
  vi.spyOn(TableDataMgr, 'selfIsJudge', 'get').mockReturnValue(false)
  expect(names()).toEqual(['我', '小明'])
})

test('a monster on the way does not bear the name of the one whose place it takes', async () => {
  const { role, card } = await startSeats({ mode: 9, heroId: 100005 })
  // User 8 has a name at this table, so the label stays hidden because of the monster and not for
  // want of a name.
  const user_info = [{ user_info: { user_id: 8, nickname: '魍魉' } }]
  TableDataMgr.instance.tableInfo = new cmsg.CNotifyTableInfo({ game_mode: 9, user_info })
  card(2).init(role(2).heroData!)
  expect(card(2).nicknameLabel!.node.shown).toBe(false)
})

test('a friend who may be chosen does not glow like an enemy', async () => {
  const { role, card } = await startSeats({ mode: modes.twoAgainstTwo, seats: 4 })
  askForSeat(SpellIds.JINGONG_SCENE)
  // Both seats answer the same attack: seat 2 is the friend of seat 1, and seat 3 is an enemy.
  const lights = [2, 3].map(seat => {
    role(seat).activate = true
    card(seat).updateActiveAndSelect()
    return playing(card(seat).node).find(effect => /mb /.test(effect))
  })
  expect(lights).toEqual(['yfmb enable', 'jgmb enable'])
})

test('a tap chooses a seat that is asked for, and else tells about it', async () => {
  const { role, card, world } = await startSeats()
  const tell = vi.spyOn(WinMgr, 'showBattleinfoNatvie').mockImplementation(() => {})
  world.tap(card(2).node)
  // Nothing is asked for, so the tap opens the information about role 2 and his hero 1.
  expect(tell).toHaveBeenCalledWith(2, 1)
  askForSeat()
  world.tap(card(2).node)
  // A seat is asked for, but this one may not be chosen: the tap neither selects it nor opens the
  // information.
  expect(role(2).selected).toBe(false)
  role(2).activate = true
  world.tap(card(2).node)
  // The count of 1 is from the very first tap; the tap that chooses must not open anything.
  expect([role(2).selected, tell.mock.calls.length]).toEqual([true, 1])
})

test.each([
  ['two against two', modes.twoAgainstTwo],
  ['identities', modes.identity],
  ['hidden forces', modes.boss],
  ['an adventure', 9],
])('in %s a tap on the mark of a seat chooses the seat that is asked for', async (_, mode) => {
  // With hidden forces the hero starts as 0, because the force marks are there only as long as he
  // is unknown.
  const { role, card, world } = await startSeats({ mode, seats: 4, heroId: mode === modes.boss ? 0 : 1 })
  if (mode === 9) card(2).showTeamFigure()
  askForSeat()
  role(2).activate = true
  world.tap(card(2).node.find('forceFilter') ?? card(2).figureNode!)
  expect(role(2).selected).toBe(true)
})

test('of two shields the total one is seen, and the other one when it breaks', async () => {
  const { card, buff, world } = await startSeats()
  const shield = (buff_id: number, stack: number) => buff(buff_id, { id: buff_id, role_id: 2, stack })
  const domes = () => playing(card(2).node).filter(effect => effect.startsWith('shield'))
  shield(SpellIds.BUFF_SHIELPHYCS, 2)
  shield(SpellIds.BUFF_SHIELDALL, 3)
  expect(domes()).toEqual(['shield_total born'])
  world.advance(1)
  shield(SpellIds.BUFF_SHIELPHYCS, 1)
  // The physical shield drops from 2 to 1 behind the total one, so no hit is seen.
  expect(domes()).toEqual(['shield_total idle'])
  shield(SpellIds.BUFF_SHIELDALL, 2)
  expect(domes()).toEqual(['shield_total hit'])
  buff(SpellIds.BUFF_SHIELDALL, { id: SpellIds.BUFF_SHIELDALL, role_id: 2, type: REMOVE })
  // The total shield needs time to break before the physical one appears, with the 1 point it has
  // left.
  world.advance(2)
  expect(domes()).toEqual(['shield_physical idle'])
  expect(world.texts().includes('1')).toBe(true)
})

test('shields of one kind count together, and what one leaves stays', async () => {
  const { card, buff, world } = await startSeats()
  const shield = (id: number, more = {}) => buff(SpellIds.BUFF_SHIELDALL, { id, role_id: 2, ...more })
  // Gives the texts on display that equal the shield's count, so a count which is there but not
  // displayed gives an empty list.
  const points = () => world.texts().filter(text => text === card(2).shieldNode!.find('count')?.getDeep(Label)?.text)
  shield(1, { stack: 3 })
  shield(2, { stack: 1 })
  expect(points()).toContain('4')
  // Of 3 + 1 points 3 are left. Two seconds would be enough for a break, so an idle dome shows
  // that none has begun.
  shield(2, { type: REMOVE })
  world.advance(2)
  expect([points().includes('3'), playing(card(2).node).includes('shield_total idle')]).toEqual([true, true])
})

test('a fallen hero cracks, breaks and leaves a grey picture', async () => {
  const { role, card, world } = await startSeats()
  const { img, splitNode, defeatedNode } = card(2)
  role(2).isDead = true
  expect(playing(card(2).node)).toContain('broken animation')
  // After 1.1 seconds the picture has given way to its pieces; half a second later these are gone
  // and it is back in grey.
  world.advance(1.1)
  expect(splitNode!.children.filter(piece => piece.get(Mesh)).length).toBeGreaterThan(20)
  expect(img.node.active).toBe(false)
  world.advance(0.5)
  expect([splitNode!.children.length, img.node.need(Sprite).grey, defeatedNode!.active]).toEqual([0, true, true])
  role(2).isDead = false
  expect([img.node.need(Sprite).grey, defeatedNode!.active]).toEqual([false, false])
})

test('who is revived in time does not break', async () => {
  const { role, card, world } = await startSeats()
  const { x, y } = card(2).img.node
  role(2).isDead = true
  world.advance(0.5)
  role(2).isDead = false
  // This goes past the moment at which the picture would have broken, and leaves time for the
  // shake to give the picture its old place back.
  world.advance(1)
  const { node } = card(2).img
  expect([node.active, node.x, node.y, card(2).splitNode!.children.length]).toEqual([true, x, y, 0])
})

test('a battle that is told again shows the fallen without their fall', async () => {
  const { role, card } = await startSeats()
  // The flag is on only while the death is set, so the card has to decide at that moment whether
  // the fall is shown.
  TableDataMgr.gameIsReconnect = true
  role(2).isDead = true
  TableDataMgr.gameIsReconnect = false
  expect(card(2).defeatedNode!.active).toBe(true)
  expect(playing(card(2).node)).not.toContain('broken animation')
})

test('a hidden enemy shows what he lost; his forces are guessed until he is known', async () => {
  const { role, card } = await startSeats({ mode: modes.boss, seats: 3, heroId: 0 })
  const marks = () => card(2).node.find('forceFilter')
  role(2).isFaceDown = true
  role(2).hpLost = 3
  expect([card(2).hpBg!.active, !!marks()]).toEqual([false, true])
  // Once the hero is known, the force marks go and the usual hit points return in place of those
  // lost.
  role(2).hero_id = 1
  role(2).hpLost = 0
  expect([card(2).hpBg!.active, marks(), card(2).node.find('lostHp')]).toEqual([true, null, null])
})

test('teammates look at each other’s cards as long as both live', async () => {
  const { role, card, world } = await startSeats({ mode: modes.twoAgainstTwo, seats: 4 })
  const open = vi.spyOn(WinMgr, 'showWin').mockReturnValue(null)
  const button = card(2).node.find('lookAtHand')!
  // Seat 3 belongs to an enemy, so it has no way to his hand.
  expect(card(3).node.find('lookAtHand')).toBeNull()
  world.tap(button)
  world.tap(card(2).cardCountArea!.node)
  // The button and the count of cards open the same window for role 2, hence two equal calls.
  expect(open.mock.calls).toEqual([1, 2].map(() => [WinMgr.HANDCARDINFOWIN, WinMgr.None, 2]))
  role(2).isDead = true
  expect(button.active).toBe(false)
})
