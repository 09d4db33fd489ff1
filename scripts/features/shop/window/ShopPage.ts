import type { ClientShopTagType } from '#common/enums'
import { Component } from '#engine'

/** What the shop shows on one of its tabs, or on several. */
export abstract class ShopPage extends Component {
  /** The tab was chosen; the page is shown already. */
  abstract fill(tab: ClientShopTagType): void

  /** The player has bought something, or may buy it again. */
  updateLimits(): void {}

  /** Each second while the page is shown. */
  onSecond(): void {}
}
