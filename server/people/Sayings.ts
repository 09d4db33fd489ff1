import type { Random } from '#server/Random'

/** What people say by themselves: nothing comes again before everything else was said. */
export class Sayings {
  private left: string[] = []

  constructor(private readonly all: readonly string[]) {}

  next(random: Random): string {
    if (!this.left.length) this.left = random.some(this.all)
    return this.left.pop()!
  }
}
