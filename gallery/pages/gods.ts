import { gods } from '#assets/art/figures/gods'
import { sprite } from '#engine'
import { page, samples } from '../page'

const picture = (path: string, w?: number, h?: number) => sprite(path, { picture: path, ...(w && { w, h }) })

export default [
  page('gods/named', () =>
    samples(
      156,
      220,
      Object.keys(gods).map(name => [name, picture(`god/${name}`, 150, 200)]),
    ),
  ),
  page('gods/ids', () =>
    samples(
      200,
      290,
      Array.from({ length: 21 }, (_, i) => [`hero ${i + 101}`, picture(`hero/${i + 101}`)]),
    ),
  ),
]
