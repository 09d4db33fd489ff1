/*
 * Lays out the hero window: the picture on the left, and name, attributes, skills and the button
 * or spoken line to the right of it. numbers builds the row of values and returns both the nodes
 * to place and the parts keyed by field name. framed receives the root with HeroInfoWin and its
 * fields, after which the confirm click can be connected.
 */
import { label, richText, sprite } from '#engine'
import { framed, section } from '#ui/look/frames'
import { closeButton, color, commonButton, dialog, digits, signs, tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { HeroInfoWin } from './HeroInfoWin'

/** The left edge of all that is written. */
const x = -70

/**
 * Places count from 0 and lie 114 apart; with chips 104 wide a gap of 10 remains. Place 1 has its
 * centre at -70 + 52 + 114 = 96.
 */
function attribute(name: string, place: number) {
  const icon = sprite('icon', { w: 34, h: 34, x: -24 })
  const number = digits('digits', 24, -3, { x: 18 })
  const root = sprite(name, { picture: 'kit/chip', w: 104, h: 48, x: x + 52 + place * 114, y: 130 }, icon, number)
  return { icon, number, root }
}

/** His attributes, and beside them life and attack. */
function numbers() {
  const strength = attribute('strength', 0)
  const intellect = attribute('intellect', 1)
  const speed = attribute('speed', 2)
  const values = { size: 21, bold: true, color: color.ice, anchorX: 0, x: x + 390 } as const
  const hpLabel = label('hp', { ...values, y: 146 })
  const atkLabel = label('attack', { ...values, y: 114 })
  const sign = (picture: string, y: number) => sprite('sign', { picture, w: 26, h: 26, x: x + 370, y })
  const attributes = [strength, intellect, speed].map(({ root }) => root)
  // kids go into the dialog as they are, while parts keep the window's own spelling of its fields.
  return {
    kids: [...attributes, sign(signs.life, 146), sign(signs.attack, 114), hpLabel, atkLabel],
    parts: {
      stengthBg: strength.icon,
      speedBg: speed.icon,
      intellectBg: intellect.icon,
      stengthLabel: strength.number,
      speedLabel: speed.number,
      intellectLabel: intellect.number,
      atkLabel,
      hpLabel,
    },
  }
}

export default () => {
  // Has no picture yet: the RuntimeImg added below loads the one of the hero shown.
  const picture = sprite('picture', { w: 420, h: 560, x: -306, y: 0 }).node
  const force = sprite('force', { w: 52, h: 52, x: x + 26, y: 218 })
  const heroName = tileName('name', { w: 380, size: 42, align: 'left', anchorX: 0, x: x + 64, y: 218 })
  const values = numbers()
  const skills = { size: 22, lineHeight: 34, maxWidth: 570, anchorX: 0, anchorY: 1, x, y: 44 }
  const spellDesc = richText('skills', skills)
  // Shares its place with the confirm button. HeroInfoWin empties the line whenever the button is
  // active, so the two do not overlap.
  const line = label('line', { font: 'serif', size: 24, color: color.gold, x: x + 285, y: -250, maxWidth: 560 })
  const confirm = commonButton('confirm', { text: '选择神灵', w: 260, h: 72, x: x + 285, y: -250 })
  const close = closeButton({ x: 536, y: 300 })
  // The frame follows the picture so that its border lies over the picture's edges.
  const root = dialog(
    'heroInfo',
    { w: 1100, h: 620 },
    picture,
    sprite('frame', { picture: 'kit/quality_4', w: 420, h: 560, x: -306 }),
    force,
    heroName,
    ...values.kids,
    section('title', '技能', { w: 700, x, y: 72 }),
    spellDesc,
    line,
    confirm,
    close,
  )
  framed({ root, close, title: heroName }, HeroInfoWin, {
    heroImg: picture.add(RuntimeImg),
    force,
    heroName,
    ...values.parts,
    spellDesc,
    line,
    btnNode: confirm.node,
  })
  // Must come after framed, since need looks for the window component on the root.
  const window = root.need(HeroInfoWin)
  confirm.node.on('click', window.confirmClick, window)
  return root
}
