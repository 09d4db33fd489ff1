import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'

const alwaysShown = 3

/** What more time will bring a guard; what he has passed already goes, but for the last ones. */
export function previewsOf(spiritId: number, seconds: number): number[] {
  const ids = (UserDataMgr.spiritData.getSpiritPreviewData(spiritId)?.ClientPreviewData ?? '')
    .split(',')
    .filter(Boolean)
    .map(Number)
  return ids.filter((id, i) => {
    const { TimeStamp = 0 } = HeroSpiritDataMgr.getTreasuryPreviewData(id) ?? {}
    return i >= ids.length - alwaysShown || TimeStamp > seconds
  })
}
