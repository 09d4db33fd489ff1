// A player's battles: the victories feed the sun, the defeats the moon; the latest battles lie beside them.

import { words_ch } from '#common/words_ch'
import { Button, type Kid, label, layout, type Node, node, sprite } from '#engine'
import { fullScreen, listView, page as place } from '#ui/look/frames'
import { color, gold } from '#ui/look/look'
import { page } from '../../page'
import { deckRow, filter, onGround, profileTabs } from '../../parts'

/**
 * `result` goes unchanged into the names of two pictures, the row's ground and the result sign, so
 * a new value needs both. `titles` also decides whether the mvp mark shows.
 */
interface Battle {
  mode: string
  time: string
  hero: number
  result: 1 | 2 | 3
  cards: number[]
  titles?: number[]
}
const battles: Battle[] = [
  {
    mode: '单人排位',
    time: '2026/12/24 21:08',
    hero: 52,
    result: 1,
    cards: [1114, 1130, 1123, 1018, 1012, 1033, 1053, 1030],
    titles: [5, 2],
  },
  {
    mode: '单人排位',
    time: '2026/12/24 20:51',
    hero: 4,
    result: 1,
    cards: [1132, 1013, 1022, 1024, 1044, 1030, 1025, 1007],
  },
  {
    mode: '诸神争霸',
    time: '2026/12/24 20:17',
    hero: 24,
    result: 2,
    cards: [1134, 1015, 1020, 1036, 1048, 1040, 1047, 1054],
  },
  {
    mode: '巅峰对决',
    time: '2026/12/23 22:40',
    hero: 13,
    result: 1,
    cards: [1005, 1133, 1051, 1024, 1027, 1017, 1046, 1032],
    titles: [1, 4, 6],
  },
  {
    mode: '双人对决',
    time: '2026/12/23 22:02',
    hero: 18,
    result: 3,
    cards: [1050, 1022, 1048, 1054, 1043, 1039, 1016, 1025],
  },
  {
    mode: '竞技场',
    time: '2026/12/23 21:30',
    hero: 61,
    result: 1,
    cards: [1023, 1030, 1017, 1045, 1007, 1025, 1038, 1033],
  },
]

/** The middle of the sun. */
const sunX = -564
/**
 * Used for the list as well as its rows, so a row fills the list's full width.
 */
const listW = 1070

/**
 * Caption and number scale together from `size`. At 90 the caption is 26.4 high and sits 55.8
 * above the middle; at 48 it is about 19.7 high and sits about 29.8 above.
 */
function count(name: string, text: string, number: number, dark: number, size: number, x: number, y: number): Kid {
  return node(
    name,
    { x, y },
    label('text', { text, font: 'serif', bold: true, size: 12 + size * 0.16, color: dark, y: size * 0.62 }),
    label('count', { text: String(number), font: 'serif', bold: true, size, color: dark, y: -size * 0.08 }),
  )
}

/**
 * The step equals the picture height of 34, so the titles stack without a gap: three of them stand
 * at 24, -10 and -44. More would run below the row, which ends at -68.
 */
function praises(titles: number[]): Kid {
  return node(
    'titles',
    { x: 424 },
    label('text', { text: '称号', size: 15, color: color.gold, y: 50 }),
    ...titles.map((title, i) => sprite('title', { picture: `mvp/${title}`, w: 105, h: 34, y: 24 - i * 34 })),
  )
}

/**
 * Places given as `98 - listW / 2` count from the left edge of the row, here -437, and so follow a
 * change of listW; the other positions count from the middle and do not.
 */
function row({ mode, time, hero, result, cards, titles }: Battle): Node {
  const made = sprite(
    'battleinfoItemView',
    { picture: `profile/battle_${result}`, w: listW, h: 136 },
    sprite('hero', { picture: `profile/fighter/${hero}`, x: 98 - listW / 2, y: 16 }),
    !!titles && sprite('mvp', { picture: 'profile/mvp', x: 52 - listW / 2, y: -44 }),
    sprite('result', { picture: `base/userinfo/gameresult_${result}`, w: 130, h: 68, x: -272, y: 30 }),
    label('mode', { text: mode, size: 20, bold: true, color: color.text, x: -272, y: -16 }),
    label('time', { text: time, size: 15, color: 0xa2afc8, x: -272, y: -42 }),
    deckRow(cards, { x: -172, step: 65, scale: 0.51 }),
    !!titles && praises(titles),
    sprite('more', { picture: 'kit/arrow_down', angle: 90, x: 506 }),
  ).node
  // The whole row is the touch area, which is why the Button goes on the outer node and not on the
  // arrow.
  made.add(Button, { zoom: 1 })
  return made
}

/** The share of the sun in gold, that of the moon in blue. */
function winRate(wins: number, losses: number): Kid {
  // 709 wins and 403 losses give 709 / 1112, about 0.638, shown as 63.8%. At least one battle is
  // needed: with none, 0 / 0 is NaN, which would reach both the text and the width of the bar.
  const share = wins / (wins + losses)
  // The blue strip fills the whole inner width of 332 and the gold one covers its left part, here
  // about 212. Both begin at -166, which is 4 inside the frame, so the blue left uncovered is the
  // share of the losses.
  const w = 340
  return node(
    'rate',
    { x: sunX, y: -300 },
    layout(
      'words',
      { gapX: 6 },
      label('text', { text: words_ch.winrate, size: 22, color: color.text, outline: 2 }),
      label('number', {
        text: `${(share * 100).toFixed(1)}%`,
        font: 'serif',
        bold: true,
        size: 46,
        gradient: gold,
        outline: 3,
      }),
    ),
    sprite(
      'bar',
      { picture: 'kit/bar', w, h: 24, y: -48 },
      sprite('losses', { picture: 'kit/bar_blue', w: w - 8, h: 16 }),
      sprite('wins', { picture: 'kit/bar_gold', w: (w - 8) * share, h: 16, anchorX: 0, x: 4 - w / 2 }),
    ),
  )
}

function userInfoWin(): Node {
  // `place` is the page area of the common frame, renamed on import because `page` registers
  // gallery pages here. The list is 6 higher than that area and its middle is 3 further up, so the
  // surplus goes over the top while the foot stays on the area's foot.
  const list = listView(
    'list',
    { w: listW, h: place.height + 6, x: 226, y: place.top + 3 - place.height / 2 },
    { spacingy: 14 },
  )
  for (const battle of battles) list.addItem(row(battle))
  // Comes after the last addItem(), so that the content is measured with all rows in it.
  list.resizeContent()
  // The totals 709 and 403 are written both in the counts and in winRate(), and must be changed
  // together. The moon comes before its count, so the number lies on it.
  const { root } = fullScreen(
    'UserInfoWin',
    '个人信息',
    count('wins', '胜场', 709, 0x6a2e0a, 90, sunX, 134),
    sprite('moon', { picture: 'profile/moon', x: sunX, y: -78 }),
    count('losses', '负场', 403, 0x16245a, 48, sunX, -78),
    winRate(709, 403),
    list,
    filter('全部', { w: 150, x: -470, y: 407 }),
    filter('全部', { w: 150, x: -308, y: 407 }),
    profileTabs(1),
  )
  return onGround('profile/victories', root)
}

export default [page('records', userInfoWin)]
