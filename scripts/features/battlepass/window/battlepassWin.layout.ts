/*
 * Puts the window of the battle pass together from its tabs, its three pages and the stage that
 * the reward and task pages share. The pieces are built first, then stacked in a full-screen
 * frame, and BattlepassWin receives them as fields. Clicks are wired last, because their handlers
 * belong to the finished component.
 */
import { label, layout, node, richText, sprite } from '#engine'
import { levelTrack } from '#features/battlepass/levels/levels.pieces'
import passShop from '#features/battlepass/shop/bpShopView.layout'
import passTasks from '#features/battlepass/tasks/bpPassTaskView.layout'
import { barPart, behind, cover, framed, fullScreen, goldTabs, hang, hold, page, tabStrip } from '#ui/look/frames'
import { across, atFoot, sink } from '#ui/look/higher'
import { backdrop, commonButton, letters } from '#ui/look/look'
import { TabPageView } from '#ui/windows/TabPageView'
import { BattlepassWin } from './BattlepassWin'
import { besideGod, bigReward, passFoot, passOffer } from './passStage.pieces'

export default () => {
  const tabGroup = goldTabs(tabStrip('tabs', { w: 180, h: 64, x: -776, y: page.top }))
  // The keys match the window's Tab values. Object.values returns such integer keys in ascending
  // order, so the nodes enter the frame as levels, tasks, shop.
  const pages = { 1: levelTrack(), 2: passTasks().need(TabPageView), 3: passShop().need(TabPageView) }
  const nodes = Object.values(pages).map(each => each.node)
  const bigestReward = bigReward('showcase', -200, { x: 84, y: 260 })
  const buyAdvanceNode = passOffer()
  const { root: levelInfo, parts } = passFoot()
  const preview = commonButton('preview', { text: '奖励预览', kind: 'second', w: 176, h: 58, x: 172, y: 66 })
  const remainText = richText('left', { size: 24 })
  const stage = node(
    'stage',
    {},
    bigestReward,
    sink(preview, besideGod),
    sink(buyAdvanceNode, besideGod),
    atFoot(across(sprite('ground', { picture: 'pass/ground', w: 2000, h: 470, y: -215 }))),
    levelInfo,
    barPart(
      776,
      layout(
        'time',
        { gapX: 12, anchorX: 1 },
        sprite('sign', { picture: 'kit/glyph_hourglass', w: 34, h: 34 }),
        remainText,
      ),
    ),
  )
  const seasonOver = label('seasonOver', { text: '本赛季已结束，新赛季即将开启', ...letters, size: 44, active: false })
  const frame = fullScreen('battlepassWin', '通行证', stage, ...nodes, hold('left', tabGroup), seasonOver)
  const pagesThatHang = [stage, bigestReward.node, pages[3].node]
  cover(frame, ...pagesThatHang)
  // Inside this loop page is a page of the window and hides the imported page. The shop is left
  // out because its own layout already puts its parts at the foot.
  for (const page of [pages[1], pages[2]]) atFoot(page)
  behind(frame, backdrop('ground', 'popup/bg_battlepass'))
  // The spread brings the level label, the experience text, the bar with its full width and both
  // buttons under the window's own field names.
  const root = framed(hang(hang(frame), ...pagesThatHang), BattlepassWin, {
    tabGroup,
    pages,
    stage,
    bigestReward,
    buyAdvanceNode,
    ...parts,
    remainText,
    seasonOver: seasonOver.node,
  })
  const window = root.need(BattlepassWin)
  parts.buyLevelBtn.node.on('click', window.buyLevelClick, window)
  parts.getAllBtn.node.on('click', window.getAllClick, window)
  buyAdvanceNode.on('click', window.buyAdvanceClick, window)
  preview.node.on('click', window.moreRewardClick, window)
  return root
}
