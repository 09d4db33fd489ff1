/*
 * Checks how the client moves from scene to scene, which messages survive the change, and how it
 * keeps time, warnings and announcements. Many of the tests start a lobby or a table in a
 * simulated world, put the real GameCore.loadScene back, cause a change, and let simulated time
 * and pending promises run before they look at the scene name and the 'actionInfo' texts. GameCore
 * and the managers are shared objects, so tests set the flags they depend on, such as isLogin and
 * isInGame, before they act.
 */
import { expect, test, vi } from 'vitest'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { assets, loop, node, scenes } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gamedef } from '#schema/messages'
import settings from '#settings'
import { startLobby, startTable } from '#test/battles/scenes'
import { settled } from '#test/harness'
import { clock, hear, newDevice } from '#test/players/player'
import { WinMgr } from '#ui/windows/WinMgr'
import { GameCore } from './GameCore'
import { TableDataMgr } from './TableDataMgr'

test('scenes asked for while one loads: only the last of them shows', async () => {
  // The callbacks are collected instead of called, so the test itself decides when a scene has
  // finished loading.
  const loading: [string, (ok: boolean) => void][] = []
  vi.spyOn(scenes, 'preload').mockImplementation((name, done) => void loading.push([name, done!]))
  const run = vi.spyOn(scenes, 'run').mockReturnValue()
  for (const name of ['battlescene1v1', 'lobbyscene', 'adventurescene']) GameCore.loadScene(name)
  // Three scenes were asked for, but only the first preload has begun; the other requests wait for
  // its callback.
  expect(loading.map(([name]) => name)).toEqual(['battlescene1v1'])
  loading[0]![1](true)
  // This entry exists only because the first callback started another preload. It belongs to
  // 'adventurescene': 'lobbyscene' was replaced while it waited, and 'battlescene1v1' is loaded
  // but not run.
  loading[1]![1](true)
  expect(run.mock.calls).toEqual([['adventurescene']])
  expect(GameCore.isLoadingScene).toBe(false)
  vi.restoreAllMocks()
})

test('a scene that is not there leads to the lobby, or leaves the player in it', async () => {
  const { world } = await startLobby({ user: { guide_step: 9999 } })
  // After startLobby loadScene is a mock, so the real one has to come back before a change of
  // scene can be tested.
  vi.mocked(GameCore.loadScene).mockRestore()
  GameCore.isLogin = true
  world.advance(1)
  WinMgr.clear()
  WinMgr.showWin(WinMgr.AnnounceWin)
  GameCore.loadScene('lostscene')
  WinMgr.closeWin() // meanwhile
  world.advance(0.5)
  expect([scenes.name, GameCore.currentSceneName]).toEqual(['lobbyscene', 'lobbyscene'])
  // The window was closed while the load was still pending, so the failed load must not leave the
  // popup layer active.
  expect(scenes.root.find('popup')?.active).toBe(false)
  expect(world.texts('actionInfo')).toEqual([words_ch.lockUnOpen])
  WinMgr.showWin(WinMgr.AnnounceWin)
  expect(WinMgr.hasPopup).toBe(true)
  // Starting outside the lobby, the same failure has to bring the lobby up instead of leaving the
  // player where he is.
  scenes.show('loginscene', () => node('Canvas'))
  GameCore.loadScene('lostscene')
  world.advance(0.5)
  expect(scenes.name).toBe('lobbyscene')
})

test('a lobby that was overtaken while it came up begins after all when the other scene fails', async () => {
  const { world } = await startLobby({ user: { guide_step: 9999 } })
  vi.mocked(GameCore.loadScene).mockRestore()
  GameCore.isLogin = true
  scenes.show('loginscene', () => node('Canvas'))
  GameCore.gotoLobby()
  // Waits just until the lobby's load counts as done, so that the next request overtakes it while
  // it is still coming up.
  while (GameCore.isLoadingScene) await settled(world)
  GameCore.loadScene('lostscene')
  for (let i = 0; i < 20; i++) await settled(world)
  // The name alone would not prove that the lobby began, so its scene object has to be alive too.
  expect([scenes.name, GameCore.currentScene?.alive]).toEqual(['lobbyscene', true])
})

test('a lobby that takes long on a slow line comes without a word of trouble', async () => {
  const { world } = await startLobby({ user: { guide_step: 9999 } })
  vi.mocked(GameCore.loadScene).mockRestore()
  GameCore.isLogin = true
  scenes.show('loginscene', () => node('Canvas'))
  // Only the first preload fails; after that the spy falls through to the real one. The lobby can
  // then arrive by a later attempt, and the failure in between must not show a message.
  vi.spyOn(scenes, 'preload').mockImplementationOnce((_, done) => done!(false))
  GameCore.loadScene('lobbyscene')
  for (let i = 0; i < 20; i++) await settled(world)
  expect([scenes.name, world.texts('actionInfo')]).toEqual(['lobbyscene', []])
})

test('whoever is logged out while the lobby is on its way to him comes back to the login', async () => {
  const { world } = await startLobby({ user: { guide_step: 9999 } })
  vi.mocked(GameCore.loadScene).mockRestore()
  vi.spyOn(GameCore.res, 'loadRemote').mockResolvedValue({})
  scenes.show('loginscene', () => node('Canvas'))
  GameCore.gotoLobby()
  // The logout comes while the lobby is still loading, so the later wish for the login has to win
  // over the earlier one.
  GameCore.onLogout()
  for (let i = 0; i < 20; i++) await settled(world)
  expect([scenes.name, GameCore.currentSceneName]).toEqual(['loginscene', 'loginscene'])
})

test('between two scenes only the reason for the change is kept', async () => {
  const { world } = await startLobby({ user: { guide_step: 9999 } })
  vi.mocked(GameCore.loadScene).mockRestore()
  world.advance(1)
  vi.spyOn(GameCore.res, 'loadRemote').mockResolvedValue({})
  GameCore.loadScene('loginscene')
  // An ordinary message given during the change is dropped, while the one handed to tellOnArrival
  // is held for the next scene.
  GameCore.addActionInfo(words_ch.social_add)
  GameCore.tellOnArrival(words_ch.reconnect_fail)
  for (let i = 0; i < 20; i++) await settled(world)
  expect(world.texts('actionInfo')).toEqual([words_ch.reconnect_fail])
})

test('a refusal that comes between two scenes is read in the next one', async () => {
  const { world, server } = await startLobby({ user: { guide_step: 9999 } })
  vi.mocked(GameCore.loadScene).mockRestore()
  world.advance(1)
  vi.spyOn(GameCore.res, 'loadRemote').mockResolvedValue({})
  GameCore.loadScene('loginscene')
  // Both notices arrive after the change has begun. Their texts have to be held, and shown in the
  // order in which the notices came.
  server.tell(ProtoBufId.CMSG_CNOTIFYFRIENDREQUESTREPLYRESULT, { user_id: 901, agree: false })
  server.tell(ProtoBufId.CMSG_CNOTIFYGUILDDATA, { refused_by: '四海' })
  for (let i = 0; i < 20; i++) await settled(world)
  expect(world.texts('actionInfo')).toEqual([words_ch.social_refused, '公会“四海”没有通过您的申请'])
})

test('what the next scene has to tell waits until the screen shows it', async () => {
  const { world } = await startLobby({ user: { guide_step: 9999 } })
  // With isSeen false and whenSeen only recording its callbacks, the arrival is complete but the
  // screen does not show it yet.
  const seen = vi.spyOn(scenes, 'isSeen').mockReturnValue(false)
  const comes = vi.spyOn(loop, 'whenSeen').mockImplementation(() => {})
  GameCore.tellOnArrival(words_ch.table_kick)
  GameCore.arrive()
  world.advance(1)
  expect(world.texts('actionInfo')).toEqual([])
  seen.mockReturnValue(true)
  // Runs the recorded callbacks by hand, now that isSeen answers true, and only then may the text
  // appear.
  for (const [tell] of comes.mock.calls) tell()
  expect(world.texts('actionInfo')).toEqual([words_ch.table_kick])
})

test.each(['room opened again', 'battle goes on'])(
  'whoever is thrown out of a room reads so in the lobby: %s',
  async when => {
    const { world, server } = await startLobby({ user: { user_id: 7, guide_step: 9999 } })
    vi.mocked(GameCore.loadScene).mockRestore()
    // Outside a battle the room notice simply seats the player; with isInGame set it would call
    // for the lobby at once.
    GameCore.isInGame = false
    const room = { table_id: 3, game_mode: 7, user_info: [{ user_info: { user_id: 7 } }] }
    server.tell(ProtoBufId.CMSG_CNOTIFYTABLEINFO, room)
    scenes.show('loginscene', () => node('Canvas'))
    // From here the room notice and the leave notice each lead to the lobby. Whichever starts the
    // change, the reason has to be read there exactly once.
    GameCore.isInGame = true
    // What came while he read the results is told at once.
    if (when === 'room opened again') server.tell(ProtoBufId.CMSG_CNOTIFYTABLEINFO, room)
    const why = gamedef.LeaveTableReason.LEAVE_TABLE_REASON_HOST_KICK
    server.tell(ProtoBufId.CMSG_CNOTIFYTABLELEAVE, { table_id: 3, leave_user_id: 7, why })
    for (let i = 0; i < 20; i++) await settled(world)
    expect(scenes.name).toBe('lobbyscene')
    expect(world.texts('actionInfo')).toEqual([words_ch.table_kick])
  },
)

test('a spectator who is sent away from a battle reads why in the lobby', async () => {
  const { world, server } = await startTable(7)
  vi.mocked(GameCore.loadScene).mockRestore()
  GameCore.isLogin = true
  const { userId } = GameCore.myUserData
  // The table is set outside a battle, because the tableInfo setter would otherwise leave for the
  // lobby before the spectator is sent away.
  GameCore.isInGame = false
  TableDataMgr.instance.tableInfo = new cmsg.CNotifyTableInfo({ table_id: 3, game_mode: 7 })
  GameCore.isInGame = true
  // The notice carries the player's own id, which makes the later leave notice one about himself.
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLESPECTATORENTER, { spectator: { user_id: userId } })
  const reason = gamedef.LeaveSpectateReason.LEAVE_SPECTATE_REASON_HOST_KICK
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLESPECTATORLEAVE, { table_id: 3, user_id: userId, reason })
  for (let i = 0; i < 20; i++) await settled(world)
  expect(scenes.name).toBe('lobbyscene')
  expect(world.texts('actionInfo')).toEqual([words_ch.table_kick])
})

test('a page in phone layout is as old as its build; an app as its last update', async () => {
  await newDevice()
  GameCore.isNative = true
  // A new device has no stored version, so the build's own is returned; once an update has stored
  // one, that one counts.
  expect(await GameCore.getVersion()).toBe(settings.version)
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.VERSION, '1.0.2.9')
  expect(await GameCore.getVersion()).toBe('1.0.2.9')
})

test('the clock counts by itself, and a heart beat goes out every fifteen seconds, across logins too', async () => {
  await newDevice()
  // A tick started on the real clock would not be moved by the fake one, so it is stopped before
  // the timers are replaced.
  GameCore.stopGameTick()
  vi.useFakeTimers()
  const ticks = hear(GameCore.SECOND_TICK)
  const beat = vi.spyOn(WebSocketMgr.instance, 'ReqHeartBeat').mockImplementation(() => {})
  GameCore.initGameTime(1000)
  vi.advanceTimersByTime(10_000)
  // Ten seconds at one tick each take the clock from 1000 to 1010 and give ten events.
  expect([GameCore.serverTimeStamp, ticks.length]).toEqual([1010, 10])
  GameCore.stopGameTick()
  vi.advanceTimersByTime(60_000)
  expect(GameCore.serverTimeStamp).toBe(1010)
  GameCore.initGameTime(2000)
  vi.advanceTimersByTime(5000)
  // The ten ticks before the stop and the five after it make fifteen, hence one beat. If the count
  // began anew with each initGameTime there would be none.
  expect([GameCore.serverTimeStamp, beat.mock.calls.length]).toEqual([2005, 1])
  GameCore.stopGameTick()
  vi.useRealTimers()
})

test('a red dot of one kind leaves the others alone', () => {
  const eight = vi.fn()
  const nine = vi.fn()
  GameCore.onWarning(8, eight, eight)
  GameCore.onWarning(9, nine, nine)
  GameCore.emitWarning(8)
  // Each function serves as its own target, so removeAll can take both listeners off the shared
  // GameCore again.
  for (const target of [eight, nine]) GameCore.removeAll(target)
  expect([eight.mock.calls.length, nine.mock.calls.length]).toEqual([1, 0])
})

test('announcements are those of this channel and time, newest first', () => {
  clock('2026-01-05 12:00')
  const row = (id: number, more = {}) => ({
    id,
    channel: [GameCore.platform],
    OpenTime: '2000-01-01',
    CloseTime: '2999-01-01',
    ...more,
  })
  // Row 3 is for another channel and row 4 closed in 2001, so rows 1 and 2 remain, the higher id
  // first.
  GameCore.initGlobalData([], [row(1), row(2), row(3, { channel: [99] }), row(4, { CloseTime: '2001-01-01' })] as never)
  expect(GameCore.getAnnounceArr().map(({ id }) => id)).toEqual([2, 1])
})

test('who waits for the scene of his battle sees so, and reconnects when it does not come', async () => {
  const { world } = await startLobby({ user: { guide_step: 9999 } })
  vi.mocked(GameCore.loadScene).mockRestore()
  world.advance(1)
  WinMgr.clear()
  // Receives the resolver of the scene's load, which therefore stays pending until the test calls
  // it.
  let arrive = () => {}
  assets.serve({ folders: { 'scenes/slowscene': () => new Promise(done => (arrive = () => done({}))) } })
  const close = vi.spyOn(WebSocketMgr.instance, 'Close').mockReturnValue()
  GameCore.loadScene('slowscene')
  WebSocketMgr.instance.cacheTimeoutEnable = false
  WebSocketMgr.instance.isCaching = true
  world.advance(2)
  expect(world.find('loadingView')?.shown).toBe(true)
  // Nine seconds after the request the wait is given up: the connection is closed, the loading
  // view goes and isCaching is taken back.
  world.advance(7)
  expect(close.mock.calls).toEqual([[true]])
  expect([world.find('loadingView'), WebSocketMgr.instance.isCaching]).toEqual([null, false])
  // Ends the pending load, so that no unfinished request is left behind when the test is over.
  arrive()
  WebSocketMgr.instance.cacheTimeoutEnable = true
  close.mockRestore()
})
