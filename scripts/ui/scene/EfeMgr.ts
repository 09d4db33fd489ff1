import { CardDataMgr } from '#common/CardDataMgr'
import { StringUtils } from '#common/StringUtils'
import { type Node, type Point, Skeleton } from '#engine'
import { gameconf } from '#schema/messages'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { createSpineNode } from '#ui/view/widgetFactories'
import { createPrefabNode } from '#ui/windows/createPrefabNode'

const { BCQTEpic, BCQTLegend } = gameconf.BuildCardQualityType
const origin: Point = { x: 0, y: 0 }
const ui = 'resruntime/animate/UI'

type Made = ((effect: Node) => void) | null

/** Light effects of the interface. They end with their parent; those that play once end by themselves. */
export class EfeMgr {
  static readonly card_quality_highest = `${ui}/superrace/superrace`
  static readonly jjc_card_selected = `${ui}/cardselected/cardselected`
  static readonly jjc_card_legend = 'base/animate/arena/card_shine/cardselected_legend'
  static readonly jjc_offers = `${ui}/arenabuild_select/arenabuild_select_bg`
  static readonly jjc_hero = `${ui}/hero_shine/hero_shine`
  static readonly mvp_ani = `${ui}/mvp/mvpNode`
  static readonly sign_ani = `${ui}/daily_reward/daily_reward`
  static readonly exclusive = `${ui}/exclusive/exclusive`

  static playEfe(
    path: string,
    parent: Node | null | undefined,
    loop = false,
    ended: Made = null,
    animation = 'animation',
    { x, y } = origin,
    scale = 1,
    destroy = true,
    made: Made = null,
  ): void {
    const effect = parent?.alive && path ? createPrefabNode(path) : null
    if (!effect) return
    Object.assign(effect, { name: StringUtils.getNameByPath(path), x, y, scale })
    parent!.addChild(effect)
    made?.(effect)
    const skeleton = effect.need(Skeleton)
    // Without that animation it plays its own.
    skeleton.play(animation in skeleton.clips ? animation : undefined, {
      loop,
      done: () => {
        ended?.(effect)
        if (destroy) effect.destroy()
      },
    })
  }

  static playEffLoop(
    path: string,
    parent: Node,
    animation = 'animation',
    at = origin,
    scale = 1,
    made: Made = null,
  ): void {
    EfeMgr.playEfe(path, parent, true, null, animation, at, scale, false, made)
  }

  static playUltraEff(
    path: string,
    parent: Node,
    animation = 'animation',
    at = origin,
    scale = 1,
    made: Made = null,
  ): void {
    EfeMgr.playEffLoop(path, parent, animation, at, scale * 0.7, made)
  }

  static playEffOnce(
    path: string,
    parent: Node,
    ended: Made = null,
    destroy = true,
    animation = 'animation',
    at = origin,
    scale = 1,
  ): void {
    EfeMgr.playEfe(path, parent, false, ended, animation, at, scale, destroy)
  }

  static playJJCITEM(parent: Node, loop = false, ended: Made = null): void {
    const path = `${ui}/jjc_itemshine/jjc_node`
    if (loop) EfeMgr.playEffLoop(path, parent)
    else EfeMgr.playEffOnce(path, parent, ended)
  }

  /** Only rare cards shine when they are picked. */
  static playJJCCardEff(parent: Node, cardId: number, ended: Made = null): void {
    const quality = CardDataMgr.GetBuildCardData(cardId)?.Quality ?? 0
    if (quality < BCQTEpic) return
    const animation = quality >= BCQTLegend ? 'animation' : 'animation2'
    EfeMgr.playEffOnce(`${ui}/card_itemshine/carditem_shine`, parent, ended, true, animation)
  }

  /** A looping figure by its path, which may change later. */
  static playRuntimeSpine(parent: Node, path: string, loop: boolean, scale = 1): Node | null {
    const node = createSpineNode()
    if (!node) return null
    node.scale = scale
    parent.addChild(node)
    node.need(RuntimeSpine).loadAndPlay(path, 'animation', loop)
    return node
  }

  /** The chest of a reward, open or waiting; the parent holds nothing else. */
  static playBoxChest(parent: Node, open: boolean): void {
    parent.destroyChildren()
    EfeMgr.playEffLoop(`${ui}/rewarditem/rewarditem${open ? 2 : 1}`, parent)
  }

  static playBtnGetAni(parent: Node, claimable: boolean, made: Made = null): void {
    const name = claimable ? 'btn_common_receive' : 'btn_common_claimed'
    EfeMgr.playEffLoop(`${ui}/${name}/${name}`, parent, undefined, undefined, undefined, made)
  }

  static playAnimation(skeleton: Skeleton, animation: string, loop: boolean): void {
    if (animation in skeleton.clips) skeleton.play(animation, { loop })
  }
}
