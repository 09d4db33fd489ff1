import { GameCore } from '#core/GameCore'
import { Component, type Node } from '#engine'
import { GameRankMgr } from '#features/ranking/GameRankMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf } from '#schema/messages'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { LadderRankInfoItemComp } from './LadderRankInfoItemComp'
import { rowHeight } from './RankRow'

const { RLTLadder, RLTRPS1v1 } = gameconf.RankingListType
const { LTNone, LT1V1, LT2V2 } = gameconf.LadderType
const gap = 2
/** Where the first place begins; the last one ends as far from the other side. */
const firstPlaceX = 33
/** The middle of the places lies above that of the panel, by this. */
const placesY = 20

/** Unfolds below a row, and tells where its player stands elsewhere. */
export class MoreRanks extends Component {
  moreInfoNode!: Node
  moreInfoBtn!: Node
  moreInfoLine!: Node
  /** Also how he plays with stones. */
  hasStones = false
  userId = 0
  private isOpen = false
  private views: LadderRankInfoItemComp[] | null = null

  showMoreRankInfo(): void {
    this.isOpen = !this.isOpen
    this.moreInfoNode.active = this.moreInfoLine.active = this.isOpen
    this.moreInfoBtn.angle = this.isOpen ? -90 : 0
    if (!this.views) {
      this.views = this.createViews()
      WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPUSERRANK, this.onUserRank, this)
      GameCore.on(GameCore.NOTIFY_RECONNECTINFO, this.ask, this)
      this.ask()
    }
    this.node.height = rowHeight + (this.isOpen ? this.moreInfoNode.height + gap : 0)
    GameCore.emit(GameCore.NOTIFY_RESIZE_LIST, this.node)
  }

  /** Answers may be lost with the line. */
  private ask(): void {
    for (const view of this.views ?? []) {
      const { rankType, ladderType } = view
      const known = ladderType ? undefined : this.listed(rankType)
      if (known) view.updateView(known)
      else WebSocketMgr.instance.ReqUserRank(this.userId, rankType, ladderType)
    }
  }

  /** The player's entry in a ranking that was loaded before, if he is in it. */
  private listed(rankType: number) {
    return GameRankMgr.instance.getRankData(rankType)?.rank_datas.find(({ user_id }) => user_id === this.userId)
  }

  private createViews(): LadderRankInfoItemComp[] {
    const lists: [list: number, ladder: number][] = [
      [RLTLadder, LT1V1],
      [RLTLadder, LT2V2],
    ]
    if (this.hasStones) lists.push([RLTRPS1v1, LTNone])
    const { width, height } = this.moreInfoNode
    const between = this.hasStones ? 18 : 11
    const w = (width - firstPlaceX * 2 - between * (lists.length - 1)) / lists.length
    let x = firstPlaceX
    return lists.flatMap(([list, ladder]) => {
      const view = createPrefabNode('prefabs/win/rank/ladderRankInfoItemView')?.need(LadderRankInfoItemComp)
      if (!view) return []
      Object.assign(view.node, { x, y: placesY - height / 2 })
      view.width = w
      x += w + between
      view.init(list, ladder)
      this.moreInfoNode.addChild(view.node)
      return [view]
    })
  }

  private onUserRank(place: cmsg.CRespUserRank): void {
    const { user_id, ranking_type, ladder_type } = place
    if (user_id !== this.userId) return
    const view = this.views?.find(each => each.rankType === ranking_type && each.ladderType === ladder_type)
    if (view) view.data = place
  }
}
