import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { TabPageView } from '#ui/windows/TabPageView'
import { HeroPage } from './HeroPage'

export interface ShownHero {
  heroId: number
  /** The skin that the player came for, or 0. */
  skinId: number
}

/** Makes the page of a tab when it is first looked at, and keeps it. */
export abstract class HeroPageCtrl<Page extends HeroPage = HeroPage> extends TabPageView<ShownHero> {
  abstract readonly prefab: string
  protected page: Page | null = null

  override init(shown: ShownHero): void {
    super.init(shown)
    if (this.page) this.updateView()
    else this.createPage(shown)
  }

  private createPage({ heroId, skinId }: ShownHero): void {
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
