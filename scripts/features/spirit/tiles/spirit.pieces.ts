// What the windows say of a spirit, beside and below its picture.
import { type Label, label, layout, type NodeProps, node, sprite } from '#engine'
import { HeroSpiritStoryComp } from '#features/spirit/detail/HeroSpiritStoryComp'
import { section } from '#ui/look/frames'
import { color, gilded } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** `more` stands behind the name. */
export function namePlate(place: NodeProps, ...more: Label[]) {
  const heroSpiritQuialty = sprite('quality')
  const heroSpiritName = label('name', { ...gilded, size: 32, outline: 3 })
  const words = layout('words', { gapX: 14 }, heroSpiritQuialty, heroSpiritName, ...more)
  const plate = sprite('plate', { picture: 'kit/title', h: 56, y: -372, ...place }, words)
  return { plate, heroSpiritQuialty, heroSpiritName }
}

/** Who a spirit was, below the land where he lived. It fills a panel 580 wide; 0 is the panel's upper edge. */
export function storyOf(place: NodeProps) {
  const home = sprite('home', { y: -228 }).node.add(RuntimeImg)
  const lbStory = label('story', {
    size: 27,
    lineHeight: 50,
    color: color.text,
    align: 'left',
    w: 500,
    maxWidth: 500,
    anchorY: 1,
    y: -502,
  })
  const heading = section('heading', '故事', { x: -262, y: -466, w: 540 })
  const root = node('story', place, home, heading, lbStory)
  return root.add(HeroSpiritStoryComp, { lbStory, home })
}
