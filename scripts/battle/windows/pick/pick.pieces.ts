// What the windows share in which heroes are banned or chosen.

import { label, layout, type NodeProps, node, richText, type Sprite, sprite } from '#engine'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { sink } from '#ui/look/higher'
import { backdrop, countdownDigits, digits, gilded, layer, reserve, titlePlate } from '#ui/look/look'
import { enlarge } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { Attributes } from './heroBrief'
import { SelectHeroInfoComp } from './SelectHeroInfoComp'
import { SelectHeroWaitingView } from './SelectHeroWaitingView'

/** A screen of its own: what is asked, and the seconds that are left. The sun of its sky can stand beside the middle. */
export function pickScreen(name: string, sunX = 0) {
  const ground = backdrop('ground')
  if (sunX) Object.assign(ground, { width: 2600, height: 1170, x: sunX })
  const titleLabel = label('title', { size: 38, ...gilded, outline: 3, anchorX: 0, x: -776, y: 400 })
  const clock = sprite('clock', { picture: 'pick2v2/ring', y: 388 })
  const countdownLabel = countdownDigits('countdown', { y: 388 }, 40)
  const ready = reserve(...[...'0123456789'].map(digit => `popup/match/${digit}`))
  ready.node.scale = countdownLabel.originScale
  const backs = reserve('battle/hero/back', 'battle/hero/selecting_hero', 'battle/hero/selected_hero')
  const heading = [clock, countdownLabel, titleLabel].map(part => sink(part, -1))
  const root = layer(name, ground, ready, backs, ...heading)
  return { root, parts: { titleLabel, countdownLabel, bgImg: ground.add(RuntimeImg) } }
}

const marks = ['bg_ts_yxz', 'bg_ts_hytj', 'bg_ts_wdtj', 'bg_ts_jy', 'preselect', 'teamer_selected']

/** Loads what heads are marked with after a tap. As a window's last child it comes after all that is seen at once. */
export const futureMarks = () => reserve(...marks.map(mark => `battle/selectbest2v2/${mark}`)).node

export const waitingView = () => node('waiting', { active: false }).add(SelectHeroWaitingView)

interface Attribute {
  icon: Sprite
  value: NumLabel
}

export const attributeParts = (strength: Attribute, intellect: Attribute, speed: Attribute): Attributes => ({
  strengthSp: strength.icon,
  strengthNumLabel: strength.value,
  intellectSp: intellect.icon,
  intellectNumLabel: intellect.value,
  speedSp: speed.icon,
  speedNumLabel: speed.value,
})

/** Signs of the three attributes, each with its number. */
export function attributeRow({ size = 20, ...props }: NodeProps & { size?: number }) {
  const one = (name: string) => {
    const icon = sprite('icon', { w: size * 1.5, h: size * 1.5, x: -size * 0.75 })
    const value = digits('value', size, -3, { x: size * 0.7 })
    return { icon, value, root: node(name, { w: size * 3, h: size * 1.6 }, icon, value) }
  }
  const [strength, intellect, speed] = [one('strength'), one('intellect'), one('speed')]
  const row = layout('attributes', { gapX: size * 0.3, ...props }, strength.root, intellect.root, speed.root)
  return { row, attributes: attributeParts(strength, intellect, speed) }
}

/** The round head of a hero in the ring of his rarity. */
export function headInRing({ w = 64, ...props }: NodeProps = {}) {
  const picture = sprite('picture', { w: w * 0.88, h: w * 0.88 }).node
  const border = sprite('rarity', { w, h: w }).node
  return { root: node('head', { w, h: w, ...props }, picture, border), head: picture.add(RuntimeImg), border }
}

/** A god in his frame, and all he can do. */
export function pickedHero() {
  const size = { w: 340, h: 474, x: -186 }
  const art = sprite('god', size).node
  const frame = sprite('frame', size)
  const heroName = titlePlate('', { w: 250, x: size.x, y: -238 })
  const richTextRightBg = sprite('ground', { picture: 'kit/tip', w: 320, h: 300, x: 190, y: 237, anchorY: 1 }).node
  const richTextLeftBg = node('space', { w: 320, h: 300 })
  const spellRich = richText('skills', {
    maxWidth: 290,
    size: 18,
    lineHeight: 27,
    anchorX: 0,
    anchorY: 1,
    x: 45,
    y: 223,
  })
  enlarge(spellRich)
  const { row, attributes } = attributeRow({ size: 26 })
  const values = sprite('values', { picture: 'kit/tip', w: 320, h: 64, x: 190, anchorY: 1 }, row).node
  row.node.y = -32
  const kids = [art, frame, heroName.plate, richTextLeftBg, richTextRightBg, spellRich, values]
  const texts = { values, attributes, spellRich, richTextLeftBg, richTextRightBg, heroName: heroName.words }
  const root = node('picked', { y: -10, active: false }, ...kids)
  return root.add(SelectHeroInfoComp, { heroImg: art.add(RuntimeImg), frame, ...texts })
}
