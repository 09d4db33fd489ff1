// The loot of a run: what every zone holds back until its last guard has fallen, and the chests behind them all.

import { ItemDataMgr } from '#common/ItemDataMgr'
import type { OuterGodsExpelZoneConfRow } from '#common/tables'
import { type Kid, label, layout, type Node, node, sprite } from '#engine'
import { WSQZDataMgr } from '#features/adventure/data/WSQZDataMgr'
import { color, panel } from '#ui/look/look'
import { ItemComp } from '#ui/tiles/ItemComp'
import { page } from '../../page'
import { itemSlot } from '../../parts'
import { stageOf } from './adventure'
import { exitOf, finished, mapId, mapInfo } from './map_info'

/**
 * The shape in which the tables write a reward. itemSlot wants item_id and count instead, hence
 * the renaming wherever a slot is made.
 */
interface Reward {
  Id: number
  Count: number
}

/** A chest shows what it may hold. */
const opened = ({ Id, Count }: Reward): Reward[] => ItemDataMgr.getItemDataById(Id)?.ShowItems ?? [{ Id, Count }]
/**
 * Follows zone, exit stage, first event and finish reward. A missing FinishReward gives an empty
 * list, but the exit, its first event and that event's data must exist.
 */
const lootOf = (zone: number) => WSQZDataMgr.getEventData(stageOf(exitOf(zone)).Events![0]!)!.FinishReward ?? []

function lootRow({ ZoneId, Name }: OuterGodsExpelZoneConfRow): Node {
  // A zone that is still running counts as locked here, for its loot waits on the exit.
  const isLocked = !finished.includes(exitOf(ZoneId))
  // Chests are replaced by their contents: one chest with three ShowItems becomes three slots,
  // with the counts from ShowItems and not the chest's own. Items without that list pass through
  // unchanged.
  const slots = lootOf(ZoneId)
    .flatMap(opened)
    .map(({ Id, Count }) => {
      const slot = itemSlot({ item_id: Id, count: Count }, 96)
      // The tile gets its locked state and the slot a separate padlock, added after the tile. As
      // in the bag, the ItemComp is expected on the slot's first child.
      slot.children[0]!.need(ItemComp).isLock = isLocked
      if (isLocked) slot.addChild(sprite('lock', { picture: 'popup/table/lock', w: 40, h: 40 }).node)
      return slot
    })
  // The row spans -470 to 470 around its middle. The name grows rightwards from -440 and the slots
  // leftwards from 452, so more loot eats into the space between them.
  return sprite(
    Name,
    { picture: isLocked ? 'kit/row' : 'kit/row_ready', w: 940, h: 128 },
    layout(
      'mapName',
      { gapX: 14, anchorX: 0, x: -440 },
      label('name', { text: Name, font: 'serif', bold: true, size: 26, color: isLocked ? color.label : color.gold }),
      !isLocked && sprite('done', { picture: 'kit/done', w: 40, h: 40 }),
    ),
    layout('layout', { gapX: 14, anchorX: 1, x: 452 }, ...slots),
  ).node
}

function loot(): Kid {
  const zones = WSQZDataMgr.getZonesByMap(mapId)!
  // Joins the reward for the whole map with the loot of its zones, finished or not. Equal chests
  // are not merged, so two zones with the same chest show it twice.
  const all = [...WSQZDataMgr.getMapData(mapId)!.PassReward!, ...zones.flatMap(({ ZoneId }) => lootOf(ZoneId))]
  // Keeps the entries that have ShowItems and leaves them closed, unlike the rows above. An id
  // must be known to the item table here, whereas opened lets an unknown one through.
  const chests = all.filter(({ Id }) => ItemDataMgr.getItemDataById(Id)!.ShowItems)
  // Shared by the rows and the panel. At a width of 940 they reach from -164 to 776, clear of the
  // map picture, which ends at -216.
  const x = 306
  return node(
    'mapBossRewardNode',
    {},
    sprite('light', { picture: 'adventure/story/light', w: 760, h: 760, x: -486, y: -30 }),
    sprite('mapRuntimeImg', { picture: `wsqz/landMap/map_bg_${mapId}`, w: 540, h: 630, x: -486, y: -56 }),
    sprite('clouds', { picture: 'adventure/story/clouds', y: -424 }),
    layout('mapBossInfoCtrl', { dir: 'column', gapY: 12, x, y: 148 }, ...zones.map(lootRow)),
    panel(
      'finshItem',
      { w: 940, h: 270, x, y: -234 },
      sprite('rays', { picture: 'adventure/mapInfo/hoard' }),
      layout(
        'layout',
        { gapX: 26, y: 4 },
        ...chests.map(({ Id, Count }) => itemSlot({ item_id: Id, count: Count }, 132)),
      ),
      sprite(
        'title',
        { picture: 'kit/ribbon', w: 460, h: 68, y: 126 },
        label('text', {
          text: '全部通关奖励',
          font: 'serif',
          bold: true,
          size: 28,
          color: color.gold,
          outline: 2,
          y: 4,
        }),
      ),
      label('hint', {
        text: '全部通关或者放弃冒险后，可获得以上战利品',
        size: 19,
        color: color.ice,
        outline: 2,
        y: -102,
      }),
    ),
  )
}

export default [page('map_info_loot', () => mapInfo(2, loot()))]
