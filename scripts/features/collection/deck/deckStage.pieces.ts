// Where decks lie: a god in his land, and an altar with eight hollows before him.
import { Button, label, type Node, type NodeProps, node, sprite } from '#engine'
import { color, tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { Cover } from '#ui/screen/Cover'
import { DeckHero } from './DeckHero'

/** Cards on the altar are a little smaller than elsewhere. */
const slotScale = 0.85

/** The land and its god around `x`; his name and attributes stand at `lineX`, in front of all. */
export function deckHero(x: number, lineX: number, rise = 0) {
  const land = sprite('sky', { picture: 'deck/land_neutral', x })
  const god = sprite('god', { w: 399, h: 532, y: 116 + rise }).node
  const godButton = god.add(Button, { zoom: 1, greyWhenOff: false })
  const everyone = sprite('everyone', { picture: 'popup/buildwin/common_hero', w: 250, h: 250, y: 176 + rise }).node
  const figure = node('figure', { x }, god, everyone)
  for (const part of [land.node, figure]) part.add(Cover, { w: Number.POSITIVE_INFINITY })
  const ground = node('ground', {}, land, figure)
  const head = sprite('head', { w: 76, h: 76, x: 38 }).node
  const headButton = head.add(Button, { zoom: 0.97, greyWhenOff: false })
  const heroName = tileName('heroName', { w: 200, size: 38, align: 'left', anchorX: 0, x: 88 })
  const [strength, intellect, speed] = [0, 1, 2].map(() => label('value', { size: 22, bold: true, x: 18 })) as [
    ReturnType<typeof label>,
    ReturnType<typeof label>,
    ReturnType<typeof label>,
  ]
  const chips = [strength, intellect, speed].map((value, i) =>
    sprite(
      `attribute${i}`,
      { picture: 'kit/chip', w: 92, h: 36, x: 46, y: -57 - i * 39 },
      sprite('icon', { picture: `base/card/attri_${i}`, w: 30, h: 30, x: -22 }),
      value,
    ),
  )
  const attributes = node('attributes', {}, ...chips)
  const line = node('heroLine', { x: lineX, y: 310 }, head, heroName, attributes)
  const hero = ground.add(DeckHero, {
    land,
    god: god.add(RuntimeImg),
    buttons: [godButton, headButton],
    everyone,
    attributes,
    strength,
    intellect,
    speed,
  })
  for (const part of [god, head]) part.on('click', hero.showHeroInfo, hero)
  return { hero, heroImg: head.add(RuntimeImg), heroName, ground, line }
}

/** Four hollows above four, under a plate with the deck's name and the count. */
export function altar(props: NodeProps, hollow: string, slab = 'deck/altar') {
  const places = Array.from({ length: 8 }, (_, i) => {
    const place = node(`place${i}`, { x: ((i % 4) - 1.5) * 143, y: i < 4 ? 95 : -95, scale: slotScale })
    place.addChild(sprite('hollow', { picture: hollow, w: 154, h: 210 }).node)
    return place
  })
  const buildname = tileName('buildname', { w: 190, size: 26, x: -34, y: 1 })
  const cardCount = label('cardCount', { size: 24, bold: true, color: color.ice, x: 96, y: 1 })
  const plate = sprite('plate', { picture: 'kit/title', w: 330, h: 56, y: 218 }, buildname, cardCount)
  const root: Node = node('altar', props, sprite('slab', { picture: slab, y: -6 }), ...places, plate)
  return { root, places, plate, buildname, cardCount }
}

/** A round button with its name below, which is tapped as well. */
export function roundAction(name: string, picture: string, text: string, props: NodeProps) {
  const words = label('text', { text, size: 17, bold: true, outline: 2, y: -46 })
  const icon = sprite(name, { picture, w: 64, h: 64, ...props }, words)
  icon.node.add(Button)
  icon.node.hits = (x, y) => Math.abs(x) <= 42 && y <= 32 && y >= -60
  return { icon, words }
}
