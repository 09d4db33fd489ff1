/*
 * Builds the tile of a collection with its picture, name strip and a warning mark that starts
 * hidden.
 */
import { Button, node, richText, sprite } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { SkinBookItem } from './SkinBookItem'

export default () => {
  // Has no size here; SkinBookItem reads it once the picture is loaded.
  const art = sprite('art').node
  const nameText = richText('text', { size: 20, bold: true, outline: 2 })
  const nameContent = sprite('name', { picture: 'kit/chip', w: 250, h: 42 }, nameText).node
  const warningNode = sprite('mark', { picture: 'base/baseui/icon_warning', x: 80, y: 90, active: false }).node
  // Touches are tested against picture and name strip; y is shifted by the strip's own offset, as
  // it lies below the middle.
  const root = node('skinBookItem', {}, art, nameContent, warningNode)
  // The tile is lower than its picture.
  root.hits = (x, y) => art.contains(x, y) || nameContent.contains(x, y - nameContent.y)
  root.add(Button, { zoom: 0.97 })
  root.add(SkinBookItem, { skinImg: art.add(RuntimeImg), nameText, warningNode, nameContent })
  return root
}
