import type { Page } from 'playwright-core'
import type { Point } from '#engine'

/** The middle of a node in the window, and its width. */
interface Place {
  x: number
  y: number
  width: number
  /** Seconds of the game's own time; on a busy machine they last longer. */
  time: number
  /** The middle of the list that has to scroll before the node can be touched, and how far. */
  list: { x: number; y: number; way: number } | null
}

interface EngineWindow {
  engine: typeof import('#engine')
  windows(): Promise<typeof import('#ui/windows/WinMgr')>
}

/** A busy machine may take so long for what is there at once on a quiet one. */
const timeoutMs = 30_000
/** A game that stands still gets so many. */
const maxTimeouts = 4
/** Whatever has come to its place stands still. Some windows take no tap sooner. */
const restSeconds = 0.35

/** Plays the running game as somebody who sees the screen and clicks. Nodes are named by their path's last parts. */
export class Player {
  readonly errors: string[] = []

  constructor(
    readonly page: Page,
    readonly address: string,
  ) {
    page.on('pageerror', error => this.errors.push(String(error.stack ?? error)))
    page.on('console', message => {
      if (message.type() === 'error') this.errors.push(`${message.text()} ${message.location().url}`)
    })
  }

  async open(query = ''): Promise<void> {
    // The runner of the tools wraps named functions in this, also those that are handed to the page.
    await this.page.addInitScript('globalThis.__name = named => named')
    await this.page.goto(new URL(query, this.address).href)
  }

  /** On a busy machine the game's clock runs slowly, and only that one tells how long something takes. */
  private clock(): Promise<number> {
    return this.page.evaluate(() => (window as unknown as EngineWindow).engine.loop.time * 1000).catch(() => 0)
  }

  /** Lets so much time pass in the game. */
  async lingers(milliseconds: number): Promise<void> {
    const end = (await this.clock()) + milliseconds
    await this.until(
      async () => (await this.clock()) >= end,
      () => 'The game stands still',
      timeoutMs,
    )
  }

  private async patiently<T>(wait: (milliseconds: number) => Promise<T>, timeout: number): Promise<T> {
    const begun = await this.clock()
    const end = Date.now() + maxTimeouts * timeout
    for (let left = timeout; ; ) {
      const due = Date.now() + left
      try {
        return await wait(left)
      } catch (error) {
        // After a reload the clock begins anew.
        left = timeout - Math.max(0, (await this.clock()) - begun)
        if (Date.now() < due || left < timeout / 10 || Date.now() > end) throw error
      }
    }
  }

  private until<T>(look: () => Promise<T | false | null>, otherwise: () => string, timeout: number): Promise<T> {
    return this.patiently(async milliseconds => {
      for (const end = Date.now() + milliseconds; Date.now() < end; await this.page.waitForTimeout(50)) {
        const found = await look()
        if (found) return found
      }
      throw new Error(otherwise())
    }, timeout)
  }

  async reaches(scene: string, limit = timeoutMs): Promise<void> {
    const painted = `canvas[data-scene=${scene}][data-painted=true]`
    await this.patiently(timeout => this.page.waitForSelector(painted, { timeout }), limit)
  }

  /** Where the node is in the window; null while it cannot be seen. A name in quotes is a text that is shown, ^name lies around it. */
  place(path: string): Promise<Place | null> {
    return this.page.evaluate(names => {
      const { scenes, view, loop, input, Label, ScrollView } = (window as unknown as EngineWindow).engine
      // The last scene stays on the screen until the next one is painted.
      if (document.querySelector('canvas')?.dataset.scene !== scenes.name) return null
      const found = names.reduce<import('#engine').Node | null>((at, name) => {
        if (at && name.startsWith('^')) {
          let above: import('#engine').Node | null = at
          while (above && above.name !== name.slice(1)) above = above.parent
          return above
        }
        if (!at || !name.startsWith('"')) return at?.find(name) ?? null
        const rest = [at]
        for (let node = rest.pop(); node; node = rest.pop()) {
          if (node.shown && `"${node.get(Label)?.text}"` === name) return node
          rest.push(...node.children)
        }
        return null
      }, scenes.root)
      if (!found?.shown || (found.width === 0 && found.components.length === 0)) return null
      const world = found.toWorld((0.5 - found.anchorX) * found.width, (0.5 - found.anchorY) * found.height)
      // A window that is still being painted may lie over it.
      if (!scenes.isSeen(found) || !scenes.isSeen(input.at(world.x, world.y))) return null
      let scroll: import('#engine').ScrollView | null = null
      for (let node = found.parent; node && !scroll; node = node.parent) {
        const outer = node.get(ScrollView)
        const { x, y } = outer?.view.toLocal(world.x, world.y) ?? world
        if (outer?.view.components.some(each => each.enabled && each.lets?.(x, y) === false)) scroll = outer
      }
      // Without functions that have a name: the page does not know what the compiler makes of them.
      const [place, list] = [found, scroll?.view ?? found].map(node => {
        const { x, y } = node.toWorld((0.5 - node.anchorX) * node.width, (0.5 - node.anchorY) * node.height)
        return view.toPage(scenes.camera.toView(x, y))
      }) as [Point, Point]
      const way = scroll?.vertical ? place.y - list.y : place.x - list.x
      return { ...place, width: found.width * view.scale, time: loop.time, list: scroll && { ...list, way } }
    }, path.split('/'))
  }

  async sees(path: string, timeout = timeoutMs): Promise<Place> {
    const look = () => this.place(path)
    return (await look()) ?? this.until(look, () => `${path} did not appear`, timeout)
  }

  /** Windows grow or slide in; where the node ends up counts. What never rests is taken where it is. */
  async atRest(path: string): Promise<Place> {
    const end = Date.now() + timeoutMs
    let place = await this.sees(path)
    for (let i = 0; i < 10; i++) {
      const before = place
      while (place.time < before.time + restSeconds && Date.now() < end) {
        await this.page.waitForTimeout(50)
        place = await this.sees(path)
      }
      if (place.x === before.x && place.y === before.y && place.width === before.width) break
    }
    return place
  }

  /** Opens a window by its key, as if something had led there. */
  async opens(key: string, ...args: unknown[]): Promise<void> {
    await this.page.evaluate(
      async ([key, args]) => {
        const { WinMgr } = await (window as unknown as EngineWindow).windows()
        WinMgr.showWin(key as typeof WinMgr.wegame, WinMgr.Hide, ...(args as never[]))
      },
      [key, args] as const,
    )
    await this.sees(key.slice(key.lastIndexOf('/') + 1))
  }

  async shows(path: string): Promise<boolean> {
    return (await this.place(path)) !== null
  }

  async misses(path: string, timeout = timeoutMs): Promise<void> {
    const look = async () => !(await this.place(path))
    await this.until(look, () => `${path} did not go away`, timeout)
  }

  /** In its middle, or at another share of its width. */
  async tap(path: string, share = 0.5): Promise<void> {
    let place = await this.atRest(path)
    for (let i = 0; i < 5 && place.list; i++) {
      await this.page.mouse.move(place.list.x, place.list.y)
      await this.page.mouse.wheel(0, place.list.way)
      place = await this.atRest(path)
    }
    const { x, y, width } = place
    await this.page.mouse.click(x + (share - 0.5) * width, y)
    await this.page.waitForTimeout(60)
  }

  /** At the foot of the screen, which means no more than going on. */
  async tapFoot(share = 0.5): Promise<void> {
    const { width, height } = this.page.viewportSize()!
    await this.page.mouse.click(share * width, 0.98 * height)
  }

  /** What lies far away in a list is there only once the list has come to it: down first, then back up. */
  async scrollTo(path: string, list: string): Promise<void> {
    for (let i = 0; i < 30 && !(await this.shows(path)); i++) await this.scroll(list, i < 10 ? 150 : -150)
  }

  /** Turns the wheel over the middle of a list. */
  async scroll(list: string, way: number): Promise<void> {
    const { x, y } = await this.atRest(list)
    await this.page.mouse.move(x, y)
    await this.page.mouse.wheel(0, way)
    await this.page.waitForTimeout(60)
  }

  /** The Enter key would end the form, too. */
  async write(path: string, text: string, lastKey: 'Escape' | 'Enter' = 'Escape'): Promise<void> {
    await this.tap(path)
    await this.page.keyboard.press('Control+A')
    await this.page.keyboard.type(text)
    await this.page.keyboard.press(lastKey)
  }

  /** Every text on the screen, in drawing order. */
  texts(): Promise<string[]> {
    return this.page.evaluate(() => {
      const { scenes, Label } = (window as unknown as EngineWindow).engine
      const found: string[] = []
      const rest = [scenes.root]
      for (let node = rest.pop(); node; node = rest.pop()) {
        if (!node.active) continue
        const text = node.get(Label)?.text
        if (text) found.push(text)
        rest.push(...[...node.children].reverse())
      }
      return found
    })
  }

  async reads(text: string, timeout = timeoutMs): Promise<void> {
    let texts: string[] = []
    const look = async () => (texts = await this.texts()).some(one => one.includes(text))
    await this.until(look, () => `"${text}" did not appear among: ${texts.join(' | ')}`, timeout)
  }
}
