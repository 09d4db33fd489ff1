/*
 * Builds the node tree of the first-payment window and hands its parts to ActFirstChargeWin. The
 * name of the god is looked up in the tables while the tree is built, and it serves twice: as part
 * of a picture's path and as the text of the promise. A click on the button goes straight to the
 * window's gotoReCharge.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { label, node, Opacity, sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { giftCard } from '#features/quest/pieces/giftCard.pieces'
import { gameconf } from '#schema/messages'
import { behind, framed, fullScreen } from '#ui/look/frames'
import { across } from '#ui/look/higher'
import { backdrop, color, commonButton, ribbon } from '#ui/look/look'
import { ActFirstChargeItem } from './ActFirstChargeItem'
import { ActFirstChargeWin } from './ActFirstChargeWin'

const days = 3

/** The god who comes with the first payment. */
function firstGod(): string {
  // Goes from the first quest of this type to its first reward and on to the name of that item. A
  // gap on the way becomes id 0 or undefined, so the lookup does not throw for a missing row.
  const [first = 0] = QuestDataMgr.getQuestIdsByType(gameconf.QuestType.QTFirstRecharge) ?? []
  return ItemDataMgr.getItemDataById(QuestDataMgr.getQuestData(first)?.Reward?.[0]?.Id ?? 0)?.Name ?? ''
}

/**
 * Centres three cards around x 0: i of 0, 1 and 2 gives -452, 0 and 452. Another number of days
 * needs another offset than 1.
 */
function dayCard(_: unknown, i: number) {
  const card = giftCard(`day${i + 1}`, { x: (i - 1) * 452, y: -192 }, ActFirstChargeItem)
  Object.assign(card.layoutItem, { cards: 'keep', size: 0.8 })
  // The window runs fadeIn on this node when it opens.
  card.node.add(Opacity)
  return card
}

export default () => {
  const god = firstGod()
  const promise = ribbon('promise', { w: 640, y: -14 })
  const effNode = node('effect', { y: 118 })
  const wings = sprite('wings', { picture: 'firstCharge/wings', y: 118 }).node
  // The side is -1 or 1: its sign mirrors the picture and also moves it to x -540 or 540.
  const hoard = (side: number) =>
    sprite('hoard', {
      picture: 'recruit/hoard',
      color: 0xe8ccb4,
      scaleX: side * 0.74,
      scaleY: 0.74,
      x: side * 540,
      y: -364,
    })
  const stage = node(
    'stage',
    { w: 1500, h: 600 },
    wings,
    effNode,
    sprite('god', { picture: `god/${god}`, w: 600, h: 800, scale: 0.92, y: 66 }),
    across(sprite('clouds', { picture: 'firstCharge/clouds', y: -240 })),
    hoard(-1),
    hoard(1),
  )
  const firstChargeItem = Array.from({ length: days }, dayCard)
  const btnCharge = commonButton('charge', { w: 360, h: 84, size: 34, y: -378 })
  // Has the same y as the button, because the window shows only one of them at a time.
  const actLabel = label('later', { size: 26, bold: true, outline: 2.5, color: color.gold, y: -378 })
  const frame = fullScreen(
    'actFirstChargeWin',
    '首充好礼',
    stage,
    promise.root,
    ...firstChargeItem,
    btnCharge,
    actLabel,
  )
  behind(frame, backdrop('ground', 'popup/bg_firstCharge'))
  const parts = { btnCharge, firstChargeItem, effNode, god, promise: promise.words, wings: [wings], actLabel }
  const root = framed(frame, ActFirstChargeWin, parts)
  btnCharge.node.on('click', () => root.need(ActFirstChargeWin).gotoReCharge())
  return root
}
