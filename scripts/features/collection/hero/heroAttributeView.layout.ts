/*
 * Builds the page with a god's force, rarity, life, attack, attributes and skills. The helpers
 * return both the nodes to place and the parts that HeroAttributeComp needs; attributes and
 * skillList are spread into its fields, so their keys must match the field names. The plain
 * attributes and the refine view share the middle of the page, and the refine view starts hidden.
 */
import { label, node, richText, sprite } from '#engine'
import { listView, section, tabStrip } from '#ui/look/frames'
import { color, signs, well } from '#ui/look/look'
import { spellSign } from '#ui/tiles/cards/spellBlock'
import { attributeRow } from './attributeRow.pieces'
import { HeroAttributeComp } from './HeroAttributeComp'
import { refineView } from './refineView.pieces'

/**
 * Used for the drawn bar and handed on as progressWidth; the two must agree for a full bar to fill
 * its groove.
 */
const bar = 344

/** Of what all gods are measured by first. */
const heads = 285

/**
 * The words go to the component, the root into the page.
 */
function value(name: string, picture: string, x: number) {
  const words = label(name, { size: 24, bold: true, color: color.ice, x: 18 })
  return {
    words,
    root: well('value', { w: 240, h: 56, x, y: heads }, sprite('sign', { picture, w: 36, h: 36, x: -74 }), words),
  }
}

/** Strength, intellect and speed, and the skill that depends on them. */
function attributes() {
  // Gives 172, 124 and 76; wells 44 high then leave 4 between them.
  const places = [0, 1, 2].map(stat => 172 - stat * 48)
  const wells = places.map(y => well('ground', { w: 548, h: 44, y }))
  const row = (stat: number) => attributeRow(stat, bar, { x: -262, y: places[stat] })
  const rows = { attributeViewSte: row(0), attributeViewInt: row(1), attributeViewSpeed: row(2) }
  const words = { size: 19, lineHeight: 26, most: 548, color: color.skill, anchorX: 0, anchorY: 1 }
  const attriSpellLabel = richText('mainSkill', { ...words, x: -268, y: 46 })
  // Wells first, so that they lie behind the rows.
  const attriInfoNode = node('values', {}, ...wells, ...Object.values(rows), attriSpellLabel)
  return { attriInfoNode, ...rows, progressWidth: bar, attriSpellLabel }
}

function skillList() {
  const spellContainer = listView('skills', { w: 548, h: 284, y: -226 }, { spacingy: 5, spacingx: spellSign })
  const headline = section('title', '技能', { w: 660, x: -268, y: -62 }).node
  return { skills: node('skillList', {}, headline, spellContainer), headline, spellContainer }
}

/** 560 wide, from the tabs of the window down to what crafting costs. */
export default () => {
  const force = sprite('force', { w: 54, h: 54, x: -247, y: heads })
  const rareIcon = node('rare', { x: -246, y: heads, scale: 0.34 })
  const hp = value('hp', signs.life, -93)
  const attack = value('attack', signs.attack, 154)
  const tabGruop = tabStrip('modes', { w: 150, h: 42, across: true, x: -199, y: 244 })
  const values = attributes()
  // Already inactive when it arrives, so the plain attributes show first.
  const refine = refineView()
  const spells = skillList()
  const notOwnNode = sprite(
    'notOwned',
    { picture: 'kit/chip', w: 82, h: 36, x: 232, y: 223 },
    label('text', { text: '未拥有', size: 17, bold: true, color: color.gold }),
  ).node
  const root = node(
    'heroAttributeView',
    {},
    force,
    rareIcon,
    hp.root,
    attack.root,
    tabGruop,
    values.attriInfoNode,
    refine,
    spells.skills,
    notOwnNode,
  )
  root.add(HeroAttributeComp, {
    force,
    rareIcon,
    hpLabel: hp.words,
    atkLabel: attack.words,
    tabGruop,
    ...values,
    refineView: refine,
    ...spells,
    notOwnNode,
  })
  return root
}
