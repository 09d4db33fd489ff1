/*
 * Runs the `AudioMgr` singleton inside a started lobby while fake speakers record each sound
 * instead of playing it. `beforeEach` gives each test an empty record, and the tests then move the
 * world's clock or tap buttons and read from the record what was played, how loud, and what was
 * cut off.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { HandlerData } from '#common/HandlerData'
import { assets, button, scenes } from '#engine'
import { useSpeakers } from '#engine/assets/audio'
import { startLobby } from '#test/battles/scenes'
import { AudioMgr } from './AudioMgr'
import { GameCore } from './GameCore'
import { UserDataMgr } from './player/UserDataMgr'

interface Heard {
  path: string
  volume: number
  stopped: boolean
}
let heard: Heard[] = []

beforeEach(() => {
  heard = []
  useSpeakers({
    play(path, { volume }) {
      // `stop` marks the same object that lies in `heard`, so a test sees what happens to a sound
      // after it began.
      const voice = { path, volume, stopped: false, stop: () => void (voice.stopped = true) }
      heard.push(voice)
      return voice
    },
  })
  onTestFinished(() => useSpeakers(null))
})

/**
 * The newest track wins; before any music has played this is undefined, despite the `!`.
 */
const music = () => heard.filter(({ path }) => path.includes('music')).at(-1)!

test('music comes up slowly; the slider ends that', async () => {
  const { world } = await startLobby()
  UserDataMgr.settingData.musicVolume = 0.6
  AudioMgr.inst.play('resruntime/music/lobby')
  // About half of the six-second fade: 0.6 * 3.1 / 6 is 0.31 if it rises evenly, and the bounds
  // leave room for other curves.
  world.advance(3.1)
  const half = music().volume
  expect(half).toBeGreaterThan(0.2)
  expect(half).toBeLessThan(0.4)
  AudioMgr.inst.musicVolume = 0.1
  // Together 7.1 seconds, longer than the fade: had the slider not ended it, the volume would be
  // back at 0.6.
  world.advance(4)
  expect(music().volume).toBeCloseTo(0.1)
})

test('a track that ends makes the scene choose another', async () => {
  const { world } = await startLobby()
  const chosen = vi.spyOn(GameCore, 'playBgm')
  AudioMgr.inst.play('resruntime/music/lobby')
  world.advance(1)
  const seconds = assets.sound('resruntime/music/lobby')!.seconds
  world.advance(seconds + 1)
  expect(chosen).toHaveBeenCalled()
})

test('a voice line reports its end, unless the next one came first; a click does not matter', async () => {
  const { world } = await startLobby()
  const ended: string[] = []
  const line = (name: string) => AudioMgr.inst.playDub(name, new HandlerData(() => ended.push(name)))
  line('1_1')
  AudioMgr.inst.playClick()
  line('2_1')
  AudioMgr.inst.playClick()
  world.advance(20)
  // The second line stops the timer of the first, so that callback never runs; clicks leave the
  // timer alone.
  expect(ended).toEqual(['2_1'])
})

test('voice lines do not speak over each other, and can be cut short', async () => {
  await startLobby()
  AudioMgr.inst.playDub('1_1')
  AudioMgr.inst.playClick()
  AudioMgr.inst.playDub('2_1')
  const silenced = () => heard.filter(({ stopped }) => stopped).map(({ path }) => path.split('/').at(-1))
  expect(silenced()).toEqual(['1_1'])
  AudioMgr.inst.stopEffect()
  expect(silenced()).toEqual(['1_1', '2_1'])
})

test('a track that took long to load does not replace the next one', async () => {
  const { world } = await startLobby()
  const loaded: (() => void)[] = []
  vi.spyOn(assets, 'load').mockImplementation((_, done) => void loaded.push(() => done?.(true)))
  for (const name of ['lobby', 'battle']) AudioMgr.inst.play(`resruntime/music/${name}`)
  // Battle finishes first and lobby last, whose callback then finds that `wanted` is no longer its
  // path.
  for (const done of loaded.reverse()) done()
  world.advance(0.1)
  expect(music().path).toContain('battle')
})

test('every button is heard, once, whether its answer has a sound or not', async () => {
  const { world } = await startLobby()
  const answers = {
    silent: () => {},
    loud: () => AudioMgr.inst.playUIEffect('ui_pick'),
    opening: () => AudioMgr.inst.playOpening('ui_open'),
  }
  const sounds = Object.entries(answers).map(([name, answer]) => {
    const pressed = button(name, { w: 90, h: 64, text: name })
    pressed.node.on('click', answer)
    scenes.root.addChild(pressed.node)
    heard = []
    world.tap(name)
    return heard.map(({ path }) => path.split('/').at(-1))
  })
  // `playUIEffect` notes the frame, which holds back the click; `playOpening` does not, so both
  // are heard.
  expect(sounds).toEqual([['ui_click'], ['ui_pick'], ['ui_open', 'ui_click']])
})

test('what is switched off stays silent', async () => {
  await startLobby()
  heard = []
  const { settingData } = UserDataMgr
  settingData.effectOn = 0
  settingData.dubOn = 0
  AudioMgr.inst.playClick()
  AudioMgr.inst.playDub('1_1')
  // Switched on again before the check, so that a failure does not leave the settings off.
  settingData.effectOn = 1
  settingData.dubOn = 1
  expect(heard).toEqual([])
})
