/*
 * Builds the prefab of one collection: the spine at the back, two side heads, a larger one before
 * them, and the plate with the name.
 */
import { Button, node, richText, Skeleton, sprite } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { HeroBookItem } from './HeroBookItem'

/**
 * A size of 108 gives y 0 and one of 138 gives 15, so the heads of both sizes end at -54.
 */
const head = (x: number, size: number) => sprite('head', { w: size, h: size, x, y: (size - 108) / 2 }).node

export default () => {
  const light = node('light')
  light.add(Skeleton)
  const front = head(0, 138)
  const sides = [head(-84, 108), head(84, 108)]
  const nameText = richText('name', { size: 20, bold: true, outline: 3 })
  const plate = sprite('plate', { picture: 'kit/chip', w: 250, h: 42, y: -76 }, nameText)
  const warningNode = sprite('mark', { picture: 'base/baseui/icon_warning', x: 58, y: 72, active: false }).node
  // The front head leads the list and so gets the first god.
  const heads = [front, ...sides].map(each => each.add(RuntimeImg))
  const root = node('heroBookItem', { w: 260, h: 190 }, light, ...sides, front, plate, warningNode)
  root.add(Button, { zoom: 0.97 })
  root.add(HeroBookItem, { icon: light.add(RuntimeSpine), heads, nameText, warningNode })
  return root
}
