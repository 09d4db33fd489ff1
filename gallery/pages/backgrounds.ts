/*
 * Shows background pictures one to a page, small beside each other, and stacked as layers.
 */
import { node, sprite } from '#engine'
import { page, samples } from '../page'

/**
 * Slashes of the path become underscores, so the name keeps a single one between group and title:
 * 'bg/home_egypt' gives 'backgrounds/bg_home_egypt'.
 */
const whole = (path: string) =>
  page(`backgrounds/${path.replaceAll('/', '_')}`, () => sprite(path, { picture: path }).node)

/**
 * In 'all', cells of 520 make 1560 / 520 = 3 columns, so nine pictures fill three rows of 260.
 */
export default [
  whole('popup/bg_lobby'),
  whole('popup/battle_bg_0'),
  whole('bg/home_egypt'),
  page('backgrounds/all', () =>
    samples(
      520,
      260,
      [
        'popup/bg_lobby',
        'bg/sky',
        'bg/window',
        ...[0, 19, 20, 21, 22].map(n => `popup/battle_bg_${n}`),
        'bg/home_greek',
      ].map(path => [path, sprite(path, { picture: path, w: 500, h: 225 })]),
    ),
  ),
  page('backgrounds/layers', () =>
    node(
      'layers',
      {},
      sprite('sky', { picture: 'bg/sky' }),
      sprite('rays', { picture: 'bg/rays', y: 120 }),
      sprite('rings', { picture: 'bg/rings', y: 120 }),
      sprite('sun', { picture: 'bg/sun', y: 120 }),
      sprite('god', { picture: 'god/阿瑞斯', w: 480, h: 640, y: -20 }),
      sprite('clouds_1', { picture: 'bg/clouds_1', y: -250 }),
      sprite('clouds_2', { picture: 'bg/clouds_2', y: -360 }),
    ),
  ),
]
