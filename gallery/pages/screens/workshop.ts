// The workshop: its hub, and the design window with the god on the anvil and his spell, cast part by part.

import { HeroDataMgr } from '#common/HeroDataMgr'
import { StringUtils } from '#common/StringUtils'
import { word, words_ch } from '#common/words_ch'
import { Button, type Kid, label, layout, type Node, type NodeProps, node, richText, sprite } from '#engine'
import { comboBox } from '#ui/look/controls'
import { fullScreen } from '#ui/look/frames'
import { inputField } from '#ui/look/inputField'
import { color, commonButton, panel, roundButton, rule, tileName, titlePlate, well } from '#ui/look/look'
import { HeroItemComp } from '#ui/tiles/HeroItemComp'
import { createHeroItem } from '#ui/view/widgetFactories'
import { page } from '../../page'
import { scores } from '../../parts'

const heroId = 22
const design = { atk: 5, hp: 10, stats: [3, 8, 4], mainStat: 1 }
/** While points are left. */
const draft = { ...design, atk: 4, hp: 13 }
const spell = {
  name: '影火诅咒',
  intro: '谎言之神从不空手而归。',
  type: 3,
  preview:
    '影火诅咒:造成伤害后,弃置1张公共牌，进行1次判定，若为红桃，你可执行以下动作：对任意 2个目标，造成3点法术伤害',
}

const link = (text: string) => `<u><color=#FFC046 click="onClickEca">${text}</color></u>`
const parts: [title: string, hint: string, text: string][] = [
  ['事件', '（技能触发所需的事件）', '造成伤害后,'],
  ['条件', '（技能触发所需的条件）', `弃置${link('1')}张公共牌，`],
  ['动作', '（条件通过按步骤执行的操作）', `进行1次判定，若为${link('红桃')}，你可执行${link('以下动作：')}`],
  ['', '', `对${link('任意')} ${link('2')}个目标，造成${link('3')}点法术伤害`],
]

/** The middle of the god and his anvil. */
const forgeX = -484
const panelX = 318

const sparks: [x: number, y: number, scale: number][] = [
  [-236, 96, 0.5],
  [-190, -58, 0.8],
  [-262, -20, 0.4],
  [-128, -112, 0.6],
  [122, -104, 0.8],
  [196, -40, 0.5],
  [248, 40, 0.7],
  [214, 150, 0.4],
]

function attribute(picture: string, text: string, isMain = false): Node {
  return node(
    'attribute',
    { w: 92, h: 44 },
    isMain && sprite('main', { picture: 'kit/chip_ready', w: 96, h: 44 }),
    sprite('icon', { picture, w: 34, h: 34, x: -22 }),
    label('value', { text, size: 25, bold: true, outline: 2, x: 18 }),
  )
}

/** A god behind his anvil; fire burns between them. */
function anvil(picture: string, fireHeight: number, ...kids: Kid[]): Node {
  return node(
    'forge',
    { x: forgeX },
    sprite('god', { picture, w: 420, h: 560, y: 108 }),
    sprite('heat', { picture: 'fx/glow', w: 760, h: 200, y: -160, color: 0xffb84a }),
    sprite('blaze', { picture: 'workshop/blaze', w: 510, h: fireHeight, anchorY: 0, x: 26, y: -169 }),
    sprite('anvil', { picture: 'workshop/anvil', y: -300 }),
    ...kids,
    ...sparks.map(([x, y, scale]) => sprite('spark', { picture: 'fx/spark', x, y, scale, color: 0xffd070 })),
  )
}

function forge({ atk, hp, stats, mainStat }: typeof design): Node {
  const { Name, Force } = HeroDataMgr.getHeroCard(heroId)!
  const heroName = Object.assign(tileName('heroName', { size: 36 }), { text: Name, fit: 'grow' })
  return anvil(
    `workshop/glowing/${heroId}`,
    210,
    layout(
      'name',
      { gapX: 10, y: -228 },
      sprite('force', { picture: `base/baseui/force_${Force}`, w: 38, h: 38 }),
      heroName,
    ),
    layout(
      'fight',
      { gapX: 8, y: -286 },
      attribute('kit/round_broadsword', String(atk)),
      attribute('suit_1', String(hp)),
    ),
    layout(
      'attributes',
      { gapX: 8, y: -340 },
      ...stats.map((value, i) => attribute(`base/card/attri_${i}`, String(value), i === mainStat)),
    ),
  )
}

/** One after the other; the wire between them is lit as far as the work is done. */
function steps(current: number): Node {
  const tab = (text: string, i: number) =>
    sprite(
      text,
      { picture: i === current ? 'kit/tab_selected' : 'kit/tab_off', w: 150, h: 52, x: (i - 1) * 182 },
      label('text', { text, size: 21, bold: i === current, color: i === current ? 0xffffff : 0xb9c6e6 }),
    )
  const add = sprite(
    'addSpellNode',
    { picture: 'workshop/mould', w: 170, h: 52, x: 192 },
    label('plus', { text: '+', size: 24, color: color.good, x: -62, y: 1 }),
    label('text', { text: '添加新技能', size: 19, color: color.good, x: 10 }),
  )
  const line = (i: number) =>
    sprite('line', { picture: i < current ? 'kit/bar_gold' : 'kit/bar', w: 32, h: 6, x: (i - 0.5) * 182 })
  return node(
    'steps',
    { x: -90, y: 407 },
    line(0),
    tab('神灵属性', 0),
    tab('技能一', 1),
    current > 0 && line(1),
    current > 0 && add,
  )
}

const left = -420
const right = 420
/** The parts hang on a wire below the seal. */
const wireX = left + 60
const textX = wireX + 84

function field(name: string, text: string, props: NodeProps, input: Node): Node {
  input.x = 0
  const title = label('title', { text, size: 19, color: 0xb9c6e6, anchorX: 1, x: -input.width / 2 - 10 })
  return node(name, props, title, input)
}

function header(): Node {
  const name = inputField('nameBox', { w: 190, h: 50, size: 22, hint: '输入名称', max: 4 })
  name.edit.text = spell.name
  const intro = inputField('introBox', { w: right - textX - 124, h: 50, size: 19, hint: '输入简介', max: 100 })
  intro.edit.text = spell.intro
  const types = comboBox('spellTypeBox', { w: 180, h: 48 })
  types.init(
    '',
    [1, 2, 3, 4, 5, 6].map(value => ({ value, label: word(`herodesign_spelltype_${value}`)! })),
    spell.type,
  )
  const boxX = textX + 124
  return node(
    'header',
    {},
    sprite('seal', { picture: `workshop/seal_${spell.name}`, w: 120, h: 120, x: wireX, y: 268 }),
    field('spellIntro', '技能简介：', { x: (boxX + right) / 2, y: 238 }, intro.field),
    field('spellTitle', words_ch.herodesign_spelllabel_0, { x: boxX + 95, y: 300 }, name.field),
    field('spellType', '技能类型：', { x: right - 90, y: 300 }, types.node),
  )
}

/** As wide as its sentence. */
function slot([title, hint, text]: (typeof parts)[number], i: number): Node {
  const words = richText('descText', { text, size: 23, lineHeight: 46, maxWidth: 600, anchorX: 0, x: 24 })
  const w = words.textWidth + 100
  const remove = node(
    'deleteNode',
    { w: 48, h: 48, x: w - 36 },
    sprite('sign', { picture: 'kit/round_close', w: 28, h: 28 }),
  )
  remove.add(Button)
  return node(
    `slot${i}`,
    { y: 146 - i * 90 },
    sprite('stream', { picture: 'workshop/stream', w: 14, h: 60, x: wireX, y: 46 }),
    sprite('medal', { picture: `workshop/part_${i + 1}`, w: 68, h: 68, x: wireX }),
    title !== '' &&
      layout(
        'heading',
        { gapX: 4, anchorX: 0, x: textX, y: 27 },
        label('title', { text: title, font: 'serif', bold: true, size: 21, color: color.gold }),
        label('hint', { text: hint, size: 15, color: color.label }),
      ),
    sprite('slot', { picture: 'workshop/cast', w, h: 48, anchorX: 0, x: textX, y: title ? -12 : 0 }, words, remove),
  )
}

function spellPage(): Kid {
  return panel(
    'spellCtrl',
    { x: panelX, y: -54, w: 916, h: 764 },
    sprite('watermark', { picture: 'workshop/watermark', x: 214, y: 4 }),
    titlePlate('技能设计', { w: 300, y: 378 }).plate,
    ...parts.map(slot).reverse(),
    header(),
    well(
      'preview',
      { w: 852, h: 92, y: -234 },
      richText('descLabel', {
        text: spell.preview,
        size: 19,
        lineHeight: 31,
        maxWidth: 630,
        color: color.ice,
        anchorX: 0,
        x: -404,
      }),
      commonButton('previewBtn', { text: '预览技能', kind: 'second', w: 156, h: 56, x: 330 }),
    ),
    commonButton('prev', { text: '上一步', kind: 'second', w: 170, h: 64, x: left + 78, y: -328 }),
    commonButton('finishBtn', { text: '完成设计', w: 300, h: 70, x: right - 144, y: -328 }),
  )
}

const cost = { atk: 10, hp: 2, stat: 2 }
const budget = 100
const attributes = [
  { name: '攻击', icon: 'kit/round_broadsword', value: draft.atk, cost: cost.atk, tint: 0xffb84a },
  { name: '血量', icon: 'suit_1', value: draft.hp, cost: cost.hp, tint: 0xff5a6e },
  { name: '力量', icon: 'base/card/attri_0', value: draft.stats[0]!, cost: cost.stat, tint: 0xff9a7a },
  { name: '智力', icon: 'base/card/attri_1', value: draft.stats[1]!, cost: cost.stat, tint: 0x7fc4ff },
  { name: '速度', icon: 'base/card/attri_2', value: draft.stats[2]!, cost: cost.stat, tint: 0x8ff0b8 },
]
const remaining = budget - attributes.reduce((sum, one) => sum + one.value * one.cost, 0)

/** What is spent lies in the mould as ingots, what remains is the free part. */
function crucible(): Node {
  const w = right - left - 16
  let x = 8 - w / 2 - 8
  const ingots = attributes.map(({ name, icon, value, cost: price, tint }) => {
    const width = (w * value * price) / budget
    x += width
    return node(
      name,
      { x: x - width / 2 },
      sprite('ingot', { picture: 'workshop/ingot', w: width - 3, h: 34, color: tint }),
      sprite('icon', { picture: icon, w: 30, h: 30 }),
    )
  })
  return node('crucible', { y: 226 }, well('mould', { w: w + 16, h: 50 }), ...ingots)
}

function selector({ name, icon, value, cost: price, tint }: (typeof attributes)[number], i: number): Node {
  const inFight = i < 2
  const { field: box, edit } = inputField('number', { w: 88, h: 54, size: 27, mode: 'number', x: 92 })
  edit.text = String(value)
  edit.align = 'center'
  return sprite(
    name,
    { picture: 'kit/row', w: 412, h: 98, x: inFight ? left + 206 : right - 206, y: 134 - (inFight ? i : i - 2) * 108 },
    sprite('icon', { picture: icon, w: 52, h: 52, x: -164 }),
    label('title', { text: name, size: 24, bold: true, anchorX: 0, x: -126, y: 15 }),
    label('spent', { text: `${value * price}点`, size: 18, bold: true, color: tint, anchorX: 0, x: -126, y: -17 }),
    commonButton('minus', { text: '-', kind: 'second', size: 34, w: 58, h: 54, x: 12 }),
    box,
    commonButton('plus', { text: '+', kind: 'second', size: 34, w: 58, h: 54, x: 172 }),
  ).node
}

function attributePage(): Kid {
  const mainStat = comboBox('mainAttriBox', { w: 218, h: 54 })
  const names = [words_ch.herocard_mainstat_1, words_ch.herocard_mainstat_2, words_ch.herocard_mainstat_3]
  mainStat.init(
    '',
    names.map((name, value) => ({ label: name, value })),
    draft.mainStat,
  )
  mainStat.node.x = 92
  return panel(
    'attriCtrl',
    { x: panelX, y: -54, w: 916, h: 764 },
    titlePlate('基础属性分配', { w: 340, y: 378 }).plate,
    Object.assign(tileName('points', { size: 32, align: 'left', anchorX: 0, x: left, y: 292 }), {
      fit: 'grow',
      text: StringUtils.Format(words_ch.herodesign_pointlabel, remaining),
    }),
    crucible(),
    ...attributes.map(selector),
    sprite(
      'mainStat',
      { picture: 'kit/row_ready', w: 412, h: 98, x: left + 206, y: -82 },
      sprite('icon', { picture: `base/card/attri_${draft.mainStat}`, w: 52, h: 52, x: -164 }),
      label('title', { text: '主属性', size: 24, bold: true, anchorX: 0, x: -126 }),
      mainStat.node,
    ),
    well('hint', { w: right - left, h: 118, y: -212 }),
    richText('prompt', {
      text: StringUtils.Format(words_ch.herodesign_point_prompt, cost.stat, 30, cost.atk, cost.hp),
      size: 18,
      lineHeight: 32,
      color: 0xb9c6e6,
      anchorX: 0,
      x: left + 24,
      y: -212,
    }),
    commonButton('btnNext', { text: '下一步', w: 300, h: 70, x: right - 144, y: -328 }),
  )
}

function designWindow(shown: typeof design, ...kids: Kid[]): Node {
  const { root } = fullScreen('heroDesignWin', '神灵设计', forge(shown), ...kids)
  root.addChild(sprite('bg', { picture: 'workshop/forge' }).node, 0)
  root.addChild(scores())
  return root
}

const hubX = 294

/** The hub: Hephaestus waits at his anvil, the heroes of the activity rise from their moulds. */
function hub(): Node {
  const vote = commonButton('voteHall', { text: '投票大厅', w: 300, h: 78, x: 8, y: -292 })
  const tabs = [1, 2, 3, 4].map((value, i) =>
    sprite(
      `tab${value}`,
      { picture: i ? 'kit/tab_off' : 'kit/tab_selected', w: 224, h: 60 },
      label('text', { text: word(`workshop_tab_${value}`)!, size: 22, bold: !i, color: i ? 0xb9c6e6 : 0xffffff }),
    ),
  )
  const cards = [42, 22, 37, 35].map(id => {
    const tile = createHeroItem()!
    const view = tile.need(HeroItemComp)
    view.heroId = id
    view.hideAttriNode()
    return node(
      'heroDesignItem',
      { w: 250, h: 470 },
      sprite('stand', { picture: 'workshop/stand', y: -170 }),
      Object.assign(tile, { scale: 1.1, y: 9 }),
    )
  })
  const { root } = fullScreen(
    'workShopWin',
    '创神殿',
    anvil('hero_transparent/39', 130, vote),
    layout('tabs', { gapX: 12, x: hubX, y: 304 }, ...tabs),
    sprite('tabTitle', { picture: 'workshop/workshop_tab_1', x: hubX, y: 178 }),
    ...[-1, 1].map(side => rule('line', { w: 280, x: hubX + side * 330, y: 178 })),
    layout('strip', { x: hubX, y: -122 }, ...cards),
    roundButton('help', 'help', { x: -556, y: 407 }),
  )
  root.addChild(sprite('bg', { picture: 'workshop/forge' }).node, 0)
  root.addChild(scores())
  return root
}

export default [
  page('workshop', () => designWindow(design, spellPage(), steps(1))),
  page('workshop_attributes', () => designWindow(draft, attributePage(), steps(0))),
  page('workshop_hub', hub),
]
