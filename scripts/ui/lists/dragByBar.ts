import type { Node, ScrollView, Touch } from '#engine'

/** Lets the player move a list by the handle of its bar. */
export function dragByBar(scrollView: ScrollView, bar: Node): void {
  bar.on('touch-start', (touch: Touch) => {
    // The list itself would follow the finger the other way.
    scrollView.enabled = false
    touch.stop()
  })
  bar.on('touch-move', (touch: Touch) => {
    touch.stop()
    const track = bar.parent
    const room = (track?.height ?? 0) - bar.height
    if (!track || room <= 0) return
    const way = track.toLocal(touch.x, touch.y).y - track.toLocal(touch.x, touch.y - touch.dy).y
    const { x, y } = scrollView.offset
    scrollView.offset = { x, y: y - (way / room) * scrollView.max.y }
  })
  for (const end of ['touch-end', 'touch-cancel']) {
    bar.on(end, (touch: Touch) => {
      touch.stop()
      scrollView.enabled = true
    })
  }
}
