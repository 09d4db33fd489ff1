/*
 * Shows the best finds of a pool as a row of faces, with their kind and their chance above. The
 * table "pools" tells for each category where the words stand and how the pictures are found;
 * show() picks the entry and fills the labels and the list from it.
 */
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { Component, type Label, type Layout, sprite } from '#engine'
import { gameconf } from '#schema/messages'

const { RCTHero, RCTBuildCard, RCTGold } = gameconf.RecruitCategoryType

interface Finds {
  /** The pool's rates, of which the line about these finds is shown. */
  rates: string
  /**
   * Counted from 0, after the text is split at its line breaks.
   */
  line: number
  /** As many as there is room for. */
  most: number
  /**
   * A function, so that the tables are read when the pool is shown and not when this module loads.
   */
  pictures(): string[]
}

const faces = (heroIds: readonly number[]) =>
  heroIds.map(id => `hero_face/${HeroDataMgr.getHeroCard(id)?.OriginSkin || id}`)

const pools: Record<number, Finds> = {
  [RCTHero]: {
    rates: words_ch.draw_card_spirit,
    line: 1,
    most: 12,
    pictures: () =>
      faces(
        HeroDataMgr.GetDrawCardAll()
          .filter(HeroDataMgr.isSuperRare)
          .map(({ Id }) => Id),
      ),
  },
  [RCTBuildCard]: {
    rates: words_ch.draw_card_spirit2,
    line: 1,
    most: 12,
    pictures: () =>
      CardDataMgr.GetDrawCardAll()
        .filter(card => card.IsDynamic)
        .map(card => `card_face/${card.TemplateId}`),
  },
  [RCTGold]: {
    rates: words_ch.draw_card_spirit4,
    line: 3,
    most: 18,
    pictures: () => faces(HeroDataMgr.goldDrawCards),
  },
}

/** What players hope for: the best of a pool, and how often it comes. */
export class RarestFinds extends Component {
  kind!: Label
  chance!: Label
  list!: Layout

  show(category: number): void {
    const pool = pools[category]
    // A category without an entry hides the whole node.
    this.node.active = !!pool
    if (!pool) return
    // Takes what stands between "、" and "：" as the kind and the rest as the chance: "2、Rare：1%"
    // gives "Rare" and "1%". A line of another form leaves both empty.
    const [, kind = '', chance = ''] = pool.rates.split('\n')[pool.line]?.match(/、(.+)：(.+)/) ?? []
    this.kind.text = kind
    this.chance.text = chance
    // show() may run again for another pool, whose faces would otherwise be added to the old ones.
    this.list.node.destroyChildren()
    for (const picture of pool.pictures().slice(0, pool.most)) {
      const face = sprite(
        'face',
        { picture, w: 82, h: 82 },
        sprite('frame', { picture: 'kit/quality_4', w: 82, h: 82 }),
      )
      this.list.node.addChild(face.node)
    }
  }
}
