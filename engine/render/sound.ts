import { type Speakers, useSpeakers, type Voice } from '../audio'
import { madeSound } from '../sounds'

/** Enough for the synthesized sounds, and half the work of making them. */
const RATE = 24000
const silent: Voice = { volume: 0, stop() {} }

/** Browsers forbid sound until the first touch: music starts then, effects from before are dropped. */
class WebSpeakers implements Speakers {
  private readonly context = new AudioContext()
  private readonly buffers = new Map<string, AudioBuffer>()
  private waiting = new Set<() => void>()

  constructor() {
    const unlock = () => void this.context.resume()
    for (const type of ['pointerdown', 'pointerup', 'keydown']) window.addEventListener(type, unlock, true)
    this.context.addEventListener('statechange', () => {
      if (!this.allowed) return
      const { waiting } = this
      this.waiting = new Set()
      for (const start of waiting) start()
    })
    document.addEventListener('visibilitychange', () => {
      if (document.hidden) void this.context.suspend()
      else void this.context.resume()
    })
  }

  private get allowed(): boolean {
    return this.context.state === 'running'
  }

  play(path: string, options: { volume: number; loop: boolean; from: number }): Voice {
    if (!this.allowed && !options.loop) return silent
    const gain = new GainNode(this.context, { gain: options.volume })
    gain.connect(this.context.destination)
    let source: AudioBufferSourceNode | null = null
    const start = () => {
      source = new AudioBufferSourceNode(this.context, { buffer: this.buffer(path), loop: options.loop })
      source.connect(gain)
      source.onended = () => gain.disconnect()
      source.start(0, options.from)
    }
    if (this.allowed) start()
    else this.waiting.add(start)
    const { waiting } = this
    return {
      get volume() {
        return gain.gain.value
      },
      set volume(volume) {
        gain.gain.value = volume
      },
      stop() {
        waiting.delete(start)
        source?.stop()
        gain.disconnect()
      },
    }
  }

  private buffer(path: string): AudioBuffer {
    let buffer = this.buffers.get(path)
    if (buffer) return buffer
    const samples = madeSound(path).samples(RATE)
    buffer = new AudioBuffer({ length: Math.max(1, samples.length), sampleRate: RATE })
    buffer.copyToChannel(samples as Float32Array<ArrayBuffer>, 0)
    this.buffers.set(path, buffer)
    return buffer
  }
}

export function startSound(): void {
  useSpeakers(new WebSpeakers())
}
