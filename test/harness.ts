import { onTestFinished, vi } from 'vitest'
import { app, assets, type Button, input, loop, type Node, scenes, view } from '#engine'

export interface StartOptions {
  scene?: string
  /** a phone rather than a desktop with a mouse */
  touch?: boolean
  width?: number
  height?: number
}

interface Box {
  focus(): void
  typed(text: string): void
  finished(): void
}

/** Run by every `start`: what the game keeps beyond the engine's own state. */
export const resets = new Set<() => void>()

/** Everything that a scene may open. */
const shelves = ['windows', 'prefabs', 'adventure', 'workshop', 'scenes', 'config']
const frameMs = 1000 / 60

/** A fresh world with a clock of its own. */
export class World {
  readonly errors: unknown[] = []
  private clock = 0

  constructor() {
    app.on('error', error => this.errors.push(error), this)
  }

  /** The topmost shown node of that name; 'row_3/buy' is a "buy" somewhere in a "row_3". */
  find(path: string): Node | null {
    const names = path.split('/')
    const search = (within: Node, depth: number): Node | null => {
      for (const child of [...within.children].reverse()) {
        if (!child.shown) continue
        if (child.name === names[depth]) {
          const found = depth === names.length - 1 ? child : search(child, depth + 1)
          if (found) return found
        }
        const below = search(child, depth)
        if (below) return below
      }
      return null
    }
    return search(scenes.root, 0)
  }

  need(path: string): Node {
    const found = this.find(path)
    if (found) return found
    const hidden = scenes.root.find(path.split('/').at(-1)!)
    throw new Error(hidden ? `${hidden.path} is hidden` : `There is no ${path} in ${scenes.name || 'the scene'}`)
  }

  /** All texts that are shown, from back to front. */
  texts(path?: string): string[] {
    const all: string[] = []
    const read = (node: Node) => {
      if (!node.shown) return
      for (const component of node.components) {
        const { text, plain } = component as { text?: unknown; plain?: unknown }
        const words = plain ?? text
        if (typeof words === 'string' && component.enabled && words !== '') all.push(words)
      }
      node.children.forEach(read)
    }
    read(path ? this.need(path) : scenes.root)
    return all
  }

  /** Presses the middle for three steps. */
  tap(target: string | Node, button = 0): void {
    const { x, y } = this.middle(target)
    input.down(x, y, button)
    this.steps(3)
    input.up(x, y)
    this.steps(1)
  }

  drag(target: string | Node, dx: number, dy: number, seconds = 0.2): void {
    const { x, y } = this.middle(target)
    const steps = Math.max(1, Math.round(seconds * 60))
    input.down(x, y)
    for (let i = 1; i <= steps; i++) {
      this.steps(1)
      input.move(x + (dx * i) / steps, y + (dy * i) / steps)
    }
    input.up(x + dx, y + dy)
    this.steps(1)
  }

  hover(target: string | Node): void {
    const { x, y } = this.middle(target)
    input.hover(x, y)
    this.steps(1)
  }

  /** Writes into an edit box as a player does. */
  type(target: string | Node, text: string): void {
    const node = typeof target === 'string' ? this.need(target) : target
    const box = node.components.find(c => 'typed' in c && 'finished' in c) as Box | undefined
    if (!box) throw new Error(`${node.path} takes no text`)
    box.focus()
    box.typed(text)
    box.finished()
    this.steps(1)
  }

  /** Moves the steps, timers and dates. Throws what any handler reported. */
  advance(seconds: number): void {
    this.steps(Math.round(seconds * 60))
  }

  steps(count: number): void {
    for (let i = 0; i < count; i++) {
      this.clock++
      vi.advanceTimersByTime(Math.round(this.clock * frameMs) - Math.round((this.clock - 1) * frameMs))
      loop.step()
      loop.show()
    }
    this.check()
  }

  check(): void {
    const errors = this.errors.splice(0)
    if (errors.length === 1) throw errors[0]
    if (errors.length > 1) throw new AggregateError(errors, errors.map(String).join('\n'))
  }

  /** In the view; throws when a finger could not press the node there. */
  private middle(target: string | Node): { x: number; y: number } {
    const node = typeof target === 'string' ? this.need(target) : target
    if (!node.shown) throw new Error(`${node.path} is hidden`)
    const centre = node.toWorld((0.5 - node.anchorX) * node.width, (0.5 - node.anchorY) * node.height)
    const point = scenes.camera.toView(centre.x, centre.y)
    if (Math.abs(point.x) > view.width / 2 || Math.abs(point.y) > view.height / 2) {
      throw new Error(`${node.path} is outside the window, at ${Math.round(point.x)}, ${Math.round(point.y)}`)
    }
    const hit = input.at(centre.x, centre.y)
    if (!isWithin(hit, node) && !isWithin(node, hit)) throw new Error(`${node.path} is covered by ${hit.path}`)
    for (let part: Node | null = node; part; part = part.parent) {
      const local = part.toLocal(centre.x, centre.y)
      const masked = part.components.some(c => c.enabled && c.lets && !c.lets(local.x, local.y))
      if (masked) throw new Error(`${node.path} is outside ${part.path}`)
      const off = (part.components as readonly Partial<Button>[]).some(c => c.interactable === false || c.rests)
      if (off) throw new Error(`${part.path} is off`)
    }
    return point
  }
}

/** One step, after whatever was promised by then. */
export async function settled(world: World): Promise<void> {
  await new Promise(resolve => setImmediate(resolve))
  world.steps(1)
}

function isWithin(node: Node, whole: Node): boolean {
  for (let part: Node | null = node; part; part = part.parent) if (part === whole) return true
  return false
}

let loaded: Promise<void> | null = null

/** Loads in real time what scenes and windows take for loaded. It stays loaded. */
export function load(): Promise<void> {
  loaded ??= loadAll()
  return loaded
}

async function loadAll(): Promise<void> {
  // In the game windows are known from the lobby on. Tests of widgets may have brought a few prefabs of their own before.
  await Promise.all([import('../bundles/index'), import('../bundles/windows')])
  let left = shelves.length
  const failed: string[] = []
  // A crowded machine brings some later than players would wait.
  const ask = (dir: string, tries = 20) => {
    assets.loadDir(dir, ok => {
      if (!ok && tries > 1) {
        ask(dir, tries - 1)
        return
      }
      left--
      if (!ok) failed.push(dir)
    })
  }
  for (const dir of shelves) ask(dir)
  while (left > 0) {
    await new Promise(resolve => setTimeout(resolve, 8 * frameMs)) // slower than the loop's clock, which gives up on long loads
    loop.step()
  }
  if (failed.length > 0) throw new Error(`Could not load ${failed.join(', ')}`)
}

/** Nothing is shown or heard any more. */
export function clearWorld(): void {
  app.dropListeners()
  scenes.reset()
  view.reset()
  input.reset()
  assets.reset()
  for (const reset of resets) reset()
  loop.reset()
}

export async function start({ scene, touch = false, width = 1600, height = 900 }: StartOptions = {}): Promise<World> {
  vi.useRealTimers()
  clearWorld()
  if (scene) await load()
  loop.reset()
  view.isTouched = touch
  view.fit(width, height)
  vi.useFakeTimers({
    now: new Date('2026-01-05T12:00:00+08:00'),
    toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date', 'performance'],
  })
  onTestFinished(() => {
    vi.useRealTimers()
  })
  const world = new World()
  if (scene) {
    scenes.run(scene)
    world.steps(3)
    if (scenes.name !== scene) throw new Error(`There is no scene "${scene}"`)
  }
  return world
}
