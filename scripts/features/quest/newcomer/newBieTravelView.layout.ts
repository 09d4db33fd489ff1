/*
 * Lays out the journey page in its two forms: the choice among the gods on offer, and the sky with
 * the seven days once one comes along. The smaller builders make the companion, the constellation
 * and the promised reward, which tasks joins into one NewbieTaskComp. Both forms start inactive,
 * and NewBieTravelView receives them to switch between. The buttons to change the god and to take
 * the reward lie in the task page but are wired to NewBieTravelView, which has their handlers.
 */
import { words_ch } from '#common/texts/words_ch'
import { Align, Button, label, layout, node, richText, type Sprite, sprite } from '#engine'
import { rewardTiles } from '#features/quest/pieces/questRow.pieces'
import { hangPage, listView } from '#ui/look/frames'
import { atFoot, sink, standing } from '#ui/look/higher'
import { color, commonButton, letters } from '#ui/look/look'
import { NewBieTravelView } from './NewBieTravelView'
import { NewbieTaskComp } from './NewbieTaskComp'
import day from './newBieDayItem.layout'
import { card } from './newBieTaskItem.layout'

/** The seven stars that have always shown the way, from the end of the handle on. */
const stars = [
  [-206, 24],
  [-56, 130],
  [100, 166],
  [262, 128],
  [340, -26],
  [604, -34],
  [690, 130],
] as const
/** The last one closes the bowl. */
const ways = [...stars.slice(1).map((_, i) => [i, i + 1] as const), [6, 3] as const]

/**
 * Lays a thread on the midpoint between two stars, turned along the line and 35 short at both ends
 * to leave room for them. From [-206, 24] to [-56, 130] the distance is about 184, so the thread
 * is about 114 long, centred on [-131, 77] and tilted by about 35 degrees.
 */
function thread([from, to]: readonly [number, number]): Sprite {
  const [[x0, y0], [x1, y1]] = [stars[from]!, stars[to]!]
  const angle = (Math.atan2(y1 - y0, x1 - x0) * 180) / Math.PI
  const place = { x: (x0 + x1) / 2, y: (y0 + y1) / 2, angle, w: Math.hypot(x1 - x0, y1 - y0) - 70 }
  return sprite('thread', { picture: 'journey/thread', h: 10, ...place })
}

/** What waits at the end of the road. */
function promise() {
  const rewards = rewardTiles('rewards', { gapX: 12, size: 0.9, y: 34 })
  const words = richText('richText', { size: 22, bold: true, align: 'center', y: -66 })
  const root = sprite('promise', { picture: 'gifts/day', w: 400, h: 232, x: 576, y: -302 }, rewards, words)
  return { root, rewards, richText: words }
}

/** The seven days, and how they hang together. */
function constellation() {
  // NewbieTaskComp numbers the days by child order and needs a NewbieDayComp on every child, so
  // this node holds the stars in order and nothing else.
  const dayItem = node('days', {}, ...stars.map(([x, y], i) => Object.assign(day(), { name: `day${i + 1}`, x, y })))
  // The order of ways counts too: thread i begins at star i, and the closing one from star 7 comes
  // last, so it lights with day 7.
  const threads = ways.map(thread)
  return { root: node('stars', {}, ...threads, dayItem), dayItem, threads }
}

/** The god who goes with the player: his name, and below it what can be done about him. */
function companion() {
  const heroName = label('name', { ...letters, size: 62, x: -500, y: -262 })
  const note = { size: 20, bold: true, outline: 2, color: color.good, x: -500, y: -322 }
  const another = label('another', { text: words_ch.present_another, ...note }).node
  // Change, get and received share this place; NewbieTaskComp.updateView shows at most one of
  // them.
  const under = { w: 240, h: 68, x: -500, y: -386 }
  const btnChange = commonButton('change', { text: '更换神灵', kind: 'second', ...under }).node
  const btnGet = commonButton('get', { text: '领取', ...under }).node
  const forGood = label('text', { text: '已与你永久同行', size: 22, bold: true, color: 0x31f797 })
  // h stands after the spread so that 48 replaces the 68 of the buttons.
  const nodeRewared = sprite('received', { picture: 'kit/chip', ...under, h: 48 }, forGood).node
  return { heroName, another, btnChange, btnGet, nodeRewared }
}

function tasks(): NewbieTaskComp {
  const herobg = sprite('hero', { y: -50 })
  herobg.node.add(Button, { zoom: 1 })
  const clouds = sprite('clouds', { picture: 'journey/clouds', x: -440, y: -410 })
  // The rest holds the three nodes that share a place. They are used twice below, as children and
  // as parts by name, so whatever else companion returns would also land in both.
  const { heroName, another, ...buttons } = companion()
  const { root: sky, dayItem, threads } = constellation()
  const title = label('title', { ...letters, size: 34, anchorX: 0, x: -122, y: -152 })
  const actTaskCtrl = listView('tasks', { ...card, x: 114, y: -302 })
  const end = promise()
  const page = node(
    'tasks',
    { active: false },
    standing('figure', -500, [herobg]),
    atFoot(clouds),
    heroName,
    another,
    sink(sky, 0.5),
    ...[title, actTaskCtrl, end.root].map(part => atFoot(part)),
    ...Object.values(buttons),
  )
  // Pinned to the top and bottom of its parent, the page follows the parent's height.
  page.add(Align, { top: 0, bottom: 0 })
  const view = hangPage(page).add(NewbieTaskComp, {
    herobg,
    heroName,
    another,
    ...buttons,
    dayItem,
    threads,
    title,
    actTaskCtrl,
    richText: end.richText,
    rewards: end.rewards,
  })
  // The picture of the god is the button here; the component passes the click on as 'showHero'.
  herobg.node.on('click', view.clickShowHeroInfo, view)
  return view
}

export default () => {
  const itemContainer = layout('offers', { gapX: 18, y: -42 }).node
  const hint = label('hint', { text: '选择一位神灵，与之同行七日', ...letters, size: 32, anchorX: 0, x: -765, y: 270 })
  const newBieLayout = sink(node('choice', { active: false }, hint, itemContainer), 0.5)
  const taskView = tasks()
  const logo = sprite('logo', { picture: 'newbie/logo_herotravel' }).node
  const reward = sprite('reward', { picture: 'journey/reward' }).node
  const root = node('journey', { active: false }, newBieLayout, taskView, logo, reward)
  const view = root.add(NewBieTravelView, { logo, reward, itemContainer, newBieLayout, taskView })
  taskView.btnChange.on('click', view.clickChangeHero, view)
  taskView.btnGet.on('click', view.clickGetReward, view)
  return root
}
