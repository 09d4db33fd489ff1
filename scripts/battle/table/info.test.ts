/*
 * Runs BattleInfo and its views in a seated battle and checks what a player would see. Record
 * tests write lines through `info` and read them back from the rows of the list, under the tab of
 * a seat or under tab 0 for all. Banner tests advance the world's clock by fractions of a second
 * to look just before and just after a callback or a fade. The rest set state on a role, call the
 * matching update and read the labels. BattleMgr, GameCore and TableDataMgr are shared, so some
 * tests put back what they changed.
 */
import { expect, test, vi } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { scenes } from '#engine'
import { gameconf, logicmsg } from '#schema/messages'
import { startSeats } from '#test/battles/seats'
import { battleInfo } from './info/battleInfo.pieces'
import { RecordHeroComp } from './record/RecordHeroComp'
import { RecordWordsComp } from './record/RecordWordsComp'

async function startInfo(options?: Parameters<typeof startSeats>[0]) {
  const table = await startSeats(options)
  const info = battleInfo({ explains: true })
  scenes.root.addChild(info.node)
  const { recordView } = info
  return {
    ...table,
    info,
    rows: () => recordView.ctrl.items.map(row => row.need(RecordWordsComp).data!.desc),
    // Tabs are found by the seat they show and not by their order; tab 0 stands for all.
    tab: (seat: number) =>
      recordView.tabContainer.children.find(node => node.need(RecordHeroComp).viewSeatId === seat)!,
    open(on = true) {
      recordView.active = on
      table.world.advance(0.3)
    },
  }
}

const numbered = (count: number, from = 0) => Array.from({ length: count }, (_, i) => `line ${from + i}`)

test('a line stands under all and under both of its seats', async () => {
  const { info, open, rows, tab, world } = await startInfo({ seats: 3 })
  info.addRecordUpdateHp(2, 3, 'two to three')
  info.addRecordUpdateHp(3, 3, 'three to itself')
  // An empty text must leave no row: it is missing from all three lists below.
  info.addRecord(2, '')
  open()
  const shown = [0, 2, 3].map(seat => {
    world.tap(tab(seat))
    return rows()
  })
  // The first line concerns 2 and 3 and so shows under both; the second has 3 as source and as
  // target and still shows once.
  expect(shown).toEqual([['two to three', 'three to itself'], ['two to three'], ['two to three', 'three to itself']])
})

test('who leaves the table keeps his lines under his seat', async () => {
  const { info, open, rows, tab, world } = await startInfo({ seats: 3 })
  info.addRecord(2, 'two')
  info.addRecord(3, 'three')
  open()
  BattleMgr.deleteRole(3)
  // Opening it again lets the view refresh with role 3 gone, which is when a tab without a role
  // could lose its lines or its head.
  open()
  world.tap(tab(3))
  expect([rows(), tab(3).need(RecordHeroComp).headImg.node.active]).toEqual([['three'], true])
})

test('in the next battle of a series the chosen seat shows the lines of who has it now', async () => {
  const { info, open, role, rows, tab, world } = await startInfo()
  info.addRecord(1, 'one')
  info.addRecord(2, 'two')
  open()
  // The two roles swap seats while tab 2 stays chosen, so after the event it has to show the lines
  // of role 1.
  world.tap(tab(2))
  ;[role(1).fixedViewSeat, role(2).fixedViewSeat] = [2, 1]
  BattleMgr.emit('NOTIFY_SETHEROFinished')
  expect(rows()).toEqual(['one'])
})

test('lines that came while it was closed are added in batches; the seats wait for them', async () => {
  const { info, open, rows, tab, world } = await startInfo()
  const refuse = vi.spyOn(GameCore, 'addActionInfo').mockImplementation(() => {})
  open()
  open(false)
  for (const line of numbered(45)) info.addRecord(2, line)
  // Set directly, since `open` would also advance 0.3 seconds and the single batches could not be
  // counted.
  info.recordView.active = true
  const counts = [0, 1, 2].map(() => {
    world.steps(1)
    return rows().length
  })
  tab(2).emit('touch-end')
  // Each step adds up to 20 rows: 20, 40, then the last 5. All 45 lines belong to seat 2, so the
  // row count would be the same after a switch; the one call of `addActionInfo` is what proves
  // that the tab refused.
  expect([counts, refuse.mock.calls.length, info.recordView.ctrl.items.length]).toEqual([[20, 40, 45], 1, 45])
})

test('the oldest of more than 500 lines is forgotten everywhere', async () => {
  const { info, open, rows, tab, world } = await startInfo()
  open()
  for (const line of numbered(501)) info.addRecord(2, line)
  expect([rows().length, rows()[0], rows().at(-1)]).toEqual([500, 'line 1', 'line 500'])
  world.tap(tab(2))
  expect([rows().length, rows()[0]]).toEqual([500, 'line 1'])
})

test('the list follows the newest line until the player looks back', async () => {
  const { info, open, tab, world } = await startInfo()
  const { scrollView } = info.recordView.ctrl
  open()
  for (const line of numbered(60)) info.addRecord(2, line)
  world.steps(2)
  expect(scrollView.offset.y).toBe(scrollView.max.y)
  world.tap(tab(2))
  expect(scrollView.offset.y, 'also of another seat').toBe(scrollView.max.y)
  // Any place above the end will do; from there a new line must not move the view.
  scrollView.scrollTo({ y: 0.5 })
  const { y } = scrollView.offset
  info.addRecord(2, 'new')
  world.steps(2)
  expect(scrollView.offset.y).toBe(y)
})

test('the begin of a turn stands between dashes, fewer for longer names', async () => {
  const { info, role, open, rows } = await startInfo()
  const add = (name: string) => {
    vi.spyOn(role(2), 'heroNameDesc', 'get').mockReturnValue(name)
    info.addRecordPhaseBegin(role(2))
  }
  add('abcd')
  add('a'.repeat(18))
  open()
  // Counts the dashes on one side, just before the closing colour tag. Off native devices a name
  // and its dashes share 18 characters: 'abcd' leaves 18 - 4 = 14, and 18 letters leave none.
  expect(rows().map(row => row.match(/-*(?=<\/color>$)/)![0].length)).toEqual([14, 0])
})

test('banners call back when they have gone, and at once while a battle is told again', async () => {
  const { info, world } = await startInfo()
  const done = vi.fn()
  info.playPKResult(2, done)
  expect([info.duelResult.picture, info.duelResult.node.y]).toEqual(['battle/ui/pk_2', -174])
  // `done` is due after the hold plus 0.3 seconds of sliding. It is still out at 0.9 and has come
  // by 1.05, so the hold lies between 0.6 and 0.75 seconds.
  world.advance(0.9)
  expect(done).not.toHaveBeenCalled()
  world.advance(0.15)
  expect([done.mock.calls.length, info.duelResult.node.active]).toEqual([1, false])
  TableDataMgr.gameIsReconnect = true
  info.playGameStart(done)
  info.addRecord(2, 'told again')
  // Put back before the check, so that a failure here doesn't leave the later tests in replay.
  TableDataMgr.gameIsReconnect = false
  expect(done).toHaveBeenCalledTimes(2)
})

test('a banner that makes room goes with its light, and does not take the next one along', async () => {
  const { info, world } = await startInfo()
  const lights = () => info.node.children.filter(({ name }) => name === 'light').length
  info.playPhaseInfo('the enemy')
  world.advance(0.3)
  info.endPhaseInfo()
  // Half of the 0.1 second fade has passed when the next banner starts on the same node.
  // `slidePast` has to stop that fade, or its end would switch the new banner off.
  world.advance(0.05)
  info.playPhaseInfo('the player', undefined, true)
  world.advance(0.4)
  // One light, not two: the new banner destroys the light of the old one before it adds its own.
  expect([info.phaseInfo.active, lights()]).toEqual([true, 1])
  info.endPhaseInfo()
  world.advance(0.2)
  expect([info.phaseInfo.active, lights()]).toEqual([false, 0])
})

test('every game of a series is announced before it starts', async () => {
  const { info, world } = await startInfo()
  vi.spyOn(TableDataMgr, 'isBest1V1', 'get').mockReturnValue(true)
  BattleMgr.currentBest1v1BattleSeq = 2
  const done = vi.fn()
  info.playGameStart(done)
  // Two banners run one after the other, the game's number and then the start. At 1.6 seconds the
  // second has not ended yet; by 3.2 both have, and `done` has come once.
  world.advance(1.6)
  expect(done).not.toHaveBeenCalled()
  world.advance(1.6)
  expect(done).toHaveBeenCalledTimes(1)
  BattleMgr.currentBest1v1BattleSeq = 0
})

test('the combo counts up, each step once', async () => {
  const { info, world } = await startInfo()
  const { DRTWin } = gameconf.DuelResultType
  // A count below 1 returns early, so the box stays hidden.
  info.showComboInfo(0, DRTWin)
  expect(info.comboInfo.node.active).toBe(false)
  info.showComboInfo(2, DRTWin)
  world.advance(0.3)
  info.showComboInfo(2, DRTWin)
  // The box shrinks from scale 2 to 1 as it fades in. A repeated count with the same result is
  // ignored, so the scale is still 1; a restart would put it back to 2.
  expect(info.comboInfo.node.scale).toBe(1)
  info.clearComboInfo()
  info.showComboInfo(2, DRTWin)
  // Clearing resets the remembered count and result, so the same 2 counts as new and the box
  // starts at scale 2 again.
  expect(info.comboInfo.node.scale).toBe(2)
})

// The flames grow with the number of cards; when sealed, even 6 cards show none and the title
// changes.
test.each([
  [3, false, 'animation', '进攻成功'],
  [4, false, 'animation2', '进攻成功'],
  [6, false, 'animation3', '进攻成功'],
  [6, true, '', '进攻失败'],
])('a combo of %i cards, sealed: %s', async (cards, isSealed, flames, title) => {
  const { info, self } = await startInfo()
  vi.spyOn(self, 'hasFengjin', 'get').mockReturnValue(isSealed)
  self.comboData = new logicmsg.RoleComboData({ is_open: true, cards: Array(cards).fill(1) })
  info.updateComboView()
  const { comboComp, attriComp } = info.attriView!
  expect([comboComp.lb_prompt.text, comboComp.comboSpine.node.active && comboComp.comboSpine.animationName]).toEqual([
    title,
    flames || false,
  ])
  expect([comboComp.isOpen, attriComp.isOpen]).toEqual([true, false])
  info.attriView!.clickCombo()
  info.updateComboView()
  // Once the player has closed the combo, a further update with the same data must not open it
  // again.
  expect(comboComp.isOpen).toBe(false)
})

test('who may go on with any number reads so', async () => {
  const { info, self } = await startInfo()
  const reads = (no_limit: boolean) => {
    self.comboData = new logicmsg.RoleComboData({ is_open: true, no_limit })
    info.updateComboView()
    return info.attriView!.comboComp.lb_desc.text
  }
  expect([reads(false), reads(true)]).toEqual([words_ch.combo_enable_desc, words_ch.combo_enable_desc_nolimit])
})

test('skills are listed with the uses that are left; new players are told where to close the list', async () => {
  const { info, role, world } = await startInfo()
  const { heroSpellView: view } = info
  const [spell] = role(2).spellIds
  role(2).setSpellUseData(
    spell!,
    new logicmsg.CNotifyUpdateSpellData({ max_used_times_in_game: 3, used_times_in_game: 1 }),
  )
  // A low level makes the player count as new, which brings up the hint with its countdown.
  GameCore.myUserData.baseInfo!.level = 7
  info.updateHeroSpellViewVisible(true)
  expect([view.spellDescText.plain.includes('(还剩2次)'), view.settingPromptLabel.text]).toEqual([
    true,
    '可在设置中关闭提示面板(10秒)',
  ])
  // Nine ticks take the countdown from 10 to 1, and the tenth ends it. After that, closing and
  // opening the list must not bring the hint back.
  for (let i = 0; i < 9; i++) GameCore.emit(GameCore.SECOND_TICK)
  expect(view.settingPromptLabel.text).toContain('(1秒)')
  GameCore.emit(GameCore.SECOND_TICK)
  info.updateHeroSpellViewVisible(false)
  info.updateHeroSpellViewVisible(true)
  expect(view.settingPromptLabel.node.active).toBe(false)
  world.tap(view.arrowNode)
  world.advance(0.4)
  // Folded, the list has moved up from 450 by its own height less 10 units.
  expect(view.node.y).toBe(450 + view.spellBgTransform.height - 10)
})

test('an open list of skills follows the uses that are spent, and stays folded', async () => {
  const { info, role, world } = await startInfo()
  const { heroSpellView: view } = info
  const [spell] = role(2).spellIds
  const use = (used_times_in_game: number) =>
    role(2).setSpellUseData(
      spell!,
      new logicmsg.CNotifyUpdateSpellData({ max_used_times_in_game: 3, used_times_in_game }),
    )
  info.updateHeroSpellViewVisible(true)
  view.clickSwitch()
  world.advance(0.4)
  use(1)
  world.steps(1)
  // The text must follow the spent use (3 - 1 = 2 left) while the height stays above 450, so a
  // refresh doesn't unfold the list.
  expect([view.spellDescText.plain.includes('(还剩2次)'), view.node.y > 450]).toEqual([true, true])
})

test('the damage of the round shows itself until there is none', async () => {
  const { info, self } = await startInfo()
  self.damagePerRound = 5
  info.updateDamageView()
  expect(info.damageView!.node.active).toBe(true)
  self.damagePerRound = 0
  // `updateDamageView` switches the node on before it updates the view, so hiding at 0 has to come
  // from the view's own update.
  info.updateDamageView()
  expect(info.damageView!.node.active).toBe(false)
})
