/*
 * Builds the tile of one player: his person block, a line for his state, and the buttons for gift,
 * watching, chat, removing and adding. The measures depend on whether the game runs on a phone,
 * where the tile is larger and the guild has its own line. SocialItem receives the parts that
 * change with the player, and the clicks are connected once it exists.
 */
import { GameCore } from '#core/GameCore'
import { label, layout, node, Sprite, sprite } from '#engine'
import { commonButton, roundButton } from '#ui/look/look'
import { apart, minThumbSize, rounded } from '#ui/look/phones'
import { AskButton } from './AskButton'
import { person, tileSize } from './person.pieces'
import { SocialItem } from './SocialItem'

export default () => {
  const size = tileSize()
  const ground = sprite('ground', size)
  const user = node('person', size, ground)
  const { isNative } = GameCore
  // The phone tile is 30 higher, 362 against 332, so the upper parts move up by 15 and the buttons
  // down by 15.
  const up = isNative ? 15 : 0
  const buttonY = -130 - up
  const social = person(user, {
    head: [0, 77 + up, 0.88],
    name: [0, -8 + up],
    // With a mouse it stands in the line of the state.
    guild: [0, isNative ? -96 : 0],
    title: [0, -42 + up],
    rank: [-size.w / 2 + 36, 130 + up],
    vip: [size.w / 2 - (isNative ? 48 : 40), 144 + up],
  })
  const light = sprite('light', { picture: 'friends/light', w: 14, h: 14 })
  const lbStatus = label('status', { size: 15, bold: true })
  // Without a phone the guild's label joins this row, which then spaces it after the state; on a
  // phone it keeps its place at -96.
  const state = layout('state', { gapX: 6, y: isNative ? -65 : -80 }, light, lbStatus, !isNative && social.lbGroupName)
  const w = rounded(52)
  // Gift and watch share one spot, and the wide add button covers that of chat. They can only be
  // shown in turn, by switching the nodes that SocialItem gets.
  const gift = roundButton('gift', 'present', { x: -apart(62, minThumbSize), y: buttonY, w })
  const watch = roundButton('watch', 'eye-of-horus', { x: -apart(62, minThumbSize), y: buttonY, w })
  const chat = roundButton('chat', 'chat-bubble', { y: buttonY, w })
  const remove = roundButton('delete', 'trash-can', { x: apart(62, minThumbSize), y: buttonY, w })
  const add = commonButton('add', { w: 150, h: rounded(50), y: buttonY })
  const addButton = add.node.add(AskButton, { button: add, words: '加好友' })
  const root = node('socialItem', size, user, state, gift, watch, chat, remove, add)
  const view = root.add(SocialItem, {
    ground,
    light,
    lbStatus,
    social,
    friendButtons: [chat.node, remove.node],
    watchButton: watch.node,
    giftButton: gift.node,
    addButton,
  })
  // Grey but still connected, so a tap can be answered with a message.
  gift.node.need(Sprite).grey = true
  gift.node.on('click', view.onClickGift, view)
  watch.node.on('click', view.onClickWatch, view)
  chat.node.on('click', view.onClickChat, view)
  add.node.on('click', view.onClickAddFriend, view)
  remove.node.on('click', view.onClickDelete, view)
  return root
}
