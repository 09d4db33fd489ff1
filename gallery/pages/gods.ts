/*
 * Lays out the pictures of the heroes: small and large portraits, those filed by name or number,
 * and all skins of each force. The names and skins come from the game's tables, while some pages
 * ask for a fixed set of numbers. The skin pages place their tiles themselves, because a hero's
 * looks must stay together in a row, which an even grid of samples would not ensure.
 */
import { gods } from '#assets/art/figures/gods'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { type Kid, label, type Node, node, sprite } from '#engine'
import { page, samples } from '../page'

/**
 * Without `w` the spread adds nothing, and the picture is given no size at all.
 */
const picture = (path: string, w?: number, h?: number) => sprite(path, { picture: path, ...(w && { w, h }) })
/**
 * The place in this list plus one is the `Force` in the table: 'greek' is 1 and 'egypt' 4.
 */
const forces = ['greek', 'norse', 'china', 'egypt']

/** From here on heroes are monsters. */
const firstMonster = 10_000
const playable = () => HeroDataMgr.heroCards.filter(({ Id }) => Id < firstMonster)

/** His own look and all that he can wear, side by side; what only moves is left out. */
function wardrobe(heroId: number): [caption: string, skinId: number][] {
  const skins = (HeroDataMgr.heroSkinMap.get(heroId) ?? []).map(id => HeroDataMgr.skinDataMap.get(id)!)
  // Names with '动态' are left out. Skins numbered below a million are captioned with their full
  // name, the others with the part after '·' and their quality: 'A·B' of quality 3 becomes 'B 3'.
  return skins
    .filter(({ Name }) => !Name.includes('动态'))
    .map(({ Id, Name, Quality }) => [Id < 1_000_000 ? Name : `${Name.split('·')[1]} ${Quality}`, Id])
}

const [tileWidth, tileHeight, columns] = [138, 192, 10]
const [cellWidth, cellHeight] = [1560 / columns, 222]

/** A god's row is never broken. */
function wardrobes(force: number): Node {
  // Counts cells, the skipped ones too; column and line are worked out from it.
  let place = 0
  const tiles: Kid[] = []
  for (const { Id, Force } of playable()) {
    if (Force !== force) continue
    const row = wardrobe(Id)
    const left = columns - (place % columns)
    // With 7 cells taken, 3 are left; a hero with 5 looks then starts at cell 10, the next line.
    // One with 3 still fits.
    if (row.length > left) place += left
    for (const [caption, skinId] of row) {
      // The half steps give the middle of a cell: cell 0 lies at (-702, 319).
      const x = -780 + ((place % columns) + 0.5) * cellWidth
      const y = 430 - (Math.floor(place / columns) + 0.5) * cellHeight
      place++
      tiles.push(
        node(
          caption,
          { x, y },
          sprite('skin', { picture: `hero/${skinId}`, w: tileWidth, h: tileHeight, y: 12 }),
          label('caption', { text: caption, size: 14, color: skinId < 1_000_000 ? 0xffd88c : 0xb9c6e6, y: -98 }),
        ),
      )
    }
  }
  return node('wardrobes', {}, ...tiles)
}

export default [
  page('gods/heroes', () =>
    samples(
      130,
      176,
      playable().map(({ Id, Name }) => [Name, picture(`hero/${Id}`, 105, 146)]),
    ),
  ),
  page('gods/large', () =>
    samples(
      390,
      430,
      [9, 16, 33, 35, 36, 37, 40, 45].map(id => [`hero ${id}`, picture(`hero_big/${id}`, 294, 392)]),
    ),
  ),
  page('gods/named', () =>
    samples(
      130,
      176,
      Object.keys(gods).map(name => [name, picture(`god/${name}`, 114, 152)]),
    ),
  ),
  page('gods/ids', () =>
    samples(
      200,
      290,
      Array.from({ length: 21 }, (_, i) => [`hero ${i + 101}`, picture(`hero/${i + 101}`)]),
    ),
  ),
  ...forces.map((force, i) => page(`gods/skins ${force}`, () => wardrobes(i + 1))),
]
