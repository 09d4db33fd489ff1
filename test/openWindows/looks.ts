import type { Node } from '#engine'

/** It runs by itself: who is away a minute later has been so for a minute. */
const passing = /\d:\d\d|秒|分钟|分前|到期|剩余|^离线$/
/** What is new is so until the first look; lights move. */
const marks = /icon_new|^fx\//

/** All that can be seen: texts, pictures, what is grey or off. */
export function looksOf(node: Node): string[] {
  if (!node.shown) return []
  const own = node.components.flatMap(component => {
    const { text, plain, picture, grey, interactable, enabled } = component as unknown as Record<string, unknown>
    if (!enabled) return []
    const words = plain ?? text
    return [
      ...(typeof words === 'string' && words && !passing.test(words) ? [`"${words}"`] : []),
      ...(typeof picture === 'string' && picture && !marks.test(picture) ? [`${picture}${grey ? ' (grey)' : ''}`] : []),
      ...(interactable === false ? [`${node.name} is off`] : []),
    ]
  })
  return [...own, ...node.children.flatMap(looksOf)]
}

/** What these have beyond those, each as often. */
export function without(these: readonly string[], those: readonly string[]): string[] {
  const left = [...those]
  return these.filter(each => {
    const at = left.indexOf(each)
    if (at >= 0) left.splice(at, 1)
    return at < 0
  })
}
