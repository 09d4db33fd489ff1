import { type Speakers, useSpeakers, type Voice } from '../audio'
import { report } from '../events'
import { madeSound } from '../sounds'
import type { PaintWorkers } from './paintWorkers'

/** Enough for the synthesized sounds, and half the work of making them. */
const RATE = 24000
/** Seconds of sound that are kept; music and voices would fill the memory of a phone. */
const KEPT = 180
/** Seconds of sound that are made in the page, at once; music waits for a worker. */
const SHORT = 2

const silent: Voice = { volume: 0, stop() {} }

interface Options {
  volume: number
  loop: boolean
  from: number
}

/** Browsers forbid sound until the first touch: music starts then, effects from before are dropped. */
class WebSpeakers implements Speakers {
  private context: AudioContext | null = null
  private readonly buffers = new Map<string, Promise<AudioBuffer>>()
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
    })
    this.context = context
    return context
  }

  play(path: string, { volume, loop, from }: Options): Voice {
    const { waiting } = this
    const allowed = this.context?.state === 'running'
    if (!allowed && !loop) return silent
    let gain: GainNode | null = null
    let source: AudioBufferSourceNode | null = null
    let stopped = false
    const start = async () => {
      const buffer = await this.buffer(path)
      if (stopped) return
      const context = this.open()
      gain = new GainNode(context, { gain: volume })
      gain.connect(context.destination)
      source = new AudioBufferSourceNode(context, { buffer, loop })
      source.connect(gain)
      source.onended = () => gain?.disconnect()
      source.start(0, from)
    }
    const begin = () => void start().catch(report)
    if (allowed) begin()
    else waiting.add(begin)
    return {
      get volume() {
        return volume
      },
      set volume(value) {
        volume = value
        if (gain) gain.gain.value = value
      },
      stop() {
        stopped = true
        waiting.delete(begin)
        source?.stop()
        gain?.disconnect()
      },
    }
  }

  private buffer(path: string): Promise<AudioBuffer> {
    const known = this.buffers.get(path)
    this.buffers.delete(path)
    const buffer = known ?? this.load(path)
    this.buffers.set(path, buffer) // last in the order of use
    let seconds = 0
    for (const used of [...this.buffers.keys()].reverse()) {
      seconds += madeSound(used).seconds
      if (seconds > KEPT && used !== path) this.buffers.delete(used)
    }
    return buffer
  }

  private async load(path: string): Promise<AudioBuffer> {
    const sound = madeSound(path)
    if (sound.url) {
      const answer = await fetch(sound.url)
      return this.open().decodeAudioData(await answer.arrayBuffer())
    }
    const made = sound.seconds > SHORT ? await this.workers?.synthesize(path, RATE) : null
    const data = made ?? sound.samples(RATE)
    const buffer = new AudioBuffer({ length: Math.max(1, data.length), sampleRate: RATE })
    buffer.copyToChannel(data as Float32Array<ArrayBuffer>, 0)
    return buffer
  }
}

/** Answers what opens the loudspeakers; the first touch does it too. */
export function startSound(workers: PaintWorkers | null): () => void {
  const speakers = new WebSpeakers(workers)
  useSpeakers(speakers)
  return () => void speakers.open()
}
