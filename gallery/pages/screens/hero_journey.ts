// Seven days with one god; who finishes them keeps him.

import { HeroDataMgr } from '#common/HeroDataMgr'
import { StringUtils } from '#common/StringUtils'
import type { ItemPair } from '#common/tables'
import { words_ch } from '#common/words_ch'
import { Button, label, layout, type Node, node, richText, sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { fullScreen } from '#ui/look/frames'
import { commonButton, letters } from '#ui/look/look'
import { page } from '../../page'
import { onGround, signTab } from '../../parts'
import { type ClaimState, filledTaskCard, rewardTiles } from '../../questParts'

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

/**
 * The strip is centred on the midpoint between two stars and turned along the line that joins
 * them. Taking 70 off the distance leaves a gap of 35 at both ends, so the stars must lie more
 * than 70 apart. From star 0 to star 1 the steps are 150 and 106, which gives a distance of about
 * 184, a width of about 114, an angle of about 35 degrees and the middle (-131, 77).
 */
function thread(from: number, to: number, isWalked = false): Node {
  const [[x0, y0], [x1, y1]] = [stars[from]!, stars[to]!]
  const [w, angle] = [Math.hypot(x1 - x0, y1 - y0) - 70, (Math.atan2(y1 - y0, x1 - x0) * 180) / Math.PI]
  const look = isWalked ? { color: 0xffe08a, h: 18 } : { color: 0x7a78c8, h: 10 }
  return sprite('thread', { picture: 'journey/thread', w, x: (x0 + x1) / 2, y: (y0 + y1) / 2, angle, ...look }).node
}

/**
 * Here i counts from 0, today counts from 1 and done is a number of days. With done 3 and today 4,
 * stars 0 to 3 are open, star 3 is the chosen one, stars 0 to 2 carry the tick and stars 4 to 6
 * are locked.
 */
function day(i: number, today: number, done: number): Node {
  const [x, y] = stars[i]!
  const isLocked = i >= today
  const isChosen = i === today - 1
  const made = node(
    `day${i + 1}`,
    { w: 110, h: 110, x, y },
    isChosen && sprite('selectNode', { picture: 'journey/chosen' }),
    sprite('star', { picture: `popup/newBie/btn_qh_${isLocked ? 'c' : 'b'}`, scale: isChosen ? 1.14 : 0.92 }),
    label('lb_day', {
      text: String(i + 1),
      font: 'serif',
      size: isChosen ? 38 : 30,
      bold: true,
      color: isLocked ? 0xb4b6f0 : 0x5a2408,
      y: 1,
    }),
    i < done && sprite('completeNode', { picture: 'kit/done', w: 44, h: 44, x: 30, y: -28 }),
  )
  // The button sits on the outer node, so star, number and tick stay parts of one control.
  made.add(Button)
  return made
}

/**
 * A function and not a constant, because both pages call it and so get tab nodes of their own.
 */
const tabs = () => [
  signTab(words_ch.newbie_tab_1, 'upgrade', { w: 184, h: 58, x: -440, y: 406 }, { dot: true }),
  signTab(words_ch.newbie_tab_2, 'star-swirl', { w: 184, h: 58, x: -248, y: 406 }, { chosen: true }),
]

/** What waits at the end of the road. */
function promise(done: number, all: number, rewards: ItemPair[]): Node {
  // In the text below, done fills the first place and all the second, so their order matters.
  return sprite(
    'promise',
    { picture: 'gifts/day', w: 400, h: 232, x: 576, y: -302 },
    layout('rewards', { gapX: 14, y: 34 }, ...rewardTiles(rewards, 1)),
    richText('richText', {
      text: StringUtils.Format(words_ch.newbieTask, done, all),
      size: 22,
      bold: true,
      align: 'center',
      y: -66,
    }),
  ).node
}

/**
 * done must be smaller than the number of quest ids, since the quest after the finished ones is
 * looked up without a fallback. The hero needs both a card and a row in heroJourney.
 */
function journey(heroId: number, done: number, count: number, state: ClaimState): Node {
  const { Name } = HeroDataMgr.getHeroCard(heroId)!
  const [{ heroCompleteQuestIds: ids }, today] = [HeroDataMgr, done + 1]
  const { Rewards = [] } = HeroDataMgr.heroJourney.find(row => row.HeroId === heroId)!
  // With done 3, today is 4 and the quest is ids[3].
  const quest = ids[today - 1]!
  // Threads are listed before the stars, so the stars lie over them. slice(1) leaves six indexes,
  // which pair star i with star i + 1; with done 3 the first three threads are lit and lead up to
  // today's star. The extra thread from 6 back to 3 closes the bowl and stays unlit.
  return fullScreen(
    'journey',
    words_ch.newbie_tab_2,
    sprite('herobg', { picture: `newbie/hero/${heroId}`, x: -500, y: -50 }),
    sprite('clouds', { picture: 'journey/clouds', x: -440, y: -330 }),
    label('name', { text: Name, ...letters, size: 62, x: -500, y: -262 }),
    ...stars.slice(1).map((_, i) => thread(i, i + 1, i < done)),
    thread(6, 3),
    ...stars.map((_, i) => day(i, today, done)),
    label('quest', {
      text: QuestDataMgr.getQuestData(quest)!.Name,
      ...letters,
      size: 34,
      anchorX: 0,
      x: -122,
      y: -152,
    }),
    filledTaskCard(quest, count, state, { w: 470, h: 232, x: 114, y: -302 }),
    promise(done, ids.length, [...Rewards, { Id: 200019, Count: 1 }]),
    commonButton('change', { text: '更换神灵', kind: 'second', w: 220, h: 64, x: -500, y: -386 }),
    sprite('logo', { picture: 'newbie/logo_herotravel', x: 374, y: 373 }),
    sprite('reward', { picture: 'journey/reward', x: 364, y: 283 }),
    ...tabs(),
  ).root
}

/** One of the gods who offer to come along. */
function offer(heroId: number, x: number): Node {
  // A god without tags gets an empty line, as joining an empty list gives an empty text.
  const { Name, HeroTypeTag = [] } = HeroDataMgr.getHeroCard(heroId)!
  const made = node(
    `hero${heroId}`,
    { w: 240, h: 470, x, y: -42 },
    sprite('runtime', { picture: `newbie/${heroId}` }),
    label('name', { text: Name, ...letters, size: 38, y: -142 }),
    label('tags', { text: HeroTypeTag.join(' · '), size: 21, bold: true, outline: 2, color: 0xe4dcff, y: -194 }),
    commonButton('select', { text: '选择', kind: 'second', w: 200, h: 66, y: -286 }),
  )
  made.add(Button)
  return made
}

/**
 * Subtracting 2.5 centres a row of six: the offers stand at -645, -387, -129, 129, 387 and 645.
 * Another number of rows in heroJourney needs another middle.
 */
const choice = (): Node =>
  fullScreen(
    'journey',
    words_ch.newbie_tab_2,
    label('hint', { text: '选择一位神灵，与之同行七日', ...letters, size: 32, anchorX: 0, x: -765, y: 270 }),
    ...HeroDataMgr.heroJourney.map(({ HeroId }, i) => offer(HeroId, (i - 2.5) * 258)),
    sprite('logo', { picture: 'newbie/logo_herotravel', x: 140, y: 373 }),
    sprite('reward', { picture: 'journey/reward', x: 130, y: 283 }),
    ...tabs(),
  ).root

const onSky = (view: Node): Node => onGround('journey/sky', view)

export default [
  page('hero_journey', () => onSky(journey(33, 3, 1, 'waiting'))),
  page('hero_journey_choice', () => onSky(choice())),
]
