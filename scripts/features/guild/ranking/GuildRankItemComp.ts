/*
 * Draws one row of the guild ranking from its data: name, level, members and place. The place has
 * three forms, a laurel, digits or a mark for none, and the rank decides which of them is active.
 * The same component serves the rows of the list and the player's own row, told apart by isOwn.
 */
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import type { Label, Node, Sprite } from '#engine'
import type { cmsg } from '#schema/messages'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { DataRow } from '#ui/lists/DataRows'

export type RankedGuild = Pick<
  cmsg.CRespGuildRankList.GuildInfo,
  'guild_id' | 'name' | 'level' | 'member_count' | 'max_member_count' | 'rank'
>

/** The first places have laurels of their own. */
const laurelledPlaces = 3

/** A guild and its place among all. */
export class GuildRankItemComp extends DataRow<RankedGuild> {
  /** The player's own guild, below the list. */
  isOwn = false
  ground!: Sprite
  selectedNode!: Node
  nameLabel!: Label
  guildLevel!: Label
  guildMemberCount!: Label
  rankLabel!: NumLabel
  topRankSp!: Sprite
  noRank!: Node

  get guildId(): number {
    return this.data.guild_id
  }

  override refreshUI(): void {
    const { name, level, member_count, max_member_count, rank } = this.data
    // Rank 2 gives the ground bg_db_02 and the laurel rank_2, rank 7 the plain ground and digits,
    // rank 0 the mark for no place. The own row keeps its highlighted ground whatever its rank.
    const isTop = rank > 0 && rank <= laurelledPlaces
    this.ground.picture = this.isOwn ? 'kit/row_selected' : isTop ? `base/rank/bg_db_0${rank}` : 'quests/row'
    this.selectedNode.active = this.selected
    this.nameLabel.text = name
    this.guildLevel.text = StringUtils.Format(words_ch.level_n, level)
    this.guildMemberCount.text = `${member_count}/${max_member_count}`
    this.topRankSp.node.active = isTop
    // The picture is set for the first three only, as the path is built from the rank.
    if (isTop) this.topRankSp.picture = `base/rank/rank_${rank}`
    this.rankLabel.node.active = rank > laurelledPlaces
    this.rankLabel.num = rank
    this.noRank.active = rank === 0
  }
}
