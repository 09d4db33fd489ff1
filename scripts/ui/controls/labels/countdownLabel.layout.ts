/*
 * Builds a 130 by 22 node around one centred label and hands that label to the root's
 * CountdownLabel.
 */
import { label, node } from '#engine'
import { color } from '#ui/look/look'
import { CountdownLabel } from './CountdownLabel'

export default () => {
  const countdownLabel = label('time', { size: 15, bold: true, color: color.good, outline: 2, w: 130, align: 'center' })
  const root = node('countdownLabel', { w: 130, h: 22 }, countdownLabel)
  root.add(CountdownLabel, { countdownLabel })
  return root
}
