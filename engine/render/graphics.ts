import type { WebGLRenderer } from 'pixi.js'

const SOFTWARE = /swiftshader|llvmpipe|software|basic render/i

/** Whether the processor has to do the work of a graphics card. Throws where a page cannot draw at all. */
export function drawnBySoftware(): boolean {
  const gl = document.createElement('canvas').getContext('webgl2')
  if (!gl) throw new Error('WebGL 2 is not available')
  const names = gl.getExtension('WEBGL_debug_renderer_info')
  const name = String(gl.getParameter(names ? names.UNMASKED_RENDERER_WEBGL : gl.RENDERER))
  gl.getExtension('WEBGL_lose_context')?.loseContext()
  return SOFTWARE.test(name)
}

/** A processor reads every texture that a pixel might come from; with one for each draw call it is three times as fast. */
export function easeShaders({ limits }: WebGLRenderer): void {
  limits.maxBatchableTextures = 1
}
