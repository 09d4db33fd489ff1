import type { WebGLRenderer } from 'pixi.js'

const software = /swiftshader|llvmpipe|software|basic render/i
const maxPixelRatio = 2

/** What the game is drawn on. It can be opened before the code that draws has come. */
export interface Graphics {
  canvas: HTMLCanvasElement
  gl: WebGL2RenderingContext
  /** The processor has to do the work of a graphics card. */
  bySoftware: boolean
}

/** Real pixels of a window pixel. */
export const resolution = () => Math.min(devicePixelRatio, maxPixelRatio)

/** A canvas as large as its parent. Throws where a page cannot draw at all. */
export function openGraphics(parent: HTMLElement): Graphics {
  // Smooth edges are too much for a processor, and only open graphics tell who draws. A card opens them again at once.
  const plain = open(parent, false)
  if (plain.bySoftware || devicePixelRatio >= maxPixelRatio) return plain
  plain.gl.getExtension('WEBGL_lose_context')?.loseContext()
  plain.canvas.remove()
  return open(parent, true)
}

function open(parent: HTMLElement, antialias: boolean): Graphics {
  const canvas = document.createElement('canvas')
  canvas.className = 'stage'
  // Another size later would wait for the graphics card.
  canvas.width = (parent.clientWidth || 1) * resolution()
  canvas.height = (parent.clientHeight || 1) * resolution()
  parent.append(canvas)
  const gl = canvas.getContext('webgl2', {
    alpha: false,
    antialias,
    stencil: true,
    powerPreference: 'high-performance',
  })
  if (!gl) throw new Error('WebGL 2 is not available')
  return { canvas, gl, bySoftware: isSoftware(gl) }
}

function isSoftware(gl: WebGL2RenderingContext): boolean {
  const names = gl.getExtension('WEBGL_debug_renderer_info')
  return software.test(String(gl.getParameter(names ? names.UNMASKED_RENDERER_WEBGL : gl.RENDERER)))
}

/** A processor reads every texture that a pixel might come from; with one for each draw call it is three times as fast. */
export function easeShaders({ limits }: WebGLRenderer): void {
  limits.maxBatchableTextures = 1
}
