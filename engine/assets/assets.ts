import { guard, report } from '#engine/events'
import { loop, type Timer } from '#engine/loop'
import { hasRig, Skeleton } from '#engine/motion/skeleton'
import { Node } from '#engine/nodes/node'
import { shipFilms } from './films'
import { type Picture, type PictureFile, paintedPicture, picturePath, shipPictures } from './pictures'
import { madeSound, type Sound, type SoundFile, shipSounds } from './sounds'

type Prefab = () => Node

/** Prefabs that come together, before the rest of the folders in which they lie: their names are known. */
export interface Bundle {
  names: readonly string[]
  bring(): Promise<Record<string, Prefab>>
}

/** What the game brings; all paths as in `load`, without extension. */
export interface Library {
  /** prefabs that are loaded together, by the path that they share; each under its path, or only the path's last part */
  folders: Record<string, () => Promise<Record<string, Prefab>>>
  bundles: Record<string, Bundle>
  tables: Record<string, () => Promise<unknown>>
  pictures: Record<string, PictureFile>
  sounds: Record<string, SoundFile>
  films: Record<string, string>
}

const loadTimeoutSeconds = 8
/** Retries with backoff: the seconds before each further attempt of a load that failed. Most lines are back soon. */
const pausesBetween = [1, 3]

/** While one answers, the other loads. What is wanted at once shares the line with no more than these. */
const maxPreloads = 2

const nameOf = (path: string) => path.slice(path.lastIndexOf('/') + 1)
const within = (path: string, folder: string) => path === folder || path.startsWith(`${folder}/`)

/** The asset loader. It counts the references to pictures and sounds, so that unused ones can be freed. */
class Assets {
  /** brings a folder or bundle of prefabs, or a table */
  private readonly sources = new Map<string, () => Promise<unknown>>()
  /** the bundle of each prefab that is in one, by the last part of the path */
  private readonly homes = new Map<string, string>()
  private readonly jobs = new Map<string, Promise<void>>()
  private readonly ahead = new Set<string>()
  private preloading = 0
  /** of loads that somebody waits for */
  private readonly waits = new Set<Timer>()
  private readonly ready = new Set<string>()
  /** Their paths may be written with other capitals. */
  private readonly prefabs = new Map<string, Prefab>()
  private readonly tables = new Map<string, unknown>()
  private readonly counts = new Map<string, number>()

  /** Free textures and samples; the parts that have some enter themselves. */
  readonly sweepers = new Set<(held: (path: string) => boolean) => void>()

  serve({ folders = {}, bundles = {}, tables = {}, pictures, sounds, films }: Partial<Library>): void {
    const serve = (name: string, bring: Bundle['bring']) =>
      this.sources.set(name, async () => {
        for (const [path, prefab] of Object.entries(await bring())) this.prefabs.set(path.toLowerCase(), prefab)
      })
    for (const [name, bring] of Object.entries(folders)) serve(name, bring)
    for (const [name, { names, bring }] of Object.entries(bundles)) {
      serve(name, bring)
      for (const each of names) this.homes.set(each.toLowerCase(), name)
    }
    for (const [path, bring] of Object.entries(tables)) {
      this.sources.set(path, async () => {
        this.tables.set(path, await bring())
      })
    }
    if (pictures) shipPictures(pictures)
    if (sounds) shipSounds(sounds)
    if (films) shipFilms(films)
  }

  /** Everything in the folder; `done` comes once, in a later step, after 8 s at the latest. */
  loadDir(dir: string, done: (ok: boolean) => void, progress?: (n: number, of: number) => void): void {
    this.fetch(this.sourcesIn(dir), done, progress)
  }

  /** Everything in the folder, by and by, after what was asked for before: nobody waits for it yet. */
  preloadDir(dir: string): void {
    for (const name of this.sourcesIn(dir)) if (!this.jobs.has(name)) this.ahead.add(name)
    this.preloadNext()
  }

  /** Something that only its owner uses; it has its turn behind the folders from before. */
  preload(name: string, bring: () => Promise<unknown>): void {
    if (this.sources.has(name)) return
    this.sources.set(name, bring)
    this.ahead.add(name)
    this.preloadNext()
  }

  load(path: string, done: (ok: boolean) => void): void {
    const source = this.has(path) ? undefined : this.sourceOf(path)
    // What no source has is art, and art exists for every path.
    const exists = () => !source || this.has(path) || path.endsWith('/spriteFrame')
    this.fetch(source ? [source] : [], ok => done(ok && exists()))
  }

  /** Whether a file of that path, a prefab or a table, is loaded. */
  has(path: string): boolean {
    return this.loadedPrefab(path) !== undefined || this.tables.has(path)
  }

  /** Whether a load may still bring a file of that path. */
  awaits(path: string): boolean {
    const source = this.sourceOf(path)
    return source !== undefined && !this.ready.has(source) && !this.has(path)
  }

  /** A skeleton's path gives a node that plays it. */
  prefab(path: string): Prefab | null {
    const prefab = this.loadedPrefab(path)
    if (prefab) return prefab
    if (this.sourceOf(path) || !hasRig(path)) return null
    return () => {
      const node = new Node(nameOf(path))
      node.add(Skeleton, { path })
      return node
    }
  }

  picture(path: string): Picture | null {
    return paintedPicture(path)
  }

  table(path: string): unknown {
    return this.tables.get(path) ?? null
  }

  sound(path: string): Sound | null {
    return madeSound(path)
  }

  hold(path: string): void {
    const key = picturePath(path)
    this.counts.set(key, (this.counts.get(key) ?? 0) + 1)
  }

  drop(path: string): void {
    const key = picturePath(path)
    const count = (this.counts.get(key) ?? 0) - 1
    if (count > 0) this.counts.set(key, count)
    else this.counts.delete(key)
  }

  held(path: string): boolean {
    return this.counts.has(picturePath(path))
  }

  /** Frees what nobody holds or shows. */
  sweep(): void {
    for (const sweeper of this.sweepers) guard(() => sweeper(path => this.held(path)))
  }

  /** What is loaded stays: modules cannot be unloaded. */
  reset(): void {
    this.counts.clear()
    this.ahead.clear()
    this.waits.clear()
  }

  private preloadNext(): void {
    for (const name of this.ahead) {
      if (this.preloading === maxPreloads || this.waits.size > 0) return
      this.ahead.delete(name)
      this.preloading++
      const goOn = () => {
        this.preloading--
        this.preloadNext()
      }
      // However long it takes: on a slow line more side by side would keep back what is wanted at once.
      this.begin(name).then(goOn, error => {
        report(error)
        goOn()
      })
    }
  }

  private fetch(names: string[], done: (ok: boolean) => void, progress?: (n: number, of: number) => void): void {
    let open = true
    let left = names.length
    const finish = (ok: boolean) => {
      if (!open) return
      open = false
      patience.stop()
      this.waits.delete(patience)
      guard(() => done(ok)) // may want more at once
      this.preloadNext()
    }
    const patience = loop.after(loadTimeoutSeconds, () => finish(false))
    this.waits.add(patience)
    const one = (ok: boolean) => {
      if (!open) return
      left--
      if (progress && ok) guard(() => progress(names.length - left, names.length))
      if (!ok || left === 0) finish(ok)
    }
    if (names.length === 0) loop.nextFrame(() => finish(true))
    for (const name of names) {
      if (this.ready.has(name)) loop.nextFrame(() => one(true))
      else {
        this.begin(name).then(
          () => loop.nextFrame(() => one(true)),
          error => {
            report(error)
            loop.nextFrame(() => one(false))
          },
        )
      }
    }
  }

  private begin(name: string): Promise<void> {
    let job = this.jobs.get(name)
    if (!job) {
      job = this.bring(name)
      this.jobs.set(name, job)
      // The next load may have better luck.
      job.catch(() => this.jobs.delete(name))
    }
    return job
  }

  private async bring(name: string, [pause, ...pauses] = pausesBetween): Promise<void> {
    try {
      await this.sources.get(name)!()
    } catch (error) {
      if (pause === undefined) throw error
      await new Promise<void>(next => loop.after(pause, next))
      return this.bring(name, pauses)
    }
    this.ready.add(name)
  }

  private loadedPrefab(path: string): Prefab | undefined {
    const source = this.sourceOf(path)
    const key = path.toLowerCase()
    // What has a source of its own, like a table, is no prefab that only has the same name.
    return this.prefabs.get(key) ?? (source && source !== path ? this.prefabs.get(nameOf(key)) : undefined)
  }

  private sourcesIn(dir: string): string[] {
    return [...this.sources.keys()].filter(name => within(name, dir) || within(dir, name))
  }

  private sourceOf(path: string): string | undefined {
    for (const name of this.sources.keys()) {
      if (path === name) return name
      if (within(path, name)) return this.homes.get(nameOf(path).toLowerCase()) ?? name
    }
    return undefined
  }
}

export const assets = new Assets()
