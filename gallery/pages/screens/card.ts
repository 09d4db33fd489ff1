// The card popup: the card is the middle of an altar, its rules and its legend are the wings.
import { section } from '#assets/prefabs/common/_frames'
import { closeButton, color, commonButton, panel, scrim, tileName } from '#assets/prefabs/common/_look'
import buildBigCard from '#assets/prefabs/common/buildBigCard'
import { CardDataMgr } from '#common/CardDataMgr'
import { GameStyles } from '#common/GameStyles'
import { ItemDataMgr } from '#common/ItemDataMgr'
import type { BuildCardConfRow, ItemPair } from '#common/tables'
import { word } from '#common/words_ch'
import { type Kid, label, type Node, node, richText, sprite } from '#engine'
import { BuildBigCardComp } from '#ui/tiles/BuildBigCardComp'
import { cardOfTemplate, requirementsOf } from '#ui/tiles/cardModel'
import { page } from '../../page'
import { lobby } from '../../parts'
import { editBuildWin } from './deck'

/** Where the art rests after its flight. */
const artY = 86
const text = { size: 23, lineHeight: 40, maxWidth: 324, color: color.text, anchorX: 0, anchorY: 1 } as const

/** `side` -1 stands on the left, 1 on the right; the card covers the inner edge. */
function wing(name: string, side: 1 | -1, ...kids: Kid[]): Node {
  return node(name, { x: side * 344, y: artY }, sprite('leaf', { picture: 'card/wing', scaleX: -side }), ...kids)
}

function rules({ TemplateId, Quality, Tags = [] }: BuildCardConfRow): Node {
  const x = -166
  const model = cardOfTemplate(TemplateId)!
  const [requirement] = requirementsOf(model)
  const effectY = requirement ? 46 : 104
  const letters = model.descTmpl.length > 44 ? { size: 22, lineHeight: 36 } : { size: 26, lineHeight: 44 }
  const typeLabel = tileName('typeLabel', { w: 120, size: 32, align: 'left', anchorX: 0, x: x + 50, y: 158 })
  typeLabel.text = word(`cardtypeName_${model.type}`)!
  const condition = requirement && [
    sprite('attribute', { picture: `base/card/attri_${requirement.StatType}`, w: 32, h: 32, x: 28 }),
    label('conditionLabel', {
      text: `条件：${word(`attribute_${requirement.StatType}`)}${requirement.Value}`,
      size: 20,
      bold: true,
      anchorX: 0,
      x: 54,
    }),
  ]
  return wing(
    'rules',
    -1,
    sprite('type', { picture: `tips/cardtips/cardtype_${model.type}`, w: 40, h: 40, x: x + 20, y: 158 }),
    typeLabel,
    sprite(
      'ability',
      { picture: 'kit/chip', w: 62, h: 32, x: -10, y: 157 },
      label('text', { text: word(`build_tagtype_${Tags[0]}`), size: 16, bold: true, color: color.ice }),
    ),
    label('quality', {
      text: word(`quality_${Quality}`),
      font: 'serif',
      size: 24,
      bold: true,
      color: GameStyles.colour('color_itemquality_', Quality),
      outline: 2,
      anchorX: 1,
      x: 160,
      y: 157,
    }),
    condition && sprite('condition', { picture: 'kit/row', w: 326, h: 48, anchorX: 0, x, y: 100 }, ...condition),
    section('effect', '效果', { w: 440, x, y: effectY }),
    richText('descLabel', { ...text, text: model.descTmpl, ...letters, x, y: effectY - 26 }),
  )
}

function legend({ StoryTitle = '', Story = '', HowToGet = '' }: BuildCardConfRow): Node {
  const x = -150
  const title = tileName('storyTitle', { w: 324, size: 28, align: 'left', anchorX: 0, x, y: 108 })
  title.text = StoryTitle
  return wing(
    'legend',
    1,
    section('story', '传记', { w: 440, x, y: 158 }),
    title,
    richText('storyText', { ...text, text: Story, color: 0xc2cce6, x, y: 78 }),
    section('way', '获得途径', { w: 400, x, y: -104 }),
    label('howToGet', { text: HowToGet, size: 17, color: color.label, anchorX: 0, x, y: -140 }),
  )
}

/** What crafting costs, how far the player is, and the one thing to do. */
function composeView({ Id, Count }: ItemPair, stock: number): Kid {
  const { Name, IconId, QualityType } = ItemDataMgr.getItemDataById(Id)!
  const x = -222
  return panel(
    'composeView',
    { w: 700, h: 128, y: -264 },
    sprite('icon', { picture: `item/${IconId}`, w: 88, h: 88, x: -282 }),
    sprite('frame', { picture: `base/item/quality_${QualityType}`, w: 88, h: 88, x: -282 }),
    label('name', { text: Name, size: 20, bold: true, anchorX: 0, x, y: 20 }),
    label('price', { text: `${stock}/${Count}`, size: 20, bold: true, color: color.good, anchorX: 1, x: 78, y: 20 }),
    sprite('groove', { picture: 'kit/bar', w: 300, h: 20, anchorX: 0, x, y: -18 }),
    sprite('share', {
      picture: 'kit/bar_gold',
      w: 296 * Math.min(1, stock / Count),
      h: 14,
      anchorX: 0,
      x: x + 2,
      y: -18,
    }),
    commonButton('btn', { text: '合成', w: 210, h: 72, x: 214 }),
  )
}

function notOwned(): Kid {
  return sprite(
    'notOwnNode',
    { picture: 'kit/chip', w: 132, h: 40, y: artY - 206 },
    sprite('lock', { picture: 'kit/glyph_padlock', w: 26, h: 26, x: -42 }),
    label('text', { text: '未拥有', size: 19, bold: true, color: color.gold, x: 14 }),
  )
}

function cardInfoWin(behind: Node, row: BuildCardConfRow, ...below: Kid[]): Node {
  const art = buildBigCard()
  art.need(BuildBigCardComp).cardId = row.Id
  art.y = artY
  return node(
    'cardInfoWin',
    {},
    behind,
    // Twice as dark as behind other windows: the light round the card needs the night.
    scrim(),
    scrim(),
    sprite('halo', { picture: `card/halo_${row.Quality}`, y: artY }),
    rules(row),
    legend(row),
    sprite('shadow', { picture: 'kit/shadow', w: 364, h: 476, y: artY }),
    art,
    ...below,
    closeButton({ x: 530, y: artY + 196 }),
  )
}

export default [
  page('card', () => {
    const row = CardDataMgr.GetBuildCardData(1024)!
    return cardInfoWin(lobby(), row, notOwned(), composeView(row.ComposeReqItem![0]!, 2150))
  }),
  page('card_deck', () =>
    cardInfoWin(
      editBuildWin(),
      CardDataMgr.GetBuildCardData(1019)!,
      commonButton('btn', { text: '加入卡组', w: 280, h: 76, y: -262 }),
    ),
  ),
]
