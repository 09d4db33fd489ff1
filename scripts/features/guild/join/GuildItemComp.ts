/*
 * Draws one guild as a banner in a list, from the GuildEntry that the row holds. An entry without
 * a policy is an invitation: it gets its own text and a taller node with room for the answer
 * buttons. refreshUI sets every part that depends on the entry or the selection.
 */
import { GameStyles } from '#common/GameStyles'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import type { Label, Node, Sprite } from '#engine'
import { gameconf } from '#schema/messages'
import { DataRow } from '#ui/lists/DataRows'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { showArms } from './arms'
import type { GuildEntry } from './guildEntry'

const { GuildJoinPolicyOpen, GuildJoinPolicyValidate, GuildJoinPolicyClose } = gameconf.GuildJoinPolicyType

/**
 * A Record over the whole enum, so a new policy does not compile until it has a colour.
 */
export const policyColors: Record<gameconf.GuildJoinPolicyType, number> = {
  [GuildJoinPolicyOpen]: GameStyles.color_green,
  [GuildJoinPolicyValidate]: GameStyles.color_yellow,
  [GuildJoinPolicyClose]: 0xa9b7dd,
}

const bannerHeight = 360
/** Of the buttons below an invitation. */
const answersHeight = 56

/** The banner of a guild on the wall. 'join' and 'reject' on its node where the guild invites the player. */
export class GuildItemComp extends DataRow<GuildEntry> {
  hung!: Node
  selectedNode!: Node
  plate!: Sprite
  flagImg!: RuntimeImg
  emblemImg!: RuntimeImg
  levelLabel!: Label
  nameLabel!: Label
  memberLabel!: Label
  activeLabel!: Label
  joinTypeLabel!: Label
  operateNode!: Node

  get guildId(): number {
    return this.data.guildId
  }

  override refreshUI(): void {
    const { name, level, members, maxMembers, score, policy, flagId, emblemId } = this.data
    this.selectedNode.active = this.selected
    this.plate.picture = this.selected ? 'kit/chip_ready' : 'kit/tip'
    showArms(this, flagId, emblemId)
    this.nameLabel.text = name
    this.levelLabel.text = StringUtils.Format(words_ch.level_n, level)
    this.memberLabel.text = `${members}/${maxMembers}`
    this.activeLabel.text = String(score)
    this.joinTypeLabel.text = policy === undefined ? words_ch.guild_invites_you : (word(`guildJoinSet_${policy}`) ?? '')
    // An invitation has no policy and borrows the colour of the guilds that check their
    // applicants.
    this.joinTypeLabel.color = policyColors[policy ?? GuildJoinPolicyValidate]
    // An invitation makes the node 360 + 56 = 416 high and lifts the banner by 28. On a node
    // centred at its origin the banner's top then stays at the upper edge, 28 + 180 = 208, and the
    // 56 below are free for the buttons.
    const more = policy === undefined ? answersHeight : 0
    this.operateNode.active = more > 0
    this.node.height = bannerHeight + more
    this.hung.y = more / 2
  }
}
