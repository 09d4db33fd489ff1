import { recordPanel } from '#battle/table/record/record.pieces'
import { GameCore } from '#core/GameCore'
import { Align, label, type Node, type NodeProps, node, richText, sprite } from '#engine'
import { color, digits, gilded, roundButton } from '#ui/look/look'
import { BattleInfo } from './BattleInfo'
import { damageDealt, heroSpells, mainAttributes } from './explanations.pieces'
import { SkillsButton } from './SkillsButton'

/** On the narrowest screens no banner is wider. */
const maxTextWidth = 1100

function comboCounter(place: NodeProps) {
  const comboLabel = digits('count', 0, -2, { x: -24 })
  comboLabel.setOriginData('battle/ui/{0}_{1}', 45)
  const words = label('words', { text: '连击', ...gilded, size: 34, outline: 3, x: 36 })
  const comboInfo = sprite('combo', { picture: 'battle/ui/bg_combo_1', active: false }, comboLabel, words)
  return { comboLabel, comboInfo, combo: node('comboPlace', place, comboInfo) }
}

/** More players leave room only between pile, skills and hand, where a phone's buttons are larger. */
const amongMany = () =>
  GameCore.isNative
    ? { combo: { x: 543, y: -166, scale: 0.7 }, damage: { x: 535, y: -120, inLine: true } }
    : { combo: { x: 540, y: -117 }, damage: { x: 560, y: -220 } }

/** Banners, the record and explanations: what lies over the whole table. Explanations need room, as two players leave it. */
export function battleInfo({ explains = false } = {}): BattleInfo {
  // Two players see their duels at the right edge, and have room above them.
  const places = explains ? { combo: { x: 470, y: 260 }, damage: { x: 470, y: 348 } } : amongMany()
  const { comboLabel, comboInfo, combo } = comboCounter(places.combo)
  const words = { font: 'serif', bold: true, outline: 3, color: color.text, most: maxTextWidth } as const
  const phaseText = richText('text', { size: 34, ...words })
  const phaseInfo = sprite('phase', { picture: 'battle/ui/battle_bg', w: 760, h: 90, active: false }, phaseText).node
  const resultText = richText('text', { size: 40, ...words })
  const duelResult = sprite('result', { y: -174, active: false }, resultText)
  // In higher windows it keeps its distance to the line that tells whose turn it is.
  const results = node('results', {}, duelResult)
  results.add(Align, { bottom: 450 })
  const recordView = recordPanel()
  const heroSpellView = heroSpells({ x: -286 })
  const damageView = damageDealt(places.damage)
  const attriView = explains ? mainAttributes() : null
  attriView?.node.add(Align, { left: 24, top: 180 })
  const root = node(
    'battleInfo',
    { w: 1600, h: 900 },
    attriView,
    combo,
    damageView,
    heroSpellView,
    phaseInfo,
    results,
    recordView,
  )
  root.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  const info = root.add(BattleInfo, {
    comboInfo,
    comboLabel,
    phaseInfo,
    phaseText,
    duelResult,
    resultText,
    recordView,
    heroSpellView,
    attriView,
    damageView,
  })
  return info
}

export function skillsButton(info: BattleInfo): Node {
  const { node } = roundButton('skillsButton', 'scroll-unfurled', { w: 48 })
  node.add(Align, { left: 296, top: 24 })
  node.add(SkillsButton, { info })
  return node
}
