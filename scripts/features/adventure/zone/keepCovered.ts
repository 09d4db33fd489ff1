/** The content's middle must leave no more free at either edge than `low` and `high`. */
export function keepCovered(at: number, view: number, content: number, low: number, high: number): number {
  // Rounded down, also below zero
  const spare = (view - content) >> 1
  return Math.max(Math.min(at, low - spare), spare - high)
}
