import { GameCore } from '#core/GameCore'

/** Texts name both ways to do something, as in "{长按|指向}": first for fingers, then for a mouse. */
export const forInput = (text: string): string =>
  text.replace(/\{([^{}|]+)\|([^{}|]+)\}/g, (_, finger: string, mouse: string) => (GameCore.isNative ? finger : mouse))
