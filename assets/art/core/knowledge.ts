let whole = true

/** Whether tables and glyphs are all there, or only those of the first screens. */
export function knowAll(all: boolean): void {
  whole = all
}

/** Ends a painting that needs what is still to come, instead of guessing. */
export function missed(what: string): void {
  if (!whole) throw new Error(`${what} is not known yet`)
}
