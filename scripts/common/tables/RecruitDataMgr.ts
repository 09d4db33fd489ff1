import { gameconf } from '#schema/messages'
import { JsonUtil } from './JsonUtil'
import type { RecruitConfRow, RecruitParam } from './rows'

const { RCTHeroSpirit } = gameconf.RecruitCategoryType

/** The pools from which heroes, cards and spirits are drawn. */
export class RecruitDataMgr {
  static readonly ConfName = 'recruit'

  /** Like the other tables' managers it can be told to begin; its few rows are read where they lie. */
  static init(): void {}

  private static get rows(): RecruitConfRow[] {
    return JsonUtil.get(RecruitDataMgr.ConfName)?.RecruitConf ?? []
  }

  static get recruitDatas(): RecruitConfRow[] {
    return RecruitDataMgr.rows.filter(row => row.Category !== RCTHeroSpirit)
  }

  static get recruitSpiritData(): RecruitConfRow[] {
    return RecruitDataMgr.rows.filter(row => row.Category === RCTHeroSpirit)
  }

  static isForever({ EndTime }: RecruitConfRow): boolean {
    return !EndTime
  }

  /** What a draw costs; a pool that ends offers none here. */
  static getRecruitParam(category: number, type: gameconf.RecruitType): RecruitParam | null {
    const row = RecruitDataMgr.rows.find(one => one.Category === category)
    if (!row || !RecruitDataMgr.isForever(row)) return null
    return row.Params.find(param => param.RecruitType === type) ?? null
  }
}
