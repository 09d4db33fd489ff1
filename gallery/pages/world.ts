/*
 * Lists heroes, build cards and items from the game's tables, each as a tile beside its name and
 * description. The pages differ only in the rows, the cell size and two callbacks, one that makes
 * the tile and one that gives the words; catalogue does the layout and the scrolling. Spell texts
 * come from spells, which the heroes and cards share.
 */
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { JsonUtil } from '#common/tables/JsonUtil'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { label, type Node, node, richText, scrollView } from '#engine'
import { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import buildcardview from '#ui/tiles/cards/buildcardview.layout'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import heroItem from '#ui/tiles/heroes/heroItem.layout'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import item from '#ui/tiles/items/item.layout'
import { page } from '../page'

/** A tile with its name and what the tables say of it, in a grid that scrolls. */
function catalogue<Row>(
  rows: readonly Row[],
  size: { w: number; h: number },
  tile: (row: Row) => Node,
  words: (row: Row) => string[],
) {
  const scroll = scrollView('catalogue', { w: 1560, h: 860 })
  const list = scroll.node.add(ListViewCtrl, { scrollView: scroll, itemWidth: size.w, itemHeight: size.h })
  for (const row of rows) {
    const picture = tile(row)
    // The width as drawn, so a tile must already have its scale when the callback returns it.
    const left = picture.width * picture.scaleX
    // Puts the left edge of a centred picture 6 inside the cell. With a cell of 382 and a picture
    // 100 wide, x is -135, the text begins at -73, 12 after the picture, and its width of 252 ends
    // 12 before the right edge.
    picture.x = (left - size.w) / 2 + 6
    // The first word becomes the heading and the rest the text; empty ones are dropped below, so a
    // missing story or spell leaves no blank line.
    const [name = '', ...lines] = words(row)
    const x = -size.w / 2 + left + 18
    const width = size.w - left - 30
    const top = size.h / 2
    list.addItem(
      node(
        name,
        size,
        picture,
        label('name', { text: name, size: 20, bold: true, anchorX: 0, x, y: top - 22 }),
        richText('text', {
          text: lines.filter(Boolean).join('\n'),
          size: 14,
          lineHeight: 21,
          w: width,
          anchorX: 0,
          anchorY: 1,
          x,
          y: top - 40,
        }),
      ),
    )
  }
  // Once, after the last item is in, so that the content is sized for the whole list.
  list.resizeContent()
  return scroll.node
}

/**
 * Hands back the same node, so that a tile callback can scale and return it in one step.
 */
function scaled(made: Node, scale: number): Node {
  made.scale = scale
  return made
}

/**
 * A hero without spells gives an empty list. An id with no prompt data gives an empty string,
 * which catalogue leaves out; the build cards rely on this when they pass 0 for a template without
 * a spell.
 */
function spells(ids: readonly number[] = []): string[] {
  return ids.map(id => {
    const prompt = SpellDataMgr.getSpellPromptData(id)
    return prompt ? StringUtils.Format(words_ch.spell_desc, prompt.Name, prompt.Desc) : ''
  })
}

export default [
  page('world/heroes', () =>
    catalogue(
      HeroDataMgr.heroCards,
      { w: 510, h: 290 },
      ({ Id }) => {
        const made = heroItem()
        made.need(HeroItemComp).heroId = Id
        return scaled(made, 0.9)
      },
      ({ Id, Name, SpellIds, HeroIntroduce = '' }) => [`${Id} ${Name}`, ...spells(SpellIds), HeroIntroduce],
    ),
  ),
  page('world/build cards', () =>
    catalogue(
      CardDataMgr.BuildCards,
      { w: 382, h: 250 },
      ({ Id }) => {
        const made = buildcardview()
        // The owned mark is turned off before the card is set, as the catalogue is about the cards
        // and not the player.
        Object.assign(made.need(BuildCardComp), { showOwnstatu: false, cardId: Id })
        return scaled(made, 0.8)
      },
      ({ Id, Name, TemplateId, Story = '' }) => [
        `${Id} ${Name}`,
        ...spells([CardDataMgr.GetCardTmplData(TemplateId)?.SpellId ?? 0]),
        Story,
      ],
    ),
  ),
  page('world/items', () =>
    catalogue(
      JsonUtil.get('item')!.ItemConf,
      { w: 382, h: 140 },
      ({ Id }) => {
        const made = item()
        made.need(ItemComp).item = { item_id: Id, count: 1 }
        return made
      },
      ({ Id, Name, Desc = '' }) => [`${Id} ${Name}`, Desc],
    ),
  ),
]
