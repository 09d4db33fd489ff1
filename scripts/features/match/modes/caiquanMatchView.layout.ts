import { label, layout, node, sprite } from '#engine'
import { startButton } from '#features/match/entry/startButton.pieces'
import { CaiquanMatchView } from '#features/match/modes/CaiquanMatchView'
import { middle } from '#ui/look/frames'
import { color, commonButton } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** The three stones, each of which beats the next. */
const stones = [
  ['rock', '磐石'],
  ['broadsword', '利刃'],
  ['spider-web', '丝网'],
]

export default () => {
  const logo = sprite('logo', { w: 420, h: 120, y: 286 }).node
  const { startBtn, punish } = startButton('开始匹配')
  const cancel = commonButton('cancel', { text: '取消匹配', kind: 'second', w: 360, h: 104, size: 38 })
  const maskNode = node('matching', { y: -234, active: false }, cancel)
  const button = (name: string, text: string) => commonButton(name, { text, kind: 'second', w: 200, h: 66, size: 26 })
  const records = button('records', '战绩')
  const cards = button('cards', '公共牌')
  const ranking = button('ranking', '排行榜')
  const root = node(
    'caiquanMatchView',
    {},
    logo,
    layout(
      'stones',
      { gapX: 60, y: 46 },
      ...stones.map(([glyph, text]) =>
        sprite(
          text!,
          { picture: 'kit/panel', w: 250, h: 300 },
          sprite('sign', { picture: `kit/glyph_${glyph}`, w: 150, h: 150, y: 30 }),
          label('name', { text, font: 'serif', bold: true, size: 32, color: color.gold, outline: 2, y: -96 }),
        ),
      ),
    ),
    node('start', { y: -234 }, startBtn, punish.punishTip),
    maskNode,
    layout('functions', { gapX: 24, y: -358 }, records, cards, ranking),
  )
  middle(root, 1.2)
  const view = root.add(CaiquanMatchView, { logoImg: logo.add(RuntimeImg), startBtn, ...punish, maskNode })
  startBtn.node.on('click', view.onStartClick, view)
  cancel.node.on('click', view.cancelMatch, view)
  records.node.on('click', view.clickGameRecord, view)
  cards.node.on('click', view.showPubcardBook, view)
  ranking.node.on('click', view.clickRankWin, view)
  return root
}
