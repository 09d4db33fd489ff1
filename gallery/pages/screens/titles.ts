// A player's hall of fame: every title is a statue, those that he has stand in the light.

import { words_ch } from '#common/words_ch'
import { Button, type Kid, label, type Node, node, sprite } from '#engine'
import { fullScreen, listView, page as place } from '#ui/look/frames'
import { color, commonButton } from '#ui/look/look'
import { page } from '../../page'
import { onGround, profileTabs } from '../../parts'

/**
 * A missing since means the title was not earned, and a missing left means it has no term. Both
 * are ready display texts, so no date is parsed or compared.
 */
interface Title {
  id: number
  source: string
  since?: string
  left?: string
}
const titles: Title[] = [
  { id: 90001, source: '完成新手指引', since: '2026/01/03' },
  { id: 90002, source: '累计取得100场胜利', since: '2026/02/17' },
  { id: 90003, source: '收集50张构筑卡', since: '2026/05/30' },
  { id: 90004, source: '通关任意一张远征地图', since: '2026/08/09' },
  { id: 90005, source: '排位到达巅峰', since: '2026/10/12' },
  { id: 90006, source: '全民智斗赛获胜五场', since: '2026/12/06', left: '12天' },
  { id: 90007, source: '神力等级达到10级' },
  { id: 90008, source: '神力等级达到12级' },
]
/**
 * niche() compares titles with this by identity, so it has to be an element of the array, not a
 * copy. details() prints since and left without a check, so the chosen title needs both; among
 * these entries only the one at index 5 has them.
 */
const chosen = titles[5]!
const inUse = 90005
const stageX = -564

/**
 * Chosen wins over lit, and lit over dark, so a chosen title gets its own niche even though it
 * also has since. Statue and title picture turn grey by since alone. The parts behind && give
 * false when they don't apply, and no child is made for them.
 */
function niche(title: Title): Node {
  const { id, source, since, left } = title
  const light = title === chosen ? 'chosen' : since ? 'lit' : 'dark'
  const made = sprite(
    'titleItemView',
    { picture: `profile/niche_${light}` },
    sprite('statue', {
      picture: `title_statue/${id}`,
      grey: !since,
      color: since ? 0xffffff : 0x8890b0,
      w: 186,
      h: 169,
      y: 72,
    }),
    sprite('title', { picture: `title/${id}`, grey: !since, y: -74 }),
    label('source', { text: source, size: 17, color: since ? 0xa2afc8 : 0xcccccc, y: -122 }),
    !!since && label('since', { text: words_ch.getTime_desc + since, size: 15, color: color.label, y: -150 }),
    !!left &&
      label('left', { text: left, size: 17, bold: true, color: color.gold, outline: 2, anchorX: 1, x: 112, y: 166 }),
    id === inUse && sprite('isUsing', { picture: 'battle/hero/bg_shioyngzhong', w: 96, h: 35, x: -70, y: 166 }),
  ).node
  made.add(Button, { zoom: 1 })
  return made
}

function details({ id, source, since, left }: Title): Kid {
  const line = (name: string, text: string, tint: number, y: number) => label(name, { text, size: 18, color: tint, y })
  return node(
    'details',
    { x: stageX },
    sprite('statue', { picture: `title_statue/${id}`, w: 286, h: 260, y: 136 }),
    sprite(
      'words',
      { picture: 'kit/tip', w: 420, h: 216, y: -164 },
      label('desc', { text: '赢在开口之前。', font: 'serif', bold: true, size: 25, color: color.text, y: 36 }),
      line('source', source, 0xa2afc8, -6),
      line('since', words_ch.getTime_desc + since, 0xa2afc8, -38),
      line('left', words_ch.book_expireTime.replace('{0}', left!), color.gold, -72),
    ),
    sprite('title', { picture: `title/${id}`, w: 352, h: 96, y: -56 }),
    commonButton('use', { text: '使用', w: 280, h: 72, y: -344 }),
  )
}

function userInfoWin(): Node {
  // Four niches fit in a row: 4 * 258 + 3 * 8 = 1056 of 1074. Subtracting half the height from
  // place.top lines up the upper edge of the list with the top of the free area.
  const list = listView(
    'list',
    { w: 1074, h: place.height, x: 228, y: place.top - place.height / 2 },
    { spacingx: 8, spacingy: 10, itemWidth: 258, itemHeight: 384 },
  )
  for (const title of titles) list.addItem(niche(title))
  // Comes after the loop, because the content is measured from the items added so far.
  list.resizeContent()
  const { root } = fullScreen('UserInfoWin', '个人信息', details(chosen), list, profileTabs(2))
  return onGround('profile/honours', root)
}

export default [page('titles', userInfoWin)]
