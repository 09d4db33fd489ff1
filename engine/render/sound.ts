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
  private readonly context = new AudioContext()
  private readonly buffers = new Map<string, Promise<AudioBuffer>>()
  private readonly waiting = new Set<() => void>()

  constructor(private readonly workers: PaintWorkers | null) {
    const unlock = () => void this.context.resume()
    for (const type of ['pointerdown', 'pointerup', 'keydown']) window.addEventListener(type, unlock, true)
    this.context.addEventListener('statechange', () => {
      if (this.context.state !== 'running') return
      const waiting = [...this.waiting]
      this.waiting.clear()
      for (const start of waiting) start()
    })
    document.addEventListener('visibilitychange', () => {
      void (document.hidden ? this.context.suspend() : this.context.resume())
    })
  }

  play(path: string, options: Options): Voice {
    const { context, waiting } = this
    const allowed = context.state === 'running'
    if (!allowed && !options.loop) return silent
    const gain = new GainNode(context, { gain: options.volume })
    gain.connect(context.destination)
    let source: AudioBufferSourceNode | null = null
    let stopped = false
    const start = async () => {
      const buffer = await this.buffer(path)
      if (stopped) return
      source = new AudioBufferSourceNode(context, { buffer, loop: options.loop })
      source.connect(gain)
      source.onended = () => gain.disconnect()
      source.start(0, options.from)
    }
    const begin = () => void start().catch(report)
    if (allowed) begin()
    else waiting.add(begin)
    return {
      get volume() {
        return gain.gain.value
      },
      set volume(volume) {
        gain.gain.value = volume
      },
      stop() {
        stopped = true
        waiting.delete(begin)
        source?.stop()
        gain.disconnect()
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
      return this.context.decodeAudioData(await answer.arrayBuffer())
    }
    const made = sound.seconds > SHORT ? await this.workers?.synthesize(path, RATE) : null
    const data = made ?? sound.samples(RATE)
    const buffer = new AudioBuffer({ length: Math.max(1, data.length), sampleRate: RATE })
    buffer.copyToChannel(data as Float32Array<ArrayBuffer>, 0)
    return buffer
  }
}

export function startSound(workers: PaintWorkers | null): void {
  useSpeakers(new WebSpeakers(workers))
}
