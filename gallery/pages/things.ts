/*
 * Spreads out the small pictures of the game so that many can be checked at a glance. Items, cards
 * and skills are read from the tables, made into tiles and handed to wall, which places them in a
 * grid; a table that is not there leaves the wall empty. The signs are a fixed list of picture
 * paths instead, with one path at the end that names no real picture.
 */
import { JsonUtil } from '#common/tables/JsonUtil'
import { type Kid, label, type Node, node, sprite } from '#engine'
import { publicCard } from '../battleTable'
import { page, samples } from '../page'

/**
 * Without a width neither w nor h is passed on, so the sprite is left to its own size.
 */
const picture = (path: string, w?: number, h?: number) => sprite(path, { picture: path, ...(w && { w, h }) })

/** Many small things at once. */
function wall([w, h]: [w: number, h: number], things: Node[]): Node {
  // A cell 93 wide gives 17 columns, with x running from -744 to 744. A cell wider than 1590 would
  // give none and spoil the positions.
  const columns = Math.floor(1590 / w)
  const rows = Math.ceil(things.length / columns)
  for (const [i, thing] of things.entries()) {
    thing.x = ((i % columns) - (columns - 1) / 2) * w
    // The row is added to y rather than set, which keeps the small lift of 8 that some tiles bring
    // along. With three rows of 110 the first lies 110 above the middle.
    thing.y += ((rows - 1) / 2 - Math.floor(i / columns)) * h
  }
  return node('wall', { w: 1600, h: 900 }, sprite('night', { picture: 'bg/window', w: 2000, h: 900 }), ...things)
}

/** Heroes, skins, cards, heads and stickers are seen elsewhere. */
const known = [3, 5, 7, 9, 10, 65]
function items(): Node {
  const icons = new Set<number>()
  const rows = (JsonUtil.get('item')?.ItemConf ?? []).filter(({ Id, IconId = Id, ItemType }) => {
    // The first item with an icon wins. Known kinds are turned away before their icon is noted, so
    // they cannot hide another item that shares it.
    if (known.includes(ItemType) || icons.has(IconId)) return false
    icons.add(IconId)
    return true
  })
  const tiles = rows.map(({ Id, Name, IconId = Id, QualityType = 1 }) =>
    node(
      Name,
      { y: 8 },
      picture(`item/${IconId}`, 87, 87),
      picture(`kit/quality_${QualityType}`, 87, 87),
      label('name', { text: Name, size: 13, w: 88, fit: 'shrink', align: 'center', y: -53 }),
    ),
  )
  return wall([93, 110], tiles)
}

function cards(): Node {
  const all = JsonUtil.get('cards')?.CardTemplate ?? []
  // Only cards of category 1 get a suit from 1 to 4 and a number from 1 to 13, both taken from the
  // place in the list: the 17th, i = 16, gets suit 1 and number 4.
  const tiles = all.map(({ Id, Category }, i) => publicCard(Id, ...(Category === 1 ? [1 + (i % 4), 1 + (i % 13)] : [])))
  return wall(
    [93, 146],
    tiles.map(tile => Object.assign(tile, { scale: 0.6 })),
  )
}

/** What cards do looks like the card. */
function skills(): Node {
  const ofCards = new Set(JsonUtil.get('cards')?.CardTemplate?.map(({ SpellId }) => SpellId))
  // Keyed by name, so of several spells with one name only the last id remains, and the filter
  // below tests that id alone.
  const names = new Map(JsonUtil.get('spell')?.Spell?.map(({ SpellId, Name }) => [Name, SpellId]))
  const own = [...names].filter(([, id]) => !ofCards.has(id))
  const tiles = own.map(([name, id]) =>
    node(
      name,
      { y: 8 },
      picture(`skill/${id}`, 62, 62),
      label('name', { text: name, size: 14, w: 88, fit: 'shrink', align: 'center', y: -42 }),
    ),
  )
  return wall([93, 88], tiles)
}

export default [
  page('items', items),
  page('cards', cards),
  page('skills', skills),
  page('things/signs', () =>
    samples(
      130,
      150,
      [
        ...['coin_gold', 'coin_gem', 'coin_star', 'card_back', 'ticket_4777779', 'ticket_10039'].map(
          one => `kit/${one}`,
        ),
        ...['suit_0', 'suit_1', 'suit_2', 'suit_3', 'suit_4', 'r_7', 'b_13', 'r_10', 'b_1'],
        ...[1, 2, 3, 4, 5].map(id => `herospirit_head/${id}`),
        'some/unknown/picture',
      ].map((path): [string, Kid] => [path, picture(path)]),
    ),
  ),
]
