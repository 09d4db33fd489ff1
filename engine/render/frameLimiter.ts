/** The graphics card works on them while the next ones are made. */
const maxQueuedFrames = 3
/** No graphics card takes so long for a frame: where it lasts longer the processor draws, and rests in between. */
const slowFrameMs = 100

interface Frame {
  drawn: WebGLSync
  since: number
}

/** Limits the frame rate on slow graphics: else the browser holds back the page, and with it the game's clock. */
export class FrameLimiter {
  private readonly frames: Frame[] = []
  private isSlow = false
  private restsUntil = 0
  private lastFrameMs = slowFrameMs

  constructor(private readonly gl: WebGL2RenderingContext) {}

  /** Whether another frame may be drawn. */
  ready(now: number): boolean {
    const { gl, frames } = this
    while (frames[0] && gl.getSyncParameter(frames[0].drawn, gl.SYNC_STATUS) !== gl.UNSIGNALED) {
      const { drawn, since } = frames.shift()!
      gl.deleteSync(drawn)
      const frameMs = now - since
      this.isSlow = frameMs > slowFrameMs
      // One that brings a window takes longer than others, and that of a page in the background seems to.
      if (this.isSlow) this.restsUntil = now + Math.min(frameMs, this.lastFrameMs) / 2
      this.lastFrameMs = frameMs
    }
    return frames.length < (this.isSlow ? 1 : maxQueuedFrames) && now >= this.restsUntil
  }

  frameDrawn(now: number): void {
    // The browser sends it along with the picture: to flush here would cost as much again as drawing.
    const drawn = this.gl.fenceSync(this.gl.SYNC_GPU_COMMANDS_COMPLETE, 0)
    if (drawn) this.frames.push({ drawn, since: now })
  }
}
