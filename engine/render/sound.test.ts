/*
 * Plays sounds through the real speakers from `startSound` on top of fake Web Audio classes that
 * only write down what they are told. Started sources land in `started` and volume targets in
 * `gains`. Two clocks are moved by hand: `context.currentTime` for the loudspeakers and
 * `loop.step` for the game. After a touch or a play, `soon` lets the pending promises run before
 * anything is checked.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { AudioSource, loop, soundFamily } from '#engine'
import { useSpeakers } from '#engine/assets/audio'
import { startSound } from './sound'

soundFamily(/^song$/, () => ({ seconds: 30, parts: ['song/a', 'song/b', 'song/a'] }))
// Stereo data of 26 samples per unit of rate makes 13 seconds a channel, so a part rings 3 seconds
// into the next one, which follows after 10.
soundFamily(/^song\//, () => ({ seconds: 10, stereo: true, samples: rate => new Float32Array(rate * 26) }))
soundFamily(/^tap$/, () => ({ seconds: 0.1, takes: ['tap/1', 'tap/2'] }))
// The take's number is its length in samples, so `frames` tells which take was played.
soundFamily(/^tap\/(\d)$/, ([, take]) => ({ seconds: 0.1, samples: () => new Float32Array(Number(take)) }))
const glory = vi.fn(() => new Float32Array(5))
soundFamily(/^glory$/, () => ({ seconds: 5, solo: true, samples: glory }))
soundFamily(/^last blow$/, () => ({ seconds: 1, next: ['glory'], samples: () => new Float32Array(1) }))

interface Started {
  frames: number
  at: number
  from: number
  end(): void
}
let started: Started[] = []
/**
 * In order of creation: the speakers make the gain for music first, and a sound adds its own when
 * it opens, so the last entry belongs to the newest one.
 */
let gains: Param[] = []
let context: FakeContext

class Param {
  events: number[] = []
  constructor(public value = 1) {
    gains.push(this)
  }
  /**
   * Keeps the target but not its time; since cancelling does nothing here, cancelled targets stay
   * in the list.
   */
  setTargetAtTime = (value: number) => void this.events.push(value)
  cancelScheduledValues() {}
}
class FakeContext {
  state = 'suspended'
  currentTime = 0
  destination = {}
  wake = () => {}
  constructor() {
    context = this
  }
  addEventListener(_: string, wake: () => void) {
    this.wake = wake
  }
  /**
   * Nothing is awaited inside, so the state is already 'running' when `touch()` returns, and a
   * sound played right after it is allowed.
   */
  async resume() {
    this.state = 'running'
    this.wake()
  }
}
class Gain {
  readonly gain: Param
  constructor(
    readonly context: FakeContext,
    options: { gain?: number } = {},
  ) {
    this.gain = new Param(options.gain)
  }
  connect() {}
  disconnect() {}
}
class Source {
  onended = () => {}
  constructor(
    readonly context: FakeContext,
    readonly options: { buffer: { length: number } },
  ) {}
  connect() {}
  stop = () => this.onended()
  start(at: number, from: number) {
    // `onended` is looked up only when `end` is called, because `Playing.add` sets it after
    // `start`.
    started.push({ frames: this.options.buffer.length, at, from, end: () => this.onended() })
  }
}
class FakeBuffer {
  readonly length: number
  constructor(options: { length: number }) {
    this.length = options.length
  }
  copyToChannel() {}
}

const soon = () => new Promise(done => setTimeout(done, 5))
let touch = () => {}
const play = (path: string) => {
  const source = new AudioSource()
  source.path = path
  source.play()
  return source
}

beforeEach(() => {
  started = []
  gains = []
  const listen = (type: string, heard: () => void) => {
    if (type === 'pointerdown') touch = heard
  }
  vi.stubGlobal('window', { addEventListener: listen })
  vi.stubGlobal('document', { addEventListener: listen })
  vi.stubGlobal('AudioContext', FakeContext)
  vi.stubGlobal('GainNode', Gain)
  vi.stubGlobal('WaveShaperNode', Gain)
  vi.stubGlobal('AudioBufferSourceNode', Source)
  vi.stubGlobal('AudioBuffer', FakeBuffer)
  // Has to follow the stubs: the constructor registers its listeners at once, which is how `touch`
  // gets its function.
  startSound(null)
})
afterEach(() => {
  useSpeakers(null)
  loop.reset()
  vi.unstubAllGlobals()
})

test('the parts of a piece follow one another in time, and no more than two are in line', async () => {
  touch()
  const song = play('song')
  await soon()
  expect(started.map(({ at }) => at)).toEqual([0, 10])
  context.currentTime = 13
  // The third part is lined up only once the first has ended, here at 13 when its ringing is over.
  started[0]!.end()
  await soon()
  expect(started.map(({ at, frames }) => [at, frames])).toEqual([0, 10, 20].map(at => [at, 13 * 32_000]))
  song.stop()
  expect(gains.at(-1)!.events, 'fades').toEqual([0])
})

test('music joins in at the first touch where it would be by then; effects from before are dropped', async () => {
  play('song')
  play('tap')
  for (let i = 0; i < 60 * 12; i++) loop.step()
  touch()
  await soon()
  // After 12 seconds the first part of 10 is skipped and the second starts 2 seconds in. Both
  // sources counted below are parts of the song; the tap left none.
  expect(started[0]).toMatchObject({ at: 0, from: expect.closeTo(2) })
  expect(started).toHaveLength(2)
})

test('a piece that is over by the first touch stays silent', async () => {
  play('song')
  for (let i = 0; i < 60 * 31; i++) loop.step()
  touch()
  await soon()
  expect(started).toEqual([])
})

test('a piece that has ended rings on', async () => {
  touch()
  const song = play('song')
  await soon()
  for (let i = 0; i < 60 * 31; i++) loop.step()
  // A stop would have left a 0 among the targets.
  expect([song.playing, gains.at(-1)!.events]).toEqual([false, []])
})

test('a piece is over when it has been heard, however late the frames are', async () => {
  touch()
  const song = play('song')
  await soon()
  started[0]!.end()
  await soon()
  expect(song.playing).toBe(true)
  // The last part begins at 20 and counts for 10 seconds, so the piece is over at 30 although the
  // game's clock has not moved.
  context.currentTime = 30
  started[1]!.end()
  await soon()
  expect(song.playing).toBe(false)
})

test('takes take turns', async () => {
  touch()
  for (let i = 0; i < 3; i++) {
    play('tap')
    await soon()
    // Without this the next tap would fall within 0.06 seconds of the last and be swallowed.
    context.currentTime++
  }
  expect(started.map(({ frames }) => frames)).toEqual([1, 2, 1])
})

test('what sounds many times at once is heard once, unless it was stopped', async () => {
  touch()
  const taps = [play('tap'), play('tap')]
  await soon()
  expect(started).toHaveLength(1)
  // The context's time stands still, so only the stopped flag lets the third tap through.
  for (const tap of taps) tap.stop()
  play('tap')
  await soon()
  expect(started).toHaveLength(2)
})

test('what follows a sound is made while that one plays, and stays', async () => {
  touch()
  glory.mockClear()
  // 'last blow' has glory made ahead. The song's two different parts fill the 20 seconds kept for
  // music, but a solo sound does not count as music and is not dropped.
  for (const path of ['last blow', 'song', 'glory']) {
    play(path)
    await soon()
    expect(glory, path).toHaveBeenCalledOnce()
  }
})

test('music steps back for a great moment and returns; the next one takes its place', async () => {
  touch()
  const [music] = gains
  play('glory')
  await soon()
  expect(music!.events).toEqual([0.2, 1])
  const first = gains.at(-1)
  context.currentTime = 1
  const next = play('glory')
  await soon()
  expect(first!.events).toEqual([0])
  // The first glory adds no return to 1 when it is pushed out, since the new one is already the
  // sound that plays alone.
  expect(music!.events).toEqual([0.2, 1, 0.2, 1])
  next.stop()
  expect(music!.events, 'it was cut short').toEqual([0.2, 1, 0.2, 1, 1])
})
