/*
 * Shows which side won in a battle of hidden identities, with a card for each of the winners.
 * Whoever ended with another identity than he began with gets a note on his card.
 */
import type { RoleData } from '#battle/state/roles/RoleData'
import { FigureInfoChangItem } from '#battle/windows/figures/FigureInfoChangItem'
import { ZszbFigureType } from '#common/GameEnum'
import type { Node } from '#engine'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { createCampNode } from './createCampNode'

const { ShenWang, ShenWei, MoWang, MoWei, Abandon } = ZszbFigureType

/** The identities that won. */
export class CampZszbWin extends BaseWindow {
  override leadsOn = true
  override isBlur = true
  titleIcon!: RuntimeImg
  userContent!: Node

  override show(winners: readonly RoleData[], figure: number): void {
    super.show()
    // A follower counts for his lord: MoWei gives the picture of MoWang and ShenWei that of
    // ShenWang. Any other figure falls to Abandon.
    const side = [MoWang, MoWei].includes(figure) ? MoWang : [ShenWang, ShenWei].includes(figure) ? ShenWang : Abandon
    this.titleIcon.load(`zszb/zszb_${side}`)
    for (const role of winners) {
      const card = this.userContent.addChild(createCampNode(role))
      if (role.figure === role.originFigure) continue
      const change = createPrefabNode('prefabs/win/battle/figureInfoChangeItem')
      // If the note cannot be created, the card stays without it and the loop goes on with the
      // next winner.
      if (!change) continue
      change.need(FigureInfoChangItem).updateView(role)
      change.y = -347
      card.addChild(change)
    }
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/battle/campZszbWin': Parameters<CampZszbWin['show']>
  }
}
