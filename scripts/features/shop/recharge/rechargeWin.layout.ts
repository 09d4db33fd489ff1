/*
 * Puts the whole shop window together: the tabs, the three pages, and a sky with the sun and the
 * god behind them. The pages are built hidden, and RechargeWin shows the one whose tab is chosen.
 * Helpers build the parts and return components, which are then handed to the window as its
 * fields. Clicks that need a finished component are tied after it exists.
 */
import { Button, node, richText, sprite } from '#engine'
import { ActPasscardView } from '#features/shop/cards/ActPasscardView'
import actPasscardView from '#features/shop/cards/actPasscardView.layout'
import { VipCtrl } from '#features/shop/vip/VipCtrl'
import { VipPageNodeComp } from '#features/shop/vip/VipPageNodeComp'
import { VipStrip } from '#features/shop/vip/VipStrip'
import vipContent, { beforeSun, expBar, sight } from '#features/shop/vip/vipContent.layout'
import { WarningComponent } from '#ui/controls/marks/WarningComponent'
import { PageComp } from '#ui/lists/PageComp'
import { cover, framed, fullScreen, hang, hold, listView, reachDown, tabStrip } from '#ui/look/frames'
import { atFoot } from '#ui/look/higher'
import { color, roundButton } from '#ui/look/look'
import { Cover } from '#ui/screen/Cover'
import { RechargeCtrl } from './RechargeCtrl'
import { RechargeWin } from './RechargeWin'

/** Leads to the page of the levels. */
function vipStrip() {
  const viplv = sprite('viplv', { w: 72, h: 34, x: -164, y: 17 })
  const bar = expBar('exp', 304, { x: 42, y: 17 })
  const way = richText('way', { size: 16, color: color.text, y: -19 })
  const { node: strip } = sprite('power', { picture: 'kit/tip', w: 432, h: 92, x: sight.x, y: -380 }, viplv, bar, way)
  strip.add(Button)
  strip.add(VipStrip, { viplv, expBar: bar, way })
  return strip
}

function rechargePage(): RechargeCtrl {
  const ctrl = listView(
    'ctrl',
    { w: 1100, h: 726, x: 226, y: -87 },
    { itemWidth: 355, itemHeight: 344, spacingx: 8, spacingy: 12 },
  )
  // Starts inactive like the other two pages; the first change of tab brings one of them up. The
  // strip stands at the left and the list, moved 226 to the right, beside it.
  return node('recharge', { active: false }, hold('left', vipStrip()), reachDown(ctrl)).add(RechargeCtrl, { ctrl })
}

/** To the page of a neighbouring level; its dot tells that something waits there. */
function arrow(name: string, way: -1 | 1): WarningComponent {
  // One picture serves both ways: -1 puts it at x -186 turned by -90, 1 at x 186 turned by 90.
  const { node: button } = roundButton(name, 'plain-arrow', { w: 64, x: way * 186, angle: way * 90 })
  // The dot turns with the button.
  return button.add(WarningComponent, { offsetx: way * 22, offsety: -22 })
}

/** The level that is looked at, between the ways to its neighbours. */
function vipPage(): VipCtrl {
  const root = Object.assign(vipContent(), { active: false })
  const [prevNode, nextNode] = [arrow('prev', -1), arrow('next', 1)]
  const pageComp = node('pages', { active: false }).add(PageComp)
  root.addChild(pageComp.node)
  // The arrows become children of the plate inside the page, so their x of 186 to either side is
  // measured from the plate and they move along with it.
  for (const { node: way } of [prevNode, nextNode]) root.child('plate')!.addChild(way)
  // VipPageNodeComp already sits on the root that vipContent() made, so it is looked up and not
  // added.
  const made = root.add(VipCtrl, { prevNode, nextNode, pageComp, page: root.need(VipPageNodeComp) })
  prevNode.node.on('click', made.onPreClick, made)
  nextNode.node.on('click', made.onNextClick, made)
  return made
}

export default () => {
  const tabGroup = tabStrip('tabs', { w: 190, h: 54, across: true, x: -226, y: 346 })
  const recharge = rechargePage()
  const vip = vipPage()
  const cards = Object.assign(actPasscardView(), { x: 232, y: -76, active: false })
  // Handed to the window by itself, apart from the rest of the stage, because it is hidden on the
  // tab of the levels while the sun stays.
  const god = sprite('god', { picture: 'god/赫尔墨斯', w: 570, h: 760, y: -450, anchorY: 0 })
  const { y } = sight
  const stage = beforeSun(
    'stage',
    sprite('rays', { picture: 'bg/rays', y }),
    sprite('rings', { picture: 'bg/rings', w: 700, h: 700, y }),
    sprite('sun', { picture: 'bg/sun', w: 860, h: 860, y }),
    god,
  )
  const clouds = sprite('clouds', { picture: 'bg/clouds_3', y: -500 })
  clouds.node.add(Cover)
  const sky = node('sky', {}, stage, atFoot(clouds))
  const frame = fullScreen('rechargeWin', '', tabGroup, recharge, vip, cards)
  // Index 0 puts the sky before the other children, and so behind the tabs and the pages.
  frame.root.addChild(sky, 0)
  cover(frame, sky, recharge.node, vip.node)
  const root = framed(hang(hang(frame), recharge.node, vip.node), RechargeWin, {
    titleLabel: frame.title,
    tabGroup,
    recharge,
    vip,
    cards: cards.need(ActPasscardView),
    god: god.node,
  })
  const window = root.need(RechargeWin)
  // Places count from 0, so 1 is the tab of the levels. The strip is built before the window
  // exists, which is why its click is tied here.
  recharge.node.child('power')!.on('click', () => window.setTab(1))
  return root
}
