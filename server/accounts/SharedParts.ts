import type { World } from './Account'

type Parts = Record<string, unknown>

const isWithin = (key: string, other: string) => key.startsWith(`${other}/`)

/**
 * What players share, by the names of its parts. Of a part with many entries, as the guilds, only those that change are
 * written, beside the part as it was; a server that ends writes it as a whole, as older ones know it.
 */
export class SharedParts {
  readonly all: Parts = {}
  /** The keys of what is written beside its part: the part's name, the place in it, and slashes between. */
  private readonly beside = new Set<string>()

  /** `change` hears the key of whatever has to be written or removed. */
  constructor(private readonly change: (key: string) => void) {}

  /**
   * Takes over what a database has, in its order: each part comes before its entries. Where a server that knows no
   * entries has written since, the parts are newer. A part that was not whole is written so, with whatever comes first.
   */
  read(key: string, value: unknown, areEntriesOld = false): void {
    const path = key.split('/')
    const name = path.pop()!
    if (path.length) for (const each of [path[0]!, key]) this.change(each)
    if (path.length && areEntriesOld) return
    path.reduce((parts, each) => (parts[each] ??= {}) as Parts, this.all)[name] = value
  }

  /** A new part is as `value` says. */
  add(name: string, value: object): void {
    if (name in this.all) return
    this.all[name] = value
    this.change(name)
  }

  /** Answers with what is to be changed. */
  touch(part: keyof World, ...place: (string | number)[]): unknown {
    const key = [part, ...place].join('/')
    for (const each of this.beside) {
      if (!isWithin(each, key)) continue
      this.beside.delete(each)
      this.change(each)
    }
    if (place.length) this.beside.add(key)
    this.change(key)
    return this.at(key)
  }

  touchAll(): void {
    for (const name in this.all) this.touch(name as keyof World)
  }

  /** What the database has to have there. */
  get(key: string): unknown {
    return key in this.all || this.beside.has(key) ? this.at(key) : undefined
  }

  /** What is there. */
  at(key: string): unknown {
    return key.split('/').reduce<unknown>((parts, each) => (parts as Parts | undefined)?.[each], this.all)
  }
}
