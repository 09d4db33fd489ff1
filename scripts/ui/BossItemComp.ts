/*
 * Shows the head picture of a boss, which setting `bossId` loads into the already assigned
 * `bossImg`.
 */
import { register } from '#engine'
import { BaseComponent } from './BaseComponent'
import type { RuntimeImg } from './RuntimeImg'

export class BossItemComp extends BaseComponent {
  bossImg!: RuntimeImg

  set bossId(id: number) {
    this.bossImg.load(`boss/head/${id}`, true)
  }
}
register('BossItemComp', BossItemComp)
