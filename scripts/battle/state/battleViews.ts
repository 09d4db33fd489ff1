import type { Effects } from '#core/runningBattle'
import type { Node } from '#engine'

/** Plays what seats ask for, on them and over the table. */
export interface TableEffects extends Effects {
  quake(far: number): void
  playGameBorder(border: Node, path: string): void
  /** A number of the hero rose or fell. */
  playShuxing(icon: Node, increased: boolean): void
  playRevengeFigure(figure: number, parent: Node, roleId: number): void
  removeRevengeFigure(roleId: number): void
  clear(): void
}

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
