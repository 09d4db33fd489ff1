/*
 * Builds a toast that starts hidden and hands its label to the view on its root.
 */
import { label, sprite } from '#engine'
import { ChatLoadingView } from './ChatLoadingView'

export default () => {
  const infoLabel = label('text', { size: 17 })
  const root = sprite('loading', { picture: 'kit/toast', w: 260, h: 40, active: false }, infoLabel).node
  root.add(ChatLoadingView, { infoLabel })
  return root
}
