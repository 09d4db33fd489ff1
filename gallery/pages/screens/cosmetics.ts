// What a player wears: he stands in the mirror as others see him, and tries on what lies beside it.

import { ItemDataMgr } from '#common/ItemDataMgr'
import { words_ch } from '#common/words_ch'
import { Button, type Kid, label, type Node, node, sprite } from '#engine'
import { listView, titledDialog } from '#ui/look/frames'
import { color, commonButton, tileName } from '#ui/look/look'
import { page } from '../../page'
import { head, wordTabs } from '../../parts'
import { userInfoWin } from './profile'

const face = 900061
/**
 * Only border and bubble are drawn in the mirror from here; ring just decides which shelf item
 * carries the isUsing mark.
 */
const worn = { ring: 100078, border: 800003, bubble: 800014 }
const owned = [100077, 100078, 100079, 100082]
/**
 * Differs from the worn ring 100078 on purpose of the still: the mirror's head and the details
 * show this one. It needs an item row, because details reads it without a check.
 */
const chosen = 100082
/**
 * Six items of 308 by 230 make two rows of three, 924 by 460, which fit the list of 924 by 464.
 */
const rings = [100077, 100078, 100079, 100080, 100081, 100082]

const mirrorX = -480
/** The middle of the shelf. */
const shelfX = 252
const shelfW = 908

/** Everything that can be chosen here is worn at once, whichever shelf is open. */
function mirror(): Kid {
  // The text is set on the label after it is made, and the same label is then added as the last
  // child, above the hero and his border.
  const name = tileName('name', { w: 280, size: 34, y: -316 })
  name.text = '观星者'
  return sprite(
    'mirror',
    { picture: 'profile/mirror', x: mirrorX, y: -8 },
    sprite('hero', { picture: 'hero/52', w: 280, h: 390, y: -84 }),
    sprite('gameborder', { picture: `gameborder/${worn.border}`, w: 296, h: 406, y: -80 }),
    sprite('light', { picture: 'fx/glow', color: 0xffd070, light: true, w: 360, h: 360, x: -142, y: 236 }),
    head(face, chosen, { x: -142, y: 236, scale: 1.24 }),
    sprite(
      'bubble',
      { picture: `chatbubble/${worn.bubble}`, w: 282, h: 86, x: 84, y: 268 },
      label('text', { text: '今晚谁来一局？', size: 21, bold: true, color: color.text }),
    ),
    name,
  )
}

function tabs(): Kid {
  const { userlevel_title_2, userlevel_title_3, userlevel_title_4, userlevel_title_5 } = words_ch
  const texts = [userlevel_title_2, userlevel_title_3, userlevel_title_4, userlevel_title_5]
  return wordTabs(texts, 0, { gapX: 10, w: 220, h: 58, x: shelfX, y: 322 })
}

/**
 * Three states are independent of each other: chosen changes the shelf picture, worn adds a mark,
 * and not owned greys the item and adds a label. So 100078 is marked, 100082 has the chosen shelf,
 * and 100080 and 100081 are locked.
 */
function ring(id: number): Node {
  const has = owned.includes(id)
  // Spread into both head and ring, so that the two dim together.
  const look = { grey: !has, color: has ? 0xffffff : 0x707898 }
  const made = sprite(
    'avatarItemView',
    { picture: id === chosen ? 'profile/shelf_chosen' : 'profile/shelf', w: 308, h: 230 },
    sprite('head', { ...look, picture: 'avatar/61', w: 132, h: 132 }),
    sprite('ring', { ...look, picture: `avatar/${id}`, w: 184, h: 184 }),
    id === worn.ring && sprite('isUsing', { picture: 'battle/hero/bg_shioyngzhong', w: 96, h: 35, x: -90, y: 86 }),
    !has && label('locked', { text: '未获得', size: 20, bold: true, color: 0xcccccc, outline: 2 }),
  ).node
  made.add(Button, { zoom: 1 })
  return made
}

function details(): Kid {
  const { Name, Desc, SourceDesc } = ItemDataMgr.getItemDataById(chosen)!
  // Each line starts at x -424, the same left edge as the title, which is 30 inside the 908 wide
  // well.
  const line = (name: string, text: string, tint: number, y: number) =>
    label(name, { text, size: 18, color: tint, anchorX: 0, x: -424, y })
  const title = tileName('name', { w: 560, size: 30, align: 'left', anchorX: 0, x: -424, y: 46 })
  title.text = Name!
  return sprite(
    'details',
    { picture: 'kit/well', w: shelfW, h: 168, x: shelfX, y: -290 },
    title,
    line('desc', Desc!, color.text, 8),
    line('source', words_ch.source_desc + SourceDesc, 0xa2afc8, -22),
    line('until', `${words_ch.left_avatar_time}2026/12/31`, color.gold, -52),
    commonButton('use', { text: '使用', w: 230, h: 76, x: 306 }),
  )
}

function userLevelWin(): Node {
  const list = listView('list', { w: 924, h: 464, x: shelfX, y: 44 }, { itemWidth: 308, itemHeight: 230 })
  // The items go in first and resizeContent follows once, when the number of rows is settled.
  for (const id of rings) list.addItem(ring(id))
  list.resizeContent()
  const { root } = titledDialog(
    'UserLevelWin',
    { title: words_ch.userlevel_title_2, w: 1520, h: 800 },
    mirror(),
    tabs(),
    list,
    details(),
  )
  // The profile window comes first and therefore lies behind this dialog.
  return node('page', { w: 1600, h: 900 }, userInfoWin(), root)
}

export default [page('cosmetics', userLevelWin)]
