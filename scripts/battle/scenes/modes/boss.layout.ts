/*
 * Builds the boss's seat on the common one and adds two ways to his information: a tap on the card
 * count and a round button at the side. The lettered detail plate starts hidden and is handed,
 * with the hero card, to BossMouseComponent, which also answers the button.
 */
import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import { onMarkTap } from '#battle/seats/hero/onTap'
import { seat } from '#battle/seats/seat.pieces'
import { label, sprite } from '#engine'
import { color, roundButton } from '#ui/look/look'
import { BossMouseComponent } from './BossMouseComponent'

export default () => {
  const root = seat('boss', { frame: 'battle/seat/boss', life: '∞' })
  const words = label('words', { text: '首领情报', size: 18, bold: true, color: color.gold })
  const detail = sprite('detail', { picture: 'kit/chip', w: 112, h: 32, x: 6, y: 160, active: false }, words).node
  root.addChild(detail)
  const hero = root.need(HeroCardComp)
  const mouse = root.add(BossMouseComponent, { hero, detail })
  const cards = hero.cardCountArea!
  onMarkTap(cards.node, () => cards.showBossInfoWin())
  const info = roundButton('info', 'scroll-unfurled', { w: 36, x: -57, y: 112, click: () => mouse.showBossInfoWin() })
  root.addChild(info.node)
  return root
}
