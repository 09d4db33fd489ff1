export class MathUtil {
  /** Whether the lists hold other ids; their order means nothing. */
  static isDiffArray(a: readonly number[] = [], b: readonly number[] = []): boolean {
    return a.length !== b.length || a.some(id => !b.includes(id))
  }
}
