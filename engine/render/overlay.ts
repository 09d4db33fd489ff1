import { input } from '#engine/input'
import { loop } from '#engine/loop'
import type { Component } from '#engine/nodes/component'
import type { Node } from '#engine/nodes/node'
import { scenes, view } from '#engine/scenes'
import { Blocker } from '#engine/ui/blocker'
import { EditBox } from '#engine/ui/editBox'
import { type Overlaid, useOverlay } from '#engine/ui/overlay'
import { Video } from '#engine/ui/video'
import { WebView } from '#engine/ui/webView'

type Part = Component & Overlaid

const keyboards = { any: 'text', number: 'numeric', phone: 'tel', password: 'text', lines: 'text' }
/** The code of a key that an input method has used. */
const usedByMethod = 229
/** Between two looks whether a window has opened above. */
const lookIntervalSeconds = 0.1

const css = (color: number) => `#${color.toString(16).padStart(6, '0')}`

function fieldOf(box: EditBox): HTMLInputElement | HTMLTextAreaElement {
  const lines = box.mode === 'lines'
  const field = document.createElement(lines ? 'textarea' : 'input')
  if (field instanceof HTMLInputElement && box.mode === 'password') field.type = 'password'
  field.inputMode = keyboards[box.mode]
  field.autocomplete = 'off'
  field.value = box.text
  Object.assign(field.style, {
    color: css(box.color),
    textAlign: box.align,
    // As large as what stands there while nobody writes: on phones that is larger than it was drawn.
    font: `500 ${box.label.letters}px "Noto Sans SC"`,
    lineHeight: lines ? '1.4' : 'normal',
    padding: `${lines ? 6 : 0}px 12px`,
  })
  // An input method writes letters that it replaces later: only its result counts.
  let composing = false
  const take = () => {
    if (composing) return
    const { value } = field
    const caret = field.selectionStart ?? value.length
    box.typed(value, caret)
    if (value === box.text) return
    field.value = box.text
    const place = box.text.length - (value.length - caret)
    field.setSelectionRange(place, place)
  }
  field.addEventListener('compositionstart', () => (composing = true))
  field.addEventListener('compositionend', () => {
    composing = false
    take()
  })
  field.addEventListener('input', take)
  field.addEventListener('blur', () => box.finished())
  field.addEventListener('keydown', event => {
    const { key, isComposing, keyCode, shiftKey } = event as KeyboardEvent
    // Where the composition ends before its last key comes, only the code tells whose key that is.
    if (isComposing || keyCode === usedByMethod) return
    if (key === 'Tab') {
      // The browser would lead out of the game, and whatever is typed next would be lost.
      event.preventDefault()
      const beside = boxBeside(box, shiftKey ? -1 : 1)
      if (!beside) return
      field.blur()
      beside.focus()
      // What stands there gives way to what is written.
      ;(document.activeElement as HTMLInputElement).select()
    } else if (key === 'Escape' || (key === 'Enter' && !lines)) {
      field.blur()
      if (key === 'Enter') box.entered()
    }
  })
  return field
}

function frameOf(page: WebView): HTMLIFrameElement {
  const frame = document.createElement('iframe')
  frame.referrerPolicy = 'no-referrer'
  frame.sandbox.add('allow-scripts', 'allow-same-origin', 'allow-forms', 'allow-popups')
  // What lies round the page comes with it.
  frame.style.opacity = '0'
  page.node.once('readable', () => loop.whenSeen(() => (frame.style.opacity = '')))
  frame.addEventListener('load', () => page.loaded())
  frame.src = page.address
  return frame
}

function filmOf(film: Video, address: string): HTMLVideoElement {
  const video = document.createElement('video')
  video.playsInline = true
  video.src = address
  video.volume = film.volume
  video.addEventListener('canplay', () => film.ready(), { once: true })
  video.addEventListener('click', () => film.clicked())
  video.addEventListener('ended', () => film.completed())
  video.addEventListener('error', () => film.completed())
  video.play().catch(() => film.completed())
  return video
}

function elementOf(part: Overlaid): HTMLElement | null {
  if (part instanceof EditBox) return fieldOf(part)
  if (part instanceof WebView) return frameOf(part)
  if (part instanceof Video && part.address) return filmOf(part, part.address)
  return null
}

/** Lies exactly over the node, turned and scaled like it. Pages lay themselves out for the size at which they are seen. */
function place(element: HTMLElement, part: Part): void {
  const { node } = part
  const { width, height, anchorX, anchorY } = node
  const corner = (x: number, y: number) => {
    const world = node.toWorld((x - anchorX) * width, (y - anchorY) * height)
    const at = view.toPage(scenes.camera.toView(world.x, world.y))
    return [at.x, at.y] as const
  }
  const [left, top] = corner(0, 1)
  const [right, upper] = corner(1, 1)
  const [low, bottom] = corner(0, 0)
  const scale = Math.hypot(right - left, upper - top) / width
  const shrunk = part instanceof WebView ? Math.min(scale, 1) : 1
  const [w, h] = [width * shrunk, height * shrunk]
  const matrix = [(right - left) / w, (upper - top) / w, (low - left) / h, (bottom - top) / h]
  element.style.width = `${w}px`
  element.style.height = `${h}px`
  element.style.transform = `matrix(${[...matrix, left, top].join()})`
}

/** What a touch in its middle would reach. */
function onTopOf(node: Node): Node {
  const { x, y } = node.toWorld((0.5 - node.anchorX) * node.width, (0.5 - node.anchorY) * node.height)
  return input.at(x, y)
}

/** Whether a window has opened over it. */
function isBelowWindow(node: Node): boolean {
  let window: Node | null = onTopOf(node)
  while (window && !window.get(Blocker)?.enabled) window = window.parent
  for (let above: Node | null = node; above; above = above.parent) if (above === window) return false
  return window !== null
}

/** Whether a touch in its middle would reach something else. */
function covered(node: Node): boolean {
  let hit: Node | null = onTopOf(node)
  if (hit === scenes.root) return false
  for (let above: Node | null = node; above; above = above.parent) if (above === hit) return false
  for (; hit; hit = hit.parent) if (hit === node) return false
  return true
}

/** Where the Tab key leads: to the next of the boxes that a touch would reach, and round. */
function boxBeside(box: EditBox, step: number): EditBox | null {
  const boxes: EditBox[] = []
  const collect = (node: Node) => {
    if (!node.shown) return
    const found = node.get(EditBox)
    if (found?.enabled && !found.readOnly && !covered(node)) boxes.push(found)
    node.children.forEach(collect)
  }
  collect(scenes.root)
  const beside = boxes.at((boxes.indexOf(box) + step) % boxes.length)
  return beside && beside !== box ? beside : null
}

/** Text fields, pages and films, which only the browser can show, as elements over the canvas. */
export function startOverlay(parent: HTMLElement): void {
  const elements = new Map<Overlaid, HTMLElement>()
  let watching = false

  const placeAll = () => {
    for (const [part, element] of elements) {
      const { node } = part as Part
      place(element, part as Part)
      // Elements lie over everything, also over windows that open later.
      if (!(part instanceof EditBox)) element.style.visibility = covered(node) ? 'hidden' : ''
      else if (isBelowWindow(node)) element.blur()
    }
    watching = elements.size > 0
    if (watching) loop.after(lookIntervalSeconds, placeAll)
  }

  const close = (part: Overlaid) => {
    const element = elements.get(part)
    elements.delete(part)
    element?.remove()
  }

  useOverlay({
    open(part) {
      close(part)
      const element = elementOf(part)
      if (!element) {
        part.unseen()
        return
      }
      element.classList.add('overlay')
      parent.append(element)
      elements.set(part, element)
      place(element, part as Part) // before the focus, or the browser scrolls to where it was
      if (part instanceof EditBox) {
        element.focus()
        if (part.isSuggested) (element as HTMLInputElement).select()
      }
      if (!watching) placeAll()
    },
    close,
    write(part, text) {
      const field = elements.get(part) as HTMLInputElement | undefined
      if (field && field.value !== text) field.value = text
    },
  })
}
