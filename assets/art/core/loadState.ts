let isAllLoaded = true

/** Whether tables and glyphs are all there, or only those of the first screens. */
export function setAllLoaded(all: boolean): void {
  isAllLoaded = all
}

/** Ends a painting that needs what is still to come, instead of guessing. */
export function missed(what: string): void {
  if (!isAllLoaded) throw new Error(`${what} is not loaded yet`)
}
