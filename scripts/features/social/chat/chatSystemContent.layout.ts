/*
 * Builds a centred system line over a toast ground. The text takes its colour from the shared
 * channel styles, and the view gets both text and ground to work with.
 */
import { GameStyles } from '#common/GameStyles'
import { hex, node, richText, sprite } from '#engine'
import { RichtextComp } from '#ui/controls/labels/RichtextComp'
import { ChatSystemContent } from './ChatSystemContent'

export default () => {
  const ndTextBg = sprite('ground', { picture: 'kit/toast' }).node
  const lbText = richText('text', { size: 18, lineHeight: 26, color: hex(GameStyles.hex_channel_6), align: 'center' })
  lbText.node.add(RichtextComp)
  const root = node('chatSystemContent', {}, ndTextBg, lbText)
  root.add(ChatSystemContent, { lbText, ndTextBg })
  return root
}
