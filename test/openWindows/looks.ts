import type { Node } from '#engine'

/** It runs by itself: who is away a minute later has been so for a minute. */
const passing = /\d:\d\d|秒|分钟|分前|到期|剩余|^离线$/
/** What is new is so until the first look; lights move. */
const marks = /icon_new|^fx\//
/** A dot on what is new goes with the first look. */
const dot = /icon_warning/

/** What is said passes over the lobby. */
const said = /\/actionInfo$|\/strip\/chat$/

/** What can be seen of each element, by its path. */
export type Looks = ReadonlyMap<string, string>

/** Its texts and pictures, and whether it is grey, chosen or off. */
function lookOf({ components }: Node): string {
  const parts = components.flatMap(component => {
    const { text, plain, picture, grey, interactable, checked, enabled } = component as unknown as Record<
      string,
      unknown
    >
    if (!enabled) return []
    const words = plain ?? text
    return [
      ...(typeof words === 'string' && words && !passing.test(words) ? [`“${words}”`] : []),
      ...(typeof picture === 'string' && picture && !marks.test(picture) ? [`${picture}${grey ? ' (grey)' : ''}`] : []),
      ...(interactable === false ? ['off'] : []),
      ...(checked === true ? ['chosen'] : []),
    ]
  })
  return parts.join(' ')
}

interface Element {
  name: string
  look: string
  /** With all that lies in it. */
  words: string
  parts: Element[]
}

/** What the player looks at keeps its place among its like, though a new list has another order: they are sorted. */
function elementOf(node: Node): Element {
  const look = lookOf(node)
  const parts = node.children.filter(({ shown }) => shown).map(elementOf)
  parts.sort((a, b) => (a.words < b.words ? -1 : 1))
  return { name: node.name, look, words: look + parts.map(({ words }) => words).join(''), parts }
}

export function looksOf(window: Node): Looks {
  const looks = new Map<string, string>()
  const read = ({ look, parts }: Element, path: string) => {
    if (said.test(path)) return
    if (look) looks.set(path, look)
    const named = new Map<string, number>()
    for (const part of parts) {
      const place = named.get(part.name) ?? 0
      named.set(part.name, place + 1)
      read(part, `${path}/${part.name}${place || ''}`)
    }
  }
  if (window.shown) read(elementOf(window), window.name)
  return looks
}

/** What these have beyond those, each as often. */
function without(these: readonly string[], those: readonly string[]): string[] {
  const left = [...those]
  return these.filter(each => {
    const at = left.indexOf(each)
    if (at >= 0) left.splice(at, 1)
    return at < 0
  })
}

/** Among its like an element has no place of its own: a new row would move all the others. */
const described = (looks: Looks, paths: readonly string[]) =>
  paths.filter(path => looks.has(path)).map(path => `${path.replace(/\d+(?=\/|$)/g, '')}: ${looks.get(path)}`)

/** Each element that looks different in an open window than in a new one. */
export function staleElements(held: Looks, fresh: Looks): string[] {
  const paths = [...new Set([...held.keys(), ...fresh.keys()])].filter(path => {
    const [shown, wanted] = [held.get(path), fresh.get(path)]
    return shown !== wanted && (wanted || !dot.test(shown!))
  })
  const [shows, wants] = [described(held, paths), described(fresh, paths)]
  const differences = [
    ...without(shows, wants).map(each => `shows ${each}`),
    ...without(wants, shows).map(each => `lacks ${each}`),
  ]
  return differences.length > 0
    ? differences
    : paths.map(path => `${path}: ${held.get(path)} instead of ${fresh.get(path)}`)
}
