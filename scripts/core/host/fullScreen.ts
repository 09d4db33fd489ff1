/** Of the shorter side. Tablets have room enough, and some warn of whoever types in full screen. */
const maxPhonePixels = 600

/**
 * A phone's browser keeps a part of the small screen for itself, and gives it only to whoever taps. Who leaves the full
 * screen again is not asked twice.
 */
export function fillScreen(): void {
  const { width, height } = window.screen
  if (!document.fullscreenEnabled || Math.min(width, height) > maxPhonePixels) return
  const page = document.documentElement
  // Whoever is refused plays on as before.
  const ask = () => void page.requestFullscreen({ navigationUI: 'hide' }).catch(() => {})
  window.addEventListener('pointerup', ask, { once: true })
}
