/** Of any time for which the page stood still only one such part counts: nothing could reach it meanwhile. */
const waitParts = 10

/**
 * A timeout for waits that end in giving up on somebody. On a busy or sleeping device timers are due before what has
 * come long ago is read. Answers with how to stop.
 */
export function waitAwake(milliseconds: number, giveUp: () => void): () => void {
  let left = waitParts
  let timer: ReturnType<typeof setTimeout>
  const next = () => {
    if (left-- === 0) giveUp()
    else timer = setTimeout(next, milliseconds / waitParts)
  }
  next()
  return () => clearTimeout(timer)
}
