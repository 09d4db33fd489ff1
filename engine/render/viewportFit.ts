import { clamp } from '#engine/clamp'
import { view } from '#engine/scenes'

/** A keyboard outlives the focus. */
const keyboardLingerMs = 1000
/** While it is open: it closes, and fields change, without a word. */
const lookIntervalMs = 300
/** Between a field and the keyboard. */
const gap = 12

/** As large as what a camera or round corners cover of two edges. */
function coveredCorner(across: 'left' | 'right', up: 'top' | 'bottom'): HTMLElement {
  const corner = document.createElement('div')
  const size = { width: `env(safe-area-inset-${across})`, height: `env(safe-area-inset-${up})` }
  Object.assign(corner.style, { position: 'absolute', visibility: 'hidden', pointerEvents: 'none', ...size })
  return corner
}

/** Fits the viewport: tells the view how much room the page gives the game. */
export class ViewportFit {
  private readonly upperLeft = coveredCorner('left', 'top')
  private readonly lowerRight = coveredCorner('right', 'bottom')
  private typedAt = Number.NEGATIVE_INFINITY
  private lifted = 0
  private next = 0

  constructor(private readonly parent: HTMLElement) {
    const corners = [this.upperLeft, this.lowerRight]
    parent.prepend(...corners)
    const sizes = new ResizeObserver(() => this.fit())
    for (const part of [parent, ...corners]) sizes.observe(part)
  }

  fit(): void {
    const { clientWidth: width, clientHeight: height } = this.parent
    if (!width || !height) return
    clearTimeout(this.next)
    const { field } = this
    if (field) this.typedAt = performance.now()
    if (this.isKeyboard(width, height)) {
      if (field) this.lift(field, height)
      this.next = window.setTimeout(() => this.fit(), lookIntervalMs)
      return
    }
    // Whoever turns his phone gets the whole screen first.
    if (width !== view.pageWidth && view.isTouched) field?.blur()
    this.lifted = 0
    this.parent.style.translate = ''
    const { upperLeft, lowerRight } = this
    view.fit(width, height, {
      left: upperLeft.offsetWidth,
      top: upperLeft.offsetHeight,
      right: lowerRight.offsetWidth,
      bottom: lowerRight.offsetHeight,
    })
  }

  private get field(): HTMLElement | null {
    const focused = document.activeElement
    const isField = focused instanceof HTMLInputElement || focused instanceof HTMLTextAreaElement
    return isField && this.parent.contains(focused) ? focused : null
  }

  /** Web views take its height from the page; the game lies behind it as before. */
  private isKeyboard(width: number, height: number): boolean {
    const isTyping = performance.now() - this.typedAt < keyboardLingerMs
    return view.isTouched && isTyping && width === view.pageWidth && height < view.pageHeight
  }

  private lift(field: HTMLElement, height: number): void {
    const bottom = field.getBoundingClientRect().bottom + this.lifted
    this.lifted = clamp(bottom + gap - height, 0, view.pageHeight - height)
    this.parent.style.translate = `0 ${-this.lifted}px`
  }
}
