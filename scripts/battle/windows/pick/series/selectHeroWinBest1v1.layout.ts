/*
 * Builds the pick window for a series of one against one. Two mirrored player panels, the seal,
 * the info on the picked hero, the hint and two buttons go under one node, and the waiting view
 * stands beside it, so that the window can switch between the two. The finished parts are handed
 * to the window component, and the clicks are connected last because they need that component.
 */
import { pickedHero, pickScreen, waitingView } from '#battle/windows/pick/pick.pieces'
import { label, node, opacity, sprite } from '#engine'
import { listView } from '#ui/look/frames'
import { sink, tall } from '#ui/look/higher'
import { color, commonButton, panel } from '#ui/look/look'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { SelectHeroWinBest1v1 } from './SelectHeroWinBest1v1'
import { SeriesSide } from './SeriesSide'

/** A player and his heroes; the enemy is his mirror image. */
function side(name: string, place: -1 | 1): SeriesSide {
  const head = Object.assign(userHead(), { scale: 0.62, x: place * 146, y: 306 })
  // The own texts begin at x -98 and run to the right; those of the enemy end at 98 and run to the
  // left. So a long name grows away from the head on either side.
  const anchorX = place < 0 ? 0 : 1
  const nickName = label('nickname', { size: 22, bold: true, outline: 2, anchorX, x: place * 98, y: 324 })
  if (place < 0) nickName.color = 0xffcb5b
  const lbWinCount = label('wins', { size: 19, bold: true, color: color.good, anchorX, x: place * 98, y: 292 })
  const rolestate = sprite('state', { x: place * -116, y: 306, scale: 0.9 })
  const ctrl = listView(
    'heroes',
    { w: 366, h: 610, x: -4, y: -46 },
    { itemWidth: 114, itemHeight: 159, spacingx: 6, spacingy: 8 },
  )
  const parts = [head, nickName, lbWinCount, rolestate, ctrl]
  // Centred at 576 and 400 wide, the panels cover -776 to -376 and 376 to 776, which leaves the
  // middle to the picked hero.
  const box = panel(name, { w: 400, h: 740, x: place * 576, y: -48 }, ...parts)
  tall(box, [ctrl], [], { upper: -1 })
  const user = head.need(UserHeadComp)
  return box.node.add(SeriesSide, { ctrl, head: user, nickName, lbWinCount, rolestate })
}

export default () => {
  const { root, parts } = pickScreen('selectHeroWinBest1v1')
  const own = side('own', -1)
  const enemy = side('enemy', 1)
  const middleHeroInfo = pickedHero()
  // Its chains run on below both lists.
  const seal = sprite('seal', { picture: 'pick2v2/seal', scale: 1.3, y: 55, active: false }).node
  const battleBanTips = opacity(
    'banHint',
    { y: 304 },
    sprite('plate', { picture: 'kit/toast', w: 520, h: 52 }),
    label('text', { text: '点击敌方神灵，使其不能出战', size: 22 }),
  )
  // Both buttons take this same place and size, so they cover each other if both are active.
  const button = { w: 340, h: 84, size: 32, y: -364 }
  const btnConfrim = commonButton('confirm', { text: '确定出战', ...button })
  const btnBan = commonButton('ban', { text: '禁用', kind: 'danger', ...button })
  sink(battleBanTips, -1)
  for (const each of [btnConfrim, btnBan]) sink(each, 1)
  const selectNode = node('pick', {}, seal, middleHeroInfo, own, enemy, battleBanTips, btnConfrim, btnBan)
  const selectHeroWaitingView = waitingView()
  for (const part of [selectNode, selectHeroWaitingView.node]) root.addChild(part)
  const window = root.add(SelectHeroWinBest1v1, {
    ...parts,
    selectNode,
    own,
    enemy,
    seal,
    middleHeroInfo,
    battleBanTips,
    btnConfrim,
    btnBan,
    selectHeroWaitingView,
  })
  // The methods are passed unbound, so the window goes along as their receiver.
  btnConfrim.node.on('click', window.selectClick, window)
  btnBan.node.on('click', window.onClickBanHero, window)
  return root
}
