import { BannerItemType } from '#common/enums'
import { GameCore } from '#core/GameCore'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, type gamedef } from '#schema/messages'

const { DataType } = cmsg.CReqWorkshopUserData

/** What the player designs and votes on in the hero workshop. */
export class WorkShopDataMgr {
  private static inst: WorkShopDataMgr | null = null

  static get instance(): WorkShopDataMgr {
    WorkShopDataMgr.inst ??= new WorkShopDataMgr()
    return WorkShopDataMgr.inst
  }

  lastReqDataType = DataType.NONE
  heroDesign: gamedef.UserWorkshopHeroDesignInfo[] = []
  private readonly votes = new Map<number, gamedef.UserWorkshopVoteHeroInfo>()
  private base: gamedef.UserWorkshopBaseInfo | null = null

  private constructor() {
    GameCore.clearsAtLogout(this)
  }

  clear(): void {
    this.base = null
    this.heroDesign = []
    this.votes.clear()
    this.lastReqDataType = DataType.NONE
  }

  initData(): void {
    WebSocketMgr.instance.ReqWorkShopUserData()
  }

  get baseInfo(): gamedef.UserWorkshopBaseInfo | null {
    return this.base
  }
  set baseInfo(info: gamedef.UserWorkshopBaseInfo | null) {
    this.base = info
    GameCore.emitBannerItem(BannerItemType.workshopScoreDesign)
    GameCore.emitBannerItem(BannerItemType.workshopScoreVip)
  }

  set voteInfo(votes: readonly gamedef.UserWorkshopVoteHeroInfo[]) {
    for (const vote of votes) this.votes.set(vote.design_id, vote)
  }

  getMyVoteScore(designId: number): number {
    return this.votes.get(designId)?.vote_score ?? 0
  }

  updateHeroDesignStatu(heroId: number, status: gamedef.UserWorkshopHeroDesignInfo.Status): void {
    const design = this.heroDesign.find(({ hero_base_data }) => hero_base_data?.hero_id === heroId)
    if (design) design.status = status
  }

  onUserData(reply: cmsg.CRespWorkshopUserData): void {
    if (reply.error_code) return
    this.lastReqDataType = reply.data_type
    if (reply.data_type === DataType.BASE_DATA) this.baseInfo = reply.base_info
    if (reply.data_type === DataType.HERO_DESIGN) this.heroDesign = reply.hero_design_infos
    if (reply.data_type === DataType.HERO_VOTE) this.voteInfo = reply.vote_hero_infos
  }
}
