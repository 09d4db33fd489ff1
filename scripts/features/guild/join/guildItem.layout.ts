/*
 * Builds one hanging banner in the list of guilds: a glow for the chosen one, the flag with its
 * ribbon, a plate with figures, the terms of joining and two buttons for an invitation. The
 * factory makes the parts first, hangs them under one node and then hands them to GuildItemComp,
 * which fills them. The buttons decide nothing themselves: they emit 'join' and 'reject' on the
 * root, for whoever holds the item.
 */
import { GameCore } from '#core/GameCore'
import { Button, label, layout, node, sprite } from '#engine'
import { fact, guildBanner, nameRibbon } from '#features/guild/hall.pieces'
import { color, commonButton } from '#ui/look/look'
import { GuildItemComp } from './GuildItemComp'

export default () => {
  const selectedNode = sprite('selectedNode', { picture: 'guild/glow', scale: 0.64, y: 24 }).node
  // All parts of the banner but its node go on to GuildItemComp under the names they have here.
  const { banner, ...arms } = guildBanner({ scale: 0.64, y: 24 })
  const { ribbon, nameLabel } = nameRibbon({ scale: 0.58, y: -90 })
  const plate = sprite('plate', { picture: 'kit/tip', w: 240, h: 62, y: -142 })
  const levelLabel = label('levelLabel', { size: 17, bold: true, color: color.gold, outline: 2 })
  const members = fact('memberLabel', 'three-friends', 16)
  const active = fact('activeLabel', 'flame', 16)
  const joinTypeLabel = label('joinTypeLabel', { size: 16, bold: true, outline: 2 })
  // Larger numbers fill the plate by themselves.
  const isNarrow = GameCore.isNative
  // The clicks name `root`, which is declared further down. That works because they run only once
  // somebody presses, long after the factory has returned.
  const answer = (name: string, text: string, x: number, click: () => void) =>
    commonButton(name, { text, kind: 'second', w: 114, h: 48, x, y: -206, click })
  const operateNode = node(
    'operateNode',
    {},
    answer('join', '加入', -62, () => root.emit('join')),
    answer('reject', '拒绝', 62, () => root.emit('reject')),
  )
  // The level label hangs in exactly one of the two layouts: in the lower one where `isNarrow` is
  // true, otherwise first in the upper one. The other layout gets `false` in its place.
  const hung = node(
    'hung',
    {},
    sprite('beam', { picture: 'guild/beam', w: 280, h: 54, y: 153 }),
    selectedNode,
    banner,
    ribbon,
    plate,
    layout('numbers', { gapX: 12, y: -130 }, !isNarrow && levelLabel, members.row, active.row),
    layout('terms', { gapX: 12, y: -156 }, isNarrow && levelLabel, joinTypeLabel),
    operateNode,
  )
  const root = node('guildItem', { w: 270 }, hung)
  root.add(Button, { zoom: 1 })
  root.add(GuildItemComp, {
    hung,
    selectedNode,
    plate,
    ...arms,
    nameLabel,
    levelLabel,
    memberLabel: members.text,
    activeLabel: active.text,
    joinTypeLabel,
    operateNode,
  })
  return root
}
