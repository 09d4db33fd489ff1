import { sprite } from '#engine'
import { page, samples } from '../page'

const picture = (path: string, w?: number, h?: number) => sprite(path, { picture: path, ...(w && { w, h }) })
const row = (paths: string[], w?: number, h?: number) =>
  paths.map((path): [string, ReturnType<typeof picture>] => [path, picture(path, w, h)])

export default [
  page('things/items', () =>
    samples(
      130,
      150,
      row([
        'kit/coin_gold',
        'kit/coin_gem',
        'kit/coin_star',
        ...Array.from({ length: 40 }, (_, i) => `item/${100 + i * 7}`),
        ...[1, 2, 3, 4, 5].map(id => `herospirit_head/${id}`),
        'some/unknown/picture',
      ]),
    ),
  ),
  page('things/cards', () =>
    samples(
      170,
      240,
      row([
        'kit/card_back',
        ...Array.from({ length: 14 }, (_, i) => `card/${1 + i * 9}`),
        ...['suit_1', 'suit_2', 'suit_3', 'suit_4', 'r_7', 'b_13', 'r_10', 'b_1'],
      ]),
    ),
  ),
]
