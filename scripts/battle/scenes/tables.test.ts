/*
 * Plays battles through on a simulated table and checks what the player sees and what is sent to
 * the server. The usual path is startGame with a mode and a number of seats, pickHeroes to get
 * past the choice of heroes, then world.advance to let time pass. `game` and its role `self` hold
 * the server's truth, while BattleMgr and the nodes under scenes.root hold the client's;
 * server.tell carries notices from one to the other. A test either moves the game itself, by
 * game.answer and game.interject, or tells single notices and looks at the client alone. comeBack
 * joins both ways: it tells the client again where `game` stands, so that the two can be compared.
 */
import { expect, test, vi } from 'vitest'
import { SelfEquipArea } from '#battle/hand/equip/SelfEquipArea'
import { OperateArea } from '#battle/hand/OperateArea'
import { TimeBar } from '#battle/hand/TimeBar'
import { sceneMethods } from '#battle/notices/sceneMethods'
import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import { seatNode } from '#battle/seats/seatOf'
import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import { messageHold } from '#battle/state/messageHold'
import { RoleData } from '#battle/state/roles/RoleData'
import { CardComp } from '#battle/table/card/CardComp'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { ZszbFigureType } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { app, EditBox, Label, type Node, RichText, Skeleton, Sprite, scenes, view } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { gameconf, logicmsg } from '#schema/messages'
import { resolveCard } from '#server/battle/rules/useCard'
import { replay } from '#server/battle/table/replay'
import { startTable } from '#test/battles/scenes'
import { player, startGame } from '#test/battles/tableGame'
import { boxOf, overlap } from '#test/phone/places'
import { idOf } from '#test/players/gameSocket'
import { NumLabel } from '#ui/controls/labels/NumLabel'
import { GuidePromptComp } from '#ui/guide/GuidePromptComp'
import { pressClose } from '#ui/windows/pressClose'
import { WinMgr } from '#ui/windows/WinMgr'
import { BattleSceneBase } from './BattleSceneBase'
import { BattleSceneMultiplayer } from './BattleSceneMultiplayer'
import { DuelGroup } from './duel/DuelGroup'
import { GameDebugTool } from './GameDebugTool'

const { GET_CARD, SET_HERO, NEW_ROLE } = logicmsg.CReqDebugCommand.CMDType

/**
 * Half of this is taken off the middle of the decided pairs to get their left edge, which the
 * played cards may not cross where duels are fought.
 */
const pairWidth = 200

const { ChatChannelTable } = gameconf.ChatChannelType

/**
 * Gives the middle of a seat in world coordinates, whose origin is the middle of the screen.
 * Rounding keeps fractions of the layout out of exact comparisons. The seat must be taken and its
 * node must exist, or this throws.
 */
const placeOf = (seat: number) => {
  const { x, y } = seatNode(BattleMgr.getRoleBySeat(seat)!.id)!.toWorld(0, 0)
  return { x: Math.round(x), y: Math.round(y) }
}

// No time passes between the two looks, so the 'painted' event alone must bring the card. The
// scene's name goes with the event, because it tells which scene has been painted.
test('cards that may be played are painted before, but after the table', async () => {
  await startGame(3, 2)
  const isAsked = () => scenes.root.find('card/78')?.shown ?? false
  const before = isAsked()
  app.emit('painted', scenes.name)
  expect([before, isAsked()]).toEqual([false, true])
})

test('whatever notices call at a table can be called by its name', async () => {
  await startGame(7, 4)
  const scene = scenes.root.getDeep(BattleSceneMultiplayer)!
  // Comparing the names that are left over, not a count, makes a failure print which method the
  // scene lacks.
  expect(Object.values(sceneMethods).filter(name => typeof scene[name] !== 'function')).toEqual([])
  scene.onNotifyGameRound(new logicmsg.CNotifyGameRound({ round: 9 }))
  expect(BattleMgr.gameRound).toBe(9)
})

test('two teams of two sit round the table in turn', async () => {
  const { pickHeroes, world } = await startGame(7, 4)
  pickHeroes()
  world.advance(0.2)
  const own = BattleMgr.selfRole!.seat
  // Seats count from 1, so the sum is done from 0 and shifted back. With own seat 3 the steps 1, 2
  // and 3 give seats 4, 1 and 2: the order of turns runs from the right over the top to the left.
  const [right, top, left] = [1, 2, 3].map(step => placeOf(((own - 1 + step) % 4) + 1))
  expect([right, top, left]).toEqual([
    { x: 686, y: 40 },
    { x: 0, y: 271 },
    { x: -686, y: 40 },
  ])
  expect(scenes.root.find('heroSelf')!.need(HeroCardComp).roleId).toBe(BattleMgr.selfRoleId)
})

test('eight players see everybody, each at his own place', async () => {
  const { pickHeroes, world } = await startGame(5, 8)
  pickHeroes()
  world.advance(5)
  const places = BattleMgr.roles.map(({ seat }) => placeOf(seat))
  // Places are turned into strings because a Set compares objects by identity and would count
  // eight equal places as eight.
  expect(new Set(places.map(({ x, y }) => `${x} ${y}`)).size).toBe(8)
  expect(BattleMgr.roles.every(({ id }) => seatNode(id)!.shown)).toBe(true)
})

test('on long phones the table and the cards in play lie amid the screen', async () => {
  const { pickHeroes, world } = await startGame(3, 2, { touch: true })
  pickHeroes()
  // The window changes after the heroes are chosen, so a table that already stands has to be laid
  // out anew for this 20:9 screen.
  view.fit(900, 405)
  world.advance(5)
  const middles = ['slab', 'stackCardArea', 'heroEnemy'].map(name => {
    const { left, right } = boxOf(scenes.root.find(name)!)
    // The sum of both edges is rounded before it is halved, which forgives a middle that is off by
    // less than a quarter of a unit: edges at -100 and 100.4 still give 0.
    return Math.round(left + right) / 2
  })
  expect(middles).toEqual([0, 0, 0])
})

test('no seat of eight lies under the camera of a phone, whichever way he holds it', async () => {
  const { pickHeroes, world } = await startGame(5, 8, { touch: true })
  pickHeroes()
  // The camera covers a strip on the left or the right depending on how the phone is turned, so 47
  // is kept free on both sides at once.
  view.fit(844, 390, { left: 47, right: 47, top: 0, bottom: 21 })
  world.advance(5)
  const seats = BattleMgr.roles.map(({ id }) => boxOf(seatNode(id)!))
  // World x runs from minus half the view's width to plus half of it, so the free part begins at
  // coveredLeft - width / 2 and ends at width / 2 - coveredRight.
  expect(Math.min(...seats.map(({ left }) => left))).toBeGreaterThan(view.coveredLeft - view.width / 2)
  expect(Math.max(...seats.map(({ right }) => right))).toBeLessThan(view.width / 2 - view.coveredRight)
  // A seat is compared just with those after it, so no pair is counted twice and none with itself.
  // Seats may touch, since an overlap of 0 passes.
  const meet = seats.flatMap((seat, i) => seats.slice(i + 1).filter(other => overlap(seat, other) > 0))
  expect(meet).toEqual([])
})

test.each([
  [5, 8],
  [9, 4],
])('in mode %i a window that gets narrower moves the seats together', async (mode, seats) => {
  const { pickHeroes, world } = await startGame(mode, seats, { width: 2000 })
  pickHeroes()
  world.advance(5)
  const places = () => BattleMgr.roles.map(({ seat }) => placeOf(seat))
  const wide = places()
  view.fit(1600, 900)
  // places() builds a new array at each call, so sorting this one leaves `wide` in the order of
  // the roles, as the last comparison needs it.
  const cards = places().sort((a, b) => a.x - b.x)
  const { width } = scenes.root.find('heroSelf')!
  expect(cards.filter(({ x }) => Math.abs(x) + width / 2 > view.width / 2)).toEqual([])
  // The upper half of the screen holds the row of the others. Seats at or below the middle are
  // left out, as they may share an x with one of the row.
  const others = cards.filter(({ y }) => y > 0)
  // After slice(1) the index i points at the left neighbour in the full list, so each seat must
  // stand at least one card's width to the right of the one before it.
  expect(others.slice(1).filter(({ x }, i) => x - others[i]!.x < width)).toEqual([])
  // Going back to the first width must give the first places again: a layout that moved seats from
  // where they last stood, not from the window's size, would drift.
  view.fit(2000, 900)
  expect(places()).toEqual(wide)
})

test.each([1, 7])('on a phone whose window changes, the table of mode %i is as if it had begun so', async mode => {
  // Begins a battle at the first size, then goes through all sizes, the first included, and
  // returns the boxes of four nodes. Hence the run with a single size passes through view.fit as
  // well, and the two runs differ just in the sizes between.
  const spread = async (...sizes: [width: number, height: number][]) => {
    const [width, height] = sizes[0]!
    // The table of mode 7 needs four players, that of mode 1 two.
    const { pickHeroes, world } = await startGame(mode, mode === 7 ? 4 : 2, { touch: true, width, height })
    pickHeroes()
    world.advance(5)
    scenes.root.get(BattleSceneBase)!.operateArea.isTrusteeShip = true
    for (const size of sizes) view.fit(...size)
    return ['stackCardArea', 'trusteeship', 'cardMove', 'heroSelf'].map(name => boxOf(scenes.root.find(name)!))
  }
  expect(await spread([1600, 900], [2000, 900], [1600, 1200])).toEqual(await spread([1600, 1200]))
})

test('a line goes to everybody who is meant but the one who acts', async () => {
  const { pickHeroes, world } = await startGame(5, 8)
  pickHeroes()
  world.advance(5)
  const scene = scenes.root.get(BattleSceneMultiplayer)!
  const line = vi.spyOn(scene.animate, 'playDirectLine')
  // The caster stands among his own targets below. A line to himself would start and end at the
  // same point, so he must be left out while the two others keep their order.
  const [caster, ...others] = BattleMgr.roleIds.slice(0, 3)
  scene.playDirectLine(
    caster!,
    [caster!, ...others].map(target_id => new logicmsg.TargetData({ target_id })),
  )
  const from = seatNode(caster!)!.toWorld(0, 0)
  expect(line.mock.calls).toEqual(others.map(id => [from, seatNode(id)!.toWorld(0, 0)]))
})

/** The line was lost: the server tells the battle again. */
function comeBack({
  game,
  self,
  server,
  world,
  happens = () => {},
}: Pick<Awaited<ReturnType<typeof startGame>>, 'game' | 'self' | 'server' | 'world'> & { happens?: () => void }): void {
  // The loading of scenes is mocked up to here. Coming back has to go through the real one, as the
  // table is loaded again and the notices must wait for it.
  vi.mocked(GameCore.loadScene).mockRestore()
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLEGAMEDATARECOVERSTART)
  // The replay must lie between the start and the finish notice, which tell the client that the
  // battle is being told again. Each message is sent under the id that belongs to its type; the
  // cast is there because the compiler cannot pair the two.
  replay(game, self, (type, message) => server.tell(idOf(type), message as never))
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLEGAMEDATARECOVERFINISHED)
  // Runs when everything has been told but before the world has moved on, the moment at which the
  // notices may still be waiting for their table.
  happens()
  world.advance(3)
}

test.each([1, 3])('who comes back to a battle of mode %i finds the round and his combo', async mode => {
  const { game, pickHeroes, self, server, world } = await startGame(mode, 2)
  pickHeroes()
  world.advance(8)
  const target = game.battle.roles.find(role => role !== self)!
  // The combo is set on the server's role without any notice, so the client can learn of it from
  // the replay alone.
  self.combo = { target, num: 5, cards: [1, 2, 3] }
  comeBack({ game, self, server, world })
  expect(world.find('gameInfo/round')?.need(NumLabel).num).toBe(game.battle.round)
  expect(world.find('battleInfo/combo')?.need(Sprite).picture).toBe('battle/ui/bg_combo_1')
  expect(world.find('mainAttributes/combo')).not.toBeNull()
})

test.each([
  ['draws no frame for seconds', () => vi.advanceTimersByTime(5000)],
  ['is put away', () => app.emit('hide')],
])('a battle that is told again waits for its table while the device %s', async (_, happens) => {
  const { game, pickHeroes, self, server, world } = await startGame(3, 2)
  pickHeroes()
  world.advance(8)
  comeBack({ game, self, server, world, happens })
  // The client's hit points are held against the server's, role by role and in the same order, so
  // a replay that was lost or cut short shows up here.
  expect(BattleMgr.roles.map(({ hp }) => hp)).toEqual(game.battle.roles.map(({ hp }) => hp))
})

test.each([
  [false, words_ch.reconnecting],
  [true, words_ch.loading],
])('who turns to another player to watch has lost no line: %s', async (watches, said) => {
  const { server, world } = await startGame(3, 2)
  // Naming the player himself as the spectator makes this client the one who watches. After that
  // the same recover notice means a change of the watched player, not a lost line.
  if (watches) server.tell(ProtoBufId.CMSG_CNOTIFYTABLESPECTATORENTER, { spectator: { user_id: player } })
  // With the mock in place no loading view would come up, and there would be no text to read.
  vi.mocked(GameCore.loadScene).mockRestore()
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLEGAMEDATARECOVERSTART)
  world.advance(1)
  expect(world.texts('loadingView').join()).toContain(said)
})

test('who only watches reads who bans, and when the gods are chosen', async () => {
  const { game, server, world } = await startGame(35, 2)
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLESPECTATORENTER, { spectator: { user_id: player } })
  const read: string[] = []
  for (let i = 0; i < 2; i++) {
    // Everybody who is waited for gives the answer the game itself would suggest, or null where no
    // question is open. The first round of answers leads to the second ban, the second round to
    // the choice of gods.
    for (const role of game.waiting) game.answer(role, game.ask?.idea(role) ?? null)
    world.advance(1)
    read.push(world.find('matchStartInfoWin/waiting')!.need(Label).text)
  }
  expect(read).toEqual([expect.stringContaining('（第2个，共2个）'), '第1局：等待双方选择神灵'])

  const user_data = [player, player + 1].map(user_id => ({ user_id }))
  // The first game goes to the second of the two players. The score is read in the order of
  // user_data, so the heading of game 2 says 0:1.
  const battle_data = [{ battle_seq: 1, win_user_id: player + 1, user_data }]
  server.tell(ProtoBufId.LOGICMSG_CNOTIFYBESTOFN1V1BATTLERESULT, { battle_data })
  server.tell(ProtoBufId.LOGICMSG_CNOTIFYBESTOFN1V1BATTLESTATE, { battle_seq: 2 })
  server.tell(ProtoBufId.LOGICMSG_CASKSELECTHERO, { role_id: BattleMgr.roleIds[0]! })
  expect(world.find('matchStartInfoWin/waiting')!.need(Label).text).toBe('第2局（0:1）：等待双方选择神灵')
  world.tap('close')
  // Closing this window leaves the table for somebody who watches, which shows in the last message
  // sent to the server.
  expect(server.sent.at(-1)!.name).toBe('CReqTableSpectateLeave')
})

test('among hidden identities, who only watches reads whether the kings choose or the others', async () => {
  const { game, self, server, world } = await startGame(34, 8)
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLESPECTATORENTER, { spectator: { user_id: player } })
  const read = () => world.find('matchStartInfoWin/waiting')!.need(Label).text
  // The kings choose before the rest, so the first role waited for is one of them, and being asked
  // makes the text speak of the kings.
  const king = game.waiting[0]!
  server.tell(ProtoBufId.LOGICMSG_CASKSELECTHERO, { role_id: king.id })
  world.advance(1)
  expect(read()).toBe('等待神王与魔王选择神灵')
  // Just those who are waited for now, the kings, give their answers; the text must then turn to
  // the other players.
  for (const role of game.waiting) game.answer(role, game.ask?.idea(role) ?? null)
  world.advance(1)
  expect([read(), self.battle.isOpen]).toEqual(['等待其他玩家选择神灵', false])
})

test('who watches reads who has won, however far he is behind', async () => {
  const { pickHeroes, server, world } = await startGame(3, 2)
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLESPECTATORENTER, { spectator: { user_id: player } })
  pickHeroes()
  world.advance(8)
  // From here the client may fall behind with its notices. The result has to be read all the same
  // within half a second, without waiting for the look to return.
  messageHold.lookAway()
  const { GRTWin, GRTLose } = gameconf.GameResultType
  const results = [GRTWin, GRTLose].map((result, i) => ({ seat_id: i + 1, user_id: player + i, result }))
  server.tell(ProtoBufId.CMSG_CNOTIFYGAMEOVER, { mode_id: 3, results })
  world.advance(0.5)
  expect(world.texts('battleInfo').join()).toContain('获胜')
})

test('a question that waited for an animation leaves only the time that the server still gives', async () => {
  const { pickHeroes, self, server, world } = await startGame(3, 2)
  pickHeroes()
  world.advance(8)
  // Holds the notices back, as a running animation does, until `release` is called. The question
  // told below arrives in the meantime and has to wait.
  const release = messageHold.takeUntimed()
  const { PLAY_CARD } = logicmsg.CNotifyPhaseWait.Type
  server.tell(ProtoBufId.LOGICMSG_CNOTIFYPHASEWAIT, { role_id: self.id, wait_time: 40, type: PLAY_CARD })
  // The server's 40 seconds run from the moment the question was told. After 30 of them 10 are
  // left, which the bar shows as 9 once a step has passed, just as a fresh 40 reads 39 in the next
  // test.
  vi.advanceTimersByTime(30_000)
  release()
  world.steps(1)
  expect(scenes.root.find('timebar')!.need(TimeBar).seconds!.text).toBe('9')
})

test('whoever reads a card amid his turn sees how long he has', async () => {
  const { pickHeroes, self, server, world } = await startGame(3, 2)
  pickHeroes()
  world.advance(8)
  const { PLAY_CARD } = logicmsg.CNotifyPhaseWait.Type
  server.tell(ProtoBufId.LOGICMSG_CNOTIFYPHASEWAIT, { role_id: self.id, wait_time: 40, type: PLAY_CARD })
  const clock = () => {
    world.steps(2)
    return world.texts('readingClock')
  }
  const before = clock()
  WinMgr.showWin(WinMgr.CARDINFO, WinMgr.None, { tmplId: 1 })
  const during = clock()
  WinMgr.clear()
  // The clock belongs to the open card window: there is none before it opens and none after it is
  // cleared, although the turn goes on all the time.
  expect([before, during, clock()]).toEqual([[], ['39'], []])
})

test.each([
  [3, 2],
  [5, 8],
])('in mode %i the mouse tells about a hero, and takes who only watches to his player', async (mode, seats) => {
  const { pickHeroes, server, world } = await startGame(mode, seats)
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLESPECTATORENTER, { spectator: { user_id: player } })
  pickHeroes()
  world.advance(8)
  const { id, userId } = BattleMgr.roles.find(({ isSelf }) => !isSelf)!
  world.hover(seatNode(id)!)
  expect(world.find('HeroTips')).not.toBeNull()
  world.tap('spectate')
  // The request names the user id of the player, not the role id by which his seat is found.
  expect(server.sent.at(-1)).toEqual({ name: 'CReqTableSpectateChangeUser', message: { dest_user_id: userId } })
})

test('what anybody says is read whole, and is gone after three seconds', async () => {
  const { pickHeroes, server, world } = await startGame(5, 8)
  pickHeroes()
  world.advance(5)
  // The user ids of the eight players follow on from the player's own, so one bubble is due at
  // each seat.
  for (let user_id = player; user_id < player + 8; user_id++) {
    const chat_message = { channel: ChatChannelTable, sender: { user_id }, msg: '一二三四五六七八九十'.repeat(3) }
    server.tell(ProtoBufId.CMSG_CNOTIFYCHATMESSAGE, { chat_message })
  }
  const bubbles = () => scenes.root.find('battleInfo')!.children.filter(({ name }) => name === 'chatBubbleView')
  // A bubble counts as hidden if its ground reaches past the left or right edge of the view, or if
  // the middle of that ground lies above the top.
  const hidden = bubbles().filter(bubble => {
    const ground = bubble.find('ground')!
    const { x } = bubble.toWorld(0, 0)
    return Math.abs(x) + ground.width / 2 > view.width / 2 || ground.toWorld(0, 0).y > view.height / 2
  })
  expect([bubbles().length, hidden.length]).toEqual([8, 0])
  // Just past the three seconds, so that a bubble which stays even a little longer is found.
  world.advance(3.1)
  expect(bubbles()).toEqual([])
})

test('duels have their place where everybody plays at once; explanations follow the setting', async () => {
  for (const [mode, hasDuels] of [
    [1, true],
    [3, false],
  ] as const) {
    const { pickHeroes, world } = await startGame(mode, 2)
    // Set before the heroes are chosen, so that the panel begins switched off whatever the round
    // before left in the settings.
    UserDataMgr.settingData.openMainAttriView = 0
    pickHeroes()
    // What the battle before still shows comes first.
    world.advance(3)
    const panel = scenes.root.find('mainAttributes')!
    expect([scenes.root.find('duelArea')!.active, panel.active]).toEqual([hasDuels, false])
    // What is played leaves the last pair in sight.
    const [played, pairs] = ['stackCardArea', 'decided'].map(name => scenes.root.find(name)!)
    // The played cards lie around x 0, so half their width is their right edge. It must end before
    // the left edge of the last pair where duels are fought; in the other mode the cards use that
    // room, and the comparison has to fail.
    expect(played!.width / 2 <= pairs!.x - pairWidth / 2).toBe(hasDuels)
    UserDataMgr.settingData.openMainAttriView = 1
    // The new value is followed by the event that announces changed settings, and the panel must
    // be there without any time passing.
    GameCore.emit(GameCore.UPDATE_SETTING)
    expect(panel.active).toBe(true)
  }
})

test('who switches the panel of skills off has neither it nor its button on the table', async () => {
  const { pickHeroes, world } = await startGame(3, 2)
  pickHeroes()
  world.advance(3)
  const shown = () => ['skillsButton', 'heroSpells'].map(name => scenes.root.find(name)!.shown)
  scenes.root.find('skillsButton')!.emit('click')
  expect(shown()).toEqual([true, true])
  UserDataMgr.settingData.openSpellView = 0
  expect(shown()).toEqual([false, false])
  UserDataMgr.settingData.openSpellView = 1
  // Switching the setting on again brings back the button alone. The panel that was open before
  // stays closed until the button is pressed.
  expect(shown()).toEqual([true, false])
})

test('the way back closes the record, and does not lead out of the battle', async () => {
  const { pickHeroes, world } = await startGame(3, 2)
  pickHeroes()
  world.advance(3)
  const isOpen = () => !!scenes.root.find('lines')?.shown
  scenes.root.find('buttons')!.find('record')!.emit('click')
  world.advance(0.5)
  expect(isOpen()).toBe(true)
  // The record is the topmost thing that can be closed, so the way back must be used up by it
  // before it can mean leaving the battle.
  pressClose()
  world.advance(0.5)
  expect(isOpen()).toBe(false)
})

test('the way back takes back the chosen card before it leads out of the battle', async () => {
  const { pickHeroes, world } = await startGame(3, 2)
  pickHeroes()
  world.advance(8)
  BattleMgr.startActive()
  // Past what is explained.
  do world.advance(0.5)
  while (pressClose())
  const hand = scenes.root.getDeep(OperateArea)!
  const card = hand.cardComps.find(({ card }) => card?.activated)!
  hand.onCardTapped(card)
  // The entries are worked out from left to right: the press comes first, and the card and the
  // turn are read after it.
  const goBack = () => [pressClose(), card.card!.selected, BattleMgr.isActive]
  expect(goBack()).toEqual([true, false, true])
  // With no card chosen there is nothing left to take back, so the press is not used up here and
  // false is returned.
  expect(pressClose()).toBe(false)
  hand.onCardTapped(card)
  // After confirming, the press is still used up but changes nothing: the card stays chosen,
  // because the choice can no longer be taken back.
  hand.buttonbarArea.onConfirm()
  // It is on its way to the server.
  expect(goBack()).toEqual([true, true, true])
})

test('a revenge is told large, then stays as a badge until its last avenger gives up', async () => {
  const { pickHeroes, server, world } = await startGame(5, 8)
  pickHeroes()
  world.advance(5)
  const avenger = BattleMgr.roles.find(({ isSelf }) => !isSelf)!
  const buff = { id: 900, buff_id: SpellIds.BUFF_REVENGE, role_id: avenger.id }
  const { UPDATE, REMOVE } = logicmsg.CNotifyRoleBuffEffect.UpdateType
  // Both are looked up at each call, the large sign first and the badge second, so the pairs below
  // read as [revenge, badge].
  const shown = () => ['revenge', 'badge'].map(name => scenes.root.find('figureInfoView')!.find(name)!.active)
  const { REVENGE } = logicmsg.CNotifyOperateResult.OptType
  const revenge_data = { role_id: avenger.id, figure: ZszbFigureType.MoWei }
  server.tell(ProtoBufId.LOGICMSG_CNOTIFYOPERATERESULT, { opt_type: REVENGE, revenge_data })
  expect(shown()).toEqual([true, false])
  server.tell(ProtoBufId.LOGICMSG_CNOTIFYROLEBUFFEFFECT, { ...buff, type: UPDATE })
  // The buff alone does not end the large sign in this test; the tap on the canvas puts it away,
  // and then the badge stands in its place.
  GameCore.emit(GameCore.CANVANS_CLICK)
  expect(shown()).toEqual([false, true])
  // He succeeded, and is king now.
  avenger.figure = ZszbFigureType.MoWang
  server.tell(ProtoBufId.LOGICMSG_CNOTIFYROLEBUFFEFFECT, { ...buff, type: REMOVE })
  expect(shown()).toEqual([false, false])
})

// An empty card field counts as card 0. The hero field means one hero, or after "pve:" a list of
// five; a list of three sends nothing at all, which the null stands for.
test.each([
  ['card', '78,79', GET_CARD, [78, 79]],
  ['card', '', GET_CARD, [0]],
  ['hero', '13', SET_HERO, [13]],
  ['hero', 'pve:1,2,3,4,5', NEW_ROLE, [1, 2, 3, 4, 5]],
  ['hero', 'pve:1,2,3', null, []],
])('developers write "%s" %s', async (field, text, id, params) => {
  const { server } = await startGame(3, 2)
  const tool = scenes.root.find('gameDebugTool')!
  tool.find(field)!.need(EditBox).text = text
  // Starting the game has already sent messages. They are dropped so that just those of the tool
  // are compared.
  server.sent.length = 0
  const panel = tool.need(GameDebugTool)
  if (field === 'card') panel.onClick()
  else panel.onClick2()
  const sent = server.sent.map(({ message }) => message)
  expect(sent).toEqual(id === null ? [] : [expect.objectContaining({ id, params, dest_id: BattleMgr.selfRoleId })])
})

test('the first battle of two teams tells its goal to its end, also after a lost line', async () => {
  const { game, self, server, world } = await startGame(7, 4)
  world.advance(1)
  const goal = ['目标：与队友一起击败全部敌人']
  expect(world.texts('gamePromptView')).toEqual(goal)
  // The goal must be told again after the lost line even though this mark is now stored on the
  // device.
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.GuidePrompt_2v2, 1)
  comeBack({ game, self, server, world })
  expect(world.texts('gamePromptView')).toEqual(goal)
})

test.each([false, true])(
  'friend or foe is told of a hero who shows his face, though not to who watches: %s',
  async watches => {
    const { pickHeroes, server, world } = await startGame(8, 4)
    pickHeroes()
    world.advance(8)
    // The two getters are replaced after the heroes have been chosen, so both cases run through
    // the same battle up to here and differ just in who looks on.
    vi.spyOn(TableDataMgr, 'isSpectator', 'get').mockReturnValue(watches)
    vi.spyOn(TableDataMgr, 'selfIsJudge', 'get').mockReturnValue(false)
    const { id } = BattleMgr.roles.find(({ isSelf, isBoss }) => !isSelf && !isBoss)!
    server.tell(ProtoBufId.LOGICMSG_CNOTIFYSETHERO, { id, hero_conf_id: 1, is_face_down: false })
    // Prompts with a force of 0 or less are left out, so just the one that speaks of friend or foe
    // is counted.
    const named = seatNode(id)!.components.filter(each => each instanceof GuidePromptComp && each.force > 0)
    expect(named).toHaveLength(watches ? 0 : 1)
  },
)

test.each([
  [3, 2, 1],
  [7, 4, 2],
  [5, 8, 4],
])('battles of mode %i have their own ground, until the player prefers another', async (mode, seats, ground) => {
  await startGame(mode, seats)
  const { settingData } = UserDataMgr
  const shown = () => scenes.root.child('bg')!.need(Sprite).picture
  expect(shown()).toBe(`popup/battle_bg_${ground}`)
  // The background must follow the setting at once, with no event and no step in between. A value
  // of 0 stands for no preference and brings back the ground of the mode.
  settingData.modeBgId = 21
  expect(shown()).toBe('popup/battle_bg_21')
  settingData.modeBgId = 0
  expect(shown()).toBe(`popup/battle_bg_${ground}`)
})

test('the table tells whose turn it is, what the other holds, and that others fight on without the player', async () => {
  const { pickHeroes, world } = await startGame(3, 2)
  pickHeroes()
  world.advance(8)
  const [self, other] = [BattleMgr.selfRole!, BattleMgr.roles.find(({ isSelf }) => !isSelf)!]
  // One card is drawn for each that the other one holds, and both of his kinds of cards count
  // together.
  expect(scenes.root.find('held')!.children.length).toBe(other.pubCardCount + other.buildCardCount)
  scenes.root.find('buttonbar')!.active = false
  const line = () => scenes.root.find('turnLine')!.getDeep(RichText)!.text
  // Who acts is set on the client's roles directly, so one step of the world is enough for the
  // line to be written anew.
  Object.assign(self, { isActioning: false })
  Object.assign(other, { isActioning: true })
  world.steps(1)
  expect(line()).toContain(other.heroNameDesc)
  expect(line()).toContain(words_ch.turn_next)
  // Of two players one has now fallen, so nobody is left to fight on and the line is empty. The
  // third role added below makes it a battle that goes on without the player.
  self.isDead = true
  world.steps(1)
  expect(line()).toBe('')
  BattleMgr.addRole(RoleData.create({ id: 99, seat: 3, user_id: 99 }))
  world.steps(1)
  expect(line()).toBe(words_ch.turn_fallen)
})

test('who watches learns that the player behind whom he sits has lost his line', async () => {
  const { pickHeroes, server, world } = await startGame(3, 2)
  pickHeroes()
  world.advance(8)
  vi.spyOn(TableDataMgr, 'isSpectator', 'get').mockReturnValue(true)
  // For somebody who watches, selfRole is the player behind whom he sits, so a lost line of this
  // role is not the spectator's own.
  const watched = BattleMgr.selfRole!
  watched.isActioning = true
  server.tell(ProtoBufId.LOGICMSG_CNOTIFYPLAYERSTATE, {
    role_id: watched.id,
    state: logicmsg.PlayerState.PLAYER_STATE_DISCONNECTED,
  })
  scenes.root.find('buttonbar')!.active = false
  world.steps(1)
  expect(scenes.root.find('turnLine')!.getDeep(RichText)!.text).toContain(words_ch.turn_offline)
  expect(seatNode(watched.id)!.find('connection')!.need(Sprite).picture).toBe('battle/hero/playerstate_2')
})

test.each([
  [7, 4, true],
  [3, 2, false],
])('in mode %i with %i players who falls chooses to watch or to leave: %s', async (mode, seats, goesOn) => {
  const { pickHeroes, server, world } = await startGame(mode, seats)
  pickHeroes()
  world.advance(8)
  const [self, other] = [BattleMgr.selfRole!, BattleMgr.roles.find(({ isSelf }) => !isSelf)!]
  // The loss of hit points carries who struck and with which spell, and the notice of death does
  // not. It therefore has to come first, or the window could not say by whom and by what the
  // player fell.
  const blow = { role_id: self.id, change_hp: -9, damage_type: 2, src_role_id: other.id, spell_id: 100039 }
  server.tell(ProtoBufId.LOGICMSG_CNOTIFYUPDATEHP, blow)
  server.tell(ProtoBufId.LOGICMSG_CNOTIFYDEAD, { role_id: self.id })
  const results = BattleMgr.roles.map(({ userId }) => ({ user_id: userId, result: 2 }))
  const end = () => server.tell(ProtoBufId.CMSG_CNOTIFYGAMEOVER, { mode_id: mode, results })
  // With two players the death ends the battle, so the result is told before any time passes and
  // the window about watching or leaving must not come up.
  if (!goesOn) end()
  world.advance(3)
  const window = scenes.root.find('fallenWin')
  expect(window?.shown ?? false).toBe(goesOn)
  if (window) {
    expect(world.texts('fallenWin')).toContain(`败于${other.heroNameDesc}的【火球】`)
    // The end of the battle has to close the window by itself, as the choice between watching and
    // leaving has lost its sense.
    end()
    world.steps(3)
    // It says that the battle goes on.
    expect(scenes.root.find('fallenWin')).toBeNull()
  }
  expect(scenes.root.find('end')).not.toBeNull()
})

test('on a long phone a full hand ends before the skills, and a question lies below the card that led to it', async () => {
  const { pickHeroes, world } = await startGame(3, 2, { touch: true, width: 2000 })
  pickHeroes()
  world.advance(8)
  // Takes x and y as shares of the node's size from its middle: 0.5 is the right or upper edge,
  // -0.5 the left or lower one.
  const edgeOf = (node: Node, x: number, y: number) => node.toWorld(x * node.width, y * node.height)
  const [hand, skills, question, played] = ['operateArea', 'spellAreaSelf', 'promptPlate', 'stackCardArea'].map(
    name => scenes.root.find(name)!,
  )
  expect(edgeOf(hand!, 0.5, 0).x).toBeLessThan(edgeOf(skills!.find('plate')!, -0.5, 0).x)
  const attack = BattleMgr.selfRole!.getSpell(SpellIds.JINGONG_SCENE)!
  // The turn is ended first so that what is asked comes from the spell. Its question is then
  // parsed and shown. Below, -0.425 stands for the lower edge of a card at 85 percent of its size,
  // with one unit of tolerance.
  BattleMgr.isActive = false
  attack.parseAskData([1])
  BattleMgr.startSpellOperate(attack)
  // Cards in the middle are smaller than in the hand.
  expect(edgeOf(question!, 0, 0.5).y).toBeLessThan(edgeOf(played!, 0, -0.425).y + 1)
})

test('in higher windows, too, whose turn it is stands where the player himself is asked', async () => {
  const { world } = await startTable(3, { width: 1200, height: 900 })
  world.steps(1)
  const [turn, question] = ['turnLine', 'promptPlate'].map(name => scenes.root.find(name)!.toWorld(0, 0).y)
  expect(turn).toBe(question)
})

test('where there is room above the table, everything on it is larger', async () => {
  const { pickHeroes, world } = await startGame(3, 2)
  pickHeroes()
  world.advance(1)
  const seat = scenes.root.find('heroSelf')!
  // Measures from the lower edge of the screen to the lower edge of the seat. World y is 0 in the
  // middle, so half the height is added, read anew at each call as the window changes.
  const bottom = () => Math.round(seat.toWorld(0, -seat.height / 2).y + view.height / 2)
  const low = bottom()
  view.fit(1200, 900)
  // The gap below the seat must grow by the same factor as the table: a seat that began 10 above
  // the edge stands 12 above it at a scale of 1.2.
  expect([seat.parent!.scale, bottom()]).toEqual([1.2, Math.round(low * 1.2)])
})

test('a weapon that is taken up stays on watch at its owner until the next one comes, also after a lost line', async () => {
  const { game, pickHeroes, self, server, world } = await startGame(3, 2)
  pickHeroes()
  world.advance(8)
  // Collects the paths of the watching animations among the seat's children. Children without a
  // skeleton give an empty list, which flatMap drops.
  const watching = () =>
    seatNode(self.id)!
      .children.flatMap(effect => effect.get(Skeleton)?.path ?? [])
      .filter(path => path.endsWith('_equiped'))
  const seen = [16, 15].map(template => {
    game.interject(resolveCard(game.battle, self, game.battle.newCard(template), []))
    world.advance(4)
    return watching()
  })
  // Each list holds a single path, so taking up the second weapon must also have removed the
  // animation of the first.
  expect(seen).toEqual([['battle/card/card_16/card_16_equiped'], ['battle/card/card_15/card_15_equiped']])
  // The replay has to bring back the animation of the weapon now worn, and neither lose it nor
  // show it twice.
  comeBack({ game, self, server, world })
  expect(watching()).toEqual(seen[1])
})

test('equipment that breaks never seems to have no turns left', async () => {
  const { game, pickHeroes, self, world } = await startGame(3, 2)
  pickHeroes()
  world.advance(8)
  const mirror = 23
  game.interject(resolveCard(game.battle, self, game.battle.newCard(mirror), []))
  const slots = scenes.root.find('equipAreaSelf')!.need(SelfEquipArea)
  const seen = new Set<string>()
  // Two seconds are looked at in steps of a tenth, because a wrong number might stand there just
  // briefly while the equipment breaks.
  for (let i = 0; i < 20; i++) {
    world.advance(0.1)
    const worn = [slots.weapon, slots.armor, slots.tressure].find(({ card }) => card)
    if (worn) seen.add(worn.remainLabel.text)
  }
  // The set keeps each text once. A 0 in between would be a second entry, and a mirror that was
  // never seen in a slot would leave the set empty, so both fail here.
  expect([...seen]).toEqual(['3'])
})

const cardsOf = (row: Node) => row.children.map(child => child.need(CardComp))

test('who comes back amid a duel of stones sees that the other one is ready, and both cards in the end', async () => {
  const { game, pickHeroes, self, server, world } = await startGame(1, 2)
  const others = () => game.waiting.filter(role => role !== self)
  pickHeroes()
  while (!game.battle.duel.cards.length) {
    // The player answers just when nobody else is waited for. So the first stone laid is the other
    // one's, and the player still owes his when he comes back.
    for (const role of others().length ? others() : [self]) game.answer(role, game.ask!.idea(role))
  }
  world.advance(12)
  comeBack({ game, self, server, world })
  const [other] = game.battle.roles.filter(role => role !== self)
  // The other one's stone lies there under his role id, but with card id 0: the client shows that
  // he is ready without knowing which card it is.
  expect(cardsOf(world.need('duelArea/cards')).map(({ cardId, srcRoleId }) => [cardId, srcRoleId])).toEqual([
    [0, other!.id],
  ])
  game.answer(self, game.ask!.idea(self))
  world.advance(3)
  const { firstCard, lastCard } = scenes.root.find('decided')!.children[0]!.need(DuelGroup)
  // Once the player has answered too, both cards of the pair must have a real id, also the one
  // that was 0 after the replay.
  expect([firstCard, lastCard].map(card => (card?.cardId ?? 0) > 0)).toEqual([true, true])
})

test('who comes back while he is attacked sees with what', async () => {
  const { game, pickHeroes, self, server, world } = await startGame(3, 2)
  pickHeroes()
  const played = () => game.battle.stack.cards.map(({ id }) => id)
  // Goes on until a card lies on the stack and the player is the one who must answer. Either alone
  // could be a moment at which nobody attacks him.
  while (!played().length || !game.waiting.includes(self)) {
    for (const role of game.waiting) game.answer(role, game.ask!.idea(role))
  }
  world.advance(12)
  comeBack({ game, self, server, world })
  expect(cardsOf(world.need('stackCardArea')).map(({ cardId }) => cardId)).toEqual(played())
})

test('the sign of a combo goes when the combo is over', async () => {
  const { pickHeroes, server, world } = await startGame(3, 2)
  pickHeroes()
  world.advance(8)
  const { id } = BattleMgr.selfRole!
  const { COMBO } = logicmsg.CNotifySubPhase.SubPhase
  const { BEGIN, END } = logicmsg.CNotifySubPhase.Type
  const tag = logicmsg.RoleTag.ROLE_TAG_COMBO_DATA
  const shown = [BEGIN, END].map(type => {
    // The end is told in two ways, by a tag whose combo is no longer open and by the end of the
    // sub-phase. The tag still lists a card then, so the sign may not hang on that list.
    const combo_data = { is_open: type === BEGIN, cards: [1] }
    server.tell(ProtoBufId.LOGICMSG_CNOTIFYUPDATEROLETAG, { role_id: id, tag, data: { combo_data } })
    server.tell(ProtoBufId.LOGICMSG_CNOTIFYSUBPHASE, { role_id: id, type, sub_phase: COMBO })
    world.advance(4)
    return scenes.root.find('mainAttributes')!.find('combo')!.shown
  })
  expect(shown).toEqual([true, false])
})

test('what is explained waits until the player has closed his windows', async () => {
  const { world, pickHeroes } = await startGame(3, 2)
  pickHeroes()
  world.advance(12)
  BattleMgr.startActive()
  world.advance(0.5)
  const overlay = scenes.root.find('guidePrompt')!
  // An explanation may already stand there after the turn has begun. It is tapped away so that the
  // overlay seen later belongs to the prompt added below.
  if (overlay.active) world.tap(overlay)
  WinMgr.showWin(WinMgr.SETTING)
  // The prompt is added while the settings window is open. It must be kept, not dropped, as the
  // overlay has to appear once that window is closed.
  world.need('heroSelf').add(GuidePromptComp, { pid: 90001, activeByLogic: true })
  world.advance(0.5)
  expect(overlay.active).toBe(false)
  WinMgr.closeTargetWin(WinMgr.SETTING)
  world.advance(0.5)
  expect(overlay.active).toBe(true)
})

test('what the player looks into leaves when he is asked, and when little time is left; what he writes stays', async () => {
  const { pickHeroes, self, server, world } = await startGame(3, 2)
  pickHeroes()
  world.advance(8)
  const keys = [WinMgr.CHAT, WinMgr.SETTING, WinMgr.BattlingInfoWin, WinMgr.GameReport] as const
  const look = () => {
    WinMgr.showWin(WinMgr.CHAT)
    WinMgr.showWin(WinMgr.SETTING)
    WinMgr.showBattleinfoNatvie(self.id, self.hero)
    WinMgr.showWin(WinMgr.GameReport, WinMgr.Hide, 900)
    world.advance(0.5)
  }
  // Filters the fixed list of keys, so the result has the same order however the windows are
  // stacked.
  const open = () => keys.filter(key => WinMgr.getWin(key))
  look()
  expect(open()).toEqual(keys)
  const { PLAY_CARD } = logicmsg.CNotifyPhaseWait.Type
  const box = scenes.root.find('chatWin')!.getDeep(EditBox)!
  // Two ways of writing: the box has the focus, or it has lost it but still holds text that was
  // not sent. In both the chat must outlive a question while the other three windows close.
  const write = [() => box.focus(), () => Object.assign(box, { text: '等等' }).finished()]
  for (const goesOn of write) {
    goesOn()
    server.tell(ProtoBufId.LOGICMSG_CNOTIFYPHASEWAIT, { role_id: self.id, wait_time: 20, type: PLAY_CARD })
    world.advance(0.5)
    expect(open()).toEqual([WinMgr.CHAT])
  }
  // Opens everything afresh, so the chat no longer holds begun text and has to leave like the
  // others.
  WinMgr.clear()
  look()
  // The last question gave 20 seconds. One has passed by now, so after 12 more 7 are left and all
  // windows may stay; after another 3 just 4 are left and all must be gone.
  world.advance(12)
  expect(open()).toEqual(keys)
  world.advance(3)
  expect(open()).toEqual([])
})

test('who reads an explanation while the other one gives up sees at once how the battle ended', async () => {
  const { pickHeroes, server, world } = await startGame(3, 2)
  pickHeroes()
  world.advance(8)
  BattleMgr.startActive()
  seatNode(BattleMgr.selfRoleId)!.add(GuidePromptComp, { pid: 100001, activeByLogic: true })
  world.steps(2)
  // Looks for the node, not at its state, and no step follows the notice of the end below: the
  // explanation has to be gone as soon as the result is told.
  const reads = () => world.find('guidePrompt') !== null
  expect(reads()).toBe(true)
  const results = [{ user_id: player, result: gameconf.GameResultType.GRTWin }]
  server.tell(ProtoBufId.CMSG_CNOTIFYGAMEOVER, { mode_id: 3, results })
  expect(reads()).toBe(false)
})

test('between the games of a series nobody acts', async () => {
  const { pickHeroes, server, world } = await startGame(11, 2)
  const acting = () => BattleMgr.roles.filter(({ isActioning }) => isActioning).length
  pickHeroes()
  world.advance(8)
  // Makes sure that somebody did act before, as the 0 at the end would otherwise prove nothing.
  expect(acting()).toBe(1)
  const state = logicmsg.CNotifyBestOfN1v1BattleState.State.SELECT_HERO
  server.tell(ProtoBufId.LOGICMSG_CNOTIFYBESTOFN1V1BATTLESTATE, { battle_seq: 2, state })
  world.advance(8)
  expect(acting()).toBe(0)
})
