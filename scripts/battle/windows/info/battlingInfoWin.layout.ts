/*
 * Lays out the window about one seat in three columns: the hero, then the player or the
 * adventure's hero above the equipment, then the skills above the buffs. Helpers build the parts,
 * and those with a component of their own give it references to the nodes inside. The default
 * function sets the parts into the window's root and hands them to BattlingInfoWin, whose fields
 * must match the names used here. The close button is bound last, as it needs the finished window.
 */
import { Button, label, layout, node, opacity, richText, Sprite, sprite } from '#engine'
import { barredView, listView, section } from '#ui/look/frames'
import {
  closeButton,
  color,
  commonButton,
  namedButton,
  panel,
  scrim,
  signs,
  tileName,
  well,
  windowRoot,
} from '#ui/look/look'
import { vipSign } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { BattleEquipInfoComp } from './BattleEquipInfoComp'
import { BattlingHeroInfoComp } from './BattlingHeroInfoComp'
import { BattlingInfoWin } from './BattlingInfoWin'
import { BattlingPveInfoComp } from './BattlingPveInfoComp'
import { BattlingUserInfoComp } from './BattlingUserInfoComp'

/**
 * Places are counted from the middle, so the left edge lies at -740 and the hero's column begins
 * 28 inside it.
 */
const size = { w: 1480, h: 800 }
/** Left edges of the three columns */
const columns = { hero: -712, user: -350, lists: 204 }
/**
 * Picture and frame share this size and the same y, so that one covers the other exactly.
 */
const art = { w: 336, h: 448 }

/**
 * A sign and its number as a pair: with the sign at -92 the words go to -52. They come back apart,
 * because the hero's component takes some of them singly.
 */
function value(name: string, picture: string, x: number) {
  const ground = sprite(`${name}Icon`, { picture, w: 34, h: 34, x })
  const words = label(name, { size: 24, bold: true, outline: 2, x: x + 40 })
  return { ground, words }
}

function heroView() {
  const picture = sprite('art', { ...art, y: 120 }).node
  const quality = node('rare', { y: 120, scale: 1.3 })
  const back = sprite('hidden', { picture: 'card/back', w: 300, h: 420, y: 120 }).node
  const frame = sprite('frame', { picture: 'kit/quality_5', ...art, y: 120 })
  const forceBg = sprite('force', { w: 40, h: 40 })
  const heroName = tileName('name', { size: 30, w: 0 })
  const plate = layout('plate', { gapX: 10, y: -140 }, forceBg, heroName)
  const hp = value('hp', signs.life, -92)
  const atk = value('atk', signs.attack, 46)
  // Life and attack share one node, which a hidden hero switches off as a whole. The three
  // attributes below have no such node and are handed over one by one.
  const attriNode = node('attributes', { y: -200 }, hp.ground, hp.words, atk.ground, atk.words)
  const strength = value('strength', 'battle/hero/stength', -136)
  const intellect = value('intellect', 'battle/hero/intellect', -24)
  const speed = value('speed', 'battle/hero/speed', 88)
  // Brings the three pairs to one height and flattens them into six parts for the root.
  const stats = [strength, intellect, speed].flatMap(({ ground, words }) => {
    ground.node.y = words.node.y = -262
    return [ground, words]
  })
  // From the left edge to the middle of the picture: -712 + 168 = -544.
  const x = columns.hero + art.w / 2
  // Later children are drawn over earlier ones: the card's back covers the picture, and the frame
  // lies over both.
  const root = node('hero', { x }, picture, back, quality, frame, plate, attriNode, ...stats)
  return root.add(BattlingHeroInfoComp, {
    hero: picture.add(RuntimeImg),
    heroName,
    forceBg,
    attriNode,
    atk: atk.words,
    hp: hp.words,
    quality,
    stengthBg: strength.ground,
    speedBg: speed.ground,
    intellectBg: intellect.ground,
    strengthLabel: strength.words,
    speedLabel: speed.words,
    intellectLabel: intellect.words,
    hideHeroNode: back,
  })
}

function userView() {
  const head = Object.assign(userHead(), { x: 66, y: 0, scale: 0.9 })
  const nickName = label('nickname', { size: 26, bold: true, outline: 2 })
  const vip = vipSign({ w: 64, h: 32 })
  const titleIcon = sprite('title', { w: 132, h: 36 })
  const guildName = label('guild', { size: 17, color: color.label })
  const rankImg = sprite('rank', { w: 84, h: 84, x: 482, y: 4 })
  const addFriend = commonButton('addFriend', { text: '加好友', kind: 'second', w: 118, h: 46 })
  const shield = commonButton('mute', { text: '屏蔽', kind: 'second', w: 118, h: 46 })
  const block = commonButton('block', { text: '拉黑', kind: 'second', w: 118, h: 46 })
  const report = commonButton('report', { text: '举报', kind: 'second', w: 118, h: 46 })
  const social = layout('social', { gapX: 10, x: 262, y: -100 }, addFriend, shield, block, report)
  const look = namedButton('look', '观战', 'eye-of-horus', { w: 50, x: 410 })
  // Shares the place of the social buttons and starts switched off. As the last child of the root
  // it covers them while a prompt is up.
  const prompt = opacity(
    'prompt',
    { x: 262, y: -100, active: false },
    sprite('plate', { picture: 'kit/toast', w: 500, h: 48 }),
    label('words', { size: 19 }),
  )
  const root = node(
    'user',
    { x: columns.user, y: 290 },
    well('ground', { w: 524, h: 128, x: 262 }),
    head,
    layout('nameRow', { gapX: 10, anchorX: 0, x: 140, y: 22 }, nickName, vip),
    layout('honours', { gapX: 10, anchorX: 0, x: 140, y: -22 }, titleIcon, guildName),
    rankImg,
    look,
    social,
    prompt,
  )
  const user = root.add(BattlingUserInfoComp, {
    userHeadComp: head.need(UserHeadComp),
    nickName,
    rankImg,
    titleIcon,
    guildName,
    vip: vip.add(RuntimeImg),
    btnArea: social.node,
    addFriend: addFriend.node.need(Button),
    shildNode: shield.node.need(Sprite),
    btnLook: look,
    nodePrompt: prompt.node,
  })
  // The handlers are methods of the component, so clicks can be bound only once it has been added;
  // it is passed along as their receiver.
  addFriend.node.on('click', user.onClickAddFriend, user)
  shield.node.on('click', user.onClickShield, user)
  block.node.on('click', user.onClickBlackAddlist, user)
  report.node.on('click', user.onClickReport, user)
  look.on('click', user.onClickChangeSpctate, user)
  return user
}

/** Who is met on an adventure, in place of a player */
function strangerView() {
  // 262 is half the width of the player's ground, so the picture is centred in the same column.
  // The window shows only one of the two views at a time.
  const hero = sprite('art', { w: 150, h: 200, x: 262 }).node
  return node('stranger', { x: columns.user, y: 262 }, hero).add(BattlingPveInfoComp, { hero: hero.add(RuntimeImg) })
}

/**
 * Slots are 168 wide and 178 apart, which leaves gaps of 10. Places 0, 1 and 2 come to x -266, -88
 * and 90, and the last one ends at 174, before the lists at 204.
 */
function equipment(place: number) {
  const qualityIcon = sprite('quality', { w: 84, h: 84, y: 26 })
  const equipIcon = sprite('icon', { w: 70, h: 70, y: 26 })
  const name = label('name', { size: 18, bold: true, y: -36, w: 160, fit: 'shrink', align: 'center' })
  const desc = richText('desc', { size: 15, lineHeight: 22, color: color.ice, maxWidth: 144, anchorY: 1 })
  // Only the description sits in the barred view, so a long one leaves the name and icon above
  // where they are.
  const story = barredView('story', { w: 146, h: 250, x: -5, y: -184 }, desc.node)
  const ground = well('ground', { w: 168, h: 400, y: -118 })
  const root = node(
    `equip${place}`,
    { x: columns.user + 84 + place * 178, y: 0 },
    ground,
    equipIcon,
    qualityIcon,
    name,
    story,
  )
  return root.add(BattleEquipInfoComp, { equipIcon, desc, label: name, qualityIcon })
}

function skills() {
  // A single line is lower than the sign beside it.
  const rows = layout('skills', { dir: 'column', gapY: 20, anchorX: 0, anchorY: 1, x: -245 })
  const scroll = barredView('skillList', { w: 510, h: 330, x: columns.lists + 255, y: 150 }, rows.node)
  const hidden = sprite('hidden', {
    picture: 'kit/glyph_padlock',
    w: 90,
    h: 90,
    x: columns.lists + 255,
    y: 150,
  }).node
  // The rows go into the inner container, while the view around it is what stands in the window.
  // The padlock belongs to neither, so clearing the rows does not destroy it.
  return { spellContainer: rows.node, scroll, hidden }
}

export default () => {
  const heroInfo = heroView()
  const playerNode = userView()
  const pveNode = strangerView()
  const cardNum = richText('cards', { size: 19, bold: true, x: columns.user + 262, y: 112 })
  // The index becomes the place, in the order of slotTypes in BattlingInfoWin; another order here
  // would put a weapon into the wrong slot.
  const equips = [0, 1, 2].map(equipment)
  const { spellContainer, scroll, hidden } = skills()
  // The gap of 6 between rows is checked in info.test.ts.
  const bufferList = listView('buffs', { w: 510, h: 270, x: columns.lists + 255, y: -240 }, { spacingy: 6 })
  // Ten inside the upper right corner: 740 - 10 = 730 across and 400 - 10 = 390 up.
  const close = closeButton({ x: size.w / 2 - 10, y: size.h / 2 - 10 })
  // The order is that of drawing, so scrim and panel must come before everything that is to be
  // seen on them.
  const root = windowRoot(
    'battlingInfoWin',
    size,
    scrim(),
    panel('panel', size),
    heroInfo,
    playerNode,
    pveNode,
    cardNum,
    ...equips,
    section('skillTitle', '技能', { x: columns.lists, y: 346, w: 500 }),
    scroll,
    hidden,
    section('buffTitle', '状态', { x: columns.lists, y: -76, w: 500 }),
    bufferList,
    close,
  )
  const window = root.add(BattlingInfoWin, {
    heroInfo,
    playerNode,
    cardNum,
    equips,
    spellContainer,
    hideSkillNode: hidden,
    bufferList,
    pveNode,
  })
  close.node.on('click', window.onClose, window)
  return root
}
