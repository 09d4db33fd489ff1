/*
 * Builds a page with the adventure map and, over it, a panel about the enemy at the selected
 * stage. One progress record feeds both, so map and panel speak of the same stage. The panel
 * follows ids through the tables, from the stage to its first event, from there to the battle and
 * rewards, and from the battle to the enemy heroes.
 */
import { words_ch } from '#common/words_ch'
import { type Kid, label, layout, mask, sprite } from '#engine'
import { WSQZDataMgr } from '#features/adventure/data/WSQZDataMgr'
import { section } from '#ui/look/frames'
import { commonButton, gold, panel, rule } from '#ui/look/look'
import { page } from '../../page'
import { itemSlot } from '../../parts'
import { mapZone, type Progress, stageOf } from './adventure'

/**
 * The selected stage is one of the open ones, not one already finished.
 */
const beforeBattle: Progress = {
  finished: [111, 113, 112, 114],
  open: [115, 116],
  selected: 115,
  dragged: { x: -190, y: -24 },
}

function monsterView(stageId: number): Kid {
  // A stage without an icon type falls back to 100, which then picks the ground picture, the title
  // background and the words alike.
  const { Name, Desc, IconType = 100, Events } = stageOf(stageId)
  // Only the first event is read, and a stage without events throws here. Missing rewards become
  // empty lists, so the row at the bottom just stays empty.
  const { BattleId = 0, FinishReward = [], FinishRewardForMap = [] } = WSQZDataMgr.getEventData(Events![0]!)!
  // A seat without a hero adds nothing, and the set drops repeats: a hero who sits in two seats
  // gets one picture and one head.
  const enemies = [...new Set(WSQZDataMgr.getBattleSeatsEnemy(BattleId).flatMap(seat => seat.Hero ?? []))]
  const left = -176
  // The cast only satisfies the type checker, which cannot tell that the composed key is in the
  // table. At run time the real icon type is looked up.
  const type = words_ch[`wsqz_monster_type_${IconType}` as 'wsqz_monster_type_100']
  // The large pictures are centred as a group, 156 apart: one enemy stands at x 0, two at -78 and
  // 78, three at -156, 0 and 156. The mask cuts off what reaches beyond the scene.
  return panel(
    'monsterView',
    { w: 400, h: 700, x: 584, y: -4 },
    mask(
      'scene',
      { w: 386, h: 250, y: 218 },
      sprite('ground', { picture: `adventure/wsqz/threat_${IconType}` }),
      ...enemies.map((id, i) =>
        sprite('enemy', {
          picture: `hero_transparent/${id}`,
          w: 246,
          h: 328,
          x: (i - (enemies.length - 1) / 2) * 156,
          y: -52,
        }),
      ),
      sprite('veil', { picture: 'adventure/wsqz/threat_veil', y: -66 }),
    ),
    rule('edge', { w: 386, y: 92 }),
    layout(
      'title',
      { gapX: 12, y: 122 },
      sprite(
        'type',
        { picture: `adventure/wsqz/monster_title_bg_${IconType}`, w: 62, h: 32 },
        label('words', { text: type, size: 17, bold: true }),
      ),
      label('monsterLabel', { text: Name, font: 'serif', bold: true, size: 34, gradient: gold, outline: 3 }),
    ),
    label('stageLabel', { text: Desc, size: 17, color: 0xb9c6e6, y: 68 }),
    section('enemies', '敌方情报', { x: left, y: 34, w: 380 }),
    layout(
      'monsterListCtrl',
      { gapX: 14, anchorX: 0, x: left, y: -18 },
      ...enemies.map(id =>
        sprite(
          'head',
          { picture: `hero_head/${id}`, w: 70, h: 70 },
          sprite('border', { picture: 'base/quality/bg_pinzhi_01', w: 78, h: 78 }),
        ),
      ),
    ),
    section('mission', '挑战任务', { x: left, y: -78, w: 380 }),
    label('condition', {
      text: WSQZDataMgr.getBattleData(BattleId)!.ConditionDesc,
      size: 18,
      anchorX: 0,
      x: left,
      y: -109,
    }),
    section('rewards', '通关奖励', { x: left, y: -144, w: 380 }),
    layout(
      'priceListCtrl',
      { gapX: 10, anchorX: 0, x: left, y: -198 },
      ...[...FinishReward, ...FinishRewardForMap].map(({ Id, Count }) => itemSlot({ item_id: Id, count: Count }, 76)),
    ),
    commonButton('start', { text: '开始战斗', w: 352, h: 66, size: 28, y: -294 }),
  )
}

export default [page('adventure_battle', () => mapZone(beforeBattle, monsterView(beforeBattle.selected)))]
