/*
 * Shows the tiles for heroes, cards, skins, heads and items, each in many states side by side. A
 * state is a caption, some fields and perhaps a call; states builds one tile for each and returns
 * it with its caption, and samples takes these pairs for the page. The tiles are driven through
 * their components just as a window would drive them, by setting fields and calling methods, so
 * the order within a state counts.
 */
import { HeroAliveState, WarningType } from '#common/GameEnum'
import type { Component, Node, Type } from '#engine'
import { gamedef } from '#schema/messages'
import { BuildBigCardComp } from '#ui/tiles/cards/BuildBigCardComp'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import buildBigCard from '#ui/tiles/cards/buildbigcardview.layout'
import buildcardview from '#ui/tiles/cards/buildcardview.layout'
import { PubcardComp } from '#ui/tiles/cards/PubcardComp'
import pubcardview from '#ui/tiles/cards/pubcardview.layout'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import { HeroSkinComp } from '#ui/tiles/heroes/HeroSkinComp'
import heroItem from '#ui/tiles/heroes/heroItem.layout'
import heroSkin from '#ui/tiles/heroes/heroSkin.layout'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import item from '#ui/tiles/items/item.layout'
import { page, samples } from '../page'

/** What is set on a tile, in this order, and what is called on it then. */
type State<C> = [caption: string, fields: Partial<C>, more?: (tile: C) => void]

/**
 * The component type ties the three parts together: a state can only name fields that C has, and
 * its call receives that same component.
 */
function states<C extends Component>(build: () => Node, type: Type<C>, ...all: State<C>[]): [string, Node][] {
  return all.map(([caption, fields, more]) => {
    // Every state needs a tile of its own, since the fields are written to it and stay there.
    const tile = build()
    // Object.assign writes the fields one by one in the order of the literal, so any setters run
    // in that order. It returns the component itself, not a copy.
    const component = Object.assign(tile.need(type), fields)
    // Runs after all the fields are set, so setHeroBorder or setMask meets a tile that already has
    // its heroId. The public cards pass no fields at all and get everything from setData here.
    more?.(component)
    return [caption, tile]
  })
}

/**
 * Seconds, not milliseconds. 100,000 seconds is a little under 28 hours, counted from the call, so
 * a page never shows a time fixed when the module was loaded.
 */
const later = () => Date.now() / 1000 + 100_000
const { DT_VIP, DT_ITEM_BONUS } = gamedef.GameOver.DetailType
/**
 * record(300001) gives one piece with expire_time 0; of the samples below only 'expires' passes a
 * time.
 */
const record = (item_id: number, count = 1, expire_time = 0) => ({ item_id, count, expire_time })
/**
 * Spreading this copies the fields but not the record, so all the tiles made from it hold the same
 * item object. Where it is spread also sets the order: the bonus and 'no frame' samples set their
 * own field before the item, the others after it.
 */
const some = { enableName: true, item: record(10017, 3) }

/**
 * Each page builds its tiles inside its function, so they are made anew whenever that function
 * runs. The samples called 'unknown' use ids such as 99999, 77 or 5 to show what a tile looks like
 * when its id has no entry.
 */
export default [
  page('tiles/heroes', () =>
    samples(
      222,
      300,
      states(
        heroItem,
        HeroItemComp,
        ['plain', { heroId: 31 }],
        ['not owned', { heroId: 10, isOwn: false }],
        ['selected, new', { heroId: 13, selected: true }, tile => tile.setWarningType(WarningType.New, true)],
        ['warning, expires', { heroId: 16, expiredTime: later() }, tile => tile.setWarningType(WarningType.Warning)],
        ['preselected', { heroId: 21, preSelected: true }],
        ['confirmed', { heroId: 24, preSelected: true, selectedComfirm: true }],
        ['recommended', { heroId: 28, recommend: true }],
        ['won', { heroId: 33 }, tile => tile.setAliveState(HeroAliveState.Win)],
        ['lost', { heroId: 34 }, tile => tile.setAliveState(HeroAliveState.Lost)],
        ['banned', { heroId: 36, selectedBan: true }],
        ['in the team', { heroId: 40, usedInLadder: true }],
        ['grey', { heroId: 44 }, tile => tile.setMask(true)],
        ['border', { heroId: 57 }, tile => tile.setHeroBorder(800004)],
        ['moving border', { heroId: 52 }, tile => tile.setHeroBorder(800008)],
        ['had before', { heroId: 62 }, tile => tile.isNewGet(false)],
        ['unknown', { heroId: 99999 }],
      ),
    ),
  ),
  page('tiles/build cards', () =>
    samples(
      190,
      240,
      states(
        buildcardview,
        BuildCardComp,
        ...[1007, 1004, 1001, 1000, 1130, 1050, 1060].map((cardId): State<BuildCardComp> => {
          // The id serves as caption too. showOwnstatu stands before cardId so that it is already
          // off when the card is set; the 'not owned' sample leaves it out on purpose to show that
          // mark.
          return [String(cardId), { showOwnstatu: false, cardId }]
        }),
        ['not owned', { cardId: 1020 }],
        ['moving', { showOwnstatu: false, cardId: 91002 }],
        [
          'new, selected',
          { showOwnstatu: false, selectedable: true, cardId: 1002, isNew: true, selected: true, expiredTime: later() },
        ],
        ['used', { showOwnstatu: false, cardId: 1003, isUsed: true }],
        ['recommended', { showOwnstatu: false, cardId: 1006, isRecommend: true }],
        ['converted', { showOwnstatu: false, cardId: 1005, convertItem: { Id: 10017, Count: 20 } }],
        ['public', { templateId: 1 }],
        ['unknown', { showOwnstatu: false, cardId: 5 }],
      ),
    ),
  ),
  page('tiles/skins', () =>
    samples(
      190,
      290,
      states(
        heroSkin,
        HeroSkinComp,
        ...[1, 10001002, 10001001, 10002001, 10003001, 10004001, 10004101].map((skinId): State<HeroSkinComp> => {
          // The return type is written out because a bare array literal would be inferred as a
          // plain array and not as the caption and fields of a State.
          return [String(skinId), { skinId }]
        }),
        ['used, selected', { skinId: 10005001, skinIsUsing: true, selected: true }],
        ['had before', { skinId: 10006001 }, tile => tile.isNewGet(false)],
        ['new', { skinId: 10007001 }, tile => tile.setWarningType(WarningType.New, true)],
        ['unknown', { skinId: 77 }],
      ),
    ),
  ),
  page('tiles/public cards, heads, large cards', () =>
    samples(320, 430, [
      ...states(
        pubcardview,
        PubcardComp,
        ['heart', {}, card => card.setData(1, 1, 7)],
        ['spade', {}, card => card.setData(3, 3, 13)],
      ),
      ...states(
        userHead,
        UserHeadComp,
        ['head', { headId: 0, borderId: 0 }],
        ['hero', { heroId: 20, borderId: 100082 }],
      ),
      ...states(
        buildBigCard,
        BuildBigCardComp,
        ['large', { cardId: 1050 }],
        ['moving', { cardId: 91002 }],
        ['unknown', { cardId: 5 }],
      ),
    ]),
  ),
  page('tiles/items', () =>
    samples(
      170,
      200,
      states(
        item,
        ItemComp,
        ['gold', { enableName: true, item: record(100099, 123456) }],
        ['diamonds', { enableName: true, item: record(100088, 60) }],
        ['hero', { enableName: true, item: record(300001) }],
        ['rare hero', { enableName: true, item: record(300013) }],
        ['card', { enableName: true, item: record(200001) }],
        ['common card', { enableName: true, item: record(200008) }],
        ['skin', { enableName: true, item: record(400001) }],
        ['expires', { enableName: true, item: record(10061, 1, later()) }],
        ['buy more', { enableBuy: true, item: record(10014, 0) }],
        ['none', { item: record(10014, 0) }],
        ['rewarded', { ...some, isRewarded: true }],
        ['bought', { ...some, isBuyed: true }],
        ['locked', { ...some, isLock: true }],
        ['selected', { ...some, selected: true }],
        ['chance', { ...some, isProbalityReward: true }],
        ['owned', { ...some, isOwn: true }],
        ['bonus', { addDetailType: DT_ITEM_BONUS, ...some }],
        ['VIP bonus', { addDetailType: DT_VIP, ...some }],
        ['no frame', { enableBg: false, ...some }],
        ['unknown', { enableName: true, item: record(5) }],
      ),
    ),
  ),
]
