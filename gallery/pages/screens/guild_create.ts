// Founding a guild: the banner hangs in its hall already while it is being chosen, and its name is written on the ribbon.

import { JsonUtil } from '#common/JsonUtil'
import type { GuildDecorationRow } from '#common/tables'
import { type Kid, label, layout, type Node, node, sprite } from '#engine'
import { guildBanner } from '#features/guild/hall.pieces'
import { fullScreen, section } from '#ui/look/frames'
import { inputField } from '#ui/look/inputField'
import { checkBox, color, commonButton, panel } from '#ui/look/look'
import { page } from '../../page'
import { itemSlot, onGround } from '../../parts'

/** The middle of the hall, and of what is chosen beside it. */
const hallX = -292
/**
 * The form is 600 wide around this x, so it runs from 162 to 762.
 */
const formX = 462
/**
 * Measured from the middle of the form, not of the screen. The notice field and the options are
 * 532 wide and centred, so their left edges fall on -266 too and line up with the section titles.
 */
const left = -266

/**
 * Both the banner in hall() and the marked choices in form() read these numbers, which is what
 * keeps the banner equal to the selection.
 */
const arms = { flag: 5, emblem: 2 }

/**
 * The frame, at 130, is larger than the slot's 100, so it shows around the item, which is drawn at
 * 94.
 */
function choice(item_id: number, chosen: boolean): Node {
  return node(
    'slot',
    { w: 100, h: 100 },
    chosen && sprite('selected', { picture: 'shop/selected', w: 130, h: 130 }),
    itemSlot({ item_id, count: 0 }, 94),
  )
}

/**
 * Two ids are at work: Id is compared with the chosen arms, while ItemId tells which item is
 * drawn. Each row must therefore have an ItemId, although its type lets it be absent.
 */
function choices(name: string, rows: GuildDecorationRow[], chosen: number, y: number): Kid {
  return layout(name, { gapX: 8, y }, ...rows.map(({ Id, ItemId }) => choice(ItemId!, Id === chosen)))
}

/**
 * inputField() gives back two things: field is placed in the tree, edit takes the text. The field
 * is a kid of the ribbon, so its y of 6 counts from the ribbon and moves with it.
 */
function hall(): Kid {
  const { field, edit } = inputField('nameBox', { w: 320, h: 58, hint: '公会名称', size: 30, y: 6 })
  Object.assign(edit, { text: '月海', align: 'center' })
  const fire = (x: number) => sprite('fire', { picture: 'guild/fire', x, y: -134, scale: 1.3 })
  return node(
    'hall',
    { x: hallX },
    fire(-364),
    fire(364),
    guildBanner(arms, { scale: 1.3, y: 78 }),
    sprite('name', { picture: 'kit/ribbon', w: 560, h: 92, y: -206 }, field),
    layout(
      'priceView',
      { gapX: 8, y: -286 },
      sprite('icon', { picture: 'item/10020', w: 40, h: 40 }),
      label('price', { text: '1/1', size: 24, bold: true, color: color.good, outline: 2 }),
    ),
    commonButton('createBtn', { text: '创建公会', w: 440, h: 88, size: 32, y: -362 }),
  )
}

/**
 * The state is set on the finished box, and its label is restyled afterwards. The label is
 * asserted to exist because a text was passed to checkBox().
 */
function option(name: string, text: string, y: number, chosen = false): Kid {
  const box = checkBox(name, { text, x: -220 })
  box.selected = chosen
  Object.assign(box.labelNode!, { size: 20, color: color.text })
  return sprite('option', { picture: 'kit/row', w: 532, h: 64, y }, box)
}

/**
 * The guild table must be loaded before this runs, since the result is asserted and taken apart at
 * once. Each row of choices sits 80 below its title: 334 and 254 for the flags, 154 and 74 for the
 * emblems.
 */
function form(): Kid {
  const { GuildFlags, GuildEmblems } = JsonUtil.get('guild')!
  const { field: notice, edit } = inputField('noticeBox', { w: 532, h: 96, hint: '写一句公会公告', size: 20, y: -112 })
  edit.text = '月色所至，皆是海港。欢迎每一位远行的旅人。'
  return panel(
    'form',
    { w: 600, h: 776, x: formX, y: -42 },
    section('flags', '旗帜', { x: left, y: 334, w: 580 }),
    choices('flagNode', GuildFlags, arms.flag, 254),
    section('emblems', '徽章', { x: left, y: 154, w: 580 }),
    choices('emblemNode', GuildEmblems, arms.emblem, 74),
    section('notice', '公会公告', { x: left, y: -28, w: 580 }),
    notice,
    option('zhaomuBox', '向所有玩家发布招募', -226, true),
    option('autoJoinBox', '无需申请，直接加入', -300),
  )
}

/**
 * Only the root of the full screen is handed on; onGround() puts it before the hall picture.
 */
function guildCreateWin(): Node {
  const { root } = fullScreen('GuildCreateWin', '创建公会', hall(), form())
  return onGround('guild/hall', root)
}

export default [page('guild_create', guildCreateWin)]
