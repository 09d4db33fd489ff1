import { type Speakers, useSpeakers, type Voice } from '#engine/assets/audio'
import { type MadeSound, madeSound, promptSounds } from '#engine/assets/sounds'
import { report } from '#engine/events'
import { loop as clock } from '#engine/loop'
import type { PaintWorkers } from './painting/paintWorkers'

/** Browsers draw straight lines between samples: below this, what is bright would hiss. */
const sampleRate = 32000
/** That much music is kept; everything else stays. */
const maxMusicSeconds = 20
const minMusicSeconds = 4
/** Seconds in which most of a sound is gone when it is stopped: music leaves slowly. */
const leaves = { slowly: 0.4, other: 0.03 }
/** Within them the same sound is heard as one: eight cards that fall together, or two who answer one touch. */
const sameSoundSeconds = 0.06
/** What is louder is bent more and more, up to 1: loudspeakers would cut it off, and crackle. */
const maxUnbent = 0.7
/** If everything ever sounded together. */
const maxLoudness = 4
/** Between sounds that nobody waits for: pictures come first. */
const makingPauseMs = 100
/** How loud music is beside a sound that plays alone, and how many seconds it takes to step back and to return. */
const background = { volume: 0.2, back: 0.12, again: 0.9 }

const silence = (volume: number): Voice => ({ volume, stop() {} })
const isMusic = ({ seconds, solo }: MadeSound) => seconds >= minMusicSeconds && !solo

interface Options {
  volume: number
  loop: boolean
  from: number
}

/** Browsers forbid sound until the first touch: music joins in then, effects from before are dropped. */
class WebSpeakers implements Speakers {
  private context: AudioContext | null = null
  private music: GainNode | null = null
  private all: GainNode | null = null
  private alone: Playing | null = null
  private readonly latest = new Map<string, { at: number; playing: Playing }>()
  private readonly buffers = new Map<string, Promise<AudioBuffer>>()
  private readonly turns = new Map<string, number>()
  private readonly waiting = new Set<() => void>()

  constructor(private readonly workers: PaintWorkers | null) {
    const unlock = () => void this.open().resume()
    for (const type of ['pointerdown', 'pointerup', 'keydown']) window.addEventListener(type, unlock, true)
    document.addEventListener('visibilitychange', () => {
      void (document.hidden ? this.context?.suspend() : this.context?.resume())
    })
  }

  /** Browsers stop the page for up to a fifth of a second while they look for the loudspeakers. */
  open(): AudioContext {
    if (this.context) return this.context
    const context = new AudioContext()
    context.addEventListener('statechange', () => {
      if (context.state !== 'running') return
      const waiting = [...this.waiting]
      this.waiting.clear()
      for (const start of waiting) start()
      this.prepare().catch(report)
    })
    this.context = context
    this.music = new GainNode(context)
    this.all = new GainNode(context, { gain: 1 / maxLoudness })
    const ceiling = new WaveShaperNode(context, { curve: bending() })
    this.music.connect(this.all)
    this.all.connect(ceiling)
    ceiling.connect(context.destination)
    return context
  }

  private async prepare(): Promise<void> {
    for (const path of promptSounds) {
      for (const take of madeSound(path).takes ?? [path]) {
        if (this.buffers.has(take)) continue
        await this.buffer(take)
        do await new Promise(next => setTimeout(next, makingPauseMs))
        while (this.workers?.paints)
      }
    }
  }

  play(path: string, { volume, loop, from }: Options): Voice {
    const sound = madeSound(path)
    const allowed = this.context?.state === 'running'
    if (!allowed && !loop && !isMusic(sound)) return silence(volume)
    const playing = new Playing(volume, sound.rings || sound.seconds >= minMusicSeconds ? leaves.slowly : leaves.other)
    if (allowed) {
      const at = this.context!.currentTime
      const last = this.latest.get(path)
      if (last && !last.playing.stopped && at - last.at < sameSoundSeconds) return silence(volume)
      this.latest.set(path, { at, playing })
    }
    // Whoever waits for music hears it end in time; a click has to be heard from its beginning.
    const began = clock.time - from
    const position = () => (isMusic(sound) ? clock.time - began : from)
    const begin = () => {
      this.waiting.delete(begin)
      const isOver = !loop && position() > sound.seconds
      if (!playing.stopped && !isOver) this.start(playing, sound, loop, position).catch(report)
    }
    if (allowed) begin()
    else this.waiting.add(begin)
    return playing
  }

  private async start(playing: Playing, sound: MadeSound, loop: boolean, position: () => number): Promise<void> {
    const parts = sound.parts ?? [this.takeOf(sound)]
    const lengthOf = (part: number) => (sound.parts ? madeSound(parts[part]!).seconds : Number.POSITIVE_INFINITY)
    let next = 0
    let passed = 0
    while (position() >= passed + lengthOf(next)) {
      passed += lengthOf(next)
      next = (next + 1) % parts.length
    }
    let buffer = await this.buffer(parts[next]!)
    if (playing.stopped) return
    const context = this.open()
    playing.open(context, isMusic(sound) ? this.music! : this.all!, position() > 0)
    if (sound.solo) this.stepBack(context, sound.seconds, playing)
    for (const path of sound.next ?? []) this.buffer(path).catch(report)
    let at = context.currentTime - position() + passed
    let last = playing.add(buffer, at, loop && !sound.parts)
    // Never more than two are in line: a whole piece would fill the memory of a phone.
    while (sound.parts && !playing.stopped && (loop || next < parts.length - 1)) {
      at += lengthOf(next)
      next = (next + 1) % parts.length
      buffer = await this.buffer(parts[next]!)
      if (playing.stopped) break
      const current = playing.add(buffer, at, false)
      await last
      last = current
    }
    if (sound.parts) this.endAt(at + lengthOf(next), playing)
    await last
    playing.close()
  }

  /** Nothing else would follow for as long as the game's clock is late. */
  private endAt(time: number, playing: Playing): void {
    const left = time - this.open().currentTime
    if (playing.stopped) return
    if (left > 0) setTimeout(() => this.endAt(time, playing), left * 1000)
    else playing.over?.()
  }

  private takeOf({ path, takes }: MadeSound): string {
    if (!takes) return path
    const turn = ((this.turns.get(path) ?? -1) + 1) % takes.length
    this.turns.set(path, turn)
    return takes[turn]!
  }

  /** Only one great moment at a time. Music comes back when it is over, or cut short. */
  private stepBack(context: AudioContext, seconds: number, playing: Playing): void {
    const last = this.alone
    this.alone = playing
    last?.stop()
    const { gain } = this.music!
    const now = context.currentTime
    gain.cancelScheduledValues(now)
    gain.setTargetAtTime(background.volume, now, background.back)
    gain.setTargetAtTime(1, now + seconds * 0.8, background.again)
    playing.whenStopped = () => {
      const { currentTime } = context
      if (this.alone !== playing || currentTime > now + seconds * 0.8) return
      gain.cancelScheduledValues(currentTime)
      gain.setTargetAtTime(1, currentTime, background.again)
    }
  }

  private buffer(path: string): Promise<AudioBuffer> {
    const known = this.buffers.get(path)
    this.buffers.delete(path)
    const buffer = known ?? this.load(path)
    this.buffers.set(path, buffer) // last in the order of use
    // Another try may have better luck.
    if (!known) buffer.catch(() => this.buffers.delete(path))
    let kept = 0
    for (const used of [...this.buffers.keys()].reverse()) {
      const sound = madeSound(used)
      if (!isMusic(sound)) continue
      kept += sound.seconds
      if (kept > maxMusicSeconds && used !== path) this.buffers.delete(used)
    }
    return buffer
  }

  private async load(path: string): Promise<AudioBuffer> {
    const sound = madeSound(path)
    if (sound.url) {
      const answer = await fetch(sound.url)
      return this.open().decodeAudioData(await answer.arrayBuffer())
    }
    const data = (await this.workers?.synthesize(path, sampleRate)) ?? (await sound.samples(sampleRate))
    const numberOfChannels = sound.stereo ? 2 : 1
    const length = Math.max(1, data.length / numberOfChannels)
    const buffer = new AudioBuffer({ length, numberOfChannels, sampleRate })
    for (let channel = 0; channel < numberOfChannels; channel++) {
      const samples = data.subarray(channel * length, (channel + 1) * length)
      buffer.copyToChannel(samples as Float32Array<ArrayBuffer>, channel)
    }
    return buffer
  }
}

/** One sound, or several in a row, which are turned down and end together. */
class Playing implements Voice {
  stopped = false
  over?: () => void
  whenStopped?: () => void
  private gain: GainNode | null = null
  private readonly sources = new Set<AudioBufferSourceNode>()

  constructor(
    private loud: number,
    private readonly leaves: number,
  ) {}

  get volume(): number {
    return this.loud
  }
  set volume(volume: number) {
    this.loud = volume
    if (this.gain && !this.stopped) this.gain.gain.value = volume
  }

  /** Who joins in the middle comes in softly. */
  open(context: AudioContext, to: AudioNode, isMiddle: boolean): void {
    this.gain = new GainNode(context, { gain: isMiddle ? 0 : this.loud })
    if (isMiddle) this.gain.gain.setTargetAtTime(this.loud, context.currentTime, 0.1)
    this.gain.connect(to)
  }

  /** Plays it at that time, without the beginning when that is over; resolves when it has ended. */
  add(buffer: AudioBuffer, at: number, loop: boolean): Promise<void> {
    const gain = this.gain!
    const source = new AudioBufferSourceNode(gain.context, { buffer, loop })
    const late = Math.max(0, gain.context.currentTime - at)
    source.connect(gain)
    source.start(at + late, loop ? late % buffer.duration : late)
    this.sources.add(source)
    return new Promise(done => {
      source.onended = () => {
        this.sources.delete(source)
        done()
      }
    })
  }

  /** Nothing of it is left to be heard. */
  close(): void {
    this.gain?.disconnect()
  }

  stop(): void {
    if (this.stopped) return
    this.stopped = true
    this.whenStopped?.()
    if (!this.gain) return
    const now = this.gain.context.currentTime
    this.gain.gain.cancelScheduledValues(now)
    this.gain.gain.setTargetAtTime(0, now, this.leaves)
    for (const source of this.sources) source.stop(now + this.leaves * 6)
  }
}

/** The way from silence to the loudest: straight up to what is free, then ever flatter. */
function bending(): Float32Array<ArrayBuffer> {
  const halfLength = 2048
  return Float32Array.from({ length: 2 * halfLength + 1 }, (_, i) => {
    const loud = (Math.abs(i - halfLength) / halfLength) * maxLoudness
    const bent = loud > maxUnbent ? maxUnbent + (1 - maxUnbent) * Math.tanh((loud - maxUnbent) / (1 - maxUnbent)) : loud
    return Math.sign(i - halfLength) * bent
  })
}

/** Answers what opens the loudspeakers; the first touch does it too. */
export function startSound(workers: PaintWorkers | null): () => void {
  const speakers = new WebSpeakers(workers)
  useSpeakers(speakers)
  return () => void speakers.open()
}
