/*
 * Builds the tile of one mode: a picture with its name, a button that shrinks it slightly when
 * pressed, and the RoomModeItem that fills in both.
 */
import { Button, node, sprite } from '#engine'
import { tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RoomModeItem } from './RoomModeItem'

const size = { w: 162, h: 205 }

export default () => {
  const picture = sprite('picture', size).node
  const nameLabel = tileName('name', { y: -72 })
  const root = node('roomModeItem', size, picture, nameLabel)
  root.add(Button, { zoom: 0.97 })
  root.add(RoomModeItem, { img: picture.add(RuntimeImg, { decRefImmidiate: true }), nameLabel })
  return root
}
