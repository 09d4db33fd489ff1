/*
 * Builds a scene in which two gods speak over a dimmed battle table. The two hero ids given to
 * dialogue choose both the portraits and the names, so a picture and its plate always belong
 * together. The band and the plates follow the portraits and cover their lower parts.
 */
import { HeroDataMgr } from '#common/HeroDataMgr'
import { label, layout, type Node, node, sprite } from '#engine'
import { gold, scrim, titlePlate } from '#ui/look/look'
import { battleTable, publicCard } from '../../battleTable'
import { page } from '../../page'

function friend(place: number, heroId: number, x: number): Node {
  return node(
    `friend${place}`,
    { x },
    sprite(`avatar${place}Img`, { picture: `hero_transparent/${heroId}`, w: 720, h: 960, y: -76 }),
  )
}

function dialogue(heroIdA: number, heroIdB: number): Node {
  // An id without hero data gives an empty plate rather than an error.
  const name = (id: number) => HeroDataMgr.getHeroCard(id)?.Name ?? ''
  return node(
    'page',
    { w: 1600, h: 900 },
    battleTable(layout('hand', { gapX: 0, y: -343 }, publicCard(13, 3, 3)).node),
    scrim(),
    sprite('arrival', { picture: 'guide/arrival' }),
    friend(1, heroIdA, -318),
    friend(2, heroIdB, 318),
    sprite('band', { picture: 'guide/band', y: -330 }),
    titlePlate(name(heroIdA), { w: 240, x: -318, y: -222 }).plate,
    titlePlate(name(heroIdB), { w: 240, x: 318, y: -222 }).plate,
    label('contentLabel', {
      text: '哪吒，我们来了',
      font: 'serif',
      bold: true,
      size: 76,
      gradient: gold,
      outline: 4,
      y: -336,
    }),
  )
}

export default [page('dialogue', () => dialogue(61, 62))]
