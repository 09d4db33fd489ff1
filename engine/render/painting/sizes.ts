/** Like mipmap levels, the sizes in which things are painted: few, so that many views share one painting. */
export const steps = [0.25, 0.5, 1, 1.5, 2, 3]
/** So much enlarged, nobody sees a difference. */
const maxEnlargement = 1.05

/** The size in which to paint what stands `zoom` times its own size on the screen. */
export function sizeStep(zoom: number): number {
  return steps.find(step => step * maxEnlargement >= zoom) ?? steps.at(-1)!
}

/** How much a node enlarges what it holds. */
export function sizeOf({ scaleX, scaleY }: { scaleX: number; scaleY: number }): number {
  return Math.max(Math.abs(scaleX), Math.abs(scaleY))
}
