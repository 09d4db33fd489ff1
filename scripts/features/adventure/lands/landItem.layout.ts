/*
 * Builds the card of one land: picture, name, description, sign, progress and a button to enter,
 * with a lock for lands still closed. Nothing here belongs to a particular land; the parts are
 * handed to LandItem, which is given its land later. The whole card is a button, and LandWin
 * listens for clicks on it and on the enter button separately.
 */
import { words_ch } from '#common/texts/words_ch'
import { Align, Button, label, layout, node, sprite } from '#engine'
import { sink } from '#ui/look/higher'
import { color, commonButton, gilded, rule } from '#ui/look/look'
import { thumbed } from '#ui/look/phones'
import { RuntimeNode } from '#ui/runtime/RuntimeNode'
import { ReachDown } from '#ui/screen/ReachDown'
import { LandItem } from './LandItem'

const size = { w: 435, h: 766 }
/** The windows lean: what stands lower moves to the left. */
const leaning = (y: number) => ({ x: (y * 54) / size.h, y })

export default () => {
  const light = sprite('light', { picture: 'wsqz/land_light', active: false }).node
  light.add(Align, { top: -20, bottom: -20 })
  const art = node('bgImg', size)
  // Leaning shifts it by -146 * 54 / 766, about 10 to the left, while the sign at 376 moves about
  // 27 to the right.
  const nameLabel = label('name', { ...gilded, size: 60, outline: 4, ...leaning(-146) })
  const desc = { size: 17, color: color.text, outline: 2, align: 'center', lineHeight: 27 } as const
  const descLabel = label('desc', { ...desc, ...leaning(-218) })
  const sign = sprite('spell', { w: 60, h: 60, ...leaning(376) })
  // Left empty here and passed on to LandItem as a bare node.
  const maps = layout('maps', { gapX: 22, y: 18 })
  const progress = node('progress', leaning(-304), sprite('chain', { picture: 'kit/rule', w: 230, h: 2, y: 18 }), maps)
  const closed = label('closed', { text: words_ch.map_closed, size: 24, bold: true, outline: 2, y: -70 })
  // The words hang below the lock as its child, so switching the lock switches both.
  const lockNode = sprite('lock', { picture: 'popup/table/lock', w: 96, h: 96, y: 60, active: false }, closed).node
  const enter = commonButton('enter', { w: 250, h: 58, size: 23, ...leaning(-336) })
  thumbed(enter.node)
  const line = rule('line', { w: 260, ...leaning(-262) })
  for (const part of [nameLabel, descLabel, line, progress, enter]) sink(part, 1)
  sink(sign, -1)
  const root = node('landItem', size, light, art, nameLabel, descLabel, line, sign, progress, enter, lockNode)
  root.add(ReachDown, { upper: -1 })
  root.add(Button, { zoom: 0.98 })
  root.add(LandItem, {
    light,
    bgImg: art.add(RuntimeNode),
    nameLabel,
    descLabel,
    sign,
    progress,
    maps: maps.node,
    lockNode,
    enter,
  })
  return root
}
