/*
 * Builds the spirit recruit screen and wires its buttons. The backdrop and the animated valley
 * share one sky node beneath the frame, while the frame holds the title, the pool tabs, the draw
 * buttons and the VIP text. The component is given the nodes it draws into, and the click handlers
 * are bound last, since they need the window instance that comes of this.
 */
import { layout, node, richText, Skeleton } from '#engine'
import { drawButtons } from '#features/shop/recruit/drawButtons.pieces'
import { cover, framed, fullScreen, hang, hold } from '#ui/look/frames'
import { atFoot } from '#ui/look/higher'
import { backdrop, color, namedButton, reserve } from '#ui/look/look'
import { rounded } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import runtimespine from '#ui/runtime/runtimespine.layout'
import { Cover } from '#ui/screen/Cover'
import { HeroSpiritRecuitWin } from './HeroSpiritRecuitWin'

export default () => {
  const bg = backdrop('bg')
  const valley = runtimespine()
  valley.add(Cover)
  const sky = node('sky', {}, bg, valley)
  const draws = drawButtons()
  const titleSpine = node('headline', { y: -226 }).add(Skeleton, { path: 'UI/zhyl/title' })
  const tabs = layout('pools', { dir: 'column', gapY: 12, anchorY: 1, x: -680, y: 338 })
  const vip = richText('text', { size: 18, color: color.ice, most: 350 })
  const pool = namedButton('pool', '图鉴', 'rule-book', { x: 720, y: 280, w: rounded(62) })
  const rates = namedButton('rates', '概率', 'perspective-dice-six-faces-random', { x: 720, y: 178, w: rounded(62) })
  // The flatMap yields eight picture paths, a closed and an open one for each rarity from 1 to 4,
  // such as adventure/souls/closed_1 and adventure/souls/open_1.
  const frame = fullScreen(
    'heroSpiritRecruitWin',
    '召唤英灵',
    reserve(...[1, 2, 3, 4].flatMap(rarity => [`adventure/souls/closed_${rarity}`, `adventure/souls/open_${rarity}`])),
    titleSpine,
    hold('left', tabs),
    hold('right', pool),
    hold('right', rates),
    atFoot(draws.content),
    hold('left', layout('vip', { picture: 'kit/chip', dir: 'column', pad: 9, w: 372, x: -590, y: -392 }, vip)),
  )
  // Index 0 puts the sky beneath what the frame already holds; at the end it would lie over the
  // controls.
  frame.root.addChild(sky, 0)
  cover(frame, sky)
  const root = framed(hang(frame), HeroSpiritRecuitWin, {
    bg: bg.add(RuntimeImg),
    effNode: valley.need(RuntimeSpine),
    tabContainer: tabs.node,
    ...draws,
    titleSpine,
    richText: vip,
  })
  const window = root.need(HeroSpiritRecuitWin)
  // The window goes along as the third argument because the methods are handed over unbound and
  // need it as their this.
  draws.singleBtnNode.on('click', window.singleRecruit, window)
  draws.multiBtnNode.on('click', window.multiRecruit, window)
  pool.on('click', window.showRecruitDetail, window)
  rates.on('click', window.helpClick, window)
  return root
}
