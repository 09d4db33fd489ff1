import { BuildCardView } from './BuildCardView'

/** The large view of a build card, where results of draws are shown. */
export class BuildBigCardComp extends BuildCardView {
  override showOwnstatu = false
  protected override readonly folder = 'card_big/'
  protected override readonly back = 'base/card/bg_tongyongcard'

  override updateUI(): void {
    this.blackBg.active = false
    super.updateUI()
  }

  override setScale(scale: number): void {
    this.scale = scale
    super.setScale(scale)
  }
}
