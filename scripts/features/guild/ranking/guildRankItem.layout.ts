/*
 * Builds one row of the guild ranking and binds its parts to GuildRankItemComp, which fills them
 * and chooses what to show. The list uses it for its rows, and the window's layout builds the
 * player's own row from it as well.
 */
import { Button, label, node, sprite } from '#engine'
import { fact } from '#features/guild/hall.pieces'
import { color, digits } from '#ui/look/look'
import { GuildRankItemComp } from './GuildRankItemComp'

/**
 * Exported because the window makes its list as wide as a row.
 */
export const rankRow = { w: 576, h: 88 }
/**
 * Laurel, digits and the mark for no place share this x, as the component shows one of them at a
 * time.
 */
const placeX = -236

export default () => {
  // The 32 extra let the frame stand out by 16 on every side of the row.
  const selectedNode = sprite('selectedNode', { picture: 'shop/selected', w: rankRow.w + 32, h: rankRow.h + 32 }).node
  const topRankSp = sprite('topRankSp', { x: placeX })
  const rankLabel = digits('rankLabel', 25, -2, { x: placeX })
  rankLabel.setOriginData('base/rank/{1}', 25)
  const noRank = label('noRank', { text: '未上榜', size: 18, color: color.text, x: placeX }).node
  const name = {
    size: 25,
    bold: true,
    color: color.ice,
    outline: 2,
    w: 220,
    fit: 'shrink' as const,
    align: 'left' as const,
  }
  const nameLabel = label('nameLabel', { ...name, anchorX: 0, x: -168 })
  const guildLevel = label('guildLevel', { size: 22, bold: true, color: color.gold, outline: 2, x: 78 })
  const members = fact('guildMemberCount', 'three-friends', 20)
  // No picture is given here: refreshUI sets one for each rank.
  const ground = sprite(
    'guildRankItem',
    rankRow,
    selectedNode,
    topRankSp,
    rankLabel,
    noRank,
    nameLabel,
    guildLevel,
    node('members', { x: 204 }, members.row),
  )
  // GuildRankWin listens for the click on this node.
  ground.node.add(Button, { zoom: 1 })
  ground.node.add(GuildRankItemComp, {
    ground,
    selectedNode,
    nameLabel,
    guildLevel,
    guildMemberCount: members.text,
    rankLabel,
    topRankSp,
    noRank,
  })
  return ground.node
}
