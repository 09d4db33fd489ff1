import type { gameconf } from '#schema/messages'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { TabPageView } from '#ui/windows/TabPageView'

/** A page of the guild's window and what the window shows around it. The page is built when it is first seen. */
export abstract class GuildPageCtrl extends TabPageView {
  protected abstract readonly prefab: string
  /** The picture behind the page. */
  abstract readonly ground: string
  /** Where its middle is. */
  readonly groundX: number = 0
  /** What the page spends. */
  readonly money: readonly gameconf.ItemType[] = []
  readonly warnsOfDisband: boolean = false
  private page: TabPageView | null = null

  override init(): void {
    super.init(this.node)
    this.page ??= this.build()
    this.page?.init(this.node)
  }

  private build(): TabPageView | null {
    const node = createPrefabNode(this.prefab)
    return node && this.node.addChild(node).need(TabPageView)
  }

  override isActive(): boolean {
    return super.isActive() && !!this.page
  }

  override updateView(): void {
    this.page?.updateView()
  }

  override hide(): void {
    this.page?.hide()
    super.hide()
  }
}
