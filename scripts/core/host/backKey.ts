import { app } from '#engine'

const inside = 'inside'

/**
 * The way back of a browser or a phone would lead out of the game, maybe amid a battle: it does what the key for it does.
 * Browsers pass over whatever a page adds before somebody has touched it, so nobody is held who goes back twice.
 */
export function listenToBackKey(): void {
  const goIn = () => {
    if (history.state !== inside) history.pushState(inside, '')
  }
  window.addEventListener('pointerup', goIn)
  window.addEventListener('popstate', () => {
    goIn()
    app.emit('back')
  })
}

/** To wherever the player came from; a page that was opened by itself stays. */
export function goOut(): void {
  history.go(history.state === inside ? -2 : -1)
}
