import { words_ch } from '#common/words_ch'
import { Button, label, node, sprite } from '#engine'
import { color, gilded, tileName } from '#ui/look/look'
import { UserLadderItemComp } from './UserLadderItemComp'

function number(text: string, x: number) {
  const value = label('value', { font: 'serif', bold: true, size: 34, color: color.ice, outline: 2 })
  const caption = label('caption', { text: text.replace('：', ''), size: 17, color: 0xa2afc8, y: -34 })
  return { root: node('number', { x, y: -268 }, value, caption), value }
}

export default () => {
  const seasonName = tileName('seasonName', { w: 400, size: 42, y: 306 })
  const dates = label('dates', { size: 16, color: color.text, outline: 2, y: 270 })
  const wings = sprite('wings', { w: 462, h: 299, y: -10 })
  const shield = sprite('shield', { w: 286, h: 286, y: -44 })
  const rank = label('text', { ...gilded, size: 28, outline: 2 })
  const games = number(words_ch.userinfo_game_count, -134)
  const rate = number(words_ch.winrate, 0)
  const best = number(words_ch.UserLadderItemComp, 134)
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
