import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Node } from '#engine'
import { createQuestRewardItem } from '#ui/prefabs/widgetFactories'
import { RewardItemComp } from './RewardItemComp'

const boxSide = 101

/** Chests in a row or column along the way that leads to them. */
export class QuestRewards extends Component {
  /** Upwards; otherwise from left to right. */
  isVertical = true
  space = 36
  track!: Node
  /** Lies in the track, from its beginning. */
  fill!: Node
  /** Behind a row that lies on a picture. */
  ground: Node | null = null
  private boxes: RewardItemComp[] = []

  set questIds(ids: readonly number[]) {
    for (const { node } of this.boxes) node.destroy()
    this.boxes = []
    const length = ids.length * boxSide + Math.max(0, ids.length - 1) * this.space
    const first = ids.length > 1 ? (boxSide - length) >> 1 : 0
    this.layTrack(ids.length > 1, length, first)
    ids.forEach((id, i) => {
      const box = createQuestRewardItem()?.need(RewardItemComp)
      if (!box) return
      box.showCurrentCount = true
      this.node.addChild(box.node)
      box.questId = id
      const at = first + i * (boxSide + this.space)
      Object.assign(box.node, this.isVertical ? { x: 0, y: at } : { x: at, y: 0 })
      this.boxes.push(box)
    })
    this.fillTrack()
  }

  /** Up to the last chest that can be opened or was. */
  private fillTrack(): void {
    const { questData } = UserDataMgr
    const reached = this.boxes.findLastIndex(
      ({ questId }) => questData.questIsComplete(questId) || questData.questIsRewarded(questId),
    )
    this.fill.active = reached > 0
    if (reached > 0) this.fill.width = reached * (boxSide + this.space)
  }

  private layTrack(shown: boolean, length: number, first: number): void {
    this.track.active = shown
    if (this.ground) this.ground.width = length + 44
    if (!shown) return
    if (this.isVertical) this.node.height = length
    else this.node.width = length
    Object.assign(this.track, this.isVertical ? { x: 0, y: first, angle: 90 } : { x: first, y: 0, angle: 0 })
    this.track.width = length - boxSide
  }

  /** Screens call it when quests have changed. */
  updateView(): void {
    for (const box of this.boxes) box.udpateView()
    this.fillTrack()
  }
}
