/*
 * Lays out one gallery page of the friends window from sample data. Each friend tuple turns into a
 * card in a scrolling list, and its state key selects the card picture, the colour of the light
 * and whether the card is greyed. Tabs, friend requests and the block list button stand to the
 * left, with the count, the legend and the search field around the list. The numbers in the count
 * and the legend are typed in, not derived from the tuples.
 */
import { fullScreen, listView, page as place, section } from '#assets/prefabs/common/_frames'
import { inputField } from '#assets/prefabs/common/_inputField'
import { color, commonButton, roundButton } from '#assets/prefabs/common/_look'
import { GameStyles } from '#common/GameStyles'
import { words_ch } from '#common/words_ch'
import { Button, hex, label, layout, type Node, node, Sprite, sprite } from '#engine'
import { page } from '../../page'
import { head, signTab } from '../../parts'

/**
 * The keys do more than find text and colour: friendCard builds the picture name `friends/card_`
 * from them, so a new state needs a picture as well.
 */
const states = {
  free: { text: words_ch.user_statu_1, color: hex(GameStyles.hex_user_statu_1) },
  playing: { text: words_ch.user_statu_3, color: hex(GameStyles.hex_user_statu_3) },
  offline: { text: words_ch.user_statu_0, color: 0x8694b6 },
}

/**
 * friendCard unpacks this by position, so a field moved or inserted here must move there and in
 * all rows of friends.
 */
type Friend = [
  name: string,
  gender: 1 | 2,
  level: number,
  vip: number,
  /** Items of the head and of its ring. */
  head: number,
  border: number,
  title: number,
  league: number,
  guild: string,
  state: keyof typeof states,
  /** Since when he is away. */
  away?: string,
]

/**
 * Nothing sorts these, so the cards appear in this order. There are 4 free, 3 playing and 11
 * offline, which is what the legend and the total of 18 say; change them together.
 */
const friends: Friend[] = [
  ['云中君', 1, 60, 10, 900062, 100081, 90007, 6, '九霄云阙', 'free'],
  ['月下听潮', 2, 47, 6, 900003, 100079, 90003, 5, '九霄云阙', 'free'],
  ['赫尔墨斯的信使', 1, 32, 3, 900001, 100080, 90002, 3, '晨星', 'free'],
  ['北境白狼', 1, 51, 7, 900026, 100077, 90004, 4, '英灵殿', 'free'],
  ['尼罗河畔', 2, 44, 5, 900028, 100082, 90006, 4, '金沙', 'playing'],
  ['三太子', 1, 39, 4, 900057, 100078, 90002, 3, '九霄云阙', 'playing'],
  ['雷霆之锤', 1, 55, 8, 900013, 100081, 90005, 6, '英灵殿', 'playing'],
  ['橄榄枝', 2, 28, 1, 900004, 100080, 90001, 2, '晨星', 'offline', '12分钟前'],
  ['守墓人', 1, 41, 0, 900012, 100077, 90003, 4, '金沙', 'offline', '3小时前'],
  ['醉卧桃林', 1, 36, 2, 900019, 100078, 90002, 3, '九霄云阙', 'offline', '1天前'],
  ['深海来客', 1, 33, 2, 900005, 100079, 90001, 2, '晨星', 'offline', '2天前'],
  ['荒野猎手', 1, 29, 1, 900021, 100077, 90001, 2, '英灵殿', 'offline', '5天前'],
  ['白鹿', 2, 27, 0, 900027, 100078, 90001, 1, '金沙', 'offline', '6天前'],
  ['铁匠之子', 1, 26, 1, 900039, 100079, 90001, 2, '晨星', 'offline', '7天前'],
  ['落日弓', 1, 25, 0, 900017, 100080, 90001, 1, '英灵殿', 'offline', '8天前'],
  ['青丘', 2, 24, 0, 900033, 100081, 90001, 1, '九霄云阙', 'offline', '9天前'],
  ['渡鸦', 1, 22, 0, 900014, 100082, 90001, 1, '金沙', 'offline', '12天前'],
  ['夜航船', 1, 30, 1, 900022, 100080, 90001, 2, '晨星', 'offline', '5天前'],
]

function friendCard([name, gender, level, vip, headId, border, title, league, guild, state, away]: Friend): Node {
  const grey = state === 'offline'
  // Used for the name of a friend who is online; an offline name takes the grey colour instead.
  const tint = hex(gender === 2 ? GameStyles.hex_text_gender_2 : GameStyles.hex_text_gender_1)
  const face = head(headId, border, { y: 77, scale: 0.88 })
  // The other pictures get grey as a property when they are made, but the head arrives finished,
  // so it is set on its parts afterwards. This reaches direct children and expects a Sprite on
  // each.
  for (const part of face.children) part.need(Sprite).grey = grey
  // The time away replaces the word for the state when there is one: an offline friend with
  // '12分钟前' shows that, and without it would show the offline text.
  const status = layout(
    'status',
    { gapX: 6, y: -87 },
    sprite('light', { picture: 'friends/light', color: states[state].color }),
    label('state', { text: away ?? states[state].text, size: 15, bold: true, color: states[state].color }),
    label('guild', { text: guild, size: 15, color: color.label }),
  )
  return sprite(
    'friend',
    { picture: `friends/card_${state}`, w: 212, h: 332 },
    face,
    sprite('league', { picture: `laddericon/ladder_${league}`, w: 54, h: 54, x: -70, y: 130, grey }),
    sprite('vip', { picture: `vip/viplv/V${vip}`, w: 56, h: 22, x: 66, y: 144, grey }),
    sprite(
      'level',
      { picture: 'kit/chip', w: 46, h: 24, y: 18 },
      label('text', { text: String(level), size: 15, bold: true }),
    ),
    label('name', {
      text: name,
      size: 21,
      bold: true,
      outline: 2,
      color: grey ? 0xaab4cc : tint,
      y: -13,
      w: 196,
      fit: 'shrink',
    }),
    sprite('title', { picture: `title/${title}`, w: 168, h: 46, y: -53, grey }),
    status,
    roundButton('chat', 'chat-bubble', { y: -130 }),
    quietButton('gift', 'present', -66),
    quietButton('delete', 'trash-can', 66),
  ).node
}

/**
 * A button without a plate: the node is 56 square and the sign in it 30, so the area to press is
 * larger than the picture. Its y of -130 matches the chat button between the two.
 */
function quietButton(name: string, glyph: string, x: number): Node {
  const made = node(name, { w: 56, h: 56, x, y: -130 }, sprite('sign', { picture: `kit/hint_${glyph}`, w: 30, h: 30 }))
  made.add(Button)
  return made
}

/** Who wants to be a friend shows his face; the window of the requests opens from here. */
function requests(heads: [head: number, border: number][]): Node {
  // Heads stand at -44, 0 and 44. The `i - 1` centres exactly three of them, and the count label
  // below is a fixed '3', so another number of heads needs both changed.
  const faces = heads.map(([headId, borderId], i) => head(headId, borderId, { x: (i - 1) * 44, y: 22, scale: 0.5 }))
  return sprite(
    'requests',
    { picture: 'kit/row_ready', w: 180, h: 132, x: -686, y: -262 },
    ...faces,
    label('text', { text: '申请列表', size: 20, bold: true, color: color.gold, y: -40 }),
    sprite(
      'count',
      { picture: 'kit/dot_pill', w: 32, h: 24, x: 82, y: 60 },
      label('text', { text: '3', size: 15, bold: true }),
    ),
  ).node
}

function legend(state: keyof typeof states, count: number): Node {
  const { text, color: tint } = states[state]
  return layout(
    state,
    { gapX: 8 },
    sprite('light', { picture: 'friends/light', color: tint }),
    label('text', { text: `${text} ${count}`, size: 17, color: color.text }),
  ).node
}

function friendsWindow(): Node {
  // Six cards fit side by side: 6 × 212 + 5 × 12 = 1332 of 1358. Eighteen friends thus fill three
  // rows, 1020 high against the list's 744, and the rest is reached by scrolling.
  const list = listView('friends', { w: 1358, h: 744, x: 102, y: -78 })
  // The first two numbers repeat the size of friendCard and must change with it.
  list.initListCtrl(212, 332, 12, 12)
  for (const friend of friends) list.addItem(friendCard(friend))
  list.resizeContent()
  // Ends at 430 + 190 = 620, which leaves 14 before the search button, whose left edge is 704 - 70
  // = 634.
  const search = inputField('nameOrId', {
    hint: '昵称或ID',
    glyph: 'magnifying-glass',
    w: 380,
    h: 58,
    x: 430,
    y: 406,
    size: 20,
  })
  // `place` is the page measure of the frames, renamed on import because `page` here registers
  // gallery pages. The tabs hang from its top at steps of 72.
  return fullScreen(
    'friends',
    '好友',
    signTab('好友', 'three-friends', { x: -686, y: place.top - 36 }, { chosen: true }),
    signTab('最近游戏', 'hourglass', { x: -686, y: place.top - 108 }),
    signTab('找朋友', 'compass', { x: -686, y: place.top - 180 }),
    requests([
      [900020, 100079],
      [900052, 100081],
      [900036, 100080],
    ]),
    commonButton('blockList', { text: '黑名单', kind: 'second', w: 180, h: 60, x: -686, y: -376 }),
    section('count', '好友 18 / 100', { x: -562, y: place.top - 30, w: 900 }),
    layout(
      'legend',
      { gapX: 28, anchorX: 1, x: 770, y: place.top - 30 },
      legend('free', 4),
      legend('playing', 3),
      legend('offline', 11),
    ),
    list,
    search.field,
    commonButton('search', { text: '搜索', w: 140, h: 58, x: 704, y: 406 }),
  ).root
}

export default [
  page('friends', () =>
    node('screen', { w: 1600, h: 900 }, sprite('bg', { picture: 'popup/bg/bg', w: 2000, h: 900 }), friendsWindow()),
  ),
]
