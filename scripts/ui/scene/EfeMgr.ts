import { CardDataMgr } from '#common/tables/CardDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { PoolMgr } from '#core/assets/PoolMgr'
import { ResUtil } from '#core/assets/ResUtil'
import { type Clips, Label, type Node, Opacity, type Point, Skeleton, tween } from '#engine'
import { gameconf } from '#schema/messages'
import { createSpineNode } from '#ui/prefabs/widgetFactories'
import { SerialTaskQueue } from '#ui/queues/SerialTaskQueue'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { EffectPaths } from './EffectPaths'

const { BCQTEpic, BCQTLegend } = gameconf.BuildCardQualityType
const origin: Point = { x: 0, y: 0 }
const ui = 'resruntime/animate/UI'

type Made = ((effect: Node) => void) | null

/** Light effects of the interface. They end with their parent; those that play once end by themselves. */
export class EfeMgr extends EffectPaths {
  static readonly instance = new EfeMgr()
  private readonly mTaskQueue = new SerialTaskQueue()

  playEfe(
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
    const effect = parent?.alive && path ? ResUtil.instantiate(path) : null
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

  /** Only rare cards shine when they are picked. */
  playJJCCardEff(parent: Node, cardId: number, ended: Made = null): void {
    const quality = CardDataMgr.GetBuildCardData(cardId)?.Quality ?? 0
    if (quality < BCQTEpic) return
    const animation = quality >= BCQTLegend ? 'animation' : 'animation2'
    EfeMgr.playEffOnce(`${ui}/card_itemshine/carditem_shine`, parent, ended, true, animation)
  }

  /** A text that rises and fades; the next one begins as soon as this one is seen. */
  playFlyTip(
    text: string,
    _type: unknown,
    { x, y }: Point,
    parent: Node,
    size = 50,
    seconds = 1,
    prefab = 'prefabs/game/labelinfo',
  ): void {
    this.mTaskQueue.pushTask(done => {
      const line = PoolMgr.instance.getNode(prefab)
      if (line && parent.alive) {
        Object.assign(line, { x, y })
        Object.assign(line.getDeep(Label)!, { text, size })
        parent.addChild(line)
      }
      done()
      if (!line?.parent) return
      const light = line.get(Opacity) ?? line.add(Opacity)
      tween(light).to(seconds, { value: 50 }).start()
      tween(line)
        .to(seconds, { y: y + 70 })
        .call(() => PoolMgr.instance.putNode(line))
        .start()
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
    EfeMgr.instance.playEfe(path, parent, true, null, animation, at, scale, false, made)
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
    EfeMgr.instance.playEfe(path, parent, false, ended, animation, at, scale, destroy)
  }

  static playJJCITEM(parent: Node, loop = false, ended: Made = null): void {
    const path = `${ui}/jjc_itemshine/jjc_node`
    if (loop) EfeMgr.playEffLoop(path, parent)
    else EfeMgr.playEffOnce(path, parent, ended)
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

  /** Grows out of the animation that plays now. */
  static playAnimation(skeleton: Skeleton, animation: string, loop: boolean): void {
    if (!(animation in skeleton.clips)) return
    const isOther = skeleton.playing !== '' && skeleton.playing !== animation
    skeleton.play(animation, { loop, mix: isOther ? 0.1 : 0 })
  }

  /** Seconds; 0 for one that the skeleton does not have. */
  static getAnimTime(skeleton: Skeleton, animation: string): number {
    return skeleton.seconds(animation)
  }

  /** Shows the last moment of a clip, which is given by its name or its place. */
  static jumpFinsh(clips: Clips, clip: string | number): void {
    clips.play(typeof clip === 'number' ? Object.keys(clips.clips)[clip] : clip)
    clips.toEnd()
  }
}
