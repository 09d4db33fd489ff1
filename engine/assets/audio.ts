import { Events } from '#engine/events'
import { loop, type Timer } from '#engine/loop'
import { assets } from './assets'

/** A sound that can be heard. */
export interface Voice {
  volume: number
  stop(): void
  /** For whoever plays it: its time is over, though late frames have held the game's clock back. */
  over?: () => void
}

/** What makes sounds audible; the browser part brings one. */
export interface Speakers {
  play(path: string, options: { volume: number; loop: boolean; from: number }): Voice
}

const mute: Speakers = { play: (_path, { volume }) => ({ volume, stop() {} }) }
let speakers = mute

export function useSpeakers(those: Speakers | null): void {
  speakers = those ?? mute
}

/** Plays one sound after another by the clock, heard or not: 'started' and 'ended' (path), not for `playOnce`. */
export class AudioSource extends Events {
  private _path = ''
  private _volume = 1
  private voice: Voice | null = null
  private ending: Timer | null = null
  private startedAt = 0
  private position = 0

  loop = false

  get path(): string {
    return this._path
  }
  set path(path: string) {
    if (path === this._path) return
    this.stop()
    this._path = path
  }

  get volume(): number {
    return this._volume
  }
  set volume(volume: number) {
    this._volume = volume
    if (this.voice) this.voice.volume = volume
  }

  get playing(): boolean {
    return this.voice !== null
  }

  get seconds(): number {
    return this._path ? (assets.sound(this._path)?.seconds ?? 0) : 0
  }

  /** From the beginning. */
  play(): void {
    this.stop()
    if (!this._path) return
    this.sound()
    const { voice } = this
    loop.nextFrame(() => {
      if (this.voice === voice) this.emit('started', this._path)
    })
  }

  pause(): void {
    if (!this.voice) return
    const { seconds } = this
    this.position = seconds > 0 ? (loop.time - this.startedAt) % seconds : 0
    this.silence()
  }

  resume(): void {
    if (this.voice || !this._path) return
    if (this.position > 0) this.sound()
    else this.play()
  }

  stop(): void {
    this.silence()
    this.position = 0
  }

  /** Over whatever plays, as loud as told. */
  playOnce(path: string, volume = 1): Voice {
    return speakers.play(path, { volume, loop: false, from: 0 })
  }

  private sound(): void {
    const voice = speakers.play(this._path, { volume: this._volume, loop: this.loop, from: this.position })
    this.voice = voice
    this.startedAt = loop.time - this.position
    if (this.loop) return
    const end = () => {
      if (this.voice !== voice) return
      this.voice = null // it may still ring
      this.stop()
      this.emit('ended', this._path)
    }
    this.ending = loop.after(this.seconds - this.position, end)
    voice.over = end
  }

  private silence(): void {
    this.ending?.stop()
    this.ending = null
    this.voice?.stop()
    this.voice = null
  }
}
