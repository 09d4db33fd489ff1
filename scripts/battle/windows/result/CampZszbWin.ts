import type { RoleData } from '#battle/state/RoleData'
import { ZszbFigureType } from '#common/enums'
import { AudioMgr } from '#core/AudioMgr'
import type { Component, Node } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { winnerCard } from './winnerCard'

const { ShenWang, ShenWei, MoWang, MoWei, Abandon } = ZszbFigureType

/** Shows how somebody's identity changed. */
interface FigureChange extends Component {
  setData(role: RoleData): void
}
const isFigureChange = (component: Component): component is FigureChange => 'setData' in component

/** The identities that won. */
export class CampZszbWin extends BaseWindow {
  override isBlur = true
  titleIcon!: RuntimeImg
  userContent!: Node

  override show(winners: readonly RoleData[], figure: number): void {
    super.show()
    AudioMgr.inst.playUIOpen()
    const side = [MoWang, MoWei].includes(figure) ? MoWang : [ShenWang, ShenWei].includes(figure) ? ShenWang : Abandon
    this.titleIcon.load(`zszb/zszb_${side}`)
    for (const role of winners) {
      const card = this.userContent.addChild(winnerCard(role))
      if (role.figure === role.originFigure) continue
      const change = createPrefabNode('prefabs/win/battle/figureInfoChangeItem')
      if (!change) continue
      change.components.find(isFigureChange)?.setData(role)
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
