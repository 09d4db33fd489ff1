/*
 * Plays skeleton animations by path and tells callers when they end or are about to end.
 * loadAndPlay, loadAndCrossPlay and playAnimtion store their callbacks and go through begin, which
 * by default leaves the real start to the next frame. The counter plays guards whatever happens
 * later: begin and stop raise it, and a delayed step that finds another number than its own does
 * nothing. Callbacks are taken out of their fields before they are called, so they may start the
 * next animation themselves.
 */
import { type Done, finish } from '#common/HandlerData'
import { AudioMgr } from '#core/AudioMgr'
import { Component, hex, type Node, Skeleton } from '#engine'

/** Plays skeleton animations by path in the skeleton of its node. */
export class RuntimeSpine extends Component {
  /**
   * Besides being played by PlayByPrefab, it stands in whenever begin is given an empty path.
   */
  prefabPath = ''
  prefabIsLoop = false
  prefabAnimateName = ''
  prefabOnce = false
  autoPlay = true
  resName = ''
  /** Starting a skeleton costs; by default it waits for the frame after the one that asked. */
  isNextFramePlay = true
  loadCompleteCb: Done = null
  private _animationName = ''
  private _isLoop = false
  private _playOnce = true
  private _dub = ''
  private _cb: Done = null
  private _crossCallBack: Done = null
  private crossTimePer = 0.1
  private plays = 0

  override onLoad(): void {
    if (this.autoPlay) this.PlayByPrefab()
  }

  PlayByPrefab(): void {
    if (!this.prefabPath) return
    this.loadAndPlay(this.prefabPath, this.prefabAnimateName, this.prefabIsLoop, null, this.prefabOnce)
  }

  loadAndPlay(path = '', animation = 'animation', loop = false, onEnd: Done = null, playOnce = true, dub = ''): void {
    this.clear()
    this._cb = onEnd
    this._dub = dub
    this.begin(path, animation, loop, playOnce)
    const loaded = this.loadCompleteCb
    // Emptied first, so that the callback can set a new one. With isNextFramePlay it is called
    // before the skeleton starts.
    this.loadCompleteCb = null
    finish(loaded)
  }

  /** Hands over to the next animation before this one has ended: `share` of it is left by then. */
  loadAndCrossPlay(
    path = '',
    animation = 'animation',
    loop = false,
    playOnce = true,
    onCross: Done = null,
    share = 0.1,
  ): void {
    this.clear()
    this._crossCallBack = onCross
    this.crossTimePer = share
    this.begin(path, animation, loop, playOnce)
  }

  /** Another animation of the skeleton that is shown. */
  playAnimtion(loop = false, animation = 'animation', onEnd: Done = null): void {
    // Whether the node hides at the end stays as the last start set it.
    this._cb = onEnd
    this.begin(this.resName, animation, loop, this._playOnce)
  }

  get animationName(): string {
    return this._animationName
  }

  setSockets(bone: string, target: Node): void {
    this.skeleton.attach(bone, target)
  }

  setColor(color: string): void {
    this.skeleton.color = hex(color)
  }

  enableSkeleton(enabled: boolean): void {
    this.skeleton.enabled = enabled
  }

  stop(): void {
    // Also cancels a start that still waits for its frame, which would otherwise play on the
    // skeleton cleared here.
    this.plays++
    this._cb = null
    this.skeleton.clear()
    this.node.active = false
  }

  clearUp(): void {
    this._cb = null
  }

  /** Whoever started what was overtaken hears nothing any more. */
  clear(): void {
    this._cb = null
    this._crossCallBack = null
  }

  override onDestroy(): void {
    this.clear()
    this.loadCompleteCb = null
  }

  private get skeleton(): Skeleton {
    return this.node.get(Skeleton) ?? this.node.add(Skeleton)
  }

  private begin(path: string, animation: string, loop: boolean, playOnce: boolean): void {
    this.resName = path || this.prefabPath
    this._animationName = animation || this.prefabAnimateName
    this._isLoop = loop
    this._playOnce = playOnce
    this.node.active = true
    // Two calls in one frame get, say, 1 and 2. In the next frame the first finds plays at 2 and
    // drops out, so only the second starts.
    const play = ++this.plays
    if (this.isNextFramePlay) {
      this.nextFrame(() => {
        if (play === this.plays) this.startPlaying(play)
      })
    } else this.startPlaying(play)
  }

  private startPlaying(play: number): void {
    const skeleton = this.skeleton
    skeleton.path = this.resName
    skeleton.play(this._animationName, { loop: this._isLoop, done: () => this.ended() })
    if (this._dub) AudioMgr.inst.playDub(this._dub)
    const seconds = skeleton.seconds(this._animationName)
    // Without a length there is no moment at which to hand over, so the callback is not called.
    if (!this._crossCallBack || seconds === 0) return
    // An animation of 2 seconds with a share of 0.1 hands over after 1.8 seconds.
    this.after(seconds * (1 - this.crossTimePer), () => {
      if (play === this.plays) this.acrossFunctionExcute()
    })
  }

  private acrossFunctionExcute(): void {
    const handOver = this._crossCallBack
    this._crossCallBack = null
    finish(handOver)
  }

  private ended(): void {
    const play = this.plays
    const onEnd = this._cb
    // Emptied before the call: afterwards it would wipe out the callback of an animation that
    // onEnd has just started.
    this._cb = null
    finish(onEnd)
    // The callback may have started something new on this very skeleton.
    if (this._playOnce && play === this.plays) {
      this.clear()
      this.stop()
    }
  }
}
