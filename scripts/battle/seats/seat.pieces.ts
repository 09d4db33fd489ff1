import { seatGestures } from '#assets/art/rigs/gestures'
import { GameCore } from '#core/GameCore'
import { Clips, type Kid, label, layout, type Node, type NodeProps, node, Opacity, Skeleton, sprite } from '#engine'
import { color, digits, gilded, tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { CardCountArea } from './attachments/CardCountArea'
import { HeroCardComp } from './hero/HeroCardComp'
import { LifeBar } from './hero/LifeBar'

const size = { w: 150, h: 280 }
/** Pictures and lights of heroes are made for this tile. */
const tile = { w: 191, h: 266 }
const scale = size.w / tile.w
const picture = { w: size.w, h: tile.h * scale, y: (size.h - tile.h * scale) / 2 }

interface SeatLook extends NodeProps {
  /** Where a blow throws the hero: 1 up, -1 down. */
  side?: 1 | -1
  /** In place of the border that the player wears. */
  frame?: string
  /** In place of the hit points. */
  life?: string
}

function value(name: string, sign: string, props: NodeProps, digit: number, spacing: number, ...kids: Kid[]) {
  const number = digits('digits', digit, spacing, { x: 9 })
  const icon = sprite('sign', { picture: sign, w: 22, h: 22, x: -12 }).node
  return { number, icon, root: node(name, props, ...kids, icon, number) }
}

const spotlight = () => sprite('spotlight', { picture: 'battle/seat/spotlight', w: 360, h: 470 })

/** Behind the seat, and only as long as it is lit. */
function light(name: string) {
  const rim = node('rim', { scaleX: scale, scaleY: size.h / tile.h })
  const root = node(name, { active: false }, name === 'acting' && spotlight(), rim)
  return { root, skeleton: rim.add(Skeleton, { path: `battle/seat/${name}` }) }
}

const small = { size: 15, bold: true, outline: 2 }

/** On phones the longest names take two lines, above what the hero is worth. */
const look = () =>
  GameCore.isNative
    ? { digit: 19, hand: { w: 100, x: 22 }, name: { w: 114, x: 14, anchorY: 0, y: -71 } }
    : { digit: 16, hand: { w: 72, x: 34 }, name: { w: 104, x: 8, y: -52 } }

/** Hit points and attack, and below them the attributes. */
function numbers(life: string | undefined) {
  const hpBar = sprite('fill', { picture: 'kit/bar_good', w: 82, h: 16, fill: 'x' })
  const hpTrail = sprite('lost', { picture: 'kit/bar_gold', w: 82, h: 16, fill: 'x' })
  const hpLabel = digits('digits', 19, -4, { active: !life })
  const sign = life ? label('life', { size: 24, bold: true, outline: 3, text: life }) : null
  const hpBg = sprite('hp', { picture: 'kit/bar', w: 88, h: 22, x: 25, y: -84 }, hpTrail, hpBar, hpLabel, sign).node
  const attack = value('attack', 'kit/glyph_broadsword', { x: -47, y: -84, w: 50, h: 24 }, 19, -4)
  const { digit } = look()
  const strength = value('strength', 'battle/hero/stength', { x: -43 }, digit, -4)
  const intellect = value('intellect', 'battle/hero/intellect', { x: 0 }, digit, -4)
  const speed = value('speed', 'battle/hero/speed', { x: 43 }, digit, -4)
  const secAttriNode = node('attributes', { y: -115 }, strength.root, intellect.root, speed.root)
  return {
    attriNode: node('numbers', {}, hpBg, attack.root, secAttriNode),
    secAttriNode,
    hpBg,
    hpLabel,
    endlessNode: sign?.node ?? null,
    lifeBar: hpBg.add(LifeBar, { fill: hpBar, trail: hpTrail }),
    attBg: attack.root,
    attLabel: attack.number,
    strengthNode: strength.icon,
    strengthLabel: strength.number,
    intellectNode: intellect.icon,
    intellectLabel: intellect.number,
    speedNode: speed.icon,
    speedLabel: speed.number,
  }
}

/** How many cards he holds: those of the shared pile, and his own. */
function handCount() {
  const pubCardLabel = label('shared', { ...small, text: '0' })
  const buildCardLabel = label('built', { ...small, text: '0', color: color.gold })
  const icon = sprite('icon', { picture: 'kit/glyph_poker-hand', w: 18, h: 18 })
  const dot = label('and', { ...small, text: '·' })
  const counts = layout('counts', { gapX: 1 }, icon, pubCardLabel, dot, buildCardLabel)
  const area = sprite('cards', { picture: 'kit/chip', h: 26, y: 106, ...look().hand }, counts).node
  return { cardCountArea: area.add(CardCountArea, { icon }), pubCardLabel, buildCardLabel }
}

/** The hero in his frame; `splitNode` holds the pieces into which he breaks. */
function portrait(frame: string | undefined) {
  const img = sprite('picture', picture).node
  img.add(Opacity)
  const splitNode = node('pieces', { y: picture.y, scale })
  const foot = sprite('foot', { picture: 'battle/seat/foot', w: size.w, h: 76, y: -102 })
  const worn = { picture: 'gameborder/800005', w: size.w + 9, h: size.h + 8 }
  const border = sprite('border', frame ? { picture: frame } : worn).node
  const borderNode = frame ? null : border.add(RuntimeImg).node
  return { kids: [img, splitNode, foot, border], parts: { img: img.add(RuntimeImg), splitNode, borderNode } }
}

/** What has become of him; it lies over his picture in this order. */
function states() {
  const defeated = { picture: 'battle/hero/icon_defeated', w: 136, h: 58, y: 30, active: false }
  const defeatedNode = sprite('defeated', defeated).node
  // Between the player's name and his equipment.
  const shieldNode = layout('shields', { dir: 'column', anchorY: 1, x: -53, y: 69 }).node
  const comboLabel = label('combo', { size: 26, ...gilded, outline: 3, x: 14, y: 52, active: false })
  // Below what he wears.
  const playerStateIcon = sprite('connection', { w: 44, h: 44, y: 4 })
  return { defeatedNode, shieldNode, comboLabel, playerStateIcon }
}

function playerName() {
  // On phones the longest ones take the whole width: a second line would cover the face, or how many cards he holds.
  const [w, plate] = GameCore.isNative ? [152, { w: 158, h: 26 }] : [124, { w: 136, h: 22 }]
  const nicknameLabel = label('nickname', { ...small, w, lines: 1, fit: 'shrink', align: 'center' })
  return {
    root: sprite('player', { picture: 'kit/chip', ...plate, y: 80, active: false }, nicknameLabel),
    nicknameLabel,
  }
}

/** A hero at the table: picture, life and attack, attributes, what he holds. */
export function seat(name: string, { side = 1, frame, life, ...place }: SeatLook = {}): Node {
  const hero = portrait(frame)
  const forceSp = sprite('force', { w: 26, h: 26, x: -57, y: -52 })
  const hero_name = tileName('name', { size: 20, ...look().name })
  const values = numbers(life)
  const hand = handCount()
  const over = states()
  const seatSp = sprite('seat', { w: 28, h: 28, y: 131, active: false })
  const body = node(
    'body',
    {},
    ...hero.kids,
    forceSp,
    hero_name,
    values.attriNode,
    hand.cardCountArea,
    ...Object.values(over),
    seatSp,
  )
  const jolt = node('jolt', {}, body)
  const acting = light('acting')
  const selected = light('selected')
  const otherUINode = node('others')
  const figureNode = node('figure', { w: 48, h: 48, x: -75, y: 120, active: false })
  const player = playerName()
  const marks = node('marks', {}, otherUINode, figureNode, player.root)
  const root = node(name, { ...place, ...size }, acting.root, selected.root, jolt, marks)
  root.add(Clips, { clips: seatGestures(body, side, marks) })
  root.add(HeroCardComp, {
    jolt,
    ...hero.parts,
    hero_name,
    forceSp,
    seatSp,
    ...values,
    ...hand,
    ...over,
    actioningNode: acting.root,
    actionSkel: acting.skeleton,
    selectedNode: selected.root,
    selectSkel: selected.skeleton,
    otherUINode,
    figureNode,
    nicknameLabel: player.nicknameLabel,
  })
  return root
}
