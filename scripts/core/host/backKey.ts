import { app } from '#engine'

/** Where in the history the game's first own entry is. Older versions of the game left a word in its place. */
const firstEntry = (): number | null => (typeof history.state === 'number' ? history.state : null)

/**
 * The way back of a browser or a phone would lead out of the game, maybe amid a battle: it does what the key for it does.
 * Browsers pass over whatever a page adds before somebody has touched it, so nobody is held who goes back twice.
 */
export function listenToBackKey(): void {
  let length = 0
  /** Each entry that the game adds says which one its first is. */
  const goIn = () => {
    const first = firstEntry()
    history.pushState(first, '')
    length = history.length
    if (first === null) history.replaceState(length - 1, '')
  }
  const stayIn = () => {
    if (firstEntry() === null || history.length !== length) goIn()
  }
  window.addEventListener('pointerup', stayIn)
  // Pages within the game, as that of a payment, add entries of their own, which the way back would pass first.
  document.addEventListener('load', () => length > 0 && stayIn(), true)
  window.addEventListener('popstate', () => {
    goIn()
    app.emit('back')
  })
}

/** To wherever the player came from; a page that was opened by itself stays. */
export function goOut(): void {
  const { length } = history
  history.go((firstEntry() ?? length) - 1 - length)
}
