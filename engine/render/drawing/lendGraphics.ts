import { DOMAdapter, getMaxFragmentPrecision, type ICanvas } from 'pixi.js'

/**
 * PixiJS would open graphics of its own only to ask how precisely shaders compute, and where the processor draws, the
 * launch would stand still meanwhile. Those that are open tell it.
 */
export function lendGraphics(gl: WebGL2RenderingContext): void {
  const adapter = DOMAdapter.get()
  const lent = {
    FRAGMENT_SHADER: gl.FRAGMENT_SHADER,
    HIGH_FLOAT: gl.HIGH_FLOAT,
    getShaderPrecisionFormat: (shader: number, precision: number) => gl.getShaderPrecisionFormat(shader, precision),
    // Whoever wants to know more opens his own.
    isContextLost: () => true,
  }
  DOMAdapter.set({ ...adapter, createCanvas: () => ({ getContext: () => lent }) as unknown as ICanvas })
  getMaxFragmentPrecision()
  DOMAdapter.set(adapter)
}
