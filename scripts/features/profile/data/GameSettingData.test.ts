/*
 * Checks the settings against a fresh fake device and server for each test. Expectations are read
 * from three places: the values that the getters return, the events and messages that go out, and
 * what ends up in local storage. Most tests log in first, as hints, background and spectators
 * belong to a player; the sound test builds its own GameSettingData instead.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { cmsg } from '#schema/messages'
import type { GameSocket } from '#test/players/gameSocket'
import { hear, logIn, newDevice } from '#test/players/player'
import { GameSettingData } from './GameSettingData'

let socket: GameSocket

beforeEach(async () => {
  socket = await newDevice({ OperatePromptMaxLevel: 20 })
})

test('music switched off before stays off; a stored 0 is a choice', () => {
  const pause = vi.spyOn(AudioMgr.inst, 'pause')
  const setting = new GameSettingData()
  setting.initData()
  // Nothing is stored yet, so the defaults hold, and because no value changes, the music is not
  // touched.
  expect([setting.musicVolume, setting.effectVolume, setting.dubVolume, setting.musicOn]).toEqual([0.6, 0.7, 1, 1])
  expect(pause).not.toHaveBeenCalled()
  LocalDataMgr.setStrogeValueByKey('audio_music_open', 0)
  LocalDataMgr.setStrogeValueByKey('audio_effect', 0)
  setting.initData()
  expect([setting.musicOn, setting.effectVolume]).toEqual([0, 0])
  expect(pause).toHaveBeenCalledOnce()
})

test('hints are for beginners until the player decides', () => {
  const { settingData } = UserDataMgr
  const hints = (user_id: number, level: number) => {
    logIn({ user: { user_id, level } })
    return settingData.enableOperatePrompt
  }
  // The limit of 20 from beforeEach is inclusive.
  expect([hints(7, 20), hints(7, 21)]).toEqual([true, false])
  hints(7, 20)
  // The level rises in mid-session, and the getter must follow without another login.
  GameCore.myUserData.baseInfo!.level = 21
  expect(settingData.enableOperatePrompt).toBe(false)
  settingData.enableOperatePrompt = true
  // Player 7 has decided and keeps the hints at level 90; player 8 on the same device has not.
  expect([hints(7, 90), hints(8, 90)]).toEqual([true, false])
})

test('a background that does not exist is the one of the mode', () => {
  const { settingData } = UserDataMgr
  logIn()
  const changes = hear(GameCore.CHANGE_BG)
  settingData.modeBgId = 21
  settingData.modeBgId = 21
  settingData.modeBgId = 5
  // The repeated 21 is silent, and the unknown 5 is announced as 0.
  expect(changes).toEqual([[21], [0]])
  expect(LocalDataMgr.getStrogeValueByKey(LocalDataMgr.battleScene, true)).toBe('0')
})

test('the server decides about spectators', () => {
  const { settingData } = UserDataMgr
  logIn()
  socket.sent.length = 0
  settingData.updateSetting(new cmsg.CNotifyUpdateSetting())
  settingData.allowSpectate = false
  settingData.allowSpectate = true
  // Setting false changes nothing and sends nothing, so only one message is expected.
  expect(socket.sent).toMatchObject([
    { name: 'CReqChangeSetting', message: { change_mark: 2, is_hand_card_spectate_allowed: true } },
  ])
  settingData.updateSetting(new cmsg.CNotifyUpdateSetting({ setting: {} }))
  expect(settingData.allowSpectate).toBe(false)
})
