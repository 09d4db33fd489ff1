// A stop where several things may happen: somebody tells what there is, and the player chooses a card.

import { ItemDataMgr } from '#common/ItemDataMgr'
import { type Kid, label, layout, type Node, node, opacity, sprite } from '#engine'
import { WSQZDataMgr } from '#features/adventure/data/WSQZDataMgr'
import { niches, portrait } from '#features/adventure/story/niche.pieces'
import { floor } from '#ui/look/frames'
import { color, commonButton, tileName } from '#ui/look/look'
import { page } from '../../page'
import { purse, stageOf } from './adventure'

/**
 * The optional ids are events of the stage; an id that is not among them marks no card.
 */
interface Choice {
  stage: number
  /** Under the pointer. */
  lit?: number
  /**
   * Lights and marks its own card, shades the others, and lets this event's words replace those of
   * the stage.
   */
  finished?: number
  /** Began, and waits for its end. */
  running?: number
}

/**
 * The light, the ground and the shade all take this size, so they stay in line when it changes.
 */
const card = { w: 330, h: 490 }
/**
 * The niche, the light and the speaker share this point, and the plate with the stage name takes
 * its x.
 */
const narrator = { x: -566, y: 128 }

/** What an event gives, on the sun of its card. */
function reward(eventId: number): Kid {
  const { ShowItem, ShowIconId } = WSQZDataMgr.getEventData(eventId)!
  // Only the first item is shown. An event without one falls back to its icon and to the frame of
  // quality 1.
  const item = ShowItem?.[0]
  const size = { w: 140, h: 140 }
  const quality = item ? ItemDataMgr.getItemDataById(item.Id)!.QualityType : 1
  // The count appears from 2 upwards; for a single item or none the child is false and nothing is
  // added.
  return node(
    'reward',
    { y: 78 },
    sprite('rewardImg', { picture: item ? `item/${item.Id}` : `wsqz/eventReward/${ShowIconId}`, ...size }),
    sprite('frame', { picture: `kit/quality_${quality}`, ...size }),
    !!item &&
      item.Count > 1 &&
      label('rewardCountLabel', {
        text: `x${item.Count}`,
        size: 24,
        bold: true,
        outline: 2.5,
        anchorX: 1,
        x: 60,
        y: -48,
      }),
  )
}

function cost(eventId: number): Kid {
  // Only the first requirement is shown, and an event without one has no cost chip at all.
  const price = WSQZDataMgr.getEventData(eventId)!.ItemReq?.[0]
  if (!price) return null
  return sprite(
    'cost',
    { picture: 'kit/chip', w: 150, h: 42, y: -200 },
    layout(
      'price',
      { gapX: 8 },
      sprite('icon', { picture: 'kit/round_brain', w: 34, h: 34 }),
      label('name', { text: ItemDataMgr.getItemDataById(price.Id)!.Name, size: 18, color: color.text }),
      label('count', { text: `-${price.Count}`, size: 21, bold: true, color: color.gold }),
    ),
  )
}

function eventCard(eventId: number, { lit, finished, running }: Choice): Node {
  const { Title = '', Desc = '', EventType } = WSQZDataMgr.getEventData(eventId)!
  // A running event alone is not lit; it is told by its status chip, which takes the place of the
  // cost.
  const isLit = eventId === lit || eventId === finished
  // The light is 32 larger than the card and comes before the ground, so only a rim of 16 shows on
  // each side. The mark and the shade come last to cover the content. With 1161 finished, that
  // card is raised by 14 and marked, and every other card is shaded.
  return node(
    Title,
    { ...card, y: isLit ? 14 : 0 },
    isLit && sprite('light', { picture: 'shop/selected', w: card.w + 32, h: card.h + 32 }),
    sprite('ground', { picture: `adventure/event/card_${EventType}`, ...card }),
    reward(eventId),
    Object.assign(tileName('titleLabel', { w: 290, size: 34, y: -90 }), { text: Title }),
    label('descLabel', { text: Desc, size: 21, lineHeight: 30, maxWidth: 270, color: color.ice, y: -152 }),
    eventId === running
      ? sprite(
          'status',
          { picture: 'kit/chip_ready', w: 170, h: 42, y: -200 },
          label('statuLabel', { text: '事件进行中', size: 21, bold: true, outline: 2 }),
        )
      : cost(eventId),
    eventId === finished && sprite('statuNode', { picture: 'adventure/wsqz/bg_wancheng', w: 190, h: 90, y: 78 }),
    !!finished && eventId !== finished && sprite('disableNode', { picture: 'adventure/event/shade', ...card }),
  )
}

function explore(choice: Choice): Node {
  // A stage without events gives an empty row of cards, not an error.
  const { Name = '', DialogId, DialogContent, Events = [] } = stageOf(choice.stage)
  // Without a finished event, id 0 is looked up and expected to find nothing, so the stage speaks.
  // The stage also speaks when the finished event has no words.
  const line = WSQZDataMgr.getEventData(choice.finished ?? 0)?.DialogContent ?? DialogContent
  // The narrator's place is spread after the portrait, so its x and y win.
  const speaker = sprite('dialogImg', { picture: `hero_big/${DialogId}`, ...portrait, ...narrator })
  return node(
    'screen',
    { w: 1600, h: 900 },
    sprite('land', { picture: 'wsqz/landmap_bg_1', color: 0x6a74ba, w: 2300, h: 1035, x: 87, scaleX: -1 }),
    sprite('light', { picture: 'adventure/story/light', ...narrator }),
    niches('narrator', [narrator], speaker).root,
    sprite('clouds', { picture: 'adventure/story/clouds', y: -258 }),
    floor(180),
    sprite(
      'plate',
      { picture: 'kit/title', w: 320, h: 62, x: narrator.x, y: -272 },
      Object.assign(tileName('stageName', { w: 280, size: 32 }), { text: Name }),
    ),
    opacity(
      'itemContainer',
      {},
      layout('cards', { gapX: 26, x: 248, y: 84 }, ...Events.map(id => eventCard(id, choice))),
    ),
    label('contentLabel', {
      text: line ?? '',
      size: 32,
      lineHeight: 50,
      maxWidth: 1150,
      color: color.text,
      anchorX: 0,
      x: -718,
      y: -374,
    }),
    commonButton('leave', { text: '离开', kind: 'second', w: 216, h: 68, size: 28, x: 668, y: -368 }),
    purse(),
  )
}

/**
 * The same stage in three states. The event ids need rows in the event data, because the cards
 * read them without a check.
 */
export default [
  page('event_explore', () => explore({ stage: 116, lit: 1162 })),
  page('event_explore_running', () => explore({ stage: 116, running: 1162 })),
  page('event_explore_done', () => explore({ stage: 116, finished: 1161 })),
]
