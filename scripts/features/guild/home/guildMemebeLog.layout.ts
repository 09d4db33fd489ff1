/*
 * Builds the row for a deed of a member: the head at the left, beside it a line with name, level
 * and age, and the text below. The finished labels are handed to GuildMemeberLogItem, which fills
 * them.
 */
import { GameCore } from '#core/GameCore'
import { label, layout, node, richText, sprite } from '#engine'
import { color } from '#ui/look/look'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { GuildMemeberLogItem } from './GuildMemeberLogItem'

/**
 * Centred at 42, the column spans -156 to 240 in a row that ends at 254.
 */
const w = 396
const left = { anchorX: 0, x: -w / 2 }

export default () => {
  // Two lines of the larger letters of phones need more room.
  const h = GameCore.isNative ? 142 : 100
  const head = Object.assign(userHead(), { x: -206, scale: 0.58 })
  const lbNickName = label('lbNickName', { size: 20, bold: true })
  const lbLevel = label('lbLevel', { size: 15, color: color.label })
  const lbStatus = label('lbStatus', { size: 15, color: color.label, anchorX: 1, x: w / 2 })
  const lbContent = richText('lbContent', {
    ...left,
    size: 17,
    lineHeight: 25,
    maxWidth: w,
    align: 'left',
  })
  const who = layout('who', { ...left, gapX: 10 }, lbNickName, lbLevel)
  // Takes its height from the name and level, so who has to be made first. Its fixed width keeps
  // the age at the right edge however short the name is.
  const line = node('line', { w, h: who.node.height }, who, lbStatus)
  const words = layout('words', { dir: 'column', gapY: 4, x: 42 }, line, lbContent)
  const row = sprite('guildMemebeLog', { picture: 'kit/row', w: 508, h }, head, words).node
  row.add(GuildMemeberLogItem, { userHead: head.need(UserHeadComp), lbNickName, lbLevel, lbStatus, lbContent })
  return row
}
