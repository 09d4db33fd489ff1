/*
 * Puts together the window of the lands: the row of cards, the tip over them, the view of one land
 * with its ranking, and the count of finished maps in the bar. The parts are built first and then
 * handed to LandWin, which decides what is visible. The handle and the enter button are wired
 * last, because their listeners need the finished window component.
 */
import { words_ch } from '#common/texts/words_ch'
import { label, layout, node, richText, sprite } from '#engine'
import noFlag from '#ui/controls/marks/noFlag.layout'
import { barPart, behind, cover, framed, fullScreen, hold, listView } from '#ui/look/frames'
import { backdrop, color, commonButton, panel } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { bonusPanel } from './bonusPanel.pieces'
import { columns } from './columns.pieces'
import { LandSpellTipComp } from './LandSpellTipComp'
import { LandWin } from './LandWin'

const left = 296
/**
 * LandWin takes the width from the node to work out how far the ranking slides, so a change here
 * changes the slide too.
 */
const rankSize = { w: 332, h: 680 }

/** Who got furthest; the handle sticks out of the edge when it is shut. */
function ranking() {
  const head = { size: 17, color: color.label, y: 302 }
  // A row takes 68 and the gap 8, so seven rows fill 524 of the 574 and an eighth is cut off,
  // which shows that the list goes on.
  const listCtrl = listView('listCtrl', { w: 304, h: 574, y: -10 }, { itemWidth: 296, itemHeight: 68, spacingy: 8 })
  const noRankNode = noFlag('暂无排行')
  // Returned beside the panel and not put inside it: LandWin deactivates the shut panel, and a
  // handle within would vanish with it.
  const handle = sprite('switchNode', { picture: 'kit/round_laurel-crown', w: 60, h: 60 }).node
  const root = panel(
    'rankNode',
    rankSize,
    label('rank', { text: '排名', ...head, x: columns.rank }),
    label('name', { text: '名称', ...head, anchorX: 0, x: columns.name }),
    label('map', { text: '进度', ...head, anchorX: 1, x: columns.map }),
    listCtrl,
    noRankNode,
  )
  return { root, listCtrl, noRankNode, handle }
}

function spellTip(): LandSpellTipComp {
  const words = { size: 18, lineHeight: 30, maxWidth: 372 }
  // A width of 372 from -186 is centred and leaves 24 on either side of the 420. The 21 above is
  // half of the 42 that LandSpellTipComp adds to the height, so as much is left below.
  const spellDesc = richText('spellDesc', { ...words, anchorX: 0, anchorY: 1, x: -186, y: -21 })
  // No height is given, since show sets it from the words; anchored at its upper edge, the tip
  // grows downwards.
  const tip = sprite('landSpellTip', { picture: 'kit/tip', w: 420, anchorY: 1, y: 282 }, spellDesc)
  return tip.node.add(LandSpellTipComp, { spellDesc })
}

export default () => {
  const landItemContainer = layout('landItemContainer', { gapX: -54, y: -46 }).node
  const landSpellTip = spellTip()
  const landBg = backdrop('landBg')
  const countLabel = label('count', { size: 24, bold: true, color: color.gold })
  const counts = layout(
    'counts',
    { gapX: 10, anchorX: 1 },
    sprite('sign', { picture: 'kit/glyph_treasure-map', w: 36, h: 36 }),
    label('what', { text: words_ch.btl_mapProgress, size: 20, color: color.label }),
    countLabel,
  )
  const { root: rank, listCtrl, noRankNode, handle } = ranking()
  const landName = sprite('landNameBg', { w: 280, h: 150, anchorX: 0, x: left - 10, y: 226 }).node
  const desc = { size: 21, lineHeight: 36, align: 'left', outline: 2 } as const
  const landDescLabel = label('landDescLabel', { ...desc, anchorX: 0, x: left + 4, y: 108 })
  const bonus = bonusPanel({ explained: true, x: 536, y: 40 })
  const enter = commonButton('enter', { text: '前往', w: 480, h: 92, size: 38, x: 536, y: -310 })
  const landInfoNode = node(
    'landInfo',
    {},
    hold('left', node('leftNode', { x: -610, y: -16 }, rank, handle)),
    landName,
    landDescLabel,
    bonus,
    enter,
  )
  const frame = fullScreen('landWin', '外神驱逐', landItemContainer, landSpellTip, landInfoNode, barPart(772, counts))
  cover(frame, landInfoNode)
  behind(frame, landBg)
  const root = framed(frame, LandWin, {
    landItemContainer,
    landInfoNode,
    landBg: landBg.add(RuntimeImg),
    landNameBg: landName.add(RuntimeImg),
    landDescLabel,
    bonus,
    landSpellTip,
    rankNode: rank.node,
    switchNode: handle,
    noRankNode,
    listCtrl,
    countLabel,
  })
  // Exists once framed has added the component, so the listeners cannot be bound earlier.
  const window = root.need(LandWin)
  handle.on('touch-end', window.clickSwitch, window)
  enter.node.on('click', window.clickEnterMap, window)
  return root
}
