import { label, layout, node, Sprite, sprite } from '#engine'
import { apart, commonButton, minThumbSize, roundButton, rounded } from '#ui/look/look'
import { AskButton } from './AskButton'
import { person, tileSize } from './person.pieces'
import { SocialItem } from './SocialItem'

export default () => {
  const size = tileSize()
  const ground = sprite('ground', size)
  const user = node('person', size, ground)
  const social = person(user, {
    head: [0, 77, 0.88],
    name: [0, -8],
    guild: [0, 0],
    title: [0, -42],
    rank: [-70, 130],
    vip: [66, 144],
  })
  const light = sprite('light', { picture: 'friends/light', w: 14, h: 14 })
  const lbStatus = label('status', { size: 15, bold: true })
  const state = layout('state', { gapX: 6, y: -80 }, light, lbStatus, social.lbGroupName)
  const w = rounded(52)
  const gift = roundButton('gift', 'present', { x: -apart(62, minThumbSize), y: -130, w })
  const watch = roundButton('watch', 'eye-of-horus', { x: -apart(62, minThumbSize), y: -130, w })
  const chat = roundButton('chat', 'chat-bubble', { y: -130, w })
  const remove = roundButton('delete', 'trash-can', { x: apart(62, minThumbSize), y: -130, w })
  const add = commonButton('add', { w: 150, h: rounded(50), y: -130 })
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
  gift.node.need(Sprite).grey = true
  gift.node.on('click', view.onClickGift, view)
  watch.node.on('click', view.onClickWatch, view)
  chat.node.on('click', view.onClickChat, view)
  add.node.on('click', view.onClickAddFriend, view)
  remove.node.on('click', view.onClickDelete, view)
  return root
}
