/*
 * Builds the card of one ladder season: name, dates, wings and shield over a ground picture, a
 * rank plate, and three captioned numbers. The tree takes shape first; then the parts are handed
 * to UserLadderItemComp on the same root, from which a caller can fetch that component.
 */
import { words_ch } from '#common/texts/words_ch'
import { Button, label, layout, sprite } from '#engine'
import { color, gilded, tileName } from '#ui/look/look'
import { UserLadderItemComp } from './UserLadderItemComp'

/**
 * Gives back the row for the tree and its value label apart, since the component gets just the
 * label to write into. The value starts without text.
 */
function number(text: string, x: number, y: number) {
  const caption = label('caption', { text, size: 19, color: 0xa2afc8, y: -2 })
  const value = label('value', { font: 'serif', bold: true, size: 32, color: color.ice, outline: 2 })
  return { root: layout('number', { gapX: 6, x, y }, caption, value), value }
}

export default () => {
  const seasonName = tileName('seasonName', { w: 400, size: 42, y: 306 })
  const dates = label('dates', { size: 16, color: color.text, outline: 2, y: 270 })
  const wings = sprite('wings', { w: 462, h: 299, y: -10 })
  const shield = sprite('shield', { w: 286, h: 286, y: -44 })
  const rank = label('text', { ...gilded, size: 28, outline: 2 })
  const games = number(words_ch.userinfo_game_count, -98, -258)
  const rate = number(words_ch.winrate, 90, -258)
  const best = number(words_ch.UserLadderItemComp, 0, -306)
  const ground = sprite(
    'userLadderItemView',
    { picture: 'season/card_1' },
    seasonName,
    dates,
    wings,
    shield,
    sprite('rank', { picture: 'kit/title', w: 220, h: 56, y: -188 }, rank),
    games.root,
    rate.root,
    best.root,
  )
  const root = ground.node
  root.add(Button, { zoom: 1.02 })
  root.add(UserLadderItemComp, {
    ground,
    seasonName,
    dates,
    wings,
    shield,
    rank,
    games: games.value,
    rate: rate.value,
    best: best.value,
  })
  return root
}
