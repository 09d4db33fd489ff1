/*
 * Lays out the full-screen preview of a god. Small builders make the heading, the values and the
 * deck, and return both the nodes to place and the parts that have to be filled later. The default
 * export puts the nodes into the frame, lays the sky behind them and passes the parts to
 * NewbieHeroWin by name. Labels and pictures given no content here wait for that window to fill
 * them.
 */
import { label, layout, node, sprite } from '#engine'
import { framed, fullScreen, hold, listView, section } from '#ui/look/frames'
import { backdrop, color, digits, letters, panel, signs } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { spellSign } from '#ui/tiles/cards/spellBlock'
import { NewbieHeroWin, type StatView } from './NewbieHeroWin'

/**
 * The god and the light behind him are centred on godX; name, line and values start from textX.
 */
const godX = -460
const textX = -160

/**
 * Makes one chip with an icon and a number. The name is just the node's name; the caller tells the
 * chips apart by the returned view.
 */
function stat(name: string): StatView {
  const icon = sprite('icon', { w: 36, h: 36, x: -26 })
  const number = digits('digits', 26, -3, { x: 20 })
  const root = sprite(name, { picture: 'kit/chip', w: 112, h: 52 }, icon, number).node
  return { root, icon, digits: number }
}

function heading() {
  const forceIcon = sprite('force', { w: 70, h: 70 })
  const itemName = label('name', { ...letters, size: 66, outline: 4 })
  return {
    root: layout('heading', { gapX: 14, anchorX: 0, x: textX, y: 264 }, forceIcon, itemName),
    forceIcon,
    itemName,
  }
}

/** His attributes, and below them life and attack. */
function values() {
  const strength = stat('strength')
  const speed = stat('speed')
  const intellect = stat('intellect')
  // The scale applies to the whole row: a chip 112 wide is drawn about 141 wide, and the gap of 12
  // becomes about 15.
  const place = { gapX: 12, anchorX: 0, x: textX, y: 72, scale: 1.26 }
  const attributes = layout('values', place, strength.root, intellect.root, speed.root)
  // x counts from textX. The life sign at 18 is 34 wide and ends at 35, which leaves 7 before its
  // number at 42; attack has the same distance, from 198 to 222.
  const sign = (picture: string, x: number) => sprite('sign', { picture, w: 34, h: 34, x: textX + x, y: -22 })
  const value = { size: 28, bold: true, color: color.ice, outline: 2, anchorX: 0, y: -22 }
  const hp = label('hp', { ...value, x: textX + 42 })
  const atk = label('attack', { ...value, x: textX + 222 })
  return {
    kids: [attributes, sign(signs.life, 18), sign(signs.attack, 198), hp, atk],
    parts: { strength, speed, intellect, hp, atk },
  }
}

/**
 * The negative gap draws neighbouring cards 14 closer, to make up for the room they keep when
 * shown smaller.
 */
function deck() {
  // They are shown smaller than they are.
  const cardContainer = layout('cards', { gapX: -14, y: -16 })
  const title = section('title', '同行卡组', { w: 1300, x: -570, y: 104 })
  return { root: panel('deck', { w: 1210, h: 262, x: 170, y: -300 }, title, cardContainer), cardContainer }
}

/** The god before the sky of the journey, his values beside him, skills on the right, and his cards below. */
export default () => {
  const art = sprite('god', { w: 780, h: 780, x: godX, y: -40 }).node
  const qualityIcon = node('light', { x: godX, y: 40 })
  const { root: name, forceIcon, itemName } = heading()
  const look = { size: 27, color: 0xd6d0ff, maxWidth: 470, align: 'left' } as const
  const lb_heroStart = label('line', { ...look, anchorX: 0, x: textX, y: 184 })
  const { kids: numbers, parts: shown } = values()
  // The width follows spellSign, so the list grows along with the sign that belongs to a skill.
  const skills = { w: 354 + spellSign + 30, h: 400 }
  const spellContainer = listView('skills', { ...skills, x: 540, y: 84 }, { spacingx: spellSign + 10, spacingy: 12 })
  const { root: cards, cardContainer } = deck()
  const frame = fullScreen(
    'newBieHeroInfoWin',
    '神灵预览',
    qualityIcon,
    art,
    sprite('clouds', { picture: 'journey/clouds', x: -500, y: -410, scaleX: 1.12 }),
    name,
    lb_heroStart,
    ...numbers,
    hold('right', spellContainer),
    cards,
  )
  // Index 0 puts the sky before the frame's other children, and so behind them.
  frame.root.addChild(backdrop('sky', 'journey/sky'), 0)
  return framed(frame, NewbieHeroWin, {
    itemImg: art.add(RuntimeImg),
    qualityIcon,
    forceIcon,
    itemName,
    lb_heroStart,
    ...shown,
    spellContainer,
    cardContainer,
  })
}
