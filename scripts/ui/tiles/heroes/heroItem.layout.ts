/*
 * Builds the tile of a hero, 191 by 266: picture, border and frame at the back, figures and name
 * together in `info`, and the marks above them all. The small builders return the nodes to place
 * along with the labels and icons inside them. Their keys are the field names of HeroItemComp,
 * because the results are spread straight into it at the end, so a key and its field must be
 * renamed together.
 */
import { type NodeProps, node, sprite } from '#engine'
import { chosenGlow, digits, signs, tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { HeroItemComp } from './HeroItemComp'

const size = { w: 191, h: 266 }

/** Life and attack grow from this corner. */
const corner = { x: 82, y: 117 }

/**
 * `y` counts from `corner`: life at -13 lies at 117 - 13 = 104 on the tile, attack at 78.
 */
function value(name: string, picture: string, y: number) {
  const number = digits('digits', 19, -4, { x: 16 })
  return { number, root: node(name, { x: -36, y }, sprite('sign', { picture, w: 22, h: 22, x: -14 }), number) }
}

function attribute(name: string, x: number) {
  const icon = sprite('icon', { w: 24, h: 24, x: -11 })
  const number = digits('digits', 16, -2, { x: 12 })
  return { icon, number, root: node(name, { x }, icon, number) }
}

/**
 * Hidden until it is needed; `props` come last and could overrule that.
 */
const mark = (name: string, props: NodeProps & { picture?: string } = {}) => sprite(name, { active: false, ...props })

/** Life and attack, over light and dark pictures. */
function lifeAndAttack() {
  const hp = value('hp', signs.life, -13)
  const attack = value('attack', signs.attack, -39)
  // First among its siblings, so it lies behind the figures; its y is the middle of the two rows,
  // (-13 - 39) / 2 = -26.
  const night = sprite('night', { picture: 'kit/well', w: 70, h: 58, x: -25, y: -26 })
  const values = node('values', corner, night, hp.root, attack.root)
  return { values, hpLabel: hp.number, attLabel: attack.number }
}

function attributes() {
  const strength = attribute('strength', -54)
  const intellect = attribute('intellect', 0)
  const speed = attribute('speed', 54)
  return {
    attriNode: node('attributes', { y: -107 }, strength.root, intellect.root, speed.root),
    strengthbg: strength.icon,
    intellectBg: intellect.icon,
    speedBg: speed.icon,
    strengthLabel: strength.number,
    intellectLabel: intellect.number,
    speedLabel: speed.number,
  }
}

/** What a list says about him, from back to front. */
const marks = () => ({
  rareIcon: node('rare', { active: false }),
  mask: mark('mask'),
  usedIcon: mark('used'),
  heroAliveState: mark('series'),
  preNode: mark('preselected'),
  recommendNode: mark('recommended', { picture: 'battle/select2v2/recommend', y: 60 }),
  zslNode: mark('token', { picture: 'base/baseui/bg_mf', y: 10 }).node,
  selectedBorder: chosenGlow('selected', size),
  newIcon: mark('new', { x: 76, y: 131 }),
})

export default () => {
  const img = sprite('picture', size).node
  const border = sprite('border', size).node
  const frame = sprite('frame', size)
  const force = sprite('force', { w: 32, h: 32, x: -72, y: 109 })
  const hero_name = tileName('name', { y: -76 })
  const numbers = lifeAndAttack()
  const attris = attributes()
  const info = node('info', {}, force, numbers.values, hero_name, attris.attriNode)
  const above = marks()
  // `Object.values` keeps the order of the keys in `marks`, so that order decides which mark
  // covers which.
  const root = node('heroItem', size, img, border, frame, info, ...Object.values(above))
  root.add(HeroItemComp, {
    img: img.add(RuntimeImg),
    borderNode: border.add(RuntimeImg),
    frame,
    info,
    force,
    hero_name,
    ...numbers,
    ...attris,
    ...above,
  })
  return root
}
