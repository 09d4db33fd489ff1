import type { RootDatabase } from 'lmdb'
import type { World } from './Account'

type Parts = Record<string, object>

const isWithin = (key: string, part: string) => key.startsWith(`${part}/`)

/**
 * What players share, by the names of its parts. Of a part with many entries, as the guilds, only those that change are
 * written, beside the part as it was; a server that ends writes it as a whole, as older ones know it.
 */
export class SharedParts {
  readonly all: Parts = {}
  private readonly touched = new Set<string>()
  /** The entries that were written beside their part: its name, their place in it, and slashes between. */
  private readonly beside = new Set<string>()

  /**
   * Takes over what a database has, in its order: each part comes before its entries. Where a server that knows no
   * entries has written since, the parts are newer. A part that was not whole is written so, before anything else.
   */
  read(key: string, value: object, areEntriesOld = false): void {
    const path = key.split('/')
    const name = path.pop()!
    if (path.length) {
      this.beside.add(key)
      this.touched.add(path[0]!)
    }
    if (path.length && areEntriesOld) return
    path.reduce((parts, each) => (parts[each] ??= {}) as Parts, this.all)[name] = value
  }

  /** A new part is as `value` says. */
  add(name: string, value: object): object {
    if (!(name in this.all)) {
      this.all[name] = value
      this.touched.add(name)
    }
    return this.all[name]!
  }

  /** Answers with what is to be changed. */
  touch(part: keyof World, ...place: (string | number)[]): unknown {
    this.touched.add([part, ...place].join('/'))
    return this.at([part, ...place])
  }

  private at(path: readonly (string | number)[]): unknown {
    return path.reduce<Parts | undefined>((parts, each) => parts?.[each] as Parts, this.all)
  }

  touchAll(): void {
    for (const name in this.all) this.touched.add(name)
  }

  /** Writes what was touched, within a batch. */
  write(database: RootDatabase): Promise<boolean>[] {
    const writes: Promise<boolean>[] = []
    for (const key of this.touched) {
      const path = key.split('/')
      // It is written with that in which it lies.
      if (path.some((_, i) => this.touched.has(path.slice(0, i).join('/')))) continue
      const value = this.at(path)
      if (!value) continue
      for (const each of this.beside) if (isWithin(each, key)) writes.push(database.remove(each))
      if (path.length > 1) this.beside.add(key)
      writes.push(database.put(key, value))
    }
    this.touched.clear()
    return writes
  }
}
