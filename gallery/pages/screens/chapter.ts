/*
 * Draws the choice of a lesson: the teaching hero on the left, and on the right three tabs, the
 * chapter's text with its rewards, and the start button. The row of GuideConf with the given id
 * supplies hero, picture and texts, while its id compared with the others decides how the tabs
 * look. Moving parts are skeletons, which start to play as soon as they are made.
 */
import { GuideConf } from '#common/GuideConf'
import type { BattleGuideRow } from '#common/tables'
import { Button, label, type Node, type NodeProps, node, Skeleton, sprite } from '#engine'
import { section } from '#ui/look/frames'
import { color, gold, roundButton } from '#ui/look/look'
import { page } from '../../page'
import { heroHead, onGround } from '../../parts'

/** Everything that is read lies right of whoever teaches. */
const column = { x: 400, w: 600 }
/**
 * Skeleton folder by hero id. A hero not listed here is drawn with leishen, so a new teacher needs
 * an entry.
 */
const names: Record<number, string> = { 52: 'sunwukong', 57: 'nezha' }

function living(name: string, path: string, props: NodeProps = {}): Node {
  const made = node(name, props)
  // Whatever path is passed must hold an animation called "animation"; it runs in a loop.
  made.add(Skeleton, { path }).play('animation', { loop: true })
  return made
}

function tab(id: number, chapter: number): Node {
  const isOpen = id === chapter
  // Worked out for the open tab too, but used just for the others: below the open chapter the mark
  // of a passed one, above it a lock. In chapter 2, tab 1 has the mark and tab 3 the lock.
  const status = id < chapter ? 'base/baseui/bg_yitongguan' : 'base/baseui/lock'
  const pictures = 'guidescene/battle_guide'
  // Tabs are spaced 203 apart around the second: 197, 400 and 603. The whole row is thus centred
  // over the column for three ids that count from 1.
  return sprite(
    `tab_${id}`,
    { picture: `${pictures}/bg_z_db_${isOpen ? 'a' : 'b'}`, w: 194, h: 92, x: column.x + (id - 2) * 203, y: 376 },
    isOpen && living('light', 'UI/xsgq/biaoqian'),
    sprite('sp', { picture: `${pictures}/guide_tab_${id}_${isOpen ? 'selected' : 'normal'}` }),
    !isOpen &&
      sprite('spStatu', {
        picture: status,
        ...(id < chapter ? { x: 58, y: 34, scale: 0.8 } : { x: 74, y: 22, scale: 0.5 }),
      }),
  ).node
}

function info({ guideId, guideTitle, guideIntro }: BattleGuideRow): Node {
  return node(
    'info',
    { x: column.x, y: 30 },
    sprite('shadow', { picture: 'kit/shadow', w: column.w + 56, h: 596 }),
    sprite('infoBgImg', { picture: 'guide/bg_bgView', w: column.w, h: 540 }),
    sprite('infoImg', { picture: `guide/guideinfo_${guideId}`, y: 146 }),
    label('lbtitle', { text: guideTitle, font: 'serif', bold: true, size: 46, gradient: gold, outline: 2.5, y: 8 }),
    section('introTitle', '介绍', { w: 560, x: -268, y: -38 }),
    ...guideIntro.map((text, i) => {
      // The story leads up to what is learned.
      const isLesson = i === guideIntro.length - 1
      // The last line of the intro is larger and gold, so the order of the texts in the table
      // carries meaning.
      const look = isLesson ? { size: 25, bold: true, color: color.gold } : { size: 21, color: color.text }
      // Lines go down by 33 from -74, and the lesson sits 4 lower for its larger type: three lines
      // lie at -74, -107 and -144.
      return label('labelItem', { text, ...look, anchorX: 0, x: -264, y: (isLesson ? -78 : -74) - i * 33 })
    }),
    sprite('reward', { picture: 'kit/row_ready', w: 560, h: 62, y: -214 }),
    ...[13, 57].map((id, i) => heroHead(id, { w: 46, x: -236 + i * 60, y: -214 })),
    label('rewardText', { text: '获得【托尔】 【哪吒】', size: 23, bold: true, color: color.gold, x: 40, y: -214 }),
  )
}

function chapter(guideId: number): Node {
  const rows = GuideConf.BattleGuideDatas
  // The id must be in the table; without a row the page cannot be built.
  const row = rows.find(each => each.guideId === guideId)!
  // A skeleton in place of a common button, so size and Button are given by hand; the size has to
  // cover the drawing for it to take taps.
  const start = living('startSpine', 'UI/xsgq/kstz', { w: 500, h: 112, x: column.x, y: -344 })
  start.add(Button)
  return onGround(
    'popup/bg_guideinfo',
    living('heroSpine', `UI/xsgq/${names[row.selfHeroId] ?? 'leishen'}`, { x: -360 }),
    ...rows.map(each => tab(each.guideId, guideId)),
    info(row),
    start,
    roundButton('setting', 'cog', { x: 750, y: 400 }),
  )
}

/**
 * The second chapter goes by the plain name chapter; the others carry their number, chapter_1 and
 * chapter_3.
 */
export default [1, 2, 3].map(id => page(id === 2 ? 'chapter' : `chapter_${id}`, () => chapter(id)))
