import { label, node, richText, sprite } from '#engine'
import { HeroAttributeComp } from '#features/collection/hero/HeroAttributeComp'
import { SPELL_SIGN } from '#features/collection/spellBlock'
import { listView, section, tabStrip } from '#ui/look/frames'
import { color, well } from '#ui/look/look'
import { attributeRow } from './attributeRow.pieces'
import { refineView } from './refineView.pieces'

const bar = 290

/** 560 wide, from the tabs of the window down to what crafting costs. */
export default () => {
  const force = sprite('force', { w: 44, h: 44, x: -240, y: 277 })
  const rareIcon = node('rare', { x: -240, y: 277, scale: 0.3 })
  const values = { size: 20, bold: true, color: color.ice, anchorX: 0 } as const
  const hpLabel = label('hp', { ...values, x: -206, y: 289 })
  const atkLabel = label('attack', { ...values, x: -206, y: 264 })
  const tabGruop = tabStrip('modes', { w: 146, h: 44, across: true, x: 37, y: 299 })
  const places = [0, 1, 2].map(stat => 214 - stat * 50)
  const wells = places.map(y => well('ground', { w: 548, h: 44, y }))
  const row = (stat: number) => attributeRow(stat, bar, { x: -262, y: places[stat] })
  const [attributeViewSte, attributeViewInt, attributeViewSpeed] = [row(0), row(1), row(2)]
  const words = { size: 19, lineHeight: 28, maxWidth: 540, color: color.skill, anchorX: 0, anchorY: 1 }
  const attriSpellLabel = richText('mainSkill', { ...words, x: -262, y: 80 })
  const attriInfoNode = node(
    'values',
    {},
    ...wells,
    attributeViewSte,
    attributeViewInt,
    attributeViewSpeed,
    attriSpellLabel,
  )
  const notOwnNode = sprite(
    'notOwned',
    { picture: 'kit/chip', w: 74, h: 36, x: -76, y: 277 },
    label('text', { text: '未拥有', size: 17, bold: true, color: color.gold }),
  ).node
  const refine = refineView()
  const spellContainer = listView('skills', { w: 548, h: 284, y: -226 }, { spacingy: 8, spacingx: SPELL_SIGN })
  const heading = section('title', '技能', { w: 660, x: -268, y: -62 })
  const skills = node('skillList', {}, heading, spellContainer)
  const root = node(
    'heroAttributeView',
    {},
    well('ground', { w: 240, h: 62, x: -154, y: 277 }),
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
    attributeViewSte,
    attributeViewInt,
    attributeViewSpeed,
    progressWidth: bar,
    attriInfoNode,
    refineView: refine,
    notOwnNode,
  })
  return root
}
