import { AudioMgr } from '#core/AudioMgr'
import type { Node } from '#engine'
import { createBuildcard } from '#ui/prefabs/widgetFactories'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import { WinMgr } from '#ui/windows/WinMgr'

/** Cards in the rows of deck lists are so high, and 210 by themselves. */
const scale = 90 / 210

/** Lays the cards of a deck into a row; a touch on one tells more of it. */
export function showDeckCards(row: Node, cards: readonly number[]): void {
  row.destroyChildren()
  row.scale = scale
  for (const cardId of cards) {
    const node = createBuildcard()
    if (!node) return
    const view = node.need(BuildCardComp)
    Object.assign(view, { showOwnstatu: false, cardId, seenAt: scale })
    node.on('touch-end', () => {
      AudioMgr.inst.playClick()
      const { x, y, parent, width } = node
      const { templateId: tmplId, isDynamic } = view
      WinMgr.showWin(WinMgr.CARDINFO, WinMgr.None, { tmplId, isDynamic }, cards, false, { x, y }, parent, width)
    })
    row.addChild(node)
  }
}
