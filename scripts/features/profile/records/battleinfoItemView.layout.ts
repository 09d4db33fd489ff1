/*
 * Builds one row of the battle list: a plate holding the hero's picture, the result with mode and
 * time, the deck and the titles. The pieces go by name to BattleInfoItemComp, which also takes the
 * click on the whole row.
 */
import { Button, label, node, sprite } from '#engine'
import { color } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { deckRow } from '#ui/tiles/decks/deckRow.pieces'
import { BattleInfoItemComp } from './BattleInfoItemComp'
import { Praises } from './Praises'

/**
 * The list of battles takes its width from here.
 */
export const recordSize = { w: 1070, h: 136 }
/**
 * Turns a distance from the plate's left edge into an x from its middle: the hero at 98 stands at
 * 98 - 535 = -437.
 */
const left = -recordSize.w / 2

function praises(): Praises {
  const heading = label('text', { text: '称号', size: 15, color: color.gold, y: 50 }).node
  // Three places one below another, at y 24, -10 and -44; the step equals the height of 34, so
  // they touch without a gap.
  const pictures = [0, 1, 2].map(i => sprite('praise', { w: 105, h: 34, y: 24 - i * 34 }).node.add(RuntimeImg))
  return node('praises', { x: 434 }, heading, ...pictures).add(Praises, { heading, pictures })
}

export default () => {
  const hero = sprite('hero', { x: 98 + left, y: 10 })
  const mvp = sprite('mvp', { picture: 'profile/mvp', x: 52 + left, y: -44 }).node
  const result = sprite('result', { w: 130, h: 68, x: -272, y: 30 })
  const modeName = label('mode', { size: 20, bold: true, color: color.text, x: -272, y: -16 })
  const time = label('time', { size: 15, color: 0xa2afc8, x: -272, y: -42 })
  const cards = deckRow('cards', { x: -184, step: 69, cardScale: 0.51 })
  const titles = praises()
  const more = sprite('more', { picture: 'kit/arrow_down', angle: 90, x: 506 })
  const ground = sprite(
    'battleinfoItemView',
    { picture: 'profile/battle_1', ...recordSize },
    hero,
    mvp,
    result,
    modeName,
    time,
    cards,
    titles,
    more,
  )
  const root = ground.node
  root.add(Button, { zoom: 1 })
  const row = root.add(BattleInfoItemComp, { ground, hero, mvp, result, modeName, time, cards, praises: titles })
  root.on('click', row.showDetail, row)
  return root
}
