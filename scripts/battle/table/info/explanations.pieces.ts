// Panels that explain the hero of the player, and the enemy's.

import { type Kid, label, layout, type Node, type NodeProps, node, richText, sprite } from '#engine'
import { color, digits } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import runtimespine from '#ui/runtime/runtimespine.layout'
import { ComboPromptItemComp } from './ComboPromptItemComp'
import { DamageView } from './DamageView'
import { HeroSpellView } from './HeroSpellView'
import { MainAttriItemComp } from './MainAttriItemComp'
import { MainAttriView } from './MainAttriView'

const width = 290
/**
 * Anchored at its upper edge, so longer text grows downwards and the head above stays clear. Lines
 * break at 290 - 32 = 258.
 */
const text = { size: 17, lineHeight: 26, maxWidth: width - 32, anchorY: 1, align: 'left' } as const

/** An item hangs from its upper edge and grows downwards; its head is 47 high. */
function item(name: string, picture: string, ...kids: Kid[]): Node {
  const root = sprite(name, { picture, w: width, h: 47, anchorY: 1 }, ...kids).node
  return root
}

/**
 * Positions count from the item's middle and upper edge: the sign's centre is at -145 + 28 = -117,
 * the title starts at -91, and -24 is about half of the 47 high head.
 */
function head(title: string) {
  const icon = sprite('sign', { w: 34, h: 34, x: -width / 2 + 28, y: -24 })
  const words = label(title, { size: 19, bold: true, anchorX: 0, x: -width / 2 + 54, y: -24 })
  return { icon, words }
}

/**
 * Both items start hidden and folded. The attribute appears once heroData brings a stat, the combo
 * once its component is told to show.
 */
export function mainAttributes(props: NodeProps = {}): MainAttriView {
  const main = head('does')
  // Starts below the 47 high head, and inactive to match the component's closed state.
  const lb_desc = richText('effect', { ...text, color: color.text, y: -54, active: false })
  const attri = item('attribute', 'battle/battlingInfo/bg_db_01', main.icon, main.words, lb_desc)
  attri.active = false
  const attriComp = attri.add(MainAttriItemComp, { icon_mainAttri: main.icon, lb_prompt: main.words, lb_desc })

  const state = head('state')
  // The open combo item has a fixed height of 188, unlike the attribute item, which measures its
  // text. From -60 downwards four lines of 26 end at 164 and fit; a fifth would end at 190.
  const why = label('why', { ...text, y: -60, active: false })
  // Lies near the right edge, at 145 - 50 = 95. The same node carries the RuntimeSpine that the
  // component receives below.
  const spine = Object.assign(runtimespine(), { x: width / 2 - 50, y: -40, scale: 0.5 })
  const combo = item('combo', 'battle/battlingInfo/bg_db_01', spine, state.icon, state.words, why)
  combo.active = false
  const comboComp = combo.add(ComboPromptItemComp, {
    icon_statu: state.icon,
    lb_prompt: state.words,
    lb_desc: why,
    comboSpine: spine.need(RuntimeSpine),
  })
  // The props come last, so a caller can override any default here.
  const root = layout('mainAttributes', { dir: 'column', w: width, gapY: 6, anchorY: 1, ...props }, combo, attri).node
  return root.add(MainAttriView, { attriComp, comboComp })
}

/** `inLine` puts the number beside its words. */
export function damageDealt({ inLine = false, ...props }: NodeProps & { inLine?: boolean } = {}): DamageView {
  // In line, the words end at 0 and the number starts at 28; otherwise the words stand 44 above
  // it. This text holds just the place of the words and shadows the text style of the module.
  const [number, text] = inLine ? [{ anchorX: 0, x: 28 }, { anchorX: 1 }] : [{}, { y: 44 }]
  const numLabel = digits('damage', 0, 0, number)
  numLabel.setOriginData('battle/ui/hurt_{1}', 46, '', 'raw')
  numLabel.init(46, -20)
  const words = label('words', { text: '回合伤害', size: 18, bold: true, outline: 2, color: color.gold, ...text })
  // Inactive until DamageView gets an amount other than 0.
  return node('damageDealt', { active: false, ...props }, numLabel, words).add(DamageView, { numLabel })
}

const panelWidth = 344

/** Whose skills are told: the knob lies under one of the two. */
function sideSwitch() {
  // The x is the middle of one half: for -82 the head lies at -116 and the name is centred at -70.
  const side = (name: string, x: number) => {
    const face = sprite('head', { w: 34, h: 34, x: x - 34 }).node
    return { face, words: label(name, { size: 18, bold: true, x: x + 12 }) }
  }
  const enemy = side('enemy', -82)
  const own = side('own', 82)
  // The knob starts under the enemy, as showsEnemy does in HeroSpellView. The 82 has to agree with
  // knobX there, or the knob would miss the names after a redraw.
  const sliderNode = sprite('knob', { picture: 'kit/tab_on', w: 150, h: 38, x: -82 }).node
  const groove = sprite('groove', { picture: 'kit/tab_off', w: 320, h: 42 })
  const sides = [enemy.face, enemy.words, own.face, own.words]
  // The foot is anchored at its left edge, so half the panel width, 172, is its middle. The 320
  // wide switch then reaches from 12 to 332.
  const root = node('slider', { w: 320, h: 42, x: panelWidth / 2 }, groove, sliderNode, ...sides)
  const images = { enemyImg: enemy.face.add(RuntimeImg), myImg: own.face.add(RuntimeImg) }
  // The keys are the field names of HeroSpellView, because heroSpells spreads these parts straight
  // into the component.
  return { root, parts: { sliderNode, enemyLabel: enemy.words, myLabel: own.words, ...images } }
}

/** Its own way is to the right, and it turns round when the panel is folded: up to fold it, down to get it back. */
function foldArrow() {
  const point = sprite('point', { picture: 'kit/arrow_down', w: 28, h: 20, angle: 90 })
  // HeroSpellView writes 0.7 or -0.7 to scaleX, so this scale must have the same size to keep the
  // arrow's proportions when it turns.
  const arrowNode = node('fold', { w: 20, h: 28, angle: 90, scale: 0.7 }, point)
  const place = { picture: 'kit/chip', w: 64, h: 30, x: panelWidth / 2, y: -35 }
  return { root: sprite('arrow', place, arrowNode).node, arrowNode }
}

/** Hangs from the upper edge of the screen; its foot stays in sight when it is folded. */
export function heroSpells(props: NodeProps = {}): HeroSpellView {
  // The height of 40 lasts until the first draw, which sets it to the text's height plus 10.
  const ground = sprite('ground', { picture: 'kit/tip', w: panelWidth, h: 40, anchorY: 1 }).node
  const look = { size: 16, lineHeight: 24, maxWidth: panelWidth - 30, color: color.text }
  const spellDescText = richText('skills', { ...look, anchorY: 1, y: -8 })
  const { root: slider, parts } = sideSwitch()
  const { root: fold, arrowNode } = foldArrow()
  const settingPromptLabel = label('hint', { size: 15, color: color.label, x: panelWidth / 2, y: -62, active: false })
  // Half the panel width to the left, so the foot lines up with the ground. draw writes the same
  // -172 again and sets y below the text.
  const bannerNode = node('foot', { w: panelWidth, h: 46, anchorX: 0, x: -172 }, slider, fold, settingPromptLabel)
  // 450 is the upper edge of a table 900 high; place replaces it with the real edge of the parent.
  const place = { w: panelWidth, anchorY: 1, y: 450, active: false, ...props }
  const root = node('heroSpells', place, ground, spellDescText, bannerNode)
  const view = root.add(HeroSpellView, {
    spellBgTransform: ground,
    spellDescText,
    ...parts,
    arrowNode,
    settingPromptLabel,
    bannerNode,
  })
  // The slider and the fold are separate touch targets: one changes whose skills are listed, the
  // other slides the panel.
  slider.on('touch-end', () => view.clickSlider())
  fold.on('touch-end', () => view.clickSwitch())
  return view
}
