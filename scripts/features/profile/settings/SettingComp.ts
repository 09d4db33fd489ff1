/*
 * Shows one selectable battle background with its picture, its name and two marks that are
 * switched separately.
 */
import { Component, type Label, type Node } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** A background that battles may have. */
export class SettingComp extends Component {
  runtime!: RuntimeImg
  modeName!: Label
  selectNode!: Node
  useing!: Node
  private id = 0

  get bgId(): number {
    return this.id
  }
  /**
   * Setting the id also loads its picture: 3 loads battle_bg_3.
   */
  set bgId(id: number) {
    this.id = id
    this.runtime.load(`popup/settingbg/battle_bg_${id}`)
  }

  set selected(on: boolean) {
    this.selectNode.active = on
  }

  set isUse(on: boolean) {
    this.useing.active = on
  }
}
