/*
 * Builds the tournament's page: times and menu on the left, the deck strip, and tickets or result
 * on the right. The parts that change go to `CompetitionMatchView` as its fields, and each button
 * is tied to one of its methods once the component exists. `competitionId` and `startNode` are not
 * set here, so they are left to whoever uses the page.
 */
import { label, layout, node, richText, sprite } from '#engine'
import { coverLater, hangPage, hold } from '#ui/look/frames'
import { color, commonButton, panel, titlePlate, well } from '#ui/look/look'
import { deckPlace, deckStrip } from '#ui/tiles/decks/deckStrip.pieces'
import { CompetitionMatchView } from './CompetitionMatchView'

const left = -582
const right = 606

/** A named line: when the tournament is played. */
function time(name: string, glyph: string, text: string, y: number) {
  // Anchored at its right edge, the value grows to the left, towards the name; a long text
  // therefore comes near the name before it could leave the well.
  const value = label('value', { size: 19, bold: true, anchorX: 1, x: 140 })
  const root = well(
    name,
    { w: 312, h: 56, y },
    sprite('sign', { picture: `kit/hint_${glyph}`, w: 26, h: 26, x: -130 }),
    label('name', { text, size: 18, color: color.label, anchorX: 0, x: -106 }),
    value,
  )
  // The value is returned beside its well because the view writes the text, while the menu only
  // places the well.
  return { value, root }
}

export default () => {
  const duration = time('duration', 'calendar', '赛事时间', 210)
  const hours = time('hours', 'hourglass', '开放时段', 148)
  const button = (name: string, text: string) => commonButton(name, { text, kind: 'second', w: 312, h: 58, size: 24 })
  const prizes = button('prizes', '赛事奖励')
  const ranking = button('ranking', '排行榜')
  const rules = button('rules', '赛事规则')
  const cards = button('cards', '公共牌')
  const records = button('records', '精彩录像')
  const { plate } = titlePlate('赛事', { w: 220, y: 276 })
  const menu = panel(
    'menu',
    // The chat lies below it.
    { w: 360, h: 552, x: left, y: 44 },
    duration.root,
    hours.root,
    layout('buttons', { dir: 'column', gapY: 12, y: -76 }, prizes, ranking, rules, cards, records),
    plate,
  )
  // The strip's three parts go separate ways: `root` into the page, `strip` to the view that fills
  // it, and `edit` to the click listener.
  const deck = deckStrip('competitionDecks', '赛事卡组', '更换', deckPlace())
  const ticketLabel = label('tickets', { size: 16, color: color.gold, outline: 2 })
  const resultText = richText('text', { size: 22, lineHeight: 32, align: 'center', maxWidth: 330, y: 30 })
  const join = commonButton('join', { text: '加入赛事群', w: 260, h: 64, size: 26, y: -50 })
  // Hidden until `updateView` finds the tournament over. Its area reaches from y -415 to -225 and
  // so covers the tickets at -250, which is why the view hides their label when the result
  // appears.
  const resultNode = well('result', { w: 360, h: 190, x: right, y: -320, active: false }, resultText, join).node
  const root = node(
    'competitionMatchView',
    {},
    hold('left', menu),
    deck.root,
    hold('right', node('ticketPlace', { x: right, y: -250 }, ticketLabel)),
    hold('right', resultNode),
  )
  coverLater(root)
  hangPage(root)
  // The view comes after the nodes because it is given them as fields, and before the listeners
  // because they call its methods.
  const view = root.add(CompetitionMatchView, {
    durationLabel: duration.value,
    openTimeLabel: hours.value,
    resultNode,
    resultText,
    addNode: join.node,
    ticketLabel,
    decks: deck.strip,
  })
  prizes.node.on('click', view.clickPrize, view)
  ranking.node.on('click', view.clickRankWin, view)
  rules.node.on('click', view.clickRule, view)
  cards.node.on('click', view.showPubcardBook, view)
  records.node.on('click', view.clickGameRecord, view)
  deck.edit.on('click', view.clickDeckWin, view)
  // The button lies inside the result and is switched by `showResult`, so it can be tapped only by
  // those who have passed.
  join.node.on('click', view.clickAddQ, view)
  return root
}
