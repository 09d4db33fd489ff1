import { Toggle } from '#engine'
import { getheadIconPath } from '#ui/describe/paths'
import { PageItemComp } from '#ui/lists/PageItemComp'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** The head of a boss, which leads to his page. */
export class BossHeadItem extends PageItemComp<number> {
  runTimebg!: RuntimeImg

  override refreshUi(): void {
    this.isChecked = false
    this.runTimebg.load(getheadIconPath(this.mData ?? 0))
  }

  set isChecked(checked: boolean) {
    this.node.need(Toggle).setQuietly(checked)
  }
}
