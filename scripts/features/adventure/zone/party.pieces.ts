// Who walks through the land: on the foot of the map, of the bag and of the decks.
import { Button, label, type Node, type NodeProps, node, sprite } from '#engine'
import { signs, tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { PartySpirit } from './PartySpirit'
import { ZoneHeroItem } from './ZoneHeroItem'

/** A hero with what he has left of his life, for any component that shows him. */
export function heroParts(name: string, props: NodeProps) {
  const head = sprite('heroHeadImg', { w: 84, h: 84 }).node
  const hpLabel = label('hpLabel', { size: 26, bold: true, anchorX: 0, x: 80, y: 10 })
  const bar = { anchorX: 0, y: -18 }
  const fill = sprite('fill', { h: 8, x: 52, ...bar })
  const root = node(
    name,
    { w: 84, h: 84, ...props },
    head,
    sprite('border', { picture: 'base/quality/bg_pinzhi_04', w: 94, h: 94 }),
    sprite('heart', { picture: signs.life, w: 26, h: 26, x: 62, y: 10 }),
    hpLabel,
    sprite('bar', { picture: 'kit/bar', w: 68, h: 12, x: 50, ...bar }),
    fill,
  )
  root.add(Button)
  return { root, parts: { heroHeadImg: head.add(RuntimeImg), hpLabel, fill } }
}

export function traveller(name: string, props: NodeProps): ZoneHeroItem {
  const { root, parts } = heroParts(name, props)
  return root.add(ZoneHeroItem, parts)
}

/** Where the gods stand on the foot of a screen. */
export const partyLine = { x: -548, y: -400, apart: 172 }

/** Three places there. */
export const travellers = () =>
  [0, 1, 2].map(i => traveller(`zoneHero${i + 1}`, { x: partyLine.x + i * partyLine.apart, y: partyLine.y })) as [
    ZoneHeroItem,
    ZoneHeroItem,
    ZoneHeroItem,
  ]

/** The spirit that leads the party; a tap tells what it can do. */
export function companion(): PartySpirit {
  const size = { w: 156, h: 208 }
  const picture = sprite('spiritImg', size).node
  const border = sprite('border', size)
  const nameLabel = tileName('name', { w: 140, size: 22, y: -60 })
  const levelLabel = label('level', { size: 15, bold: true, outline: 2, y: -86 })
  const shade = sprite('shade', { picture: 'adventure/wsqz/threat_veil', w: 144, h: 76, y: -60 })
  const root: Node = node('spirit', { ...size, x: -698, y: -334 }, picture, shade, border, nameLabel, levelLabel)
  root.add(Button)
  return root.add(PartySpirit, { spiritImg: picture.add(RuntimeImg), border, nameLabel, levelLabel })
}
