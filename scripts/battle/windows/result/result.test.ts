/*
 * Runs the result window, the window of the best player, the level bar and the camp row in a test
 * world and checks what they show. Most tests start the widgets, then a battle, then set the
 * player's data, and only then build a layout under the scene root and call show. Rewards reach
 * the result window in two ways: they lie in UserDataMgr before show, or they are stored later and
 * announced with NOTIFY_GAMERESULT_DATA. Both ways are covered, so a change to one should be
 * checked against the other.
 */
import { expect, test, vi } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { hex, Opacity, scenes } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gamedef } from '#schema/messages'
import { startBattle } from '#test/battles/battle'
import { startWidgets } from '#test/widgets'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { createCampNode } from './createCampNode'
import { GameResultWin } from './GameResultWin'
import gameResult from './gameResult.layout'
import { levelSegments } from './levelBar'
import { MvpWin } from './MvpWin'
import mvpWin from './mvpWin.layout'

const startOf = (level: number) => UserConfMgr.getExpByLevel(level)
/**
 * Makes the notice from two totals of experience; the change and the level reached are derived, so
 * they cannot contradict each other.
 */
const gain = (from: number, to: number) =>
  new cmsg.CNotifyUpdateExp({ total_exp: to, change_exp: to - from, level: UserConfMgr.getLevelByExp(to) })

test('the bar runs through each level that was gained', async () => {
  await startWidgets()
  // Lengths come from the level table, so the expected segments stay right when its numbers
  // change.
  const span = (level: number) => startOf(level + 1) - startOf(level)
  // A gain inside one level gives one segment, whose ends count from the start of that level and
  // not from zero experience.
  const within = levelSegments(gain(startOf(5) + 1, startOf(5) + 4))
  expect(within).toEqual([{ level: 5, from: 1, to: 4, total: span(5) }])
  // Landing exactly on a threshold fills level 5 and adds an empty segment for level 6, so the bar
  // ends at the start of the new level.
  const exactly = levelSegments(gain(startOf(5) + 1, startOf(6)))
  expect(exactly).toEqual([
    { level: 5, from: 1, to: span(5), total: span(5) },
    { level: 6, from: 0, to: 0, total: span(6) },
  ])
  // From the start of level 5 to 2 points into level 8, each level touched gets its own segment,
  // in rising order.
  expect(levelSegments(gain(startOf(5), startOf(8) + 2)).map(({ level }) => level)).toEqual([5, 6, 7, 8])
})

test.each([
  [2, 'hero_transparent/2'],
  [0, 'hero_transparent/61'],
])(
  'with the god %i the result shows %s: before the choice it is the one whose head the player wears',
  async (hero_id, god) => {
    await startWidgets()
    await startBattle({ heroId: 0 })
    // Head item 900061 has to lead to picture 61 when hero_id is 0; with hero_id 2 it must have no
    // influence.
    const user_info = { user_id: 7, avatar_data: { head_item_id: 900061 } }
    vi.spyOn(TableDataMgr.instance, 'getTableUserInfo').mockReturnValue(
      new cmsg.CNotifyTableInfo.TableUser({ user_info }),
    )
    const window = scenes.root.addChild(gameResult()).need(GameResultWin)
    // The spy has to be in place before show, which is what starts the loading.
    const load = vi.spyOn(window.heroImg, 'load')
    window.show(new cmsg.CNotifyGameOver.Result({ user_id: 7, result: 1, hero_id }))
    // Comparing the whole list of calls also proves that no other picture was loaded first.
    expect(load.mock.calls.map(([picture]) => picture)).toEqual([god])
  },
)

test('whoever won with a designed god sees its values, not those of the god it looks like', async () => {
  await startWidgets()
  await startBattle()
  // Changes the live role of the battle and returns that same object. Three different numbers are
  // used, so labels that were mixed up would fail the test.
  const role = Object.assign(BattleMgr.selfRole!, { hero_id: 3, maxHp: 21, atkBase: 4, speedBase: 9 })
  const { hpLabel, attLabel, speedLabel } = createCampNode(role).getDeep(HeroItemComp)!
  expect([hpLabel.num, attLabel.num, speedLabel.num]).toEqual([21, 4, 9])
})

test('rewards stand by the bonus that brought them, and the close lets the messages go', async () => {
  const world = await startWidgets()
  await startBattle()
  UserDataMgr.guideData.isFinishAll = true
  // Messages are being held back while the window is open; the last check expects that closing
  // ends this.
  WebSocketMgr.instance.isCaching = true
  const window = scenes.root.addChild(gameResult()).need(GameResultWin)
  window.show(new cmsg.CNotifyGameOver.Result({ user_id: 7, result: 1 }))
  // Entry 0 of each detail is the base and the others are bonuses, so experience shows as 200 and
  // 30 + 10 = 40. JavaScript lists whole-number keys in ascending order, so writing gold entry 1
  // before 0 does not by itself put it first.
  UserDataMgr.instance.lastGameResultReward = new cmsg.CNotifyUserPersonalGameReward({
    exp_detail: { 0: { exp: 200 }, 1: { exp: 30 }, 2: { exp: 10 } },
    gold_detail: { 1: { gold: 60 }, 0: { gold: 600 } },
    item_detail: { 2: { items: [{ Id: 10017, Count: 1 }] } },
  })
  // The window is already open, so this event is what makes it take up the stored reward.
  GameCore.emit(GameCore.NOTIFY_GAMERESULT_DATA)
  const cells = window.rewardContainer.children.map(cell => cell.need(ItemComp))
  // Both gold entries appear as item 100099 and differ only in the bonus type; experience gets no
  // cell.
  expect(cells.map(({ itemId, addDetailType }) => [itemId, addDetailType])).toEqual([
    [100099, 0],
    [100099, 1],
    [10017, 2],
  ])
  expect([window.baseExpValue.text, window.addExpValue.text]).toEqual(['200', '40'])
  window.onClose()
  // Gives the close two steps to finish before its effects are checked. The battle itself must
  // still exist afterwards.
  world.steps(2)
  expect([WebSocketMgr.instance.isCaching, BattleMgr.instance !== null]).toEqual([false, true])
})

test('what a battle brought falls into its place, one after another', async () => {
  const world = await startWidgets()
  await startBattle()
  UserDataMgr.guideData.isFinishAll = true
  const items = [10017, 10012].map(Id => ({ Id, Count: 1 }))
  // Stored before show and never announced, so show itself has to find the reward.
  UserDataMgr.instance.lastGameResultReward = new cmsg.CNotifyUserPersonalGameReward({ item_detail: { 0: { items } } })
  const window = scenes.root.addChild(gameResult()).need(GameResultWin)
  window.show(new cmsg.CNotifyGameOver.Result({ user_id: 7, result: 1 }))
  // A cell counts as arrived once it is fully opaque.
  const seen = () => window.rewardContainer.children.map(cell => cell.need(Opacity).value === 255)
  const before = seen()
  // After 8 steps the first cell must be done and the second not yet; after 16 both are. Changing
  // the pace of the animation can break these numbers.
  world.steps(8)
  const between = seen()
  world.steps(8)
  expect([before, between, seen()]).toEqual([
    [false, false],
    [true, false],
    [true, true],
  ])
})

test.each([
  [1, '天梯 +1'],
  [-1, '天梯 -1'],
])('a battle that moves the ladder by %i shows "%s"', async (ladder_stars, text) => {
  await startWidgets()
  await startBattle()
  UserDataMgr.guideData.isFinishAll = true
  const window = scenes.root.addChild(gameResult()).need(GameResultWin)
  window.show(new cmsg.CNotifyGameOver.Result({ user_id: 7, result: 1 }))
  // Before the reward is known the ladder line stays hidden, since there is no change to tell.
  expect(window.stars.active).toBe(false)
  UserDataMgr.instance.lastGameResultReward = new cmsg.CNotifyUserPersonalGameReward({ ladder_stars })
  GameCore.emit(GameCore.NOTIFY_GAMERESULT_DATA)
  expect([window.stars.active, window.starsLabel.text]).toEqual([true, text])
})

// The first two runs have the same counts and differ only in the result, so a defeat at two losses
// ends the run. The third shows that eleven wins end it even after a victory.
test.each([
  { win_count: 3, lose_count: 2, result: 1, goesOn: true },
  { win_count: 3, lose_count: 2, result: 2, goesOn: false },
  { win_count: 11, lose_count: 0, result: 1, goesOn: false },
])('an arena run with $win_count wins and $lose_count losses goes on: $goesOn', async ({ result, goesOn, ...run }) => {
  await startWidgets()
  await startBattle({ mode: 4 })
  UserDataMgr.guideData.isFinishAll = true
  // The rest of the case holds just the two counts, because result and goesOn were taken out
  // above.
  UserDataMgr.arenaData.updateArenaBasedata(new gamedef.ArenaBaseData({ arena_type: 1, ...run }))
  const window = scenes.root.addChild(gameResult()).need(GameResultWin)
  window.show(new cmsg.CNotifyGameOver.Result({ user_id: 7, result }))
  expect(window.btnAgain.active).toBe(goesOn)
})

test('after the last battle of a day in the tournament no other is offered', async () => {
  await startWidgets()
  await startBattle({ mode: 12 })
  UserDataMgr.guideData.isFinishAll = true
  // Each count of tickets gets a new window, so the button cannot keep its state from the round
  // before. With 2 another battle is offered, with 1 none.
  const offers = [2, 1].map(battle_ticket => {
    UserDataMgr.competitionData.update(new gamedef.CompetitionData({ id: 1, battle_ticket }))
    const window = scenes.root.addChild(gameResult()).need(GameResultWin)
    window.show(new cmsg.CNotifyGameOver.Result({ user_id: 7, result: 1 }))
    return window.btnAgain.active
  })
  expect(offers).toEqual([true, false])
})

test('after a battle of stones nobody is advised about attacks and defences', async () => {
  await startWidgets()
  await startBattle({ mode: 1 })
  const window = scenes.root.addChild(gameResult()).need(GameResultWin)
  // Fixed values spread from 0 to 0.99 pick hints from the start, the middle and the end of the
  // choice, without leaving the test to luck.
  const hints = [0, 0.3, 0.6, 0.99].map(chance => {
    vi.spyOn(Math, 'random').mockReturnValue(chance)
    window.show(new cmsg.CNotifyGameOver.Result({ user_id: 7, result: 1 }))
    return window.hint.text
  })
  expect(hints.join()).not.toMatch(/【|连击|属性|undefined/)
  expect(hints).not.toContain('')
})

test('the lesson that ends the tutorial still shows what it gives', async () => {
  await startWidgets()
  await startBattle()
  UserDataMgr.guideData.isFinishAll = true
  const window = scenes.root.addChild(gameResult()).need(GameResultWin)
  // There is no result message here; the items come directly as the fourth argument and must still
  // become cells.
  window.show(null, null, 1, [{ Id: 100101, Count: 200 }])
  expect(window.rewardContainer.children.map(cell => cell.need(ItemComp).itemId)).toEqual([100101])
})

test('the best player shows the title that he wears, if any', async () => {
  await startWidgets()
  await startBattle()
  const window = scenes.root.addChild(mvpWin()).need(MvpWin)
  // This is the player's shared data, so changing title_id on it before show is enough for the
  // window to see it.
  const own = GameCore.myUserData.baseInfo!
  // One window is shown twice, so the second round also checks that the title of the first does
  // not stay.
  const titles = [900501, 0].map(title_id => {
    own.title_id = title_id
    window.show(new cmsg.CNotifyGameOver.Result({ seat_id: 1 }), 3)
    return window.titleIcon.picture
  })
  expect(titles).toEqual(['base/title/900501', ''])
})

test('of another best player only the name is shown, also when he has left the table', async () => {
  await startWidgets()
  await startBattle()
  const user_info = { user_id: 8, nickname: '北境来客', gender: 2 }
  // The other player is entered only in the battle's own list, under his user id, which is where
  // the window has to find him once the table no longer knows him.
  BattleMgr.userBattleInfo.set(8, new cmsg.CNotifyTableInfo.TableUser({ user_info }))
  const window = scenes.root.addChild(mvpWin()).need(MvpWin)
  window.show(new cmsg.CNotifyGameOver.Result({ seat_id: 2 }), 3)
  const { userHeadComp, levelLabel, rankImg, titleIcon, nickName } = window
  expect([userHeadComp, levelLabel, rankImg, titleIcon].some(({ node }) => node.active)).toBe(false)
  // Gender 2 gives the name the colour that GameStyles keeps as color_gender_2.
  expect([nickName.text, nickName.color]).toEqual(['北境来客', hex('#ff53ac')])
})

test('the second half of a double tap on the window before does not begin another battle', async () => {
  const world = await startWidgets()
  await startBattle()
  UserDataMgr.guideData.isFinishAll = true
  const window = scenes.root.addChild(gameResult()).need(GameResultWin)
  window.show(new cmsg.CNotifyGameOver.Result({ user_id: 7, result: 1 }))
  // At 0.1 after show the tap must do nothing; 0.5 later, at 0.6, the same tap works. The window's
  // delay has to lie between the two.
  world.advance(0.1)
  world.tap(window.btnAgain)
  expect([window.alive, GameCore.autoMatch]).toEqual([true, false])
  world.advance(0.5)
  world.tap(window.btnAgain)
  expect(GameCore.autoMatch).toBe(true)
  // The flag is static and would otherwise carry over into later tests.
  GameCore.autoMatch = false
})
