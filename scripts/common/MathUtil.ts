export class MathUtil {
  /** Also a different order counts as a difference. */
  static isDiffArray(a: readonly number[] = [], b: readonly number[] = []): boolean {
    return a.length !== b.length || a.some((value, i) => value !== b[i])
  }
}
