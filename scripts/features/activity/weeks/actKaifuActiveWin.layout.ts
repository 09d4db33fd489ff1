import { words_ch } from '#common/words_ch'
import { Button, label, layout, node, richText, sprite } from '#engine'
import { chestTrack, questChest } from '#features/quest/pieces/chestTrack.pieces'
import { type DayLook, DayStrip, type DayTab } from '#features/quest/pieces/DayStrip'
import { Points } from '#features/quest/pieces/Points'
import { questList } from '#features/quest/pieces/questList.pieces'
import { taskCard } from '#features/quest/pieces/questRow.pieces'
import { barPart, behind, framed, fullScreen, hold, reachDown } from '#ui/look/frames'
import { backdrop, color, letters } from '#ui/look/look'
import { ActKaifuWin } from './ActKaifuWin'

const names = [words_ch.kaifu_week1, words_ch.kaifu_week2, words_ch.kaifu_week3, words_ch.kaifu_week4]
const rail = { chests: 7, x: -560, y: -16, first: 60, bar: 90, tile: 84 }
const look: DayLook = {
  pictures: { open: '', locked: '' },
  colors: { open: 0xbcd4fd, chosen: 0xffffff, locked: 0xababab },
}

/** A week is a sail of the ship. */
function sail(name: string, i: number): DayTab {
  const picture = `kaifu/sail_${i + 1}`
  const chosen = sprite('chosen', { picture: `${picture}_on` }).node
  const day = label('text', { text: name, font: 'serif', size: 36, bold: true, outline: 3, y: -66 })
  const lock = sprite('lock', { picture: 'challenge/lock', y: 24 }).node
  const dot = sprite('dot', { picture: 'kit/dot', x: 122, y: 106 }).node
  const ground = sprite(`week${i + 1}`, { picture, x: (i - 1.5) * 344, y: 196 }, chosen, day, lock, dot)
  ground.node.add(Button, { zoom: 0.98 })
  return { node: ground.node, ground, day, chosen, lock, dot, done: null, picture }
}

export default () => {
  const tabs = names.map(sail)
  const tabContainer = node('weeks', {}, ...tabs.map(tab => tab.node)).add(DayStrip, { tabs, look })
  const score = label('lbScore', { ...letters, size: 64, x: -636, y: -26 })
  const actSorceNode = chestTrack('track', rail)
  const lastly = questChest('lastly', { w: 137, x: 618 })
  Object.assign(lastly.score, { ...letters, size: 34 })
  const actTaskCtrl = questList('tasks', { w: 1604, h: 232, y: -304, gap: 26, raw: 1 }, taskCard)
  const runtimeIcon = sprite('runtimeIcon', { w: 52, h: 52 })
  const reward = richText('richText', { size: 25, bold: true })
  const frame = fullScreen(
    'actKaifuActiveWin',
    '开服庆典',
    tabContainer,
    sprite('ship', { picture: 'kaifu/ship', y: 26 }),
    reachDown(sprite('waves', { picture: 'kaifu/waves', w: 2000, h: 420, y: -284 })),
    label('caption', { text: '本周积分', size: 20, bold: true, outline: 2, color: color.gold, x: -636, y: 26 }),
    score,
    actSorceNode,
    lastly,
    hold('both', actTaskCtrl),
    barPart(776, layout('reward', { anchorX: 1, gapX: 12 }, runtimeIcon, reward)),
  )
  behind(frame, backdrop('ground', 'popup/bg_kaifu'))
  return framed(frame, ActKaifuWin, {
    tabContainer,
    actTaskCtrl,
    runtimeIcon,
    richText: reward,
    actSorceNode,
    lastly,
    lbScore: score.node.add(Points, { label: score }),
  })
}
