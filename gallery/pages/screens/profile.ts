// A player's page: the god whom he shows with his deck, and his record beside them.

import { HeroDataMgr } from '#common/HeroDataMgr'
import { words_ch } from '#common/words_ch'
import { type Kid, label, layout, type Node, node, richText, sprite } from '#engine'
import { fullScreen, section } from '#ui/look/frames'
import { color, commonButton, gold, panel, tileName } from '#ui/look/look'
import { page } from '../../page'
import { buildCard, head, profileTabs } from '../../parts'

const heroId = 52
const deck = [1114, 1130, 1123, 1018, 1012, 1033, 1053, 1030]

/** The middle of the god; the counters below him have their places from there. */
const godX = -350
/** The middle of the record. */
const recordX = 420

/** The arena counts only wins. */
const ladders: [title: string, icon: string, rank: string, games: number, wins?: number][] = [
  ['单人天梯', 'laddericon/ladder_4', '高级', 286, 172],
  ['双人天梯', 'laddericon/ladder_3', '中级', 94, 49],
  ['竞技场', 'arena_cup/9', '赤金杯', 9],
]
const battles: [title: string, glyph: string, games: number, wins: number][] = [
  ['单人匹配', 'crossed-swords', 412, 251],
  ['双人匹配', 'three-friends', 168, 92],
  ['势力战', 'dragon-head', 73, 31],
  ['身份战', 'duality-mask', 56, 34],
]
const favourites: [heroId: number, games: number, wins: number][] = [
  [52, 118, 81],
  [4, 96, 58],
  [24, 64, 37],
  [18, 41, 22],
  [61, 33, 19],
]

function heroLine(): Kid {
  const hero = HeroDataMgr.getHeroCard(heroId)!
  const name = tileName('heroName', { w: 200, size: 40, align: 'left', anchorX: 0, x: 58 })
  name.text = hero.Name
  return node(
    'heroLine',
    { x: -776, y: 314 },
    sprite('force', { picture: `base/baseui/force_${hero.Force}`, w: 48, h: 48, x: 24 }),
    name,
  )
}

/** Closed: the cards lie over each other; a touch spreads them before the god. */
function fan(): Kid {
  const cards = deck.map((cardId, i) => buildCard(cardId, { x: -19 + 8 * i, y: -16, angle: 15 }))
  return node('fan', { x: -64, y: -190, scale: 0.7 }, ...cards)
}

function counter(name: string, glyph: string, text: string, count: number, x: number): Kid {
  return sprite(
    name,
    { picture: 'kit/chip', w: 136, h: 70, x, y: -366 },
    sprite('icon', { picture: `kit/glyph_${glyph}`, w: 46, h: 46, x: -38 }),
    label('count', { text: String(count), size: 26, bold: true, x: 24, y: 12 }),
    label('text', { text, size: 15, color: color.label, x: 24, y: -17 }),
  )
}

function identity(): Kid {
  const face = head(900061, 100078)
  face.x = -262
  return node(
    'identity',
    { x: recordX, y: 252 },
    face,
    sprite(
      'level',
      { picture: 'kit/chip', w: 54, h: 28, x: -262, y: -60 },
      label('text', { text: '38', size: 18, bold: true }),
    ),
    layout(
      'nickname',
      { gapX: 12, anchorX: 0, x: -176, y: 42 },
      label('name', { text: '观星者', size: 34, bold: true, color: 0xffcb5b, outline: 2 }),
      sprite('vip', { picture: 'vip/viplv/V6', w: 72, h: 34 }),
    ),
    label('id', { text: 'ID:100386', size: 17, color: color.label, anchorX: 0, x: -176, y: 4 }),
    layout(
      'exp',
      { gapX: 14, anchorX: 0, x: -176, y: -34 },
      sprite(
        'bar',
        { picture: 'kit/bar', w: 274, h: 20 },
        sprite('fill', { picture: 'kit/bar_gold', w: 171, h: 14, anchorX: 0, x: -134 }),
      ),
      richText('text', { text: '<color=#FFCB5B>6340</color>/9900', size: 17 }),
    ),
    sprite('title', { picture: 'title/90005', x: 226, y: 30 }),
  )
}

/** Number of games and share of wins, one below the other. */
function record(games: number, wins: number, x: number, y: number): Kid {
  return node(
    'record',
    { x, y },
    label('games', { text: words_ch.userinfo_game_count + games, size: 16, color: color.label, anchorX: 0 }),
    label('rate', {
      text: words_ch.userinfo_winrate.replace('{0}', ((wins / games) * 100).toFixed(1)),
      size: 16,
      color: color.text,
      anchorX: 0,
      y: -23,
    }),
  )
}

function ladderCard([title, icon, rank, ...more]: (typeof ladders)[number], x: number): Kid {
  const [games, wins] = more
  return sprite(
    title,
    { picture: 'kit/row', w: 222, h: 170, x, y: 78 },
    sprite('rankIcon', { picture: icon, w: 106, h: 106, x: -54, y: -16 }),
    label('title', { text: title, font: 'serif', bold: true, size: 20, color: color.gold, y: 60 }),
    label('rank', {
      text: rank,
      font: 'serif',
      bold: true,
      size: 28,
      gradient: gold,
      outline: 2,
      anchorX: 0,
      x: 3,
      y: 22,
    }),
    wins
      ? record(games, wins, 3, -16)
      : label('best', { text: `最高胜场：${games}`, size: 16, color: color.text, anchorX: 0, x: 3, y: -16 }),
  )
}

function battleCell([title, glyph, games, wins]: (typeof battles)[number], x: number): Kid {
  const share = Math.round((wins / games) * 20) * 5
  return sprite(
    title,
    { picture: 'kit/row', w: 163, h: 98, x, y: -69 },
    sprite(
      'wins',
      { picture: `profile/wins_${share}`, w: 52, h: 52, x: -49 },
      sprite('sign', { picture: `kit/hint_${glyph}`, w: 25, h: 25 }),
    ),
    label('title', { text: title, size: 17, bold: true, color: color.gold, anchorX: 0, x: -16, y: 26 }),
    node('small', { scale: 0.92 }, record(games, wins, -17, 1)),
  )
}

function favourite([id, games, wins]: (typeof favourites)[number], x: number): Kid {
  const name = tileName('name', { w: 112, size: 21, y: -70 })
  name.text = HeroDataMgr.getHeroCard(id)!.Name
  return node(
    'favourite',
    { x, y: -266 },
    sprite('picture', { picture: `hero/${id}`, w: 129, h: 180 }),
    sprite('frame', { picture: 'kit/quality_4', w: 129, h: 180 }),
    name,
    layout(
      'record',
      { gapX: 8, y: -108 },
      label('games', { text: `${games}场`, size: 16, color: color.label }),
      label('rate', { text: `${((wins / games) * 100).toFixed(1)}%`, size: 16, bold: true, color: color.gold }),
    ),
  )
}

export function userInfoWin(): Node {
  const { root } = fullScreen(
    'UserInfoWin',
    '个人信息',
    sprite('god', { picture: `hero_transparent/${heroId}`, w: 570, h: 760, x: godX, y: -10 }),
    sprite('clouds', { picture: 'profile/clouds_china', y: -330 }),
    heroLine(),
    counter('heroes', 'spartan-helmet', '神灵', 38, -495),
    counter('skins', 'ample-dress', '皮肤', 21, -350),
    counter('buildCards', 'poker-hand', '构筑', 57, -205),
    fan(),
    commonButton('setDeck', { text: '展示卡组', w: 170, h: 70, x: -42, y: -366 }),
    panel('record', { w: 712, h: 772, x: recordX, y: -40 }),
    identity(),
    ...ladders.map((ladder, i) => ladderCard(ladder, recordX + (i - 1) * 230)),
    ...battles.map((battle, i) => battleCell(battle, recordX + (i - 1.5) * 173)),
    section('favourites', '常用神灵', { x: recordX - 336, y: -147, w: 760 }),
    ...favourites.map((hero, i) => favourite(hero, recordX + (i - 2) * 137)),
    profileTabs(0),
  )
  root.addChild(sprite('land', { picture: 'profile/land_china', w: 2000, h: 900 }).node, 0)
  return root
}

export default [page('profile', userInfoWin)]
