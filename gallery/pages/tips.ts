/*
 * Lays the tips for items, heroes and cards next to one another, filled with sample data. Each
 * call of tip takes a freshly built tip, places it and lets a callback show its content. The tips
 * are put straight on a node by their coordinates, with no window or pointer involved, so their
 * places have to leave room for the longest text.
 */
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { type Component, type Node, node, type Type } from '#engine'
import { ItemTips as ShortTip } from '#features/collection/bag/ItemTips'
import ItemTips from '#features/collection/bag/ItemTips.layout'
import { cardOfTemplate } from '#ui/tiles/cards/cardModel'
import { CardTips as CardTip } from '#ui/tips/CardTips'
import CardTips from '#ui/tips/CardTips.layout'
import { CommonTips as CommonTip } from '#ui/tips/CommonTips'
import CommonTips from '#ui/tips/CommonTips.layout'
import { HeroTips as HeroTip } from '#ui/tips/HeroTips'
import HeroTips from '#ui/tips/HeroTips.layout'
import { ItemNativeTips as ItemTip } from '#ui/tips/ItemNativeTips'
import ItemNativeTips from '#ui/tips/ItemNativeTips.layout'
import { ItemPreviewTips as PreviewTip } from '#ui/tips/ItemPreviewTips'
import ItemPreviewTips from '#ui/tips/ItemPreviewTips.layout'
import { page } from '../page'

/**
 * The component type links made and show: need finds the component on the node, and the callback
 * gets it with its own show signature. The position is set before show runs.
 */
function tip<C extends Component>(x: number, y: number, made: Node, type: Type<C>, show: (tip: C) => void): Node {
  made.x = x
  made.y = y
  show(made.need(type))
  return made
}

/**
 * Goes from the id of a build card to that of its template and then to the card model. Both steps
 * must find something, as the result is taken to be there.
 */
const cardOf = (cardId: number) => cardOfTemplate(CardDataMgr.getCardTmplIdBy(cardId))!
/**
 * In seconds, 4000 ahead, or 66 minutes and 40 seconds. Being a function, it counts from the
 * moment the tip is filled.
 */
const expire_time = () => Date.now() / 1000 + 4000

/**
 * Tips in a column share their x, and y falls from 430 near the top. For the public card with suit
 * 1 and number 7 the model is spread into a new object, so the model that cardOfTemplate returned
 * keeps its own values.
 */
export default [
  page('tips/items', () =>
    node(
      'tips',
      {},
      tip(-780, 430, CommonTips(), CommonTip, one => one.show('智力每高于目标 1 点，造成的伤害加 1。')),
      tip(-780, 330, ItemNativeTips(), ItemTip, one =>
        one.show({ item_id: 10061, count: 1, expire_time: expire_time() }),
      ),
      tip(-780, 0, ItemNativeTips(), ItemTip, one => one.show({ item_id: 200001, count: 1 })),
      tip(-380, 430, ItemTips(), ShortTip, one => one.show({ item_id: 4222229, count: 20 })),
      tip(-380, 270, ItemNativeTips(), ItemTip, one => one.show({ item_id: 100099, count: 1 })),
      tip(-380, 0, ItemNativeTips(), ItemTip, one => one.show({ item_id: 300013, count: 1 })),
      tip(30, 430, ItemPreviewTips(), PreviewTip, one => one.show(300013)),
      tip(400, 430, ItemPreviewTips(), PreviewTip, one => one.show(200001)),
      tip(30, 50, ItemPreviewTips(), PreviewTip, one => one.show(90007)),
      tip(400, 50, ItemPreviewTips(), PreviewTip, one => one.show(100080)),
    ),
  ),
  page('tips/heroes and cards', () =>
    node(
      'tips',
      {},
      tip(-780, 430, HeroTips(), HeroTip, one => one.show({ heroId: 13 })),
      tip(-780, -20, HeroTips(), HeroTip, one => one.show({ heroId: 1 })),
      tip(20, 430, CardTips(), CardTip, one => one.show(cardOf(1050))),
      tip(20, 180, CardTips(), CardTip, one => one.show({ ...cardOfTemplate(1)!, suit: 1, num: 7 })),
      tip(20, -20, CardTips(), CardTip, one => one.show(CardDataMgr.GetCardTmplData(2)!)),
    ),
  ),
]
