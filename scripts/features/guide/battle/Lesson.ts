import type { GuideScene } from './GuideScene'

type Action = (scene: GuideScene) => void

/** A scripted battle: what happens when a step begins, and when the player has done what it asked for. */
export interface Lesson {
  begins: Record<number, Action>
  ends: Record<number, Action>
}
