/*
 * Builds the pick window for two against two. Four player panels stand at the outer edges, and
 * between them are two columns, each with an info card above a list of heroes. Small builders make
 * these pieces and attach their components; the default function puts them together, adds buttons,
 * seal, tips and the sign for the turn, and passes everything to the window component. The clicks
 * are connected at the end, once that component exists.
 */
import { attributeRow, futureMarks, headInRing, pickScreen } from '#battle/windows/pick/pick.pieces'
import { GameCore } from '#core/GameCore'
import { Align, label, layout, node, opacity, sprite } from '#engine'
import { listView } from '#ui/look/frames'
import { sink, tall } from '#ui/look/higher'
import { commonButton, panel, rule, tileName, titlePlate } from '#ui/look/look'
import { enlarge } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { ReachDown } from '#ui/screen/ReachDown'
import { Spread } from '#ui/screen/Spread'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { HeroTips } from '#ui/tips/HeroTips'
import heroTips from '#ui/tips/HeroTips.layout'
import { DraftArea } from './DraftArea'
import { SelectHero2v2InfoItem } from './SelectHero2v2InfoItem'
import { SelectHeroWinBest2v2 } from './SelectHeroWinBest2v2'
import { SelectRoleItem } from './SelectRoleItem'
import { TurnTip } from './TurnTip'

/** In higher windows the upper panels grow up to the heading, and the lower ones down to the buttons. */
const up = { upper: -1, lower: 0 }
const down = { upper: 0, lower: 1 }
/** Between them, the gods get more of that room than the lists. */
const stage = { upper: -1, lower: 0.7 }
/**
 * The upper share here equals the lower share of the info cards above, so the edge between card
 * and list moves as one. Change both together, or they overlap or drift apart in higher windows.
 */
const lists = { upper: 0.7, lower: 1 }

/** The two columns between the players. */
const columns = [-242, 242] as const
/**
 * With centres at -242 and 242 the columns reach from -478 to -6 and from 6 to 478, which leaves a
 * gap of 12 between them.
 */
const columnWidth = 472

const playerSize = { w: 280, h: 332 }

/** A player: the own side stands on the left, the enemies on the right. */
function player(x: number, y: number): SelectRoleItem {
  const ground = sprite('ground', playerSize)
  // Tied to the top and bottom of the player's node, so the ground follows when that node grows.
  ground.node.add(Align, { top: 0, bottom: 0 })
  const figure = label('side', { size: 18, bold: true })
  const seatNameLab = label('seat', { size: 17, bold: true })
  const plate = GameCore.isNative ? { w: 94, h: 38 } : { w: 76, h: 30 }
  const seat = sprite('seatPlate', { picture: 'kit/silver', ...plate }, seatNameLab)
  const who = layout('who', { gapX: 10, anchorX: 0, x: -118, y: 134 }, figure, seat)
  const roleName = label('nickname', {
    w: 170,
    size: 23,
    bold: true,
    outline: 2,
    align: 'left',
    fit: 'shrink',
    anchorX: 0,
    x: -118,
    y: 102,
  })
  const head = headInRing({ w: 132, x: -62, y: 4 })
  const heroName = tileName('name', { w: 124, size: 25, x: 70, y: 40, fit: 'shrink' })
  const lb_atk = label('attack', { size: 18, x: 70, y: 4 })
  const lb_hp = label('life', { size: 18, x: 70, y: -24 })
  enlarge(lb_atk, lb_hp)
  const { row, attributes } = attributeRow({ size: 24, y: -110 })
  const face = Object.assign(userHead(), { y: -34, scale: 1.3 })
  // Head, name, values and attributes of the hero share this node and start hidden, so they can be
  // shown in one step once there is a hero to show.
  const selectRoleAttr = node('hero', { active: false }, head.root, heroName, lb_atk, lb_hp, row)
  const banned = headInRing({ w: 88 })
  banned.border.active = false
  const stamp = sprite('stamp', { picture: 'battle/selectbest2v2/bg_ts_jy', y: -30, scale: 0.8 })
  const banNode = node('banned', { x: 80, y: -86, scale: 1.2, active: false }, banned.root, stamp)
  // Its light is as wide as the panels of pairs.
  const turn = node('turn', { scaleX: playerSize.w / 340, active: false })
  const root = node('player', { ...playerSize, x, y }, ground, who, roleName, face, selectRoleAttr, banNode, turn)
  root.add(Spread, { h: playerSize.h })
  // The sign of y tells the rows apart: players at 118 get the rule for the upper panels, those at
  // -224 the one for the lower.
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
    face: face.need(UserHeadComp),
    banHero: banned.head,
    banNode,
    selectNode: turn.add(RuntimeSpine),
  })
}

/**
 * One list of heroes with a title above it. The title starts empty and its label is handed on as
 * the owner, so the text can be set when it is known whose heroes these are.
 */
function area(x: number): DraftArea {
  const { plate, words } = titlePlate('', { w: 260, y: 138 })
  const ctrl = listView(
    'heroes',
    { w: 430, h: 228, x: -4, y: -10 },
    {
      ...(GameCore.isNative ? { itemWidth: 100, itemHeight: 132 } : { itemWidth: 80, itemHeight: 106 }),
      spacingx: 5,
      spacingy: 8,
    },
  )
  const box = panel('area', { w: columnWidth, h: 276, x, y: -204 }, plate, ctrl)
  return tall(box, [ctrl], [], lists).node.add(DraftArea, { ctrl, owner: words })
}

/** The god stands at the outer edge and looks to the middle. */
function infoCard(x: number): SelectHero2v2InfoItem {
  // Is -1 for the left column and 1 for the right, and mirrors the card: at x -242 the god and his
  // light stand at -112 and the cards at 104, at x 242 it is the other way round.
  const side = Math.sign(x)
  const light = sprite('light', {
    picture: 'fx/glow',
    color: 0xffc860,
    light: true,
    w: 300,
    h: 260,
    x: side * 112,
    y: 90,
  })
  const god = sprite('god', { w: 230, h: 170, x: side * 112, y: 80 })
  const deskLayout = layout('cards', {
    dir: 'grid',
    columns: 4,
    gapX: 16,
    gapY: 14,
    x: -side * 104,
    y: 82,
    scale: 0.33,
  })
  const line = rule('line', { w: 420, y: -4 })
  const spells = listView('skills', { w: 372, h: 150, y: -88 }, { spacingy: 4 })
  const box = panel('info', { w: columnWidth, h: 352, x, y: 154, active: false }, light, god, deskLayout, line, spells)
  tall(box, [spells], [], stage)
  return box.node.add(SelectHero2v2InfoItem, {
    god,
    spells,
    deskLayout: deskLayout.node,
    looks: side < 0 ? 'left' : 'right',
  })
}

/**
 * A looping animation for a button; the state is the name of the animation to play, here 'pick' or
 * 'ban'.
 */
function glow(state: string) {
  const shine = node('glow')
  shine.add(RuntimeSpine, { prefabPath: 'UI/banpick/button', prefabAnimateName: state, prefabIsLoop: true })
  return shine
}

export default () => {
  const { root, parts } = pickScreen('selectHeroWinBest2v2')
  // The order counts, since the window gets the players as a plain array: first the two on the
  // left, then the two on the right, the upper one before the lower one in each pair.
  const selectRoleItemArr = [player(-636, 118), player(-636, -224), player(636, 118), player(636, -224)]
  const areas = [area(columns[0]), area(columns[1])] as const
  const myBuildCardItem = infoCard(columns[0])
  const friendBuildCardItem = infoCard(columns[1])
  const seal = sprite('seal', { picture: 'pick2v2/seal', y: 150 }).node
  const tipNode = Object.assign(heroTips(), { x: -378, y: 330, active: false })
  const button = { w: 340, h: 80, size: 32, y: -392 }
  // The two lights are children of their buttons, but the window gets them as well, so it can
  // switch a light without touching its button.
  const pickButtonSpine = glow('pick')
  const banButtonSpine = glow('ban')
  // Shares its place with the ban button and starts hidden, while the ban button starts visible.
  const confirmBtn = commonButton('confirm', { text: '确定出战', ...button, active: false }, pickButtonSpine)
  const banBtn = commonButton('ban', { text: '禁用', kind: 'danger', ...button }, banButtonSpine)
  const sign = sprite('sign', { w: 496, h: 88 }).node
  const light = opacity('turnTip', { active: false }, sign)
  // Beside the clock it covers nothing that can be chosen.
  const passage = node('passage', { x: 440, y: 392 }, light)
  sink(passage, -1)
  for (const each of [confirmBtn, banBtn]) sink(each, 1)
  // The component moves the node it sits on, from x -300 to 300, and counts from the parent. As
  // that parent stands at 440, the sign passes from 140 to 740.
  const tip = light.node.add(TurnTip, { tips: sign.add(RuntimeImg), light })
  const kids = [
    seal,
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
  root.addChild(futureMarks())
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
    seal,
    tip,
  })
  // Both methods are passed unbound and need the window as their receiver.
  confirmBtn.node.on('click', window.selectClick, window)
  banBtn.node.on('click', window.onClickBanConfirm, window)
  return root
}
