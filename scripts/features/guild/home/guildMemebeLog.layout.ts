import { GameCore } from '#core/GameCore'
import { label, layout, richText, sprite } from '#engine'
import { color } from '#ui/look/look'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { GuildMemeberLogItem } from './GuildMemeberLogItem'

const left = { anchorX: 0, x: -156 }

export default () => {
  // Two lines of the larger letters of phones need more room.
  const [h, up] = GameCore.isNative ? [142, 21] : [100, 0]
  const head = Object.assign(userHead(), { x: -206, scale: 0.58 })
  const lbNickName = label('lbNickName', { size: 20, bold: true })
  const lbLevel = label('lbLevel', { size: 15, color: color.label })
  const lbStatus = label('lbStatus', { size: 15, color: color.label, anchorX: 1, x: 238, y: 29 + up })
  const lbContent = richText('lbContent', {
    ...left,
    size: 17,
    lineHeight: 25,
    maxWidth: 396,
    align: 'left',
    anchorY: 1,
    y: 11 + up,
  })
  const who = layout('who', { ...left, gapX: 10, y: 29 + up }, lbNickName, lbLevel)
  const row = sprite('guildMemebeLog', { picture: 'kit/row', w: 508, h }, head, who, lbStatus, lbContent).node
  row.add(GuildMemeberLogItem, { userHead: head.need(UserHeadComp), lbNickName, lbLevel, lbStatus, lbContent })
  return row
}
