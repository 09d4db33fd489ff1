import { label, layout, node, Opacity, Skeleton, sprite } from '#engine'
import { color, commonButton } from '#ui/look/look'
import { rounded, vipSign } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { UserSimpleInfoView } from './UserSimpleInfoView'

/** In the shape of the moving grounds */
const size = { w: 720, h: 361 }
const groundWidth = 954

function ladder(name: string, text: string, x: number) {
  const icon = sprite('icon', { w: 84, h: 84 })
  const rank = sprite('rank', { w: 110, h: 37, y: -58 })
  const title = label('mode', { text, size: 15, color: color.label, y: 56 })
  return { icon, rank, root: node(name, { x, y: 4 }, title, icon, rank) }
}

function count(name: string, text: string, x: number) {
  const value = label('value', { size: 24, bold: true, y: 14 })
  return {
    value,
    root: node(name, { x, y: -48 }, value, label('text', { text, size: 15, color: color.label, y: -14 })),
  }
}

export default () => {
  const bg = sprite('ground', size).node
  const vipBg = node('moving', { scale: size.w / groundWidth })
  vipBg.add(Skeleton)
  const head = Object.assign(userHead(), { x: -276, y: 84, scale: 0.9 })
  const levelLabel = label('text', { size: 16, bold: true })
  const level = sprite('level', { picture: 'kit/chip', w: 50, h: 26, x: -276, y: 26 }, levelLabel)
  const userNameLabel = label('name', { size: 26, bold: true, outline: 2 })
  const vip = vipSign({ w: 64, h: 25 })
  const statuLabel = label('status', { size: 17, bold: true, anchorX: 1, x: 326, y: 138 })
  const titleSp = sprite('title', { w: 165, h: 45, x: -106, y: 84 })
  const one = ladder('ladder1', '单人天梯', 100)
  const two = ladder('ladder2', '双人天梯', 250)
  const heroes = count('heroes', '神灵', -276)
  const skins = count('skins', '皮肤', -176)
  const cards = count('cards', '构筑卡', -76)
  const small = { kind: 'second', w: 104, h: rounded(46) } as const
  const details = commonButton('details', { ...small, text: '资料' })
  const add = commonButton('add', { ...small, kind: 'primary', text: '加好友' })
  const remove = commonButton('delete', { ...small, text: '删好友' })
  const chat = commonButton('chat', { ...small, text: '私聊' })
  const block = commonButton('block', { ...small, text: '拉黑' })
  const report = commonButton('report', { ...small, text: '举报' })
  const kick = commonButton('kick', { ...small, kind: 'danger', text: '移出' })
  const social = layout('social', { gapX: 8 }, add, remove, chat, block, report, kick).node
  const body = node(
    'card',
    { ...size, x: size.w / 2, y: -size.h / 2 },
    bg,
    vipBg,
    head,
    level,
    layout('nameRow', { gapX: 10, anchorX: 0, x: -190, y: 138 }, userNameLabel, vip),
    statuLabel,
    titleSp,
    one.root,
    two.root,
    heroes.root,
    skins.root,
    cards.root,
    layout('buttons', { gapX: 8, y: -136 }, details, social),
  )
  const root = node('userSimpleInfoView', { ...size, anchorX: 0, anchorY: 1 }, body)
  root.add(Opacity)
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
    icon_chat: chat.node,
    btnAdd: add.node,
    btnDelete: remove.node,
    btnKick: kick.node,
    btnUserInfo: details.node,
    vipLv: vip.add(RuntimeImg),
    bg: bg.add(RuntimeImg),
    vipBg: vipBg.add(RuntimeSpine),
  })
  add.node.on('click', view.onClickAddFriend, view)
  remove.node.on('click', view.onClickDeleteFriend, view)
  chat.node.on('click', view.onClickChat, view)
  block.node.on('click', view.onClickBlackAdd, view)
  report.node.on('click', view.onClickReport, view)
  kick.node.on('click', view.onKickUser, view)
  details.node.on('click', view.showUserInfo, view)
  return root
}
