import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { TabPageView } from '#ui/windows/TabPageView'
import { HeroPage } from './HeroPage'

/** Makes the page of a tab when it is first looked at, and keeps it. */
export abstract class HeroPageCtrl<Page extends HeroPage = HeroPage> extends TabPageView<
  [heroId: number, skinId?: number]
> {
  abstract readonly prefab: string
  protected page: Page | null = null

  /** With the skin that the player came for, or 0. */
  override init(heroId: number, skinId = 0): void {
    super.init(heroId, skinId)
    if (this.page) this.updateView()
    else this.createPage(heroId, skinId)
  }

  private createPage(heroId: number, skinId: number): void {
    const node = createPrefabNode(`prefabs/win/illustratedbook/${this.prefab}`)
    if (!node) return
    this.node.addChild(node)
    this.page = node.need(HeroPage) as Page
    this.page.setDefaulSkinId(skinId)
    this.page.heroId = heroId
  }

  override updateView(): void {
    this.page?.updateView()
  }
}
