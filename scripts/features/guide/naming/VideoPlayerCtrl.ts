import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Timer, type Video } from '#engine'

/** A film that has not begun by then counts as seen. */
const startTimeoutSeconds = 4

/** Plays the films of the tutorial. Its node tells "start" and "complete", both with the film's id, and "clicked". */
export class VideoPlayerCtrl extends Component {
  videoPlayer!: Video
  /** 0 for the introduction. */
  private clipId = 0
  private readonly seen = new Set<number>()
  private stalled: Timer | null = null

  override onLoad(): void {
    for (const event of ['ready', 'clicked', 'completed'] as const) {
      this.videoPlayer.node.on(event, player => this.onEventType(player, event), this)
    }
  }

  playLocalVideo(path: string): void {
    this.begin(0, `resruntime/${path}`)
  }

  /** Answers whether the film is there already and starts at once. */
  onPlayLocalVideo(clipId: number): boolean {
    const isThere = this.seen.has(clipId)
    if (isThere && this.videoPlayer.playing) return true
    this.seen.add(clipId)
    this.begin(clipId, `resruntime/guideVideo/guide${clipId}`)
    return isThere
  }

  private begin(clipId: number, path: string): void {
    this.videoPlayer.stop()
    this.clipId = clipId
    this.videoPlayer.path = path
    const { musicOn, musicVolume } = UserDataMgr.settingData
    this.videoPlayer.volume = musicOn ? musicVolume : 0
    this.stalled?.stop()
    this.stalled = this.after(startTimeoutSeconds, () => this.videoPlayer.completed())
    this.videoPlayer.play()
  }

  onEventType(_player: Video, event: 'ready' | 'clicked' | 'completed'): void {
    if (event !== 'clicked') this.stalled?.stop()
    if (event === 'ready') this.node.emit('start', this.clipId)
    else if (event === 'completed') this.node.emit('complete', this.clipId)
    else this.node.emit('clicked')
  }

  onClear(): void {
    this.stalled?.stop()
    this.videoPlayer.stop()
    this.seen.clear()
  }

  override onDestroy(): void {
    this.onClear()
  }
}
