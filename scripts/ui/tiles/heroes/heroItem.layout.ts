import { type NodeProps, node, sprite } from '#engine'
import { chosenGlow, digits, signs, tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { HeroItemComp } from './HeroItemComp'

const size = { w: 191, h: 266 }

/** Life and attack grow from this corner. */
const corner = { x: 82, y: 117 }

function value(name: string, picture: string, y: number) {
  const number = digits('digits', 19, -4, { x: 16 })
  return { number, root: node(name, { x: -36, y }, sprite('sign', { picture, w: 22, h: 22, x: -14 }), number) }
}

function attribute(name: string, x: number) {
  const icon = sprite('icon', { w: 24, h: 24, x: -11 })
  const number = digits('digits', 16, -2, { x: 12 })
  return { icon, number, root: node(name, { x }, icon, number) }
}

const mark = (name: string, props: NodeProps & { picture?: string } = {}) => sprite(name, { active: false, ...props })

export default () => {
  const img = sprite('picture', size).node
  const border = sprite('border', size).node
  const frame = sprite('frame', size)
  const force = sprite('force', { w: 32, h: 32, x: -72, y: 109 })
  const hero_name = tileName('name', { y: -76 })
  const hp = value('hp', signs.life, -13)
  const attack = value('attack', signs.attack, -39)
  // Over light and dark pictures.
  const night = sprite('night', { picture: 'kit/well', w: 70, h: 58, x: -25, y: -26 })
  const values = node('values', corner, night, hp.root, attack.root)
  const strength = attribute('strength', -54)
  const intellect = attribute('intellect', 0)
  const speed = attribute('speed', 54)
  const attriNode = node('attributes', { y: -107 }, strength.root, intellect.root, speed.root)
  const info = node('info', {}, force, values, hero_name, attriNode)
  const rareIcon = node('rare', { active: false })
  const mask = mark('mask')
  const usedIcon = mark('used')
  const heroAliveState = mark('series')
  const preNode = mark('preselected')
  const recommendNode = mark('recommended', { picture: 'battle/select2v2/recommend', y: 60 })
  const zslNode = mark('token', { picture: 'base/baseui/bg_mf', y: 10 }).node
  const selectedBorder = chosenGlow('selected', size)
  const newIcon = mark('new', { x: 76, y: 131 })
  const root = node(
    'heroItem',
    size,
    img,
    border,
    frame,
    info,
    rareIcon,
    mask,
    usedIcon,
    heroAliveState,
    preNode,
    recommendNode,
    zslNode,
    selectedBorder,
    newIcon,
  )
  root.add(HeroItemComp, {
    img: img.add(RuntimeImg),
    borderNode: border.add(RuntimeImg),
    frame,
    info,
    force,
    hero_name,
    hpLabel: hp.number,
    attLabel: attack.number,
    values,
    attriNode,
    strengthbg: strength.icon,
    intellectBg: intellect.icon,
    speedBg: speed.icon,
    strengthLabel: strength.number,
    intellectLabel: intellect.number,
    speedLabel: speed.number,
    rareIcon,
    selectedBorder,
    mask,
    usedIcon,
    preNode,
    recommendNode,
    heroAliveState,
    zslNode,
    newIcon,
  })
  return root
}
