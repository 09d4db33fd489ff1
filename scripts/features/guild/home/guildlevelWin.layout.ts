/*
 * Builds the guild level dialog: a medal with the number over it, a gold bar with the experience
 * text, and two counts below. The nodes go to GuildLevelWin as named parts.
 */
import { label, sprite } from '#engine'
import { framed, titledDialog } from '#ui/look/frames'
import { color, digits } from '#ui/look/look'
import { written } from '#ui/look/phones'
import { GuildLevelWin } from './GuildLevelWin'

const bar = 420

export default () => {
  const numLabel = digits('level', 98, -20, { y: 82 })
  numLabel.setOriginData('popup/match/{1}', 98)
  numLabel.init(98, -20)
  // Anchored at its left edge, the fill starts at 3 - 210 = -207 and grows rightwards. At the full
  // barWidth of 414 it ends at 207, which leaves a margin of 3 at both ends.
  const progressBar = sprite('fill', { picture: 'kit/bar_gold', h: written(24) - 6, anchorX: 0, x: 3 - bar / 2 }).node
  const fact = (name: string, x: number) => label(name, { size: 22, color: color.text, x, y: -110 })
  const memberCountLabel = fact('members', -120)
  const viceLeaderCountLabel = fact('viceLeaders', 120)
  const expLabel = label('exp', { size: 20, bold: true, outline: 2, y: -34 })
  const frame = titledDialog(
    'guildlevelWin',
    { title: '公会等级', w: 640, h: 420 },
    sprite('medal', { picture: 'bg/medal', w: 194, h: 194, y: 82 }),
    numLabel,
    sprite('bar', { picture: 'kit/bar', w: bar, h: written(24), y: -34 }, progressBar),
    expLabel,
    memberCountLabel,
    viceLeaderCountLabel,
  )
  const parts = { numLabel, progressBar, barWidth: bar - 6, memberCountLabel, viceLeaderCountLabel, expLabel }
  return framed(frame, GuildLevelWin, parts)
}
