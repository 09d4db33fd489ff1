/*
 * Builds the tile of one skin in an opened collection, with a ground, the art on it and a quality
 * sign at the upper left.
 */
import { Button, node, sprite } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { SkinBookInfoItem } from './SkinBookInfoItem'

/**
 * The art is 18 smaller both ways, 312 × 422, which leaves a rim of 9 around it.
 */
const size = { w: 330, h: 440 }

export default () => {
  const ground = sprite('ground', size).node
  // Within its frame.
  const art = sprite('art', { w: size.w - 18, h: size.h - 18 }).node
  const qualityIcon = sprite('quality', { x: -108, y: 184, scale: 1.4 })
  const root = node('skinBookInfoItem', size, ground, art, qualityIcon)
  root.add(Button, { zoom: 0.97 })
  root.add(SkinBookInfoItem, { bg: ground.add(RuntimeImg), img: art.add(RuntimeImg), qualityIcon })
  return root
}
