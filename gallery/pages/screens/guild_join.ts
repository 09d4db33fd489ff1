// The first moment in a new guild: its banner drops into the light.

import { label, type Node, node, sprite } from '#engine'
import { guildBanner, nameRibbon } from '#features/guild/hall.pieces'
import { color, gold, scrim } from '#ui/look/look'
import { page } from '../../page'

function guildJoinWin(): Node {
  // Each call makes a new sprite, because one node cannot hang in two places; the calls with -470
  // and 470 mirror each other about the middle.
  const fire = (x: number) => sprite('fire', { picture: 'guild/fire', x, y: -190, scale: 1.7 })
  // The court is the backdrop and the scrim follows it directly, ahead of the flare, wreath and
  // banner. Further down the list the scrim would come over them. The court is 2000 wide in a
  // window of 1600, so it reaches 200 past each side.
  return node(
    'GuildJoinWin',
    { w: 1600, h: 900 },
    sprite('court', { picture: 'guild/court', w: 2000, h: 900 }),
    scrim(),
    sprite('flare', { picture: 'fx/flare', w: 1500, h: 1500, y: 80 }),
    sprite('wreath', { picture: 'guild/wreath', w: 730, h: 730, y: 46 }),
    fire(-470),
    fire(470),
    guildBanner({ flag: 2, emblem: 1 }, { y: 116, scale: 1.3 }),
    nameRibbon('九霄云阙', { y: -168, scale: 1.5 }),
    label('welcome', { text: '欢迎加入', font: 'serif', size: 40, bold: true, gradient: gold, outline: 3, y: -284 }),
    label('hint', { text: '点击任意处继续', size: 18, color: color.ice, outline: 2, y: -392 }),
  )
}

export default [page('guild_join', guildJoinWin)]
