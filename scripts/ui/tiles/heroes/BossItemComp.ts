/*
 * Shows a boss's head, picked by id from the pictures under boss/head.
 */
import { BaseComponent } from '#ui/controls/BaseComponent'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

export class BossItemComp extends BaseComponent {
  bossImg!: RuntimeImg

  set bossId(id: number) {
    this.bossImg.load(`boss/head/${id}`, true)
  }
}
