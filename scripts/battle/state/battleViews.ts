import type { Node } from '#engine'

/** A view that a step of a timing guide can point at. */
export interface GuideTarget {
  readonly node: Node
  activeTimingGuide(indexedId: number): void
  disableTimingGuide(): void
}

/** The scene's overlay for hints. */
export interface GuidePrompts {
  readonly node: Node
  showTimingGuide(indexedId: number, target: GuideTarget, markFinished?: boolean): void
  hideTimingGuide(advance?: boolean, back?: boolean): void
  /** Explains what had to wait, if the player has time for it now. */
  showNext(): void
}
