/*
 * Builds one row of a voice list: a title, the line below it and a button at the right that calls
 * startDub on the row's DubItemView.
 */
import { Button, label, sprite } from '#engine'
import { color } from '#ui/look/look'
import { DubItemView } from './DubItemView'

/** It hangs from its upper left corner and is as high as its text. */
export default () => {
  const size = { w: 920, h: 96, anchorX: 0, anchorY: 1 }
  const titleLabel = label('title', { size: 19, bold: true, color: color.gold, anchorX: 0, x: 24, y: -24 })
  const text = {
    size: 20,
    lineHeight: 30,
    maxWidth: 780,
    align: 'left',
    anchorX: 0,
    anchorY: 1,
    x: 24,
    y: -42,
  } as const
  const lineLabel = label('line', text)
  // Centred on 868 and 56 wide, the button begins at 840. The text starts at 24 and wraps at 780,
  // so it ends by 804 and leaves 36 free.
  const dubSp = sprite('play', { picture: 'kit/round_sound-waves', w: 56, h: 56, x: 868, y: -46 })
  dubSp.node.add(Button)
  const root = sprite('dubItem', { picture: 'kit/row', ...size }, titleLabel, lineLabel, dubSp).node
  const view = root.add(DubItemView, { titleLabel, lineLabel, dubSp })
  dubSp.node.on('click', view.startDub, view)
  return root
}
