export interface Candidate {
  id: number
  /** What he is worth on an expedition. */
  value: number
}

/** The strongest as long as all of him is needed; else the weakest, if he alone is enough; else the next above the need. */
function bestValue(need: number, values: readonly number[]): number {
  const sorted = values.toSorted((a, b) => a - b)
  const [weakest, strongest] = [sorted[0]!, sorted.at(-1)!]
  if (strongest <= need) return strongest
  return weakest >= need ? weakest : sorted.find(value => value > need)!
}

/** Fills free places until nothing is missing for a perfect expedition. */
export function chooseCrew(need: number, places: number, candidates: readonly Candidate[]): number[] {
  const left = [...candidates]
  const crew: number[] = []
  let missing = need
  while (missing > 0 && crew.length < places && left.length > 0) {
    const value = bestValue(
      missing,
      left.map(each => each.value),
    )
    const at = left.findIndex(each => each.value === value)
    crew.push(...left.splice(at, 1).map(({ id }) => id))
    missing -= value
  }
  return crew
}
