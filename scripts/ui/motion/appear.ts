import { type Node, Opacity, tween } from '#engine'

const appearSeconds = 0.1

/** Things of a list come one after another: each falls into its place and becomes visible. */
export function appear(thing: Node, place: number): void {
  const fade = thing.get(Opacity) ?? thing.add(Opacity)
  const { scale } = thing
  fade.value = 0
  thing.scale = scale * 1.6
  tween(fade)
    .wait(appearSeconds * place)
    .to(appearSeconds, { value: 255 })
    .start()
  tween(thing)
    .wait(appearSeconds * place)
    .to(appearSeconds, { scale })
    .start()
}
