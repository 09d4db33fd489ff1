// How large the letters of a screen are, and which of them lie where they should not.
import { Label, loop, type Node, Opacity, Sprite, view } from '#engine'
import { NumLabel } from '#ui/controls/labels/NumLabel'
import { around, type Box, boxOf, isSeen, nameOf, overlap, scaleOf } from './places'

interface Text {
  node: Node
  kind: 'text' | 'number'
  name: string
  words: string
  /** Of the smallest letters, in pixels of the window. */
  size: number
  /** Around the letters, without the room between lines. */
  ink: Box
  /** What it is written on, or stands on beside it. */
  plate: Node | null
  /** It can be read on any picture. */
  isOutlined: boolean
}

/** A number that has a picture for each digit. */
function numberOf(node: Node, plate: Node | null): Text | null {
  const number = node.get(NumLabel)
  if (!number || Number.isNaN(number.num) || !isSeen(node) || node.children.length === 0) return null
  const size = (number.letters / number.originScale) * scaleOf(node)
  const words = String(number.num)
  return { node, kind: 'number', name: nameOf(node), words, size, ink: boxOf(node), plate, isOutlined: true }
}

function textOf(node: Node, plate: Node | null): Text | null {
  const label = node.get(Label)
  if (!label?.enabled || !label.text || !isSeen(node)) return null
  const pieces = label.laidOut().pieces.flatMap(each => ('text' in each && /[\p{L}\p{N}]/u.test(each.text) ? each : []))
  if (pieces.length === 0) return null
  const left = label.textX - node.anchorX * node.width
  const top = (1 - node.anchorY) * node.height - label.textY
  const corners = pieces.flatMap(({ x, y, w, size }) => [
    node.toWorld(left + x, top - y - size * 0.1),
    node.toWorld(left + x + w, top - y + size * 0.8),
  ])
  return {
    node,
    kind: 'text',
    name: nameOf(node),
    words: pieces.map(({ text }) => text).join(''),
    size: Math.min(...pieces.map(({ size }) => size)) * scaleOf(node),
    ink: around(corners),
    plate,
    isOutlined: label.outline > 0,
  }
}

/** Whose end is missing, also where they have to be moved into sight. */
export function cutTexts(node: Node): string[] {
  if (!node.shown || node.get(Opacity)?.value === 0) return []
  const label = node.get(Label)
  const end = label?.enabled && !label.text.includes('…') ? label.laidOut().pieces.at(-1) : null
  const isCut = end && 'text' in end && end.text.endsWith('…')
  return [...(isCut ? [`${nameOf(node)} (${label!.text})`] : []), ...node.children.flatMap(cutTexts)]
}

/** What fills a bar is part of it, and no ground for a text. */
function isPicture(node: Node): boolean {
  const picture = node.get(Sprite)
  return node.shown && !!picture?.picture && picture.fill === 'all' && node.width > 0
}

/** The smallest picture that holds the middle of these letters. */
function groundOf({ left, right, bottom, top }: Box, pictures: readonly Node[]): Node | null {
  const [x, y] = [(left + right) / 2, (bottom + top) / 2]
  let [ground, least]: [Node | null, number] = [null, Number.POSITIVE_INFINITY]
  for (const picture of pictures) {
    const box = boxOf(picture)
    const size = (box.right - box.left) * (box.top - box.bottom)
    if (size < least && overlap(box, { left: x, right: x, bottom: y, top: y }) > 0) [ground, least] = [picture, size]
  }
  return ground
}

/** `plate` lies around the node, and the pictures `near` it beside it or beside what it lies in. */
export function textsIn(node: Node, plate: Node | null = null, near: readonly Node[] = []): Text[] {
  if (!node.shown) return []
  const own = textOf(node, plate) ?? numberOf(node, plate)
  if (own) own.plate = groundOf(own.ink, plate ? [plate, ...near] : near) ?? plate
  const around = isPicture(node) ? node : plate
  const beside = [...near.filter(({ parent }) => parent === node.parent), ...node.children.filter(isPicture)]
  const below = node.children.flatMap(kid => textsIn(kid, around, beside))
  return own ? [own, ...below] : below
}

/** Lights and shadows take nothing from a text, nor do larger pictures: they are the scene behind it. */
const [soft, scenery] = [/^fx\/|shadow|glow|light|bg_reward/, 400]

function isThing(node: Node, { left, right, bottom, top }: Box): boolean {
  if (node.parent?.get(NumLabel)) return false
  const isSmall = Math.max(right - left, top - bottom) < scenery
  return isSmall && isPicture(node) && isSeen(node) && !soft.test(node.name) && !soft.test(node.need(Sprite).picture)
}

/** In the order in which they are drawn. */
const drawnIn = (node: Node): Node[] => (node.shown ? [node, ...node.children.flatMap(drawnIn)] : [])

/** By so much a picture is larger than what is seen of it, at each side. */
const rim = 12

/** Texts on each other, on foreign pictures, or beyond the edge of their plate, and how far: those apart by less than this, too. */
const near = 20

function meetings(top: Node): Map<string, number> {
  const found = new Map<string, number>()
  const note = (what: string, depth: number) => {
    if (depth > -near) found.set(what, Math.max(found.get(what) ?? -near, depth))
  }
  const texts = textsIn(top)
  const order = new Map(drawnIn(top).map((node, i) => [node, i]))
  const things = [...order].flatMap(([node, at]) => {
    const box = boxOf(node)
    return isThing(node, box) ? { name: nameOf(node), at, box } : []
  })
  for (const [i, { node, name, words, ink, plate, isOutlined }] of texts.entries()) {
    const what = `${name} (${words.slice(0, 12)})`
    if (plate) {
      const { left, right, bottom, top } = boxOf(plate)
      const out = Math.max(left - ink.left, ink.right - right, bottom - ink.bottom, ink.top - top)
      note(`${what} beyond ${plate.name}`, out)
    }
    // Its plate hides what was drawn before.
    const ground = order.get(isOutlined ? node : (plate ?? top)) ?? 0
    for (const thing of things) {
      if (thing.at > ground) note(`${what} on ${thing.name}`, overlap(ink, thing.box) - rim)
    }
    for (const other of texts.slice(i + 1)) {
      note(`${what} on ${other.name} (${other.words.slice(0, 12)})`, overlap(ink, other.ink))
    }
  }
  return found
}

/** Rows find their places in the next picture. */
function settle(): void {
  loop.step()
  loop.show()
}

function resize(width: number, height: number): void {
  view.fit(width, height)
  settle()
}

/** Design units that nobody notices. */
const little = 3

/** Of this window: in one so much smaller no letters are larger, in design units. */
const minWindowScale = 0.8

/**
 * Larger letters need more room: what lies on each other in this window, or in a smaller one of its shape, and does not
 * where all is as drawn.
 */
export function collisions(top: Node): string[] {
  const { pageWidth, pageHeight, width, height } = view
  settle()
  const found = meetings(top)
  resize(pageWidth * minWindowScale, pageHeight * minWindowScale)
  for (const [what, depth] of meetings(top)) found.set(what, Math.max(depth, found.get(what) ?? -near))
  resize(pageWidth, pageHeight)
  const here = [...found].filter(([, depth]) => depth > little)
  if (here.length === 0) return []
  resize(width, height)
  const drawn = meetings(top)
  resize(pageWidth, pageHeight)
  return here.flatMap(([what, depth]) => {
    const before = drawn.get(what) ?? -near
    return before < little && depth > before + little ? what : []
  })
}
