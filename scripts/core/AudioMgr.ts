import type { HandlerData } from '#common/HandlerData'
import { AudioSource, assets, loop, type Timer, type Tween, tween, type Voice } from '#engine'
import { GameCore } from './GameCore'
import { UserDataMgr } from './player/UserDataMgr'

const fadeSeconds = 6

/** All sound of the game: one source for music, one shared by voice lines and interface sounds. */
export class AudioMgr {
  private static _inst: AudioMgr | null = null

  static get inst(): AudioMgr {
    AudioMgr._inst ??= new AudioMgr()
    return AudioMgr._inst
  }

  private readonly music = new AudioSource()
  private readonly voice = new AudioSource()
  private originVolume = 0
  private fade: Tween<AudioSource> | null = null
  private voiceEnd: Timer | null = null
  /** The voice line that plays beside the source. */
  private line: Voice | null = null
  /** The frame of the last interface sound. */
  private soundedIn = -1
  /** The track that was asked for last; those that load longer must not follow it. */
  private wanted = ''
  /** It was paused before it had loaded. */
  private rests = false

  private constructor() {
    this.music.on('started', () => {
      if (!this.settings.musicOn) this.music.stop()
    })
    // Tracks do not repeat: the scene picks anew.
    this.music.on('ended', () => GameCore.playBgm())
    this.voice.on('started', path => GameCore.emit(GameCore.DUBAUDIO_START, clipName(path)))
    this.voice.on('ended', path => GameCore.emit(GameCore.DUBAUDIO_COMPETE, clipName(path)))
  }

  private get settings() {
    return UserDataMgr.settingData
  }

  // Music

  play(path: string, volume = 1): void {
    this.originVolume = volume
    this.wanted = path
    this.rests = false
    assets.load(path, ok => {
      if (path !== this.wanted) return
      if (!ok) {
        console.error(`No music at ${path}`)
        return
      }
      this.music.stop()
      this.music.path = path
      this.music.volume = volume
      if (this.settings.musicOn && !this.rests) this.start()
    })
  }

  private start(): void {
    this.fade?.stop()
    this.music.volume = 0
    this.music.play()
    this.fade = tween(this.music)
      .to(fadeSeconds, { volume: this.settings.musicVolume })
      .call(() => {
        this.fade = null
      })
      .start()
  }

  stop(): void {
    this.wanted = ''
    this.music.stop()
  }

  pause(): void {
    this.rests = true
    this.music.pause()
  }

  resume(): void {
    this.rests = false
    this.music.resume()
  }

  set musicVolume(volume: number) {
    this.fade?.stop()
    this.fade = null
    this.music.volume = volume
    this.originVolume = volume
  }

  reduceBgMusic(): void {
    if (!this.fade) this.music.volume = 0.3 * this.originVolume
  }

  // Interface sounds

  /** An exclusive sound takes the place of the voice line; others play over it. */
  playUIEffect(name: string, exclusive = false): void {
    this.soundedIn = loop.frame
    this.playEffect(name, exclusive)
  }

  /** What opens is heard beside the tap that opened it. */
  playOpening(name: string): void {
    this.playEffect(name)
  }

  private playEffect(name: string, exclusive = false): void {
    const { effectOn, effectVolume } = this.settings
    if (!effectOn || effectVolume <= 0) return
    const path = `base/sound/${name}`
    if (exclusive) {
      this.voice.stop()
      this.voice.path = path
      this.voice.volume = effectVolume
      this.voice.play()
    } else this.voice.playOnce(path, effectVolume)
  }

  playClick(): void {
    this.playUIEffect('ui_click')
  }

  /** Every button is heard, also one that nobody has given a sound. */
  answerTap(): void {
    if (this.soundedIn !== loop.frame) this.playClick()
  }

  playUIOpen(): void {
    this.playUIEffect('ui_open')
  }

  // Voice lines

  playDub(name: string, callback: HandlerData | null = null, exclusive = false): void {
    const { dubOn, dubVolume } = this.settings
    if (!dubOn || dubVolume <= 0) return
    const path = `resruntime/dub/${name}`
    const sound = assets.sound(path)
    if (!sound) return
    GameCore.addResRef(path, sound)
    this.stopEffect()
    if (exclusive) {
      this.voice.path = path
      this.voice.volume = dubVolume
      this.voice.play()
      return
    }
    GameCore.emit(GameCore.DUBAUDIO_START, name)
    this.line = this.voice.playOnce(path, dubVolume)
    if (sound.seconds <= 0) return
    this.voiceEnd?.stop()
    this.voiceEnd = loop.after(sound.seconds, () => {
      callback?.run()
      GameCore.emit(GameCore.DUBAUDIO_COMPETE, name)
    })
  }

  stopEffect(): void {
    this.line?.stop()
    this.line = null
    this.voice.stop()
    this.voice.path = ''
  }

  /** Voice lines outlive the scene that started them. */
  clear(): void {}
}

const clipName = (path: string) => path.slice(path.lastIndexOf('/') + 1)
