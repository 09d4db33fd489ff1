import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { DirectionType } from '#common/GameEnum'
import type { Fields, Node } from '#engine'
import { GuidePromptComp } from '#ui/guide/GuidePromptComp'
import type { HeroCardComp } from './HeroCardComp'

const boxFocus = 2

/** Explains a node of a seat, until the player has read it once. Cards at the top have no room above them. */
export function markOnce(
  card: HeroCardComp,
  node: Node | null | undefined,
  key: string,
  prompt: Fields<GuidePromptComp>,
  isLowered = false,
): void {
  if (!node || LocalDataMgr.getStorageValue(key) !== 0) return
  node.add(GuidePromptComp, {
    activeByLogic: true,
    isFinished: true,
    focusType: boxFocus,
    arrowDirection: card.isLeftDir ? DirectionType.left : DirectionType.right,
    offsety: isLowered && card.isTopDir ? -80 : 0,
    ...prompt,
  })
}
