import { attributeRow, headInRing, pickScreen } from '#battle/windows/pick/pick.pieces'
import { DraftArea } from '#battle/windows/pick/series/DraftArea'
import { SelectHero2v2InfoItem } from '#battle/windows/pick/series/SelectHero2v2InfoItem'
import { SelectHeroWinBest2v2 } from '#battle/windows/pick/series/SelectHeroWinBest2v2'
import { SelectRoleItem } from '#battle/windows/pick/series/SelectRoleItem'
import { TurnTip } from '#battle/windows/pick/series/TurnTip'
import { Align, label, layout, node, opacity, sprite } from '#engine'
import { listView } from '#ui/look/frames'
import { sink, tall } from '#ui/look/higher'
import { commonButton, panel, tileName, titlePlate } from '#ui/look/look'
import { enlarge } from '#ui/look/tip'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { ReachDown } from '#ui/scene/ReachDown'
import { Spread } from '#ui/scene/Spread'
import { HeroTips } from '#ui/tips/HeroTips'
import heroTips from '#ui/tips/HeroTips.layout'

/** In higher windows the upper panels grow up to the heading, and the lower ones down to the buttons. */
const up = { upper: -1, lower: 0 }
const down = { upper: 0, lower: 1 }

/** The two columns between the players. */
const columns = [-208, 208] as const

const playerSize = { w: 340, h: 332 }

/** A player: the own side stands on the left, the enemies on the right. */
function player(x: number, y: number): SelectRoleItem {
  const ground = sprite('ground', playerSize)
  ground.node.add(Align, { top: 0, bottom: 0 })
  const figure = label('side', { size: 18, bold: true, anchorX: 0, x: -146, y: 134 })
  const seatNameLab = label('seat', { size: 17, bold: true })
  const seat = sprite('seatPlate', { picture: 'kit/well', w: 76, h: 30, x: -60, y: 134 }, seatNameLab)
  const roleName = label('nickname', {
    w: 200,
    size: 23,
    bold: true,
    outline: 2,
    align: 'left',
    fit: 'shrink',
    anchorX: 0,
    x: -146,
    y: 102,
  })
  const head = headInRing({ w: 128, x: -82, y: 8 })
  const heroName = tileName('name', { w: 156, size: 25, x: 74, y: 40 })
  const lb_atk = label('attack', { size: 18, x: 74, y: 4 })
  const lb_hp = label('life', { size: 18, x: 74, y: -24 })
  enlarge(lb_atk, lb_hp)
  const { row, attributes } = attributeRow({ size: 24, y: -104 })
  const emptyNode = sprite('empty', { picture: 'battle/hero/back', w: 130, h: 182, y: -40 }).node
  const selectRoleAttr = node('hero', { active: false }, head.root, heroName, lb_atk, lb_hp, row)
  const banned = headInRing({ w: 70 })
  banned.border.active = false
  const stamp = sprite('stamp', { picture: 'battle/selectbest2v2/bg_ts_jy', y: -6, scale: 0.8 })
  const banNode = node('banned', { x: 112, y: 112, active: false }, banned.root, stamp)
  const turn = node('turn', { active: false })
  const root = node(
    'player',
    { ...playerSize, x, y },
    ground,
    figure,
    seat,
    roleName,
    emptyNode,
    selectRoleAttr,
    banNode,
    turn,
  )
  root.add(Spread, { h: playerSize.h })
  root.add(ReachDown, y > 0 ? up : down)
  return root.add(SelectRoleItem, {
    ground,
    figure,
    seatNameLab,
    roleName,
    heroHeadImg: head.head,
    heroBorderNode: head.border,
    heroName,
    ...attributes,
    lb_atk,
    lb_hp,
    selectRoleAttr,
    emptyNode,
    banHero: banned.head,
    banNode,
    selectNode: turn.add(RuntimeSpine),
  })
}

function area(x: number): DraftArea {
  const { plate, words } = titlePlate('', { w: 260, y: 166 })
  const ctrl = listView(
    'heroes',
    { w: 366, h: 276, y: -12 },
    { itemWidth: 82, itemHeight: 108, spacingx: 7, spacingy: 6 },
  )
  const box = panel('area', { w: 400, h: 332, x, y: 118 }, plate, ctrl)
  return tall(box, [ctrl], [], up).node.add(DraftArea, { ctrl, owner: words })
}

function infoCard(x: number): SelectHero2v2InfoItem {
  const spells = listView('skills', { w: 368, h: 186, y: 38 }, { spacingy: 4 })
  const deskLayout = layout('cards', { gapX: 14, y: -98, scale: 0.27 }).node
  const box = panel('info', { w: 400, h: 284, x, y: -198, active: false }, spells, deskLayout)
  tall(box, [spells], [deskLayout], down)
  return box.node.add(SelectHero2v2InfoItem, { spells, deskLayout })
}

function glow(state: string) {
  const shine = node('glow')
  shine.add(RuntimeSpine, { prefabPath: 'UI/banpick/button', prefabAnimateName: state, prefabIsLoop: true })
  return shine
}

export default () => {
  const { root, parts } = pickScreen('selectHeroWinBest2v2')
  const selectRoleItemArr = [player(-606, 118), player(-606, -224), player(606, 118), player(606, -224)]
  const areas = [area(columns[0]), area(columns[1])] as const
  const myBuildCardItem = infoCard(columns[0])
  const friendBuildCardItem = infoCard(columns[1])
  const tipNode = Object.assign(heroTips(), { x: -302, y: -62, scale: 0.8, active: false })
  const button = { w: 340, h: 80, size: 32, y: -392 }
  const pickButtonSpine = glow('pick')
  const banButtonSpine = glow('ban')
  const confirmBtn = commonButton('confirm', { text: '确定出战', ...button, active: false }, pickButtonSpine)
  const banBtn = commonButton('ban', { text: '禁用', kind: 'danger', ...button }, banButtonSpine)
  const sign = sprite('sign', { w: 496, h: 88 }).node
  const light = opacity('turnTip', { active: false }, sign)
  // Beside the clock it covers nothing that can be chosen.
  const passage = node('passage', { x: 440, y: 392 }, light)
  sink(passage, -1)
  for (const each of [confirmBtn, banBtn]) sink(each, 1)
  const tip = light.node.add(TurnTip, { tips: sign.add(RuntimeImg), light })
  const kids = [
    ...selectRoleItemArr,
    ...areas,
    myBuildCardItem,
    friendBuildCardItem,
    tipNode,
    confirmBtn,
    banBtn,
    passage,
  ]
  root.addChild(node('pick', {}, ...kids))
  const window = root.add(SelectHeroWinBest2v2, {
    ...parts,
    selectRoleItemArr,
    areas,
    myBuildCardItem,
    friendBuildCardItem,
    heroTips: tipNode.need(HeroTips),
    confirmBtn,
    banBtn,
    pickButtonSpine,
    banButtonSpine,
    tip,
  })
  confirmBtn.node.on('click', window.selectClick, window)
  banBtn.node.on('click', window.onClickBanConfirm, window)
  return root
}
