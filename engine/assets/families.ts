/** A registry of factories for what code makes by its path. The family registered first wins. */
export class Families<Thing> {
  private readonly all: { paths: RegExp; make: (match: RegExpMatchArray) => Thing }[] = []

  add(paths: RegExp, make: (match: RegExpMatchArray) => Thing): void {
    this.all.push({ paths, make })
  }

  has(path: string): boolean {
    return this.all.some(({ paths }) => paths.test(path))
  }

  make(path: string): Thing | null {
    for (const { paths, make } of this.all) {
      const match = path.match(paths)
      if (match) return make(match)
    }
    return null
  }
}
