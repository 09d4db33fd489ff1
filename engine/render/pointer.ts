import { app } from '#engine/events'
import { input } from '#engine/input'
import { loop } from '#engine/loop'
import { scenes, view } from '#engine/scenes'

/** What a line and a page of a mouse wheel are in pixels. */
const wheelUnits = [1, 40, 800]

/** Between two looks at what lies under a mouse that rests. */
const lookIntervalSeconds = 0.1

/** Where on the view something happens. */
type Place = (event: MouseEvent) => [x: number, y: number]

function listenToPresses(canvas: HTMLCanvasElement, placeOf: Place): void {
  /** The first finger, or the mouse. */
  let first = 0
  canvas.addEventListener('pointerdown', event => {
    if (event.isPrimary) {
      // A dialog of the system may have taken the end of the last press; nothing could be touched any more.
      input.cancel(first)
      first = event.pointerId
    }
    ;(document.activeElement as HTMLElement | null)?.blur()
    // Moves outside the window still belong to this press.
    canvas.setPointerCapture(event.pointerId)
    const [viewX, viewY] = placeOf(event)
    const { x, y } = scenes.camera.toWorld(viewX, viewY)
    const isSeen = () => scenes.isSeen(input.at(x, y))
    // What came by itself gives way.
    if (!isSeen()) app.emit('early')
    if (!isSeen() || input.isSecondHalf(viewX, viewY, event.timeStamp)) return
    input.down(viewX, viewY, event.button, event.pointerId)
  })
  canvas.addEventListener('pointermove', event => {
    if (event.buttons) input.move(...placeOf(event), event.pointerId)
  })
  canvas.addEventListener('pointerup', event => input.up(...placeOf(event), event.pointerId))
  canvas.addEventListener('pointercancel', event => input.cancel(event.pointerId))
  // After a touch it comes late, and would take the focus from a field that the touch has just opened.
  canvas.addEventListener('mousedown', event => event.preventDefault())
  canvas.addEventListener('contextmenu', event => event.preventDefault())
}

/** What a mouse points at, and its wheel. */
function listenToMouse(canvas: HTMLCanvasElement, placeOf: Place): void {
  canvas.addEventListener('pointermove', event => {
    if (event.pointerType === 'mouse') input.hover(...placeOf(event))
  })
  canvas.addEventListener('pointerleave', () => input.leave())
  const lookAgain = () => {
    input.lookAgain()
    loop.after(lookIntervalSeconds, lookAgain)
  }
  lookAgain()
  canvas.addEventListener(
    'wheel',
    event => {
      event.preventDefault()
      const unit = wheelUnits[event.deltaMode]! / view.scale
      input.wheel(...placeOf(event), event.deltaY * unit, event.deltaX * unit)
    },
    { passive: false },
  )
}

function listenToPage(): void {
  window.addEventListener('keydown', event => {
    if (event.key === 'Escape' && !event.isComposing && event.target === document.body) app.emit('back')
  })
  document.addEventListener('visibilitychange', () => app.emit(document.hidden ? 'hide' : 'show'))
  for (const type of ['offline', 'online']) window.addEventListener(type, () => app.emit('network'))
}

/**
 * Feeds touches, the mouse and keys into the core, inside the browser's own event. What is touched while the screen still
 * shows something else was not meant.
 */
export function listenToPointer(canvas: HTMLCanvasElement): void {
  view.isTouched = matchMedia('(pointer: coarse)').matches
  const placeOf: Place = ({ clientX, clientY }) => {
    const { left, top } = canvas.getBoundingClientRect()
    const { x, y } = view.fromPage(clientX - left, clientY - top)
    return [x, y]
  }
  listenToPresses(canvas, placeOf)
  listenToMouse(canvas, placeOf)
  listenToPage()
}
