import { GameStyles } from '#common/GameStyles'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Button, Component, type Label, type Node, Sprite, sprite } from '#engine'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { RuntimeNode } from '#ui/runtime/RuntimeNode'

/** A land in the row of lands, and how far the player has come there. */
export class LandItem extends Component {
  /** Lies behind the land where a party is under way. */
  light!: Node
  bgImg!: RuntimeNode
  nameLabel!: Label
  descLabel!: Label
  sign!: Sprite
  progress!: Node
  maps!: Node
  lockNode!: Node
  /** Leads to its maps at once; the land itself to its blessings and ranking. */
  enter!: CommonBtn
  private id = 0
  private locked = false

  get landId(): number {
    return this.id
  }
  set landId(id: number) {
    this.id = id
    const { Name = '', Desc = '', IsLock } = WSQZDataMgr.getLandData(id) ?? {}
    this.bgImg.showLandEff(id, false)
    this.nameLabel.text = [...Name].join(' ')
    this.descLabel.text = Desc
    this.sign.picture = `base/baseui/land_spell_${id}`
    this.isLock = !!IsLock
    this.updateProgress()
  }

  /** Higher screens have higher windows into the lands. */
  override onResize(): void {
    const { bgImg, node, id } = this
    bgImg.node.height = node.height
    if (id) bgImg.showLandEff(id, bgImg.isEff)
  }

  get isLock(): boolean {
    return this.locked
  }
  set isLock(locked: boolean) {
    this.locked = locked
    this.lockNode.active = locked
    this.enter.node.active = !locked
    this.node.need(Button).interactable = !locked
    this.progress.active = !locked
    for (const child of this.bgImg.node.children) {
      const picture = child.get(Sprite)
      if (picture) picture.color = locked ? GameStyles.color_mask : 0xffffff
    }
  }

  /** A gem for each map; below them the one that waits. */
  updateProgress(): void {
    if (this.locked) return
    const { wsqzData } = UserDataMgr
    const maps = (WSQZDataMgr.getMapsByLand(this.id) ?? []).filter(({ Hide }) => !Hide)
    const running = wsqzData.getActiveMapByLand(this.id)?.base_data?.map_id
    const next =
      maps.find(({ MapId }) => MapId === running) ?? maps.find(map => !wsqzData.getMapFinisheTimes(map.MapId))
    this.maps.destroyChildren()
    for (const { MapId } of maps) {
      const state = MapId === running ? 'now' : wsqzData.getMapFinisheTimes(MapId) ? 'done' : 'ahead'
      this.maps.addChild(sprite('map', { picture: `wsqz/step_${state}` }).node)
    }
    this.light.active = running !== undefined
    this.enter.labelstring = (running ? words_ch.wsqz_go_on : words_ch.wsqz_go) + (next?.Name ?? '')
  }

  enterEffLoad(): void {
    if (!this.locked) this.bgImg.showLandEff(this.id, true)
  }

  leaveEffLoad(): void {
    if (!this.locked) this.bgImg.showLandEff(this.id, false)
  }
}
