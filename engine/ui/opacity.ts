import { make } from '#engine/nodes/build'
import { drawn } from '#engine/nodes/component'

/** 0 to 255, for its node and all that it holds. */
export class Opacity extends drawn({ value: 255 }) {}

export const opacity = make(Opacity)
