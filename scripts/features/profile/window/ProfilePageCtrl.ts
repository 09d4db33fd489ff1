import type { Node } from '#engine'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { TabPageView } from '#ui/windows/TabPageView'
import { type Detail, ProfilePage } from './ProfilePage'

/** Holds the page of a tab, which is built when the tab is chosen for the first time. */
export abstract class ProfilePageCtrl extends TabPageView<[Detail]> {
  abstract readonly prefab: string
  /** Where the grounds of all pages lie. */
  grounds!: Node
  private page: ProfilePage | null = null

  override init(detail: Detail): void {
    super.init(detail)
    if (this.page) this.updateView()
    else this.createPage(detail)
    if (this.page) this.page.ground.active = true
  }

  private createPage(detail: Detail): void {
    const node = createPrefabNode(`prefabs/win/user/${this.prefab}`)
    if (!node) return
    this.page = node.need(ProfilePage)
    this.grounds.addChild(this.page.ground)
    this.node.addChild(node)
    this.page.detailData = detail
  }

  override updateView(): void {
    this.page?.updateView()
  }

  override hide(): void {
    super.hide()
    if (this.page) this.page.ground.active = false
  }
}
