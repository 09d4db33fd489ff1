import { assets, type Picture } from '#engine'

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

  load(path: string, done: (ok: boolean) => void): void {
    assets.load(path, done)
  }

  loadDir(folder: string, done: (ok: boolean) => void, progress?: (n: number, of: number) => void): void {
    assets.loadDir(folder, done, progress)
  }

  /** A file of another host as JSON; null when every try failed. */
  async loadRemote<T>(url: string, { retry = 0 } = {}): Promise<T | null> {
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
