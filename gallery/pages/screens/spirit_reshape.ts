// The moment after a reshape: the old spirit breaks, the new one stands in the light.

import { label, layout, type Node, sprite } from '#engine'
import { HeroSpiritDataMgr } from '#features/spirit/data/HeroSpiritDataMgr'
import { fullScreen } from '#ui/look/frames'
import { gold } from '#ui/look/look'
import { page } from '../../page'
import { onGround } from '../../parts'

/**
 * `before` only chooses the picture that leaves; `after` decides the name, the rarity, the
 * portrait and the ground.
 */
const [before, after] = [5, 1]
/**
 * Shared by everything that belongs to the new spirit, so the group moves as one.
 */
const x = -260

function reshape(): Node {
  const { Name, Rare } = HeroSpiritDataMgr.getHeroSpiritData(after)!
  // The order is the depth: light behind the new spirit, splinters in front of it. The rarity
  // stands 90 above the name plate, at -282 against -372.
  return fullScreen(
    'spirit',
    '英灵',
    sprite('heroImg', { picture: `adventure/souls/leaving_${before}`, x: 350, y: -20 }),
    sprite('light', { picture: 'adventure/souls/reborn', x, y: 20 }),
    sprite('heroNewImg', { picture: `herospirit_full/${after}`, x, y: -20, scale: 1.06 }),
    sprite('splinters', { picture: 'adventure/souls/splinters', x, y: 0 }),
    sprite('quality', { picture: `base/quality/rare_${Rare}`, x, y: -282, scale: 2.2 }),
    sprite(
      'plate',
      { picture: 'kit/title', w: 400, h: 64, x, y: -372 },
      layout(
        'words',
        {},
        label('name', { text: Name, font: 'serif', bold: true, size: 38, gradient: gold, outline: 3 }),
      ),
    ),
  ).root
}

export default [page('spirit_reshape', () => onGround(`herospirit_night/${after}`, reshape()))]
