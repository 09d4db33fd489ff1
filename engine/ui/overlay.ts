import { guard } from '#engine/events'
import { loop } from '#engine/loop'

/** A component that the browser shows as an element over the canvas. */
export interface Overlaid {
  /** Nothing can show it: whoever waits for it goes on. */
  unseen(): void
}

/** Brought by the renderer. `open` is called inside the touch that caused it; both may come twice. */
export interface Overlay {
  open(part: Overlaid): void
  close(part: Overlaid): void
  /** The open text field holds this now. */
  write(part: Overlaid, text: string): void
}

const none: Overlay = {
  open: part => loop.nextFrame(() => guard(() => part.unseen())),
  close() {},
  write() {},
}

export let overlay = none

export function useOverlay(brought: Overlay | null): void {
  overlay = brought ?? none
}
