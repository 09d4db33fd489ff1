/*
 * Builds the node tree of the player card and hands its changeable parts to UserSimpleInfoView.
 * Four helpers each make one region and return its nodes together with the parts the view fills or
 * hides. The default export puts the regions over two grounds, adds the view with the merged
 * parts, and only then ties the buttons to the view's methods.
 */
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
/**
 * Width of the moving ground before scaling: 720 / 954 shrinks it to about 0.755, so it spans the
 * card.
 */
const groundWidth = 954

/**
 * The icon and rank sprites get no picture here; they are returned beside the root so that the
 * view can set them for each player.
 */
function ladder(name: string, text: string, x: number) {
  const icon = sprite('icon', { w: 84, h: 84 })
  const rank = sprite('rank', { w: 110, h: 37, y: -58 })
  const title = label('mode', { text, size: 15, color: color.label, y: 56 })
  return { icon, rank, root: node(name, { x, y: 4 }, title, icon, rank) }
}

/**
 * The number starts empty and stands 14 above the middle, its caption 14 below.
 */
function count(name: string, text: string, x: number) {
  const value = label('value', { size: 24, bold: true, y: 14 })
  return {
    value,
    root: node(name, { x, y: -48 }, value, label('text', { text, size: 15, color: color.label, y: -14 })),
  }
}

/** Who he is, and whether he plays. */
function identity() {
  // Positions count from the middle of the card: its left edge is at -360, so -276 puts the middle
  // of the head 84 inside it.
  const head = Object.assign(userHead(), { x: -276, y: 84, scale: 0.9 })
  const levelLabel = label('text', { size: 16, bold: true })
  const level = sprite('level', { picture: 'kit/chip', w: 50, h: 26, x: -276, y: 26 }, levelLabel)
  const userNameLabel = label('name', { size: 26, bold: true, outline: 2 })
  const vip = vipSign({ w: 64, h: 25 })
  // Anchored at its left end, so a longer name pushes the VIP sign to the right and leaves the
  // start of the row in place.
  const nameRow = layout('nameRow', { gapX: 10, anchorX: 0, x: -190, y: 138 }, userNameLabel, vip)
  // Anchored at its right end, 34 inside the card's edge at 360, so longer words grow towards the
  // middle.
  const statuLabel = label('status', { size: 17, bold: true, anchorX: 1, x: 326, y: 138 })
  const titleSp = sprite('title', { w: 165, h: 45, x: -106, y: 84 })
  return {
    kids: [head, level, nameRow, statuLabel, titleSp],
    parts: {
      userHead: head.need(UserHeadComp),
      levelLabel,
      userNameLabel,
      vipLv: vip.add(RuntimeImg),
      statuLabel,
      titleSp,
    },
  }
}

/** His ranks. */
function ladders() {
  const one = ladder('ladder1', '单人天梯', 100)
  const two = ladder('ladder2', '双人天梯', 250)
  const parts = { ladder1Sp: one.icon, ladder1NameIcon: one.rank, ladder2Sp: two.icon, ladder2NameIcon: two.rank }
  return { kids: [one.root, two.root], parts }
}

/** What he has collected. */
function collection() {
  const heroes = count('heroes', '神灵', -276)
  const skins = count('skins', '皮肤', -176)
  const cards = count('cards', '构筑卡', -76)
  const parts = { heroCountLabel: heroes.value, skinCountLabel: skins.value, cardCountLabel: cards.value }
  return { kids: [heroes.root, skins.root, cards.root], parts }
}

/** What one can do about him; the view hides what does not apply. */
function buttons() {
  // Shared defaults; a kind written after the spread replaces 'second', so the order inside these
  // objects matters.
  const small = { kind: 'second', w: 104, h: rounded(46) } as const
  const details = commonButton('details', { ...small, text: '资料' }).node
  const add = commonButton('add', { ...small, kind: 'primary', text: '加好友' }).node
  const remove = commonButton('delete', { ...small, text: '删好友' }).node
  const chat = commonButton('chat', { ...small, text: '私聊' }).node
  const block = commonButton('block', { ...small, text: '拉黑' }).node
  const report = commonButton('report', { ...small, text: '举报' }).node
  const kick = commonButton('kick', { ...small, kind: 'danger', text: '移出' }).node
  // A layout of its own inside the row, which lets the view treat these buttons as one group
  // through btnSocial.
  const social = layout('social', { gapX: 8 }, add, remove, chat, block, report, kick).node
  const root = layout('buttons', { gapX: 8, y: -136 }, details, social)
  const parts = {
    btnSocial: social,
    icon_chat: chat,
    btnAdd: add,
    btnDelete: remove,
    btnKick: kick,
    btnUserInfo: details,
  }
  // Block and report stay out of the parts: they are needed here only to attach their clicks.
  return { root, block, report, parts }
}

export default () => {
  const bg = sprite('ground', size).node
  const vipBg = node('moving', { scale: size.w / groundWidth })
  vipBg.add(Skeleton)
  const who = identity()
  const ranks = ladders()
  const owned = collection()
  const row = buttons()
  // The root is anchored at its top left corner and the body at its middle, so the body moves by
  // half its size, 360 right and 180.5 down, to cover the root exactly.
  const place = { ...size, x: size.w / 2, y: -size.h / 2 }
  const body = node('card', place, bg, vipBg, ...who.kids, ...ranks.kids, ...owned.kids, row.root)
  const root = node('userSimpleInfoView', { ...size, anchorX: 0, anchorY: 1 }, body)
  root.add(Opacity)
  // The keys of the parts must match the view's fields; if two groups used the same key, the later
  // one would win.
  const view = root.add(UserSimpleInfoView, {
    bg: bg.add(RuntimeImg),
    vipBg: vipBg.add(RuntimeSpine),
    ...who.parts,
    ...ranks.parts,
    ...owned.parts,
    ...row.parts,
  })
  // The view is passed as the last argument so that its methods run with the view as their this.
  view.btnAdd.on('click', view.onClickAddFriend, view)
  view.btnDelete.on('click', view.onClickDeleteFriend, view)
  view.icon_chat.on('click', view.onClickChat, view)
  row.block.on('click', view.onClickBlackAdd, view)
  row.report.on('click', view.onClickReport, view)
  view.btnKick.on('click', view.onKickUser, view)
  view.btnUserInfo.on('click', view.showUserInfo, view)
  return root
}
