/*
 * Drives the settings window in a simulated world against a test server. Seven tests enter through
 * open, which starts a lobby and shows one tab; the last one starts a battle instead. They tap
 * nodes by path and move time on by hand, then check stored settings, sent messages or shown
 * texts. Settings, windows and battle state are reached through shared managers, so the order of
 * steps within a test matters.
 */
import { expect, onTestFinished, test } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { ChannelType } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { Button, EditBox } from '#engine'
import { useSpeakers } from '#engine/assets/audio'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { startGame } from '#test/battles/tableGame'
import { TestDesktop } from '#test/players/hosts'
import { GameSliderComp } from '#ui/controls/choices/GameSliderComp'
import { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { WinMgr } from '#ui/windows/WinMgr'

/**
 * The default guide_step puts the player past the tutorial; the tutorial test passes 1 instead.
 * Other windows are cleared first, and half a second passes before a test looks for nodes.
 */
async function open(tab = 1, guide_step = 9999) {
  const { world, server } = await startLobby({ user: { level: 30, guide_step } })
  WinMgr.clear()
  WinMgr.showWin(WinMgr.SETTING, WinMgr.None, tab)
  world.advance(0.5)
  return { world, server }
}

test('a slider that is moved can be heard, also after the sound was off', async () => {
  const { world } = await open()
  const { settingData } = UserDataMgr
  // Turning the music off first gives the slider something to undo.
  world.tap('sound_music/switch')
  expect(settingData.musicOn).toBe(0)
  const slider = world.need('sound_music/slider').need(GameSliderComp)
  // Setting the value and emitting the event by hand take the place of a drag.
  slider.value = 0.5
  slider.node.emit('slide')
  // A slider at 0.5 stores a volume of 0.3, so position and volume are on different scales.
  expect([settingData.musicOn, settingData.musicVolume]).toEqual([1, 0.3])
})

test('the switch of the sounds clicks both ways', async () => {
  const { world } = await open()
  const heard: string[] = []
  // Stands in for the speakers and notes each path that is played.
  useSpeakers({
    play(path, { volume }) {
      heard.push(path)
      return { volume, stop() {} }
    },
  })
  onTestFinished(() => useSpeakers(null))
  for (const clicks of [1, 2]) {
    world.tap('sound_effect/switch')
    // The list must grow by exactly one on each tap, so the tap that silences the sounds is heard
    // as well.
    expect(heard).toEqual(Array(clicks).fill('base/sound/ui_click'))
  }
})

test('options of battles and the background stay on the device', async () => {
  const { world } = await open(2)
  world.tap('options/skipJinzhi')
  expect(GameCore.disableAutoSkip).toBe(true)
  const { items } = world.need('backgrounds').need(ListViewCtrl)
  expect(items).toHaveLength(2)
  world.tap(items[1]!)
  // The second of the two backgrounds has the id 21.
  expect(UserDataMgr.settingData.modeBgId).toBe(21)
})

test('a code for a gift is sent without its blanks, and the answer is told', async () => {
  const { world, server } = await open(3)
  const code = world.need('cdKeyNode').getDeep(EditBox)!
  // The count before the first tap shows afterwards that nothing was sent.
  const sent = server.sent.length
  // Without blanks this has three characters and is held back, while abcd with four goes out.
  code.text = ' abc '
  world.tap('cdKeyNode/take')
  expect(server.sent).toHaveLength(sent)
  world.advance(0.5)
  code.text = ' abcd '
  world.tap('cdKeyNode/take')
  expect(server.sent.at(-1)).toMatchObject({ name: 'CReqGetGift', message: { gift_code: 'abcd' } })
  server.tell(ProtoBufId.CMSG_CRESPGETGIFT, { error_code: 0 })
  expect(world.texts('cdKeyNode')).toContain(words_ch.gift_success_code)
})

test('a player of Steam gives his account a new password, which he writes twice', async () => {
  // The result is not kept: the host is built for its effect, and before open so that the lobby
  // starts on it.
  new TestDesktop(ChannelType.steam)
  const { world, server } = await open(4)
  world.tap('steamBindView/change')
  const confirm = world.need('steamBindView/confirm').need(Button)
  // Fills both boxes and returns the prompt, or an empty text without one, and whether confirm can
  // be pressed. The end of input in the first box is emitted by hand before the second is written.
  const write = (first: string, second: string) => {
    world.type('steamBindView/password', first)
    world.need('steamBindView/password').emit('ended')
    world.type('steamBindView/again', second)
    return [world.texts('steamBindView/prompt')[0] ?? '', confirm.interactable]
  }
  // Without its signs and blank the first entry is abc12, five characters where the field's hint
  // asks for at least six.
  expect(write('ab-c_1 2', 'abc12')).toEqual([words_ch.steam_bind_pwd_wrong, false])
  expect(write('abc123', 'abc124')).toEqual([words_ch.steam_bind_pwd_wrong2, false])
  // The blank in the repeated password does not count, so both read abc123.
  expect(write('abc123', 'abc 123')).toEqual(['', true])
  world.tap('steamBindView/confirm')
  expect(server.sent.at(-1)).toMatchObject({ name: 'CReqChangeAccountPwd', message: { new_pwd: 'abc123' } })
  // A refusal leaves the form open for another try; only the answer without an error closes it.
  server.tell(ProtoBufId.CMSG_CRESPCHANGEACCOUNTPWD, { error_code: 3030 })
  expect(world.find('steamBindView/confirm')).not.toBeNull()
  server.tell(ProtoBufId.CMSG_CRESPCHANGEACCOUNTPWD, {})
  expect(world.find('steamBindView/confirm')).toBeNull()
})

test('a player in the tutorial has neither other tabs nor a way out', async () => {
  const { world } = await open(3, 1)
  expect(world.find('gameSettingWin/tab_2')).toBeNull()
  // Tab 3 was asked for, yet the lobby settings are shown.
  expect(world.find('lobbySetting')).not.toBeNull()
  expect(world.find('quitNode')).toBeNull()
})

test('who logs out is not logged in by himself the next time', async () => {
  const { world } = await open()
  // Stored first, since otherwise the check could pass although logging out removed nothing.
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.GameToken, 'known')
  world.tap('gameSettingWin/quitNode')
  expect(LocalDataMgr.getStrogeValueByKey(LocalDataMgr.GameToken)).toBe('')
})

test('the way out of a battle asks first, but not those who only watch', async () => {
  const { world, server, pickHeroes } = await startGame(3, 2)
  pickHeroes()
  world.advance(12)
  WinMgr.clear()
  world.need('guidePrompt').active = false
  const show = () => {
    WinMgr.showWin(WinMgr.SETTING)
    world.advance(0.5)
  }
  show()
  expect(world.find('surrenderNode')).not.toBeNull()
  world.tap('gameSettingWin/quitNode')
  world.advance(0.4)
  expect(world.texts('confirmWin')).toContain(words_ch.escape_prompt)
  // He falls while he thinks about it.
  BattleMgr.selfRole!.isDead = true
  // No time passes between his death and this check, so the open prompt has to change its text at
  // once.
  expect(world.texts('confirmWin')).toContain(words_ch.leave_prompt)
  expect(world.find('surrenderNode')).toBeNull()
  world.tap('confirmWin/ok')
  expect(server.sent.at(-1)).toMatchObject({ name: 'CReqTableLeave' })
  world.advance(0.5)
  // Naming the player himself as spectator turns him into one who only watches.
  TableDataMgr.instance.spectatorInfo = new cmsg.CNotifyTableSpectatorEnter.Spectator({
    user_id: GameCore.myUserData.userId,
  })
  show()
  expect(world.find('surrenderNode')).toBeNull()
  world.tap('gameSettingWin/quitNode')
  // There is no tap on ok in between: a spectator's request goes out straight from the quit
  // button.
  expect(server.sent.at(-1)).toMatchObject({ name: 'CReqTableSpectateLeave' })
})
