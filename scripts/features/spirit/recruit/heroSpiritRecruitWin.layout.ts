import { Button, label, layout, type NodeProps, node, richText, sprite } from '#engine'
import { cover, framed, fullScreen, hold } from '#ui/look/frames'
import { backdrop, color, namedButton, reserve } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import runtimespine from '#ui/runtime/runtimespine.layout'
import { Cover } from '#ui/scene/Cover'
import { HeroSpiritRecuitWin } from './HeroSpiritRecuitWin'

/** The picture names the draw; its price lies in the hollow below. */
function drawButton(name: string, props: NodeProps, priceY: number) {
  const icon = sprite('icon', { w: 34, h: 34 }).node.add(RuntimeImg)
  const count = label('count', { size: 21, bold: true, color: 0xfff3cf })
  const picture = sprite(name, props, layout('price', { gapX: 4, y: priceY }, icon, count))
  picture.node.add(Button, { pause: 0.2 })
  return { picture, icon, count }
}

export default () => {
  const bg = backdrop('bg')
  const valley = runtimespine()
  valley.add(Cover)
  const sky = node('sky', {}, bg, valley)
  const one = drawButton('drawOne', { x: -178, y: -358 }, -22)
  const ten = drawButton('drawTen', { x: 148, y: -352 }, -25)
  const prompt = sprite('prompt', { x: 264, y: -292 })
  const free = sprite('free', { picture: 'base/baseui/bg_mf', x: -66, y: -312, active: false }).node
  const countdown = label('countdown', { size: 18, bold: true, outline: 2 })
  const freeNode = layout(
    'nextFree',
    { gapX: 8, x: -178, y: -296, active: false },
    label('text', { text: '免费倒计时', size: 18, outline: 2 }),
    countdown,
  ).node
  const tabs = layout('pools', { dir: 'column', gapY: 12, anchorY: 1, x: -680, y: 338 })
  const vip = richText('text', { size: 18, color: color.ice })
  const pool = namedButton('pool', '图鉴', 'rule-book', { x: 720, y: 280, w: 62 })
  const rates = namedButton('rates', '概率', 'perspective-dice-six-faces-random', { x: 720, y: 178, w: 62 })
  const frame = fullScreen(
    'heroSpiritRecruitWin',
    '召唤英灵',
    reserve(...[1, 2, 3, 4].flatMap(rarity => [`adventure/souls/closed_${rarity}`, `adventure/souls/open_${rarity}`])),
    sprite('headline', { picture: 'adventure/herospirit/title_4', y: -226 }),
    hold('left', tabs),
    hold('right', pool),
    hold('right', rates),
    one.picture,
    sprite('glow', { picture: 'fx/glow', color: 0xffb84a, w: 450, h: 230, x: 148, y: -352 }),
    ten.picture,
    prompt,
    free,
    freeNode,
    hold('left', sprite('vip', { picture: 'kit/chip', w: 372, h: 44, x: -590, y: -392 }, vip)),
  )
  frame.root.addChild(sky, 0)
  cover(frame, sky)
  const root = framed(frame, HeroSpiritRecuitWin, {
    bg: bg.add(RuntimeImg),
    effNode: valley.need(RuntimeSpine),
    tabContainer: tabs.node,
    singleDrawIcon: one.picture,
    singleItemIcon: one.icon,
    singleItemCount: one.count,
    multiDrawIcon: ten.picture,
    multiItemIcon: ten.icon,
    multiItemCount: ten.count,
    multiDrawPrompt: prompt,
    free_warning: free,
    freeNode,
    freeCountdownLabel: countdown,
    richText: vip,
  })
  const window = root.need(HeroSpiritRecuitWin)
  one.picture.node.on('click', window.singleRecruit, window)
  ten.picture.node.on('click', window.multiRecruit, window)
  pool.on('click', window.showRecruitDetail, window)
  rates.on('click', window.helpClick, window)
  return root
}
