import type { Browser, BrowserContext, BrowserContextOptions } from 'playwright-core'

/** Some ten pictures a second show all there is to see, and leave the processor to the other games. */
function drawSeldom(): void {
  const draw = window.requestAnimationFrame.bind(window)
  window.requestAnimationFrame = frame => window.setTimeout(() => draw(frame), 70)
  window.cancelAnimationFrame = timer => clearTimeout(timer)
}

/** Nobody listens: a quarter of the samples is made in a quarter of the time. */
function hearRoughly(): void {
  const rate = 8000
  const send = Worker.prototype.postMessage
  Worker.prototype.postMessage = function (order, options?: object) {
    send.call(this, order?.sound ? { ...order, rate } : order, options)
  }
  const { AudioBuffer } = window
  window.AudioBuffer = class extends AudioBuffer {
    constructor(options: AudioBufferOptions) {
      super({ ...options, sampleRate: rate })
    }
  }
}

/** A player's own window where nobody looks at colours: the processor draws, and a sixteenth of the pixels does. */
export async function openQuietWindow(
  browser: Browser,
  options: BrowserContextOptions = { viewport: { width: 1600, height: 900 } },
): Promise<BrowserContext> {
  const context = await browser.newContext({ deviceScaleFactor: 0.25, ...options })
  for (const ease of [drawSeldom, hearRoughly]) await context.addInitScript(ease)
  return context
}
