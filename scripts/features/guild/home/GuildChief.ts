import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { Component, type Label, type Node } from '#engine'
import type { gamedef } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** One of those who lead the guild: the god of his head beside the banner, and his name. */
export class GuildChief extends Component {
  god!: RuntimeImg
  /** Burns where nobody stands. */
  fire!: Node
  plate!: Node
  nameLabel!: Label

  show(member: gamedef.GuildMemberInfo | undefined): void {
    this.plate.active = !!member
    this.fire.active = !member
    const god = ItemDataMgr.getItemEffectId(member?.avatar_data?.head_item_id ?? 0)
    if (god) this.god.load(`hero_transparent/${god}`)
    else this.god.unLoad()
    this.nameLabel.text = member?.nickname ?? ''
  }
}
