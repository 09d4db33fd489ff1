/*
 * Builds the mail page: type tabs, a list of mails and the opened letter beside it. The mails are
 * constants, and their texts are put into templates from words_ch. mailWindow() turns them into
 * rows through mailRow() and hands the first one to letter(). Which mail is open is not stored
 * anywhere: the row at index 0 is marked as selected and the letter takes mails[0], so the two
 * must change together.
 */
import { counter } from '#assets/prefabs/common/_counter'
import currencyBar from '#assets/prefabs/common/_currencyBar'
import { fullScreen, listView, page as place, section } from '#assets/prefabs/common/_frames'
import { color, commonButton, gold, rule } from '#assets/prefabs/common/_look'
import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { label, layout, type Node, node, richText, sprite } from '#engine'
import { ItemComp } from '#ui/tiles/ItemComp'
import { createItem } from '#ui/view/widgetFactories'
import { page } from '../../page'
import { signTab } from '../../parts'

/**
 * One mail as the list and the letter need it; times are finished texts and nothing is calculated
 * from them.
 */
interface Mail {
  subject: string
  time: string
  /**
   * Time until the mail expires, without the words around it, which come from the template.
   */
  left: string
  unread?: boolean
  /** Attachments: still there, or taken. */
  gift?: 'waiting' | 'taken'
}

/**
 * Shown in this order, with the first one open.
 */
const mails: Mail[] = [
  { subject: '群星之年段位奖励', time: '2026/12/22 10:00', left: '6天', gift: 'waiting' },
  { subject: '日冕庆典登场献礼', time: '2026/12/21 18:00', left: '5天', gift: 'waiting', unread: true },
  { subject: '新神孙悟空降临', time: '2026/12/21 10:00', left: '5天', unread: true },
  { subject: '停机维护补偿', time: '2026/12/20 09:30', left: '18小时', gift: 'taken' },
  { subject: '七日献礼已送达', time: '2026/12/19 12:00', left: '3天', gift: 'taken' },
  { subject: '守护文明对局环境', time: '2026/12/18 10:00', left: '2天' },
  { subject: '欢迎来到四域神牌', time: '2026/12/17 10:00', left: '1天', gift: 'taken' },
  { subject: '每周平衡调整', time: '2026/12/16 10:00', left: '20小时' },
]
/**
 * Pairs of item id and count for the opened letter; they are not tied to an entry of the mails.
 */
const attachments = [
  [300013, 1],
  [100088, 300],
  [10017, 20],
  [10039, 2],
  [100099, 5000],
] as const

/**
 * Shared by the row, its selection frame and the width of the list, so these fit each other.
 */
const rowSize = { w: 404, h: 96 }

/**
 * The line breaks are part of the text, so indenting these lines would show in the letter.
 */
const content = `冬狼归山，群星升起。上个赛季你以大师之姿走过四域，每一次摸牌、每一场险胜，诸神都记在心里。
赫尔墨斯连夜赶路，为你送来段位结算的奖励，请在信件过期之前收下。
愿群星照亮你的下一张牌。`

/**
 * A dot appears if a gift waits or the mail is unread, so an opened mail can still have one. In
 * the sample the first three rows get it: the first for its gift, the second for both reasons, the
 * third for being unread. A taken gift stays visible in grey.
 */
function mailRow({ subject, time, left, unread = false, gift }: Mail, i: number): Node {
  return sprite(
    'mail',
    { picture: unread ? 'popup/mail/bg_diban_01' : 'popup/mail/bg_diban_02', ...rowSize },
    i === 0 && sprite('selected', { picture: 'mail/selected', ...rowSize }),
    sprite('envelope', { picture: unread ? 'mail/sealed' : 'mail/opened', w: 74, h: 60, x: -152 }),
    label('subject', { text: subject, size: 20, bold: true, anchorX: 0, x: -104, y: 18 }),
    label('time', { text: time, size: 15, color: i ? 0xa3b2d8 : 0xf6e6c0, anchorX: 0, x: -104, y: -18 }),
    label('left', {
      text: StringUtils.Format(words_ch.mail_remaintime, left),
      size: 15,
      color: color.good,
      anchorX: 1,
      x: 184,
      y: -18,
    }),
    gift !== undefined &&
      sprite('gift', { picture: 'kit/glyph_present', w: 30, h: 30, x: 154, y: 16, grey: gift === 'taken' }),
    (gift === 'waiting' || unread) && sprite('new', { picture: 'kit/dot', x: 188, y: 34 }),
  ).node
}

/**
 * The mail's left is renamed to lifetime, because left is the edge of the text in here.
 */
function letter({ subject, time, left: lifetime }: Mail): Node {
  const left = -420
  // The item is scaled itself, while the slot around it keeps a fixed 96 by 96 for the layout to
  // count with.
  const items = attachments.map(([item_id, count]) => {
    const item = createItem()!
    item.need(ItemComp).item = { item_id, count }
    return node('slot', { w: 96, h: 96 }, Object.assign(item, { scale: 0.8 }))
  })
  // A layout rather than fixed places, since the width of the three texts depends on their
  // content.
  const facts = layout(
    'facts',
    { gapX: 28, anchorX: 0, x: left, y: 276 },
    label('sender', { text: words_ch.mail_sender + words_ch.mail_send_sys, size: 17, color: 0xb9c6e6 }),
    label('time', { text: time, size: 17, color: 0x93a3ca }),
    label('left', { text: StringUtils.Format(words_ch.mail_remaintime, lifetime), size: 17, color: color.good }),
  )
  // The rule is centred on its x, so with width 540 it runs from -450 to 90, a little beyond the
  // text on the left. The content is anchored at its top and wraps at 482, so a longer letter
  // grows down towards the tray.
  return sprite(
    'letter',
    { picture: 'mail/letter', w: 916, h: 770, x: 318, y: -40 },
    label('subject', {
      text: subject,
      font: 'serif',
      size: 38,
      bold: true,
      gradient: gold,
      outline: 2.5,
      anchorX: 0,
      x: left,
      y: 326,
    }),
    facts,
    rule('line', { w: 540, x: left + 240, y: 248 }),
    label('greeting', {
      text: StringUtils.Format(words_ch.mail_receiver, '观星者'),
      size: 22,
      bold: true,
      color: color.gold,
      anchorX: 0,
      x: left,
      y: 210,
    }),
    richText('content', {
      text: StringUtils.Format(words_ch.mail_content, content),
      size: 20,
      lineHeight: 37,
      maxWidth: 482,
      anchorX: 0,
      anchorY: 1,
      x: left,
      y: 180,
    }),
    sprite('tray', { picture: 'mail/tray', y: -293 }),
    layout('attachments', { gapX: 14, anchorX: 0, x: left, y: -291 }, ...items),
    commonButton('delete', { text: '删除', kind: 'second', w: 124, h: 66, x: 204, y: -291 }),
    commonButton('get', { text: '领取', w: 156, h: 66, x: 356, y: -291 }),
  ).node
}

function mailWindow(): Node {
  const stones = counter('stones', 'kit/round_sound-waves', {})
  stones.count.text = '6'
  // Eight rows of 96 with gaps of 10 need 838, more than the 640 of the list, so part of them lies
  // outside the view.
  const list = listView('mails', { w: rowSize.w, h: 640, x: -370, y: -28 }, { spacingy: 10 })
  mails.forEach((mail, i) => list.addItem(mailRow(mail, i)))
  // Comes after the loop, so that the content is measured with all rows in it.
  list.resizeContent()
  // The numbers are typed in and match the sample: eight mails, two of them unread. Adding a mail
  // means changing them here.
  const counts = `${words_ch.mailcount}8    ${words_ch.mailunReadCount}2`
  // place is the frame's page area, renamed on import because page already names the gallery's
  // function. The tabs hang from its top in steps of 72.
  return fullScreen(
    'mail',
    '邮件',
    signTab(words_ch.mailtype_0, 'envelope', { x: -686, y: place.top - 36 }, { chosen: true, dot: true }),
    signTab(words_ch.mailtype_1, 'person', { x: -686, y: place.top - 108 }),
    signTab(words_ch.mailtype_3, 'greek-temple', { x: -686, y: place.top - 180 }),
    signTab(words_ch.mailtype_2, 'quill-ink', { x: -686, y: place.top - 252 }),
    section('counts', counts, { x: -572, y: place.top - 26, w: 420 }),
    list,
    commonButton('deleteAll', { text: '全部删除', kind: 'second', w: 196, h: 60, x: -474, y: -392 }),
    commonButton('getAll', { text: '全部领取', kind: 'second', w: 196, h: 60, x: -266, y: -392 }),
    letter(mails[0]!),
    layout('counters', { gapX: 8, anchorX: 1, x: 784, y: 406 }, stones.root, currencyBar()),
  ).root
}

/**
 * The background is wider than the screen by 200 on both sides and comes first, so that the window
 * lies over it.
 */
export default [
  page('mail', () =>
    node('screen', { w: 1600, h: 900 }, sprite('bg', { picture: 'popup/bg_mail', w: 2000, h: 900 }), mailWindow()),
  ),
]
