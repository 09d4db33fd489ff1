/*
 * Gives the gallery three lobby pages: the whole scene with a background loaded into it, a sheet
 * of numbered icons, and a sheet of larger entry pictures. Both sheets pair a name with a sprite
 * whose picture path is built from that name.
 */
import { node, sprite } from '#engine'
import lobbyscene from '#features/lobby/lobbyscene.layout'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { page, samples } from '../page'

const functions = [
  1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21, 22, 23, 24, 25, 26, 27, 28, 20027,
]

export default [
  page('lobby/scene', () => {
    const scene = lobbyscene()
    // If the scene has no child called bg, the load is skipped and the scene is still returned.
    scene.child('bg')?.need(RuntimeImg).load('popup/bg_lobby')
    return scene
  }),
  page('lobby/functions', () =>
    samples(
      130,
      110,
      functions.map(id => [String(id), sprite('icon', { picture: `lobby/ui/${id}` })]),
    ),
  ),
  page('lobby/entries', () =>
    samples(
      500,
      220,
      ['match', 'ladder', 'adventure', 'activity', 'recruit', 'shop', 'ui/bg_suozi'].map(name => [
        name,
        node('entry', {}, sprite(name, { picture: `lobby/${name}` })),
      ]),
    ),
  ),
]
