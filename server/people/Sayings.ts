import type { Chance } from '#server/Chance'

/** What people say by themselves: nothing comes again before everything else was said. */
export class Sayings {
  private left: string[] = []

  constructor(private readonly all: readonly string[]) {}

  next(chance: Chance): string {
    if (!this.left.length) this.left = chance.some(this.all)
    return this.left.pop()!
  }
}
