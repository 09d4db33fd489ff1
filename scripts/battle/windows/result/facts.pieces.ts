import { layout, type Node, type NodeProps, node, sprite } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { MvpInfoView } from './MvpInfoView'

/** What is counted of a player in a battle. */
export const facts: [caption: string, sign: string][] = [
  ['击败', 'skull-crossed-bones'],
  ['造成伤害', 'crossed-swords'],
  ['回复生命', 'healing'],
  ['进攻成功', 'sword-clash'],
  ['最高伤害', 'lightning-trio'],
]

/** The player's own figures, each after its caption, and up to three titles for them. */
export function mvpInfo(figures: Node, titlePlace: NodeProps): MvpInfoView {
  const titles = [0, 1, 2].map(i => {
    const title = sprite(`title_${i}`, { w: 160, h: 52 }).node
    title.add(RuntimeImg)
    return title
  })
  const mvpSpLayout = layout('titles', { gapX: 12, ...titlePlace }, ...titles).node
  return node('mvpInfo', {}, figures, mvpSpLayout).add(MvpInfoView, { mvpInfo: figures, mvpSpLayout })
}
