/*
 * Stands in for the canvas classes, so that painting code can run in tests without a real canvas.
 */
import { vi } from 'vitest'

const color = /^(#[\da-f]{6}|#[\da-f]{3}|rgba?\([\d.,\s]+\))$/i
const gradient = {
  addColorStop(at: number, style: string) {
    // Written as a negation so that NaN is refused, too.
    if (!(at >= 0 && at <= 1) || !color.test(style)) throw new Error(`no colour stop: ${at} ${style}`)
  },
}

/** Takes every stroke, and refuses colours that a canvas would refuse. */
export function blankPen(): CanvasRenderingContext2D {
  const answers: Record<string, unknown> = {
    createLinearGradient: () => gradient,
    createRadialGradient: (...numbers: number[]) => {
      // Numbers 2 and 5 are the two radii, which must not be negative.
      if (numbers.some(n => !Number.isFinite(n)) || numbers[2]! < 0 || numbers[5]! < 0) {
        throw new Error(`no circles: ${numbers}`)
      }
      return gradient
    },
    getTransform: () => ({ a: 1, b: 0, c: 0, d: 1, e: 0, f: 0 }),
    // Five characters are 100 wide, whatever the font.
    measureText: (text: string) => ({ width: text.length * 20 }),
    getImageData: (_x: number, _y: number, w: number, h: number) => ({ data: new Uint8ClampedArray(w * h * 4) }),
  }
  // Unknown names answer with a function that does nothing; assigned properties are stored and
  // read back.
  return new Proxy(answers, {
    get: (target, key: string) => target[key] ?? (() => undefined),
  }) as unknown as CanvasRenderingContext2D
}

/**
 * No arrow function, because painters call it with new; the returned proxy replaces the new
 * object.
 */
function BlankPath() {
  return new Proxy({}, { get: () => () => undefined })
}
class BlankCanvas {
  constructor(
    readonly width: number,
    readonly height: number,
  ) {}
  getContext = blankPen
}

/** Lets painters run where nothing can be drawn. */
export function stubCanvas(): void {
  vi.stubGlobal('Path2D', BlankPath)
  vi.stubGlobal('OffscreenCanvas', BlankCanvas)
}
