/*
 * Builds the small time bar. The strip is anchored on its left at -67, so a smaller width pulls in
 * the right end, where the hourglass rides.
 */
import { sprite } from '#engine'
import { TimeBarSmall } from './TimeBarSmall'

export default () => {
  const progress = sprite('left', { picture: 'kit/bar_gold', w: 134, h: 8, anchorX: 0, x: -67 }).node
  const end = sprite('end', { picture: 'kit/glyph_hourglass', w: 20, h: 20, x: 67 }).node
  const root = sprite('timebarSmall', { picture: 'kit/bar', w: 140, h: 14 }, progress, end).node
  root.add(TimeBarSmall, { progress, label: end })
  return root
}
