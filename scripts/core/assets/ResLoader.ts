import { assets, type Picture } from '#engine'

/** A picture, or the path of whatever else was loaded. */
type Loaded = (error: Error | null, asset: Picture | string | null) => void
/** Callers may name the asset's type; its path says enough. */
export type LoadRequest = [path: string, done: Loaded] | [path: string, type: unknown, done: Loaded]
type RemoteLoaded = (error: Error | null, result: { json: unknown } | null) => void

/** The loader as the game's views use it, in front of the engine's. */
export class ResLoader {
  static readonly instance = new ResLoader()

  /** The picture at the path; null when there is none. */
  get(path: string): Picture | null {
    return assets.picture(path)
  }

  /** A picture of the card atlas. */
  getCardRes(name: string): Picture | null {
    return assets.picture(`card/${name}`)
  }

  load(...request: LoadRequest): void {
    const [path] = request
    const done = request.at(-1) as Loaded
    assets.load(path, ok => {
      if (!ok) done(new Error(`${path} did not load`), null)
      else done(null, assets.has(path) ? path : this.get(path))
    })
  }

  loadDir(folder: string, done: (ok: boolean) => void, progress?: (n: number, of: number) => void): void {
    assets.loadDir(folder, done, progress)
  }

  /** A file of another host as JSON; null when every try failed. */
  async loadRemote<T>(
    url: string,
    { retry = 0 }: { retry?: number; responseType?: string } = {},
    done?: RemoteLoaded,
  ): Promise<T | null> {
    const json = await this.ask<T>(url, retry)
    if (json === null) done?.(new Error(`No answer from ${url}`), null)
    else done?.(null, { json })
    return json
  }

  private async ask<T>(url: string, retry: number): Promise<T | null> {
    for (let attempt = 0; attempt <= retry; attempt++) {
      try {
        const answer = await fetch(url, { signal: AbortSignal.timeout(8000) })
        if (answer.ok) return (await answer.json()) as T
      } catch (error) {
        console.warn(`No answer from ${url}`, error)
      }
    }
    return null
  }

  release(path: string): void {
    assets.drop(path)
  }
}
