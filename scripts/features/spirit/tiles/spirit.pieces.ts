// What the windows say of a spirit, beside and below its picture.
import { type Label, label, layout, type NodeProps, sprite } from '#engine'
import { color, gilded } from '#ui/look/look'

/** `more` stands behind the name. */
export function namePlate(place: NodeProps, ...more: Label[]) {
  const heroSpiritQuialty = sprite('quality')
  const heroSpiritName = label('name', { ...gilded, size: 32, outline: 3 })
  const words = layout('words', { gapX: 14 }, heroSpiritQuialty, heroSpiritName, ...more)
  const plate = sprite('plate', { picture: 'kit/title', h: 56, y: -372, ...place }, words)
  return { plate, heroSpiritQuialty, heroSpiritName }
}

export const storyText = (place: NodeProps) =>
  label('story', {
    size: 24,
    lineHeight: 44,
    color: color.text,
    align: 'left',
    w: 500,
    maxWidth: 500,
    anchorY: 1,
    ...place,
  })
