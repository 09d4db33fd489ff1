// The vote hall, where the first design stands on the podium and the others follow in the list; and one design.

import { HeroDataMgr } from '#common/HeroDataMgr'
import { SpellDataMgr } from '#common/SpellDataMgr'
import { StringUtils } from '#common/StringUtils'
import { word, words_ch } from '#common/words_ch'
import { label, layout, type Node, node, richText, sprite } from '#engine'
import { comboBox } from '#ui/look/controls'
import { fullScreen, listView, section } from '#ui/look/frames'
import { color, commonButton, panel, tileName } from '#ui/look/look'
import { HeroItemComp } from '#ui/tiles/HeroItemComp'
import { createHeroItem } from '#ui/view/widgetFactories'
import { page } from '../../page'
import { scores } from '../../parts'

/**
 * stats and mainStat belong together: mainStat is the index of the stat to highlight, so 1 means
 * intellect. The same index picks the icon attri_1 and, in designInfo(), the text of the main
 * stat.
 */
interface Design {
  heroId: number
  score: number
  atk: number
  hp: number
  stats: [strength: number, intellect: number, speed: number]
  mainStat: 0 | 1 | 2
}

/** Most votes first. */
const designs: Design[] = [
  { heroId: 42, score: 3860, atk: 5, hp: 10, stats: [9, 2, 4], mainStat: 0 },
  { heroId: 22, score: 3215, atk: 5, hp: 10, stats: [3, 8, 4], mainStat: 1 },
  { heroId: 37, score: 2940, atk: 4, hp: 15, stats: [4, 7, 4], mainStat: 1 },
  { heroId: 35, score: 2455, atk: 6, hp: 8, stats: [5, 5, 2], mainStat: 0 },
  { heroId: 42, score: 1890, atk: 3, hp: 20, stats: [8, 0, 7], mainStat: 2 },
  { heroId: 37, score: 1520, atk: 5, hp: 12, stats: [6, 3, 4], mainStat: 0 },
  { heroId: 35, score: 1175, atk: 4, hp: 16, stats: [2, 9, 3], mainStat: 1 },
  { heroId: 22, score: 980, atk: 4, hp: 15, stats: [2, 4, 9], mainStat: 2 },
  { heroId: 42, score: 655, atk: 7, hp: 5, stats: [7, 1, 2], mainStat: 0 },
  { heroId: 22, score: 430, atk: 6, hp: 7, stats: [3, 7, 3], mainStat: 1 },
  { heroId: 37, score: 285, atk: 4, hp: 18, stats: [4, 4, 4], mainStat: 0 },
  { heroId: 35, score: 120, atk: 5, hp: 11, stats: [5, 6, 3], mainStat: 1 },
  { heroId: 22, score: 60, atk: 3, hp: 22, stats: [4, 4, 5], mainStat: 2 },
]

/** Its share of all votes for this hero. */
function passRate({ heroId, score }: Design): number {
  // Adds up the designs of the same hero only, this one included. Hero 42 has 3860 + 1890 + 655 =
  // 6405 votes, so the first design gets 386000 / 6405, about 60.3.
  const all = designs.filter(other => other.heroId === heroId).reduce((sum, other) => sum + other.score, 0)
  // Without votes for the hero the sum is 0, and the division would give NaN, which would end up
  // in texts and bar widths.
  return all ? (100 * score) / all : 0
}

/**
 * The middle of the podium side; the parts of leader() count their x from here.
 */
const stageX = -526
/**
 * Shared by card() and the list in voteHall(), so the drawn card and the space kept for it can't
 * drift apart.
 */
const cell = { w: 232, h: 362 }

/**
 * Fills a hero tile with the values of the design in place of the hero's own. The bar below grows
 * from its left end: at 100% it is 186 wide and leaves 2 free at each end of the track of 190. The
 * second design has 3215 of 4685 votes, 68.6%, and so a bar of about 128.
 */
function card(design: Design): Node {
  const { heroId, score, atk, hp, stats, mainStat } = design
  const tile = createHeroItem()!
  const view = tile.need(HeroItemComp)
  view.heroId = heroId
  // Health comes first here, the other way round from the fields of Design; both are numbers, so a
  // swap would go unnoticed.
  view.initHpAndAtk(hp, atk)
  view.updateAttributeView(mainStat)
  view.initAttribute(...stats)
  tile.y = 40
  const rate = passRate(design)
  return sprite(
    'heroDesignItem',
    { picture: 'vote/card', ...cell },
    tile,
    richText('voteText', {
      text: StringUtils.Format(words_ch.voteinfo, rate.toFixed(1), score),
      size: 19,
      lineHeight: 29,
      color: 0xb9c6e6,
      anchorX: 0,
      x: -92,
      y: -128,
    }),
    sprite('track', { picture: 'kit/bar', w: 190, h: 10, y: -162 }),
    sprite('fill', { picture: 'kit/bar_good', w: 1.86 * rate, h: 6, anchorX: 0, x: -93, y: -162 }),
  ).node
}

function leader(design: Design): Node {
  const { Name, Force } = HeroDataMgr.getHeroCard(design.heroId)!
  // One chip for attack, health and the three stats. Only the stats pass isMain, and the highlight
  // is the first child so that icon and number are drawn over it.
  const chip = (icon: string, value: number, isMain = false) =>
    node(
      'attribute',
      { w: 66, h: 36 },
      isMain && sprite('main', { picture: 'kit/chip_ready', w: 74, h: 40 }),
      sprite('icon', { picture: icon, w: 32, h: 32, x: -16 }),
      label('value', { text: String(value), size: 23, bold: true, outline: 2, x: 16 }),
    )
  // A number with its caption below; the two uses stand 86 to the left and right of the middle.
  const earned = (name: string, text: string, value: string, tint: number, x: number) =>
    node(
      name,
      { x, y: -304 },
      label('value', { text: value, size: 28, bold: true, color: tint, outline: 2, y: 12 }),
      label('title', { text, size: 16, color: 0xb9c6e6, y: -16 }),
    )
  // The order of the children is the order of drawing: the mist covers the lower part of the god,
  // and podium, name and chips come over it.
  return node(
    'leader',
    { x: stageX },
    sprite('god', { picture: `hero_transparent/${design.heroId}`, w: 414, h: 552, y: 112 }),
    sprite('mist', { picture: 'vote/mist', y: -176 }),
    sprite('podium', { picture: 'vote/podium', y: -286 }),
    sprite('first', { picture: 'vote/first', y: -116 }),
    layout(
      'name',
      { gapX: 10, y: -202 },
      sprite('force', { picture: `base/baseui/force_${Force}`, w: 38, h: 38 }),
      Object.assign(tileName('heroName', { size: 34 }), { text: Name, fit: 'grow' }),
    ),
    layout(
      'attributes',
      { gapX: 8, y: -250 },
      chip('kit/round_broadsword', design.atk),
      chip('suit_1', design.hp),
      ...design.stats.map((value, i) => chip(`base/card/attri_${i}`, value, i === design.mainStat)),
    ),
    earned('rate', '通过率', `${passRate(design).toFixed(1)}%`, color.good, -86),
    earned('score', '获得积分', String(design.score), color.gold, 86),
    commonButton('vote', { text: '我要投票', w: 300, h: 68, y: -376 }),
  )
}

function heroFilter(): Node {
  const heroBox = comboBox('heroBox', { w: 190, h: 46, x: 250, y: 407 })
  // These are the four heroes that occur in designs. Each needs a card in the hero data, since
  // Name is read without a check.
  const heroes = [22, 42, 37, 35].map(value => ({ value, label: HeroDataMgr.getHeroCard(value)!.Name }))
  // Value 0 stands for all heroes and is put in front of the real ids.
  heroBox.init('', [{ label: '全部', value: 0 }, ...heroes])
  return heroBox.node
}

function voteHall(): Node {
  // Relies on designs being sorted by votes: the first goes to the podium and the other twelve to
  // the list, so no design appears twice.
  const [first, ...others] = designs
  // Four cards fit in a row: 4 * 232 + 3 * 14 = 970 of 1000. The twelve cards make three rows,
  // taller than the 806 of the view, so the list has to scroll.
  const list = listView(
    'ctrl',
    { w: 1000, h: 806, x: 262, y: -47 },
    { itemWidth: cell.w, itemHeight: cell.h, spacingx: 14, spacingy: 18 },
  )
  for (const design of others) list.addItem(card(design))
  // Called once all cards are in, so that the content covers the last row too.
  list.resizeContent()
  const { root } = fullScreen('heroVoteWin', '投票大厅', leader(first!), list, heroFilter())
  // fullScreen() has already filled the root, so the hall goes in at index 0 to lie behind
  // everything; the scores are added at the end and lie on top.
  root.addChild(sprite('bg', { picture: 'vote/hall' }).node, 0)
  root.addChild(scores())
  return root
}

/**
 * The left margin inside the panel: 712 / 2 = 356, less 32. Texts at the right end at 324, the
 * same distance from the other edge.
 */
const infoX = -324

/**
 * Rows are 132 apart. Two of them, at 62 and -70, fill the space down to the votes heading at
 * -160; a third would run over it. The seal's picture is found by the spell's Name, so a spell
 * needs a picture of that name. The first spell gets type text 3 and any further one type text 1,
 * by position and not by the spell's data.
 */
function spellRow(id: number, i: number): Node {
  const { Name, Desc } = SpellDataMgr.getSpellPromptData(id)!
  return sprite(
    'spell',
    { picture: 'kit/row', w: 648, h: 122, y: 62 - i * 132 },
    sprite('seal', { picture: `workshop/seal_${Name}`, w: 92, h: 92, x: -264 }),
    Object.assign(tileName('name', { size: 24, align: 'left', anchorX: 0, x: -200, y: 34 }), {
      fit: 'grow',
      text: Name,
    }),
    label('type', {
      text: word(`herodesign_spelltype_${i ? 1 : 3}`)!,
      size: 17,
      bold: true,
      color: color.skill,
      anchorX: 1,
      x: 300,
      y: 34,
    }),
    label('desc', {
      text: Desc,
      size: 18,
      lineHeight: 28,
      maxWidth: 500,
      align: 'left',
      anchorX: 0,
      anchorY: 1,
      x: -200,
      y: 14,
    }),
  ).node
}

function designInfo(): Node {
  const design = designs[0]!
  const { heroId, atk, hp, stats, mainStat, score } = design
  const { Name, Force, SpellIds = [] } = HeroDataMgr.getHeroCard(heroId)!
  const rate = passRate(design)
  // Five chips share one row, with attack and health at index 0 and 1 and the stats from 2 on.
  // That is why 2 is taken off before comparing with mainStat: for mainStat 0 the chip at index 2
  // lights up. The same shift centres the row, from -263 to 263, which with a width of 122 spans
  // 648 like the sections below.
  const value = (icon: string, count: number, i: number) =>
    sprite(
      icon,
      { picture: i - 2 === mainStat ? 'kit/chip_ready' : 'kit/chip', w: 122, h: 58, x: (i - 2) * 131.5, y: 248 },
      sprite('icon', { picture: icon, w: 38, h: 38, x: -28 }),
      label('value', { text: String(count), size: 27, bold: true, outline: 2, x: 20 }),
    )
  // The track runs from infoX + 67 and is 210 wide; the fill starts 2 further in and grows by 2.06
  // for each percent, so it ends 2 before the track does at 100%. With 60.3% it is about 124 wide.
  // A hero without SpellIds gets the heading and no rows.
  const details = panel(
    'attriComp',
    { x: 420, y: -46, w: 712, h: 780 },
    sprite(
      'tab',
      { picture: 'kit/tab_on', w: 150, h: 54, x: infoX + 75, y: 328 },
      label('text', { text: '信息', size: 22, bold: true, color: 0x4a2206 }),
    ),
    value('kit/round_broadsword', atk, 0),
    value('suit_1', hp, 1),
    ...stats.map((count, i) => value(`base/card/attri_${i}`, count, i + 2)),
    label('mainStat', {
      text: SpellDataMgr.getSpellPromptData(200100 + mainStat)!.Desc,
      size: 18,
      color: 0xb9c6e6,
      anchorX: 0,
      x: infoX,
      y: 192,
    }),
    section('spells', '技能', { x: infoX, y: 146, w: 648 }),
    ...SpellIds.map(spellRow),
    section('votes', '投票', { x: infoX, y: -160, w: 648 }),
    label('rate', { text: '通过率', size: 18, color: 0xa3b2d8, anchorX: 0, x: infoX, y: -208 }),
    sprite('track', { picture: 'kit/bar', w: 210, h: 20, x: infoX + 172, y: -208 }),
    sprite('fill', { picture: 'kit/bar_good', w: 2.06 * rate, h: 16, anchorX: 0, x: infoX + 69, y: -208 }),
    label('share', {
      text: `${rate.toFixed(1)}%`,
      size: 24,
      bold: true,
      color: color.good,
      anchorX: 0,
      x: infoX + 290,
      y: -208,
    }),
    label('score', { text: '获得积分', size: 18, color: 0xa3b2d8, anchorX: 1, x: 236, y: -208 }),
    label('points', { text: String(score), size: 24, bold: true, color: color.gold, anchorX: 1, x: 324, y: -208 }),
    commonButton('play', { text: '试玩', kind: 'second', w: 220, h: 76, x: infoX + 110, y: -316 }),
    commonButton('vote', { text: '我要投票', w: 408, h: 76, x: 120, y: -316 }),
  )
  const { root } = fullScreen('heroVotingInfoWin', '神灵信息', details)
  // Sky, god and clouds are gathered in one node so that a single insertion at index 0 puts the
  // whole scene behind the panel, in its own order.
  const land = node(
    'land',
    {},
    sprite('sky', { picture: 'profile/land_egypt' }),
    sprite('god', { picture: `hero_transparent/${heroId}`, w: 620, h: 827, x: -350, y: -8 }),
    sprite('clouds', { picture: 'profile/clouds_egypt', y: -362 }),
    sprite('force', { picture: `base/baseui/force_${Force}`, w: 48, h: 48, x: -752, y: 312 }),
    Object.assign(tileName('heroName', { size: 40, align: 'left', anchorX: 0, x: -716, y: 312 }), {
      fit: 'grow',
      text: Name,
    }),
  )
  root.addChild(land, 0)
  root.addChild(scores())
  return root
}

export default [page('vote', voteHall), page('vote_details', designInfo)]
