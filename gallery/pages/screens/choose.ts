/*
 * Builds the page on which cards are picked out of another player's zones, laid over a battle
 * table. choose stacks the veil, the panel, the question and two zones, and later children lie
 * over earlier ones. Each zone gets ready card nodes, places them in a row itself and draws a
 * selected one last. The card size is shared, so face-up cards, backs and the row step fit
 * together.
 */
import { color, commonButton, gold, panel, windowRoot } from '#assets/prefabs/common/_look'
import buildcardview from '#assets/prefabs/common/buildcardview'
import { words_ch } from '#common/words_ch'
import { type Kid, label, layout, type Node, node, richText, sprite } from '#engine'
import { BuildCardComp } from '#ui/tiles/BuildCardComp'
import { battleTable, publicCard } from '../../battleTable'
import { page } from '../../page'

const card = { w: 154, h: 210 }
/** Of the cards in a zone. */
const scale = 0.72
const zoneSize = { w: 696, h: 164 }

function buildCard(cardId: number): Node {
  const view = buildcardview()
  // cardId and showOwnstatu are set on the component that the prefab already carries; need fetches
  // it from the view.
  Object.assign(view.need(BuildCardComp), { showOwnstatu: false, cardId })
  return view
}

/**
 * Takes no parameters, so it can be handed straight to map; the numbers in the array there only
 * set how many backs are made.
 */
const hiddenCard = () => sprite('card', { picture: 'card/back', ...card }).node

/** A chosen card rises from its row and lies over its neighbours. */
function chosen(view: Node): Node {
  return node(
    'chosen',
    { ...card, y: 8, scale: 1.06 },
    sprite('glow', { picture: 'battle/selectwin/glow', w: 230, h: 286 }),
    view,
    sprite('mark', { picture: 'battle/selectwin/mark', x: 66, y: -92 }),
  )
}

function zone(name: string, y: number, cards: Node[], selected?: number): Kid {
  // Places are given by the original index before the selected card is moved to the end, so it
  // keeps its gap in the row. Centres lie at 77, 236, 395 and so on, a step of 159 before the
  // content is scaled by 0.72.
  cards.forEach((view, i) => {
    view.x = card.w / 2 + i * (card.w + 5)
  })
  // Without a selection no index equals undefined, so this is empty and the row keeps its order.
  const above = cards.filter((_, i) => i === selected)
  return sprite(
    'zone',
    { picture: 'battle/selectwin/zone', ...zoneSize, x: 106, y },
    label('zoneName', { text: name, font: 'serif', bold: true, size: 23, color: color.gold, x: -292 }),
    node('content', { x: -236, scale }, ...cards.filter((_, i) => i !== selected), ...above),
  )
}

/** What asks, for what, and for how long. */
function question(): Kid {
  return node(
    'question',
    { x: -356, y: 8 },
    sprite('light', { picture: 'battle/selectwin/spell', y: 66, scale: 0.94 }),
    sprite('card', { picture: 'card/11', ...card, y: 66, scale: 0.72, angle: 6 }),
    label('title', { text: '窃取', font: 'serif', bold: true, size: 36, gradient: gold, outline: 3, y: -48 }),
    richText('desc', { text: '请选择<color=#FFC046>1</color>张牌<color=#FFC046>获得</color>', size: 19, y: -90 }),
    node(
      'timebar',
      { y: -136 },
      sprite('groove', { picture: 'kit/bar', w: 188, h: 16 }),
      sprite('fill', { picture: 'kit/bar_gold', w: 126, h: 10, anchorX: 0, x: -91 }),
      sprite('disc', { picture: 'battle/selectwin/time' }),
      label('seconds', { text: '12', size: 20, bold: true }),
    ),
  )
}

function choose(): Node {
  return windowRoot(
    'selectCardWindow',
    { y: -28 },
    sprite('veil', { picture: 'battle/selectwin/veil', w: 3200, h: 1800 }),
    sprite('shadow', { picture: 'kit/shadow', w: 1000, h: 450 }),
    panel('win', { w: 944, h: 394 }),
    question(),
    zone(words_ch.CARDZONE_4, 92, [publicCard(78, 1, 10), ...[1, 2, 3, 4].map(hiddenCard)]),
    zone(words_ch.CARDZONE_5, -80, [chosen(buildCard(1002)), buildCard(1012), buildCard(1021)], 0),
    layout(
      'operate',
      { gapX: 28, y: -197 },
      commonButton('cancel', { text: words_ch.cancel, kind: 'second', w: 190, h: 56 }),
      commonButton('confirm', { text: words_ch.confirm, w: 190, h: 56 }),
    ),
  )
}

export default [page('choose', () => node('page', { w: 1600, h: 900 }, battleTable(), choose()))]
