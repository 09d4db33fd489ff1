/*
 * Builds the dialog for appointing a guild member: a line of text, three role tiles and a confirm
 * button. The same parts are handed to the window component as its fields, and only then are the
 * clicks bound to its methods.
 */
import { words_ch } from '#common/texts/words_ch'
import { label } from '#engine'
import { framed, titledDialog } from '#ui/look/frames'
import { color, commonButton } from '#ui/look/look'
import { GuildRoleRightItemComp } from './GuildRoleRightItemComp'
import { GuildRoleRightWin } from './GuildRoleRightWin'
import guildRoleItem from './guildRoleItem.layout'

export default () => {
  const whom = label('whom', { size: 24, color: color.label, w: 640, fit: 'shrink', y: 176 })
  // The map keeps the component of each tile, not its node, so a click can hand the window the
  // very tile that was touched.
  const items = [-226, 0, 226].map(x => Object.assign(guildRoleItem(), { x, y: 16 }).need(GuildRoleRightItemComp))
  const btnConfrim = commonButton('btnConfrim', { text: words_ch.confirm, w: 260, h: 70, y: -182 })
  const frame = titledDialog(
    'guildRoleRightWin',
    { title: words_ch.guild_appoint, w: 780, h: 500 },
    whom,
    ...items,
    btnConfrim,
  )
  const root = framed(frame, GuildRoleRightWin, { whom, items, btnConfrim })
  const window = root.need(GuildRoleRightWin)
  for (const item of items) item.node.on('click', () => window.onTouchItem(item))
  btnConfrim.node.on('click', window.onClickSetRoleType, window)
  return root
}
