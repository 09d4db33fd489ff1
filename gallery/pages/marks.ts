/*
 * Lays pictures out on sheets by folder and by purpose. The paths come either from the keys of the
 * frames map, filtered by folder, or from short lists of ids joined to a prefix. Both kinds go
 * through the same paging, which cuts a list into sheets and shrinks each picture to fit its cell.
 */
import '#assets/art/index'
import { frames } from '#assets/art/kit/nineSlice'
import { type Kid, sprite } from '#engine'
import { paintedPicture } from '#engine/assets/pictures'
import { type Page, page, samples } from '../page'

const [cellWidth, cellHeight, perPage] = [156, 106, 80]

/** A picture no larger than its cell. */
function shown(path: string): Kid {
  const { w, h } = paintedPicture(path)!
  // The cap of 1 keeps small pictures at their own size. A cell leaves 144 by 82, so a picture of
  // 288 by 100 gets min(1, 0.5, 0.82) = 0.5 and is drawn at 144 by 50.
  const scale = Math.min(1, (cellWidth - 12) / w, (cellHeight - 24) / h)
  return sprite(path, { picture: path, w: w * scale, h: h * scale, y: 8 })
}

function pages(name: string, paths: string[]): Page[] {
  // Rounding up gives 81 paths two pages, the second with a single picture, and an empty list
  // none.
  return Array.from({ length: Math.ceil(paths.length / perPage) }, (_, i) =>
    page(`marks/${name} ${i + 1}`, () =>
      samples(
        cellWidth,
        cellHeight,
        paths.slice(i * perPage, (i + 1) * perPage).map(path => [path.split('/').slice(1).join('/'), shown(path)]),
      ),
    ),
  )
}

const list = (prefix: string, ids: (number | string)[]) => ids.map(id => `${prefix}${id}`)
/**
 * Paths under fx/ pass this filter but are turned away again by the one for others, so they appear
 * on no sheet taken from the frames.
 */
const named = [...frames.keys()].filter(path => !/^(kit|bg|lobby|login)\//.test(path))

export default [
  ...['base', 'battle', 'popup'].flatMap(folder =>
    pages(
      folder,
      named.filter(path => path.startsWith(`${folder}/`)),
    ),
  ),
  ...pages(
    'others',
    named.filter(path => !/^(base|battle|popup|fx)\//.test(path)),
  ),
  ...pages('worn', [
    ...list('title/9000', [1, 2, 3, 4, 5, 6, 7, 8]),
    ...list('avatar/1000', [77, 78, 79, 80, 81, 82]),
    ...list('gameborder/80000', [1, 2, 3, 4, 5, 8, 9]),
    ...list('laddericon/ladder_', [1, 2, 3, 4, 5, 6]),
    ...list('vip/viplv/V', [0, 1, 3, 5, 7, 9, 10, 12]),
    ...list('emoji/', [1, 2, 3, 4, 5, 6, 7, 8, 9, 10]),
    ...list('battle/hero/buff_', [1, 2, 3, 4, 18, 26, 44, 90, 92]),
    ...list('mode/mode_', [1, 2, 3, 4, 5, 6, 8, 9]),
    ...list('wsqz/landMap/map_bg_', [1, 5, 9, 13]),
  ]),
  ...pages('digits', [
    ...list('battle/hero/w_', [0, 1, 7]),
    ...list('battle/hero/g_', [4, 5]),
    ...list('base/rank/', [4, 8]),
    ...list('battle/ui/y_', [3, 9]),
    ...list('battle/ui/b_', [2]),
    ...list('battle/ui/hurt_1_', ['-', 1, 2]),
    ...list('battle/ui/hurt_2_', ['-', 6]),
    ...list('popup/match/', [1, 5, 9]),
  ]),
  page('backgrounds/pages', () =>
    samples(
      390,
      200,
      ['match', 'mail', 'rank', 'recruit_1', 'recruit_3', 'faction', 'competition', 'book', 'newget', 'signin'].map(
        name => [name, sprite(name, { picture: `popup/bg_${name}`, w: 376, h: 170 })],
      ),
    ),
  ),
]
