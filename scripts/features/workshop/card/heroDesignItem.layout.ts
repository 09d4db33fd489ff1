import { Button, label, node, richText, sprite } from '#engine'
import { color, commonButton } from '#ui/look/look'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import heroItem from '#ui/tiles/heroes/heroItem.layout'
import { HeroDesignItem } from './HeroDesignItem'

const rateWidth = 186

export default () => {
  const tile = heroItem()
  const stand = sprite('stand', { picture: 'workshop/stand', y: -179, active: false }).node
  const frame = sprite('frame', { picture: 'vote/card', w: 232, h: 362, active: false }).node
  const words = { size: 18, lineHeight: 26, color: 0xb9c6e6, anchorX: 0, anchorY: 1, x: -92, y: -101 }
  const voteLabel = richText('vote', { ...words, active: false })
  const rateBar = sprite('fill', { picture: 'kit/bar_good', w: 0, h: 6, anchorX: 0, x: -rateWidth / 2 }).node
  const rate = sprite('rate', { picture: 'kit/bar', w: rateWidth + 4, h: 10, y: -164, active: false }, rateBar)
  const reviewLabel = label('review', {
    text: '系统审核中',
    size: 20,
    bold: true,
    color: color.gold,
    y: -134,
    active: false,
  })
  const play = commonButton('play', { text: '试玩', kind: 'second', w: 140, h: 48, y: -214, active: false })
  const root = node('heroDesignItem', { w: 232, h: 362 }, stand, frame, tile, voteLabel, rate, reviewLabel, play)
  root.add(Button, { zoom: 0.97 })
  const item = root.add(HeroDesignItem, {
    heroView: tile.need(HeroItemComp),
    stand,
    frame,
    voteLabel,
    rateBar,
    rateWidth,
    reviewLabel,
    playNode: play.node,
  })
  play.node.on('click', item.clickPlay, item)
  return root
}
