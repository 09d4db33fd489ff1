/*
 * Assembles the trumpet banner and returns its view, hidden until a call is pushed.
 */
import { type NodeProps, opacity, richText, sprite } from '#engine'
import { RichtextComp } from '#ui/controls/labels/RichtextComp'
import { ChatTrumpetLobbyView } from './ChatTrumpetLobbyView'

/** A call with the trumpet, above the lines of a chat. */
export function trumpetLine(props: NodeProps & { w: number }, hold: ChatTrumpetLobbyView['hold']) {
  const size = { w: props.w, h: 48 }
  const plate = sprite('plate', { picture: 'kit/tip', ...size })
  const bg = sprite('ground', { w: size.w - 8, h: size.h - 8 })
  const lbText = richText('text', { size: 18, lineHeight: 21, maxWidth: props.w - 24, bold: true })
  lbText.node.add(RichtextComp)
  // The view sits on the same node as the opacity, so the banner can fade and switch off plate,
  // ground and text together. The text may be 24 narrower than the line: 372 of 396.
  const light = opacity('call', { ...props, h: size.h, active: false }, plate, bg, lbText)
  return light.node.add(ChatTrumpetLobbyView, { lbText, bg, light, hold })
}
