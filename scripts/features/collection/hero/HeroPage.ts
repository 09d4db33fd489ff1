import { Component } from '#engine'
import { createPrefabNode } from '#ui/windows/createPrefabNode'

/** What stands on one tab of a hero's window. It belongs to one hero for its whole life. */
export abstract class HeroPage extends Component {
  abstract set heroId(id: number)
  /** The skin that the player came for; told before the hero. */
  setDefaulSkinId(_skinId: number): void {}
  abstract updateView(): void
}

/** Makes the page of a tab when it is first looked at, and keeps it. */
export class HeroPageCtrl extends Component {
  prefab = ''
  page: HeroPage | null = null

  init(heroId: number, skinId: number): void {
    if (this.page) this.page.updateView()
    else {
      const node = createPrefabNode(this.prefab)
      this.page = node?.get(HeroPage) ?? null
      if (!node || !this.page) return
      this.node.addChild(node)
      this.page.setDefaulSkinId(skinId)
      this.page.heroId = heroId
    }
    this.page.node.active = true
  }

  updateView(): void {
    this.page?.updateView()
  }

  hide(): void {
    if (this.page) this.page.node.active = false
  }
}
