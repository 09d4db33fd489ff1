/*
 * Builds the attribute page of a hero: force, rarity, health and attack at the top beside the mode
 * tabs, then three attribute rows with the main skill, and the list of skills below. The rows, the
 * refine view and the skill list are each one group under a node of their own, so the component
 * can switch a whole group at once.
 */
import { label, node, richText, sprite } from '#engine'
import { HeroAttributeComp } from '#features/collection/hero/HeroAttributeComp'
import { listView, section, tabStrip } from '../../common/_frames'
import { color } from '../../common/_look'
import { attributeRow } from './_attributeRow'
import { refineView } from './_refineView'

/**
 * Length of the bar in an attribute row. The rows are built with it and the component gets it as
 * `progressWidth`, so both must use the same value.
 */
const bar = 290

/** 560 wide, from the tabs of the window down to what crafting costs. */
export default () => {
  const force = sprite('force', { w: 44, h: 44, x: -258, y: 300 })
  // Shares the spot of the force sprite and comes after it among the children, so it is drawn on
  // top at 0.3 of its size.
  const rareIcon = node('rare', { x: -258, y: 300, scale: 0.3 })
  const values = { size: 20, bold: true, color: color.ice, anchorX: 0 } as const
  const hpLabel = label('hp', { ...values, x: -226, y: 311 })
  const atkLabel = label('attack', { ...values, x: -226, y: 286 })
  const tabGruop = tabStrip('modes', { w: 150, h: 44, across: true, x: 40, y: 322 })
  // Each row lies 48 below the one before: stats 0, 1 and 2 stand at 204, 156 and 108. The main
  // skill's text hangs from 76, so a fourth row would run into it.
  const rows = [0, 1, 2].map(stat => attributeRow(stat, bar, { x: -276, y: 204 - stat * 48 }))
  const words = { size: 19, lineHeight: 28, maxWidth: 540, color: color.skill, anchorX: 0, anchorY: 1 }
  const attriSpellLabel = richText('mainSkill', { ...words, x: -272, y: 76 })
  const attriInfoNode = node('values', {}, ...rows, attriSpellLabel)
  // Starts active, so it shows until the component hides it.
  const notOwnNode = sprite(
    'notOwned',
    { picture: 'kit/chip', w: 96, h: 36, x: -81, y: 298 },
    label('text', { text: '未拥有', size: 17, bold: true, color: color.gold }),
  ).node
  const refine = refineView()
  // A height of 260 around -214 spans from -84 to -344, which leaves room for the heading at -62.
  const spellContainer = listView('skills', { w: 540, h: 260, y: -214 }, { spacingy: 10, spacingx: 8 })
  const heading = section('title', '技能', { w: 720, x: -272, y: -62 })
  const skills = node('skillList', {}, heading, spellContainer)
  const root = node(
    'heroAttributeView',
    {},
    force,
    rareIcon,
    hpLabel,
    atkLabel,
    tabGruop,
    attriInfoNode,
    refine,
    skills,
    notOwnNode,
  )
  root.add(HeroAttributeComp, {
    tabGruop,
    force,
    rareIcon,
    atkLabel,
    hpLabel,
    attriSpellLabel,
    spellContainer,
    skills,
    rows,
    progressWidth: bar,
    attriInfoNode,
    refineView: refine,
    notOwnNode,
  })
  return root
}
