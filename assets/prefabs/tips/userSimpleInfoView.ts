/*
 * Builds a user's info card: head, name and title at the top, counts and two ladder ranks in the
 * middle, and a row of social buttons at the bottom. Two small helpers return a node for the tree
 * together with the sprites or the label that the view needs. The parts are made first, then the
 * tree, then the view, and the clicks come last because their handlers belong to the view.
 */
import { label, layout, node, Opacity, Skeleton, sprite } from '#engine'
import { UserSimpleInfoView } from '#features/social/card/UserSimpleInfoView'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { UserHeadComp } from '#ui/tiles/UserHeadComp'
import { color, commonButton } from '../common/_look'
import userHead from '../common/userHead'

const size = { w: 620, h: 400 }

/**
 * Stacks caption, icon and rank name in one column. Both sprites have no picture here and are
 * returned beside the root so that the view can be given them.
 */
function ladder(name: string, text: string, x: number) {
  const icon = sprite('icon', { w: 84, h: 84, y: 8 })
  const rank = sprite('rank', { w: 110, h: 37, y: -48 })
  const title = label('mode', { text, size: 15, color: color.label, y: 62 })
  return { icon, rank, root: node(name, { x, y: -6 }, title, icon, rank) }
}

/**
 * Sets the value above its caption at a fixed height, so the three counts differ only in x; the
 * callers place them 94 apart.
 */
function count(name: string, text: string, x: number) {
  const value = label('value', { size: 24, bold: true, y: 12 })
  return {
    value,
    root: node(name, { x, y: -92 }, value, label('text', { text, size: 15, color: color.label, y: -14 })),
  }
}

export default () => {
  const bg = sprite('ground', size).node
  // Gets its Skeleton here and its RuntimeSpine only when the view is made, which keeps the
  // Skeleton first.
  const vipBg = node('moving', size)
  vipBg.add(Skeleton)
  // The head comes as a finished node, so it is placed by assigning to it; Object.assign returns
  // that same node.
  const head = Object.assign(userHead(), { x: -224, y: 116 })
  const levelLabel = label('level', { size: 16, bold: true, outline: 2, x: -224, y: 56 })
  const userNameLabel = label('name', { size: 26, bold: true, outline: 2 })
  const vip = sprite('vip', { w: 64, h: 25 }).node
  const statuLabel = label('status', { size: 17, bold: true, x: 250, y: 146 })
  const titleSp = sprite('title', { w: 165, h: 45, x: -66, y: 96 })
  const one = ladder('ladder1', '单人排位', 66)
  const two = ladder('ladder2', '双人排位', 206)
  const heroes = count('heroes', '神灵', -216)
  const skins = count('skins', '皮肤', -122)
  const cards = count('cards', '构筑卡', -28)
  // Later keys win when this is spread: `add` becomes primary and `kick` becomes danger, while the
  // others keep `second`.
  const small = { kind: 'second', w: 104, h: 46 } as const
  const add = commonButton('add', { ...small, kind: 'primary', text: '加好友' })
  const remove = commonButton('delete', { ...small, text: '删好友' })
  const chat = commonButton('chat', { ...small, text: '私聊' })
  const block = commonButton('block', { ...small, text: '拉黑' })
  const report = commonButton('report', { ...small, text: '举报' })
  const kick = commonButton('kick', { ...small, kind: 'danger', text: '移出' })
  const details = commonButton('details', { ...small, text: '资料', x: -122, y: -20 })
  // These buttons have no x because the layout spaces them; `details` stays outside the row and so
  // carries its own position.
  const social = layout('social', { gapX: 8, y: -158 }, add, remove, chat, block, report, kick).node
  // The root is anchored at its upper left corner, so the body moves by half the size, to 310 and
  // -200. It then fills the root while its parts still count from its middle.
  const body = node(
    'card',
    { ...size, x: size.w / 2, y: -size.h / 2 },
    bg,
    vipBg,
    head,
    levelLabel,
    layout('nameRow', { gapX: 10, anchorX: 0, x: -150, y: 146 }, userNameLabel, vip),
    statuLabel,
    titleSp,
    one.root,
    two.root,
    heroes.root,
    skins.root,
    cards.root,
    details,
    social,
  )
  const root = node('userSimpleInfoView', { ...size, anchorX: 0, anchorY: 1 }, body)
  root.add(Opacity)
  // `need` takes a component that must already be on the head, whereas the RuntimeImg and
  // RuntimeSpine are added to their nodes right here.
  const view = root.add(UserSimpleInfoView, {
    userHead: head.need(UserHeadComp),
    userNameLabel,
    titleSp,
    levelLabel,
    statuLabel,
    ladder1Sp: one.icon,
    ladder1NameIcon: one.rank,
    ladder2Sp: two.icon,
    ladder2NameIcon: two.rank,
    heroCountLabel: heroes.value,
    skinCountLabel: skins.value,
    cardCountLabel: cards.value,
    btnSocial: social,
    btnChat: chat.node,
    btnAdd: add.node,
    btnDelete: remove.node,
    btnKick: kick.node,
    btnUserInfo: details.node,
    vipLv: vip.add(RuntimeImg),
    bg: bg.add(RuntimeImg),
    vipBg: vipBg.add(RuntimeSpine),
  })
  // Each handler is bound with the view as its target, so `this` inside it is the view.
  add.node.on('click', view.onClickAddFriend, view)
  remove.node.on('click', view.onClickDeleteFriend, view)
  chat.node.on('click', view.onClickChat, view)
  block.node.on('click', view.onClickBlackAdd, view)
  report.node.on('click', view.onClickReport, view)
  kick.node.on('click', view.onKickUser, view)
  details.node.on('click', view.showUserInfo, view)
  return root
}
