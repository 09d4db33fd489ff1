/*
 * Builds the row for an entry of the guild's log, with sign, text and age side by side.
 */
import { label, richText, sprite } from '#engine'
import { color } from '#ui/look/look'
import { GuildInfoLogItem } from './GuildInfoLogItem'

export default () => {
  const sign = sprite('sign', { picture: 'kit/glyph_greek-temple', w: 34, h: 34, x: -222 })
  // Runs from -190 to 120; the age ends at 238 and grows leftwards into the gap.
  const lbContent = richText('lbContent', { size: 18, align: 'left', anchorX: 0, x: -190, w: 310, fit: 'shrink' })
  const lbTime = label('lbTime', { size: 15, color: color.label, anchorX: 1, x: 238 })
  const row = sprite('guildInfoLog', { picture: 'kit/row', w: 508, h: 60 }, sign, lbContent, lbTime).node
  row.add(GuildInfoLogItem, { lbTime, lbContent })
  return row
}
