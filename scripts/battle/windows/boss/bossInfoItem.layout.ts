import { node, sprite, Toggle } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BossHeadItem } from './BossHeadItem'

const size = { w: 72, h: 72 }

export default () => {
  const head = sprite('head', { w: 62, h: 62 }).node
  const mark = sprite('mark', { picture: 'kit/quality_5', ...size }).node
  const root = node('bossInfoItem', size, head, sprite('frame', { picture: 'kit/quality_1', ...size }), mark)
  // The indicator says which page is open; a touch only asks for it.
  root.add(Toggle, { mark, interactable: false })
  root.add(BossHeadItem, { runTimebg: head.add(RuntimeImg) })
  return root
}
