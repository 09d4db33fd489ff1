import { family } from './assets/pictures'
import { view } from './scenes'

let take: (path: string) => void = () => {}
let count = 0

// Has no painter: the renderer fills it with what it drew.
family(/^screen\/\d+$/, () => ({ w: Math.ceil(view.width), h: view.height, paint() {} }))

/** Keeps what stands on the screen now, blurred, and answers its picture path: a window lies on it. */
export function blurredScreen(): string {
  const path = `screen/${++count}`
  take(path)
  return path
}

/** The renderer's side. */
export function useScreen(camera: ((path: string) => void) | null): void {
  take = camera ?? (() => {})
}
