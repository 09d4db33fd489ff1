/*
 * Draws the challenge page: a road of stages, a panel about the open stage, and a bar of progress
 * at the bottom. One number drives it, the count of stages passed; it decides how each stage
 * looks, how far the road is lit and scrolled, how full the bar is and which stage the panel
 * describes. This rests on stage ids that count from 1 in the order of the list.
 */
import { HeroDataMgr } from '#common/HeroDataMgr'
import { ModeDataMgr } from '#common/ModeDataMgr'
import { word, words_ch } from '#common/words_ch'
import { type Kid, label, layout, Mask, type Node, node, richText, sprite } from '#engine'
import { fullScreen, section } from '#ui/look/frames'
import { closeButton, color, commonButton, gold, panel, titlePlate, well } from '#ui/look/look'
import { ItemComp } from '#ui/tiles/ItemComp'
import { createItem } from '#ui/view/widgetFactories'
import { page } from '../../page'

/**
 * Taken from what the manager returns, so the type follows the table's rows without a second
 * declaration.
 */
type Stage = ReturnType<typeof ModeDataMgr.getChallengeStages>[number]
/**
 * These words are also parts of picture names, as in altar_open, ring_locked or pip_passed.
 * Renaming one means renaming pictures.
 */
type State = 'passed' | 'open' | 'locked'

/**
 * Width of road given to one stage; the road's length, its lit part and the scrolling are reckoned
 * from it.
 */
const step = 190
/** Before the first stage, and after the last: there lies the panel. */
const margins = { left: 40, right: 640 }
/**
 * Added to the heights below, which count downwards: stages stand by turns at 242 and -24 on the
 * page.
 */
const rowTop = 400
/** From the top of the row, by turns. */
const heights = [-158, -424]
/** Of a picture in one of the panel's lists; the lists themselves are larger in return. */
const listed = 0.7

/**
 * With 4 passed, ids 1 to 4 are passed, 5 is open, and 6 onwards is locked. Exactly one stage is
 * open as long as the ids run on without gaps.
 */
const stateOf = ({ StageId }: Stage, passed: number): State =>
  StageId <= passed ? 'passed' : StageId === passed + 1 ? 'open' : 'locked'

function stageItem(stage: Stage, i: number, state: State): Node {
  const isLocked = state === 'locked'
  // The half step puts a stage in the middle of its stretch: 95 for the first, 285 for the second.
  // Even indexes take the upper height, odd ones the lower.
  return node(
    'stage',
    { x: step * (i + 0.5), y: heights[i % 2] },
    state === 'open' ? sprite('selected', { picture: 'challenge/open', y: -84 }) : null,
    sprite('altar', { picture: `challenge/altar_${state}`, y: -186 }),
    node(
      'medal',
      { y: -84, scale: state === 'open' ? 1.12 : 1 },
      sprite('hero', {
        picture: `hero_head/${stage.SelfHeroId}`,
        w: 136,
        h: 136,
        color: isLocked ? 0x7e8cba : 0xffffff,
      }),
      sprite('ring', { picture: `challenge/ring_${state}` }),
      isLocked ? sprite('lock', { picture: 'challenge/lock', w: 52, h: 52, x: 48, y: -46 }) : null,
      state === 'passed' ? sprite('passed', { picture: 'kit/done', x: 46, y: -44 }) : null,
      sprite(
        'number',
        { picture: `challenge/number_${isLocked ? 'off' : 'on'}`, y: 74 },
        label('text', {
          text: word(`roman_num_${stage.StageId}`),
          font: 'serif',
          bold: true,
          size: 22,
          color: color.ice,
          y: 4,
        }),
      ),
    ),
    sprite(
      'name',
      { picture: state === 'open' ? 'kit/chip_ready' : 'kit/chip', w: 158, h: 38, y: -222 },
      label('text', {
        text: stage.StageName,
        size: 19,
        bold: true,
        color: isLocked ? color.label : state === 'open' ? 0xffffff : color.text,
      }),
    ),
  )
}

function road(stages: Stage[], passed: number): Node {
  const middle = (step * stages.length) / 2
  const way = node('way', { x: middle, y: -380 }, sprite('stones', { picture: 'challenge/road' }))
  // Anchored at its left edge and cut off in the middle of the open stage: 4 passed gives 190 ×
  // 4.5 = 855, just the x of the fifth stage. The lit stones are centred like the unlit ones, so
  // the two pictures meet without a shift.
  const done = node(
    'done',
    { w: step * (passed + 0.5), h: 800, anchorX: 0, y: -380 },
    sprite('stones', { picture: 'challenge/road_lit', x: middle }),
  )
  // Without the mask the lit picture would show over its full length, whatever width the node has.
  done.add(Mask)
  // Scrolled to the open stage.
  const hidden = margins.left + step * stages.length + margins.right - 1600
  // Moves a share of the hidden part, not the stage itself, to a fixed spot. With ten stages and 4
  // passed, 980 are hidden and 980 × 5 / 11, about 445, are scrolled; the open stage then lies
  // near x -350, left of the panel.
  const scrolled = (hidden * (passed + 1)) / (stages.length + 1)
  return node(
    'content',
    { x: margins.left - 800 - scrolled, y: rowTop },
    way,
    done,
    ...stages.map((stage, i) => stageItem(stage, i, stateOf(stage, passed))),
  )
}

/** One enemy fills his half, two share it. */
function enemies({ EnemyHeroIds }: Stage): Node {
  const count = EnemyHeroIds.length
  // Two enemies stand at -47 and 47, a single one at 0. For the single one the list's 1 / 0.7
  // cancels the picture's 0.7, so he appears at full size; two stay at 0.7.
  return node(
    'enemyList',
    { x: 121, y: -142, scale: count > 1 ? 1 : 1 / listed },
    ...EnemyHeroIds.map((id, i) =>
      sprite('hero', {
        picture: `challenge/enemy/${id}`,
        scale: listed,
        anchorY: 0,
        x: 94 * (i - (count - 1) / 2),
      }),
    ),
  )
}

/**
 * The name may be empty, as it is for several enemies; the side's caption still stands.
 */
function caption(text: string, name: string, x: number, tint: number): Kid {
  return layout(
    'caption',
    { gapX: 10, x, y: -118 },
    label('side', { text, size: 17, bold: true, color: tint, outline: 2 }),
    label('heroname', { text: name, font: 'serif', bold: true, size: 25, gradient: gold, outline: 2.5 }),
  )
}

/**
 * An unknown hero gives an empty name instead of an error.
 */
const heroName = (id: number) => HeroDataMgr.getHeroCard(id)?.Name ?? ''

function stageInfo(stage: Stage): Node {
  // A stage without rewards gives an empty list, and the panel keeps its heading.
  const items = (stage.Reward ?? []).map(({ Id, Count }) => {
    const item = createItem()!
    // Undone by the scale of prizeList, so an item ends at its own size, while the gap of 16 grows
    // to about 23.
    item.scale = listed
    item.need(ItemComp).item = { item_id: Id, count: Count }
    return item
  })
  return node(
    'stageInfo',
    { x: 486, y: -52 },
    sprite('shadow', { picture: 'kit/shadow', w: 636, h: 786 }),
    panel('panel', { w: 580, h: 730 }),
    node(
      'versus',
      { y: 178 },
      sprite('sky', { picture: 'challenge/versus' }),
      sprite('heroImg', { picture: `challenge/own/${stage.SelfHeroId}`, x: -123 }),
      enemies(stage),
      sprite('front', { picture: 'challenge/versus_front' }),
      caption('我方', heroName(stage.SelfHeroId), -150, 0xa9d0ff),
      caption('敌方情报', stage.EnemyHeroIds.length > 1 ? '' : heroName(stage.EnemyHeroIds[0]!), 140, 0xffb07a),
    ),
    titlePlate(stage.StageName, { w: 380, y: 361 }).plate,
    well('intro', { w: 540, h: 68, y: -12 }, label('text', { text: stage.StageIntro, size: 22, color: color.text })),
    section('rewards', '奖励', { w: 560, x: -266, y: -74 }),
    sprite('light', { picture: 'challenge/open', w: 250, h: 250, y: -158, color: 0x8f8fb4 }),
    layout('prizeList', { gapX: 16, y: -158, scale: 1 / listed }, ...items),
    commonButton('start', { text: words_ch.challengeStart, w: 460, h: 88, size: 36, y: -292 }),
    closeButton({ x: 276, y: 352 }),
  )
}

function progress(stages: Stage[], passed: number): Kid {
  const last = createItem()!
  // The prize at the bar's end is the first reward of the last stage. If there is none, the id
  // falls back to 0 so that the tile still gets an item.
  last.need(ItemComp).item = { item_id: stages.at(-1)?.Reward?.[0]?.Id ?? 0, count: 1 }
  Object.assign(last, { x: 426, scale: 0.62 })
  // The fill ends at the pip of the last stage passed, hence the half: with ten stages and 4
  // passed it is 196 wide and runs from -308 to -112, where the fourth pip sits at -114. This
  // needs at least one stage passed.
  return sprite(
    'progress',
    { picture: 'kit/tip', w: 960, h: 88, x: -304, y: -384 },
    richText('text_challegenInfo', {
      text: words_ch.challenge_finishe_info.replace('{0}', String(passed)).replace('{1}', String(stages.length)),
      size: 38,
      bold: true,
      x: -372,
    }),
    sprite('laurels', { picture: 'kit/glyph_laurel-crown', w: 46, h: 46, x: -436 }),
    sprite('groove', { picture: 'kit/bar', w: 560, h: 16, x: -30 }),
    sprite('fill', { picture: 'kit/bar_gold', w: (560 * (passed - 0.5)) / stages.length, h: 10, anchorX: 0, x: -308 }),
    ...stages.map((stage, i) =>
      sprite('pip', {
        picture: `challenge/pip_${stateOf(stage, passed)}`,
        x: -310 + (560 * (i + 0.5)) / stages.length,
      }),
    ),
    label('lastReward', { text: '结业奖励', size: 18, bold: true, color: color.gold, x: 336 }),
    last,
  )
}

function challenge(passed: number): Node {
  const stages = ModeDataMgr.getChallengeStages()
  // The count passed serves as index of the open stage: after 4 passed, index 4 is the fifth. It
  // must stay below the number of stages, or the panel has nothing to describe.
  const { root } = fullScreen('ChallengeWin', '新手试炼', stageInfo(stages[passed]!))
  // Order matters: the panel and frame in root come last, over the road that runs on beneath them.
  return node(
    'page',
    { w: 1600, h: 900 },
    sprite('bg', { picture: 'popup/bg_challenge' }),
    road(stages, passed),
    sprite('clouds', { picture: 'challenge/clouds', y: -382 }),
    progress(stages, passed),
    root,
  )
}

/**
 * The first page has the fifth stage open, the second the seventh.
 */
export default [page('challenge', () => challenge(4)), page('challenge_two', () => challenge(6))]
