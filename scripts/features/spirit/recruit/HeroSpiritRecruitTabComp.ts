/*
 * Draws a pool's tab as selected or not, with a picture of its own for a permanent pool. The free
 * mark starts switched off, and HeroSpiritRecuitWin sets it afterwards.
 */
import { RecruitDataMgr } from '#common/tables/RecruitDataMgr'
import { RecruitTabComp } from '#features/shop/recruit/RecruitTabComp'

/** The poster of a pool of spirits. */
export class HeroSpiritRecruitTabComp extends RecruitTabComp {
  override updateView(): void {
    const { data, selected } = this
    if (!data) return
    this.selectedIcon.active = selected
    this.updateFreeRecruit(false)
    if (RecruitDataMgr.isForever(data)) {
      this.icon.picture = `adventure/herospirit/tab_${selected ? 'selected' : 'normal'}_${data.Id}`
    }
  }
}
