/*
 * Shows one role as a card with name and icon. It keeps the role from setData and compares it
 * later, while the window decides which card is selected and which role is the member's present
 * one.
 */
import { word } from '#common/texts/words_ch'
import { Component, type Label, type Node, type Sprite } from '#engine'
import type { gameconf } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** A role that a member can get. */
export class GuildRoleRightItemComp extends Component {
  ground!: Sprite
  selectedNode!: Node
  /** Marks the role that he has. */
  currentLab!: Node
  nameLabel!: Label
  roleIcon!: RuntimeImg
  private role: gameconf.GuildRoleType = 0

  setData(role: gameconf.GuildRoleType): void {
    this.role = role
    // The role number is part of both the text key and the icon path, so a new role needs a text
    // and a picture; without the text the name stays empty.
    this.nameLabel.text = word(`role_type${role}`) ?? ''
    this.roleIcon.load(`guild/icon_${role}`)
  }

  getRoleType(): gameconf.GuildRoleType {
    return this.role
  }

  set selected(selected: boolean) {
    this.ground.picture = selected ? 'kit/row_ready' : 'kit/row'
    this.selectedNode.active = selected
  }

  set currentRoleType(role: gameconf.GuildRoleType) {
    // Compares with the role at this moment, so setData has to come first.
    this.currentLab.active = role === this.role
  }
}
