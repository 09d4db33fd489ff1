/*
 * Builds the two looks of a task, a wide row and a card, around the same QuestRow logic. Both
 * collect their labels, bar, reward tiles and claim parts, nest them under a root sprite, and pass
 * them to `tasked`, which adds the component and connects the clicks. The caller can pass a
 * subclass as `kind` and gets the component back, not the node; it still has to set `questId` to
 * fill the widget.
 */
import { words_ch } from '#common/texts/words_ch'
import { Button, type Fields, label, layout, type NodeProps, richText, type Sprite, sprite } from '#engine'
import { color, commonButton } from '#ui/look/look'
import { written } from '#ui/look/phones'
import { QuestRow } from './QuestRow'
import { RewardTiles } from './RewardTiles'

/** Room for what something brings; `show` fills it. */
export function rewardTiles(name: string, { size = 0.8, ...props }: NodeProps & { size?: number; gapX?: number } = {}) {
  // The gap of 10 is only a default, since `props` comes later: the gift card passes 16 and gets
  // it.
  return layout(name, { gapX: 10, ...props }).node.add(RewardTiles, { size })
}

/** Of a card. */
const barWidth = 406

const conditionText = (x: number, y: number) =>
  richText('condition', { size: 25, bold: true, color: color.text, anchorX: 0, x, y })

/** What can be done about a task: take what it brings, or go where it is done. */
function claimParts(x: number, y: number) {
  // Returned beside the label that holds it, so that the row can reach the underline by itself.
  const linkLine = sprite('line', { picture: 'kit/rule', w: 84, h: 2, y: -19 }).node
  // The label is a button too: its click leads to `linkTo`. It shares its place with the claim
  // button and the done icon.
  const statuLabel = label('status', { size: 24, bold: true, w: 150, h: 64, x, y: y + 2 }, linkLine)
  statuLabel.node.add(Button, { greyWhenOff: false })
  return {
    getBtn: commonButton('get', { text: words_ch.btl_get, kind: 'second', w: 164, h: 64, x, y }),
    statuLabel,
    linkLine,
    iconComplete: sprite('complete', { picture: 'kit/done', w: 56, h: 56, x, y }).node,
  }
}

/**
 * An outline of 0 also picks the plain style: a colored count with a thin, grayish total. Any
 * other value makes both white and bold.
 */
const numbers = (size: number, outline: number) => ({
  progressCountLabel: label('count', { size, bold: true, outline, color: outline ? 0xffffff : color.good }),
  progressTotalLabel: label('total', { size, bold: !!outline, outline, color: outline ? 0xffffff : 0xa9b7dd }),
})

function tasked<Row extends QuestRow>({ node: root }: Sprite, kind: new () => Row, parts: Fields<QuestRow>): Row {
  // Both clicks use the new component as their target, so a subclass given as `kind` can override
  // `getRewawrd` and `linkTo`.
  const row = root.add<QuestRow>(kind, parts) as Row
  row.getBtn.node.on('click', row.getRewawrd, row)
  row.statuLabel.node.on('click', row.linkTo, row)
  return row
}

/** A task across a page: its points, what it asks for with a bar below, what it brings, and its button. */
export function questRow<Row extends QuestRow = QuestRow>(
  name = 'quest',
  { w = 1168, h = 108, ...props }: NodeProps = {},
  kind = QuestRow as new () => Row,
): Row {
  // Places count from the middle of the row: at width 1168 the edges are -584 and 584, which puts
  // the score at -522.
  const [left, right] = [-w / 2, w / 2]
  const ready = sprite('ready', { picture: 'quests/row_ready', w, h }).node
  const mask = sprite('mask', { picture: 'quests/row_taken', w, h }).node
  const scoreLabel = label('score', {
    size: 27,
    bold: true,
    color: 0x4a2206,
    x: left + 62,
    y: 1,
    w: 64,
    align: 'center',
  })
  const conditionDesc = conditionText(left + 128, 20)
  // Starts 2 inside a bar that is 330 wide, so a full one measures 326, the `fillWidth` given
  // below. Change these together.
  const fill = sprite('fill', { picture: 'kit/bar_gold', h: 12, anchorX: 0, x: 2 })
  const count = numbers(20, 0)
  // Anchored at its right end, so more tiles grow to the left. At the default width it ends at
  // 368, and the claim button begins at 392.
  const rewardLayout = rewardTiles('rewards', { anchorX: 1, x: right - 216 })
  const claim = claimParts(right - 110, 0)
  const root = sprite(
    name,
    { picture: 'quests/row', w, h, ...props },
    ready,
    sprite('sun', { picture: 'quests/score', x: left + 62 }),
    scoreLabel,
    conditionDesc,
    sprite('bar', { picture: 'kit/bar', w: 330, h: 16, anchorX: 0, x: left + 128, y: -24 }, fill),
    layout('progress', { anchorX: 0, x: left + 474, y: -24 }, count.progressCountLabel, count.progressTotalLabel),
    rewardLayout,
    mask,
    claim.getBtn,
    claim.statuLabel,
    claim.iconComplete,
  )
  return tasked(root, kind, {
    ready,
    scoreLabel,
    conditionDesc,
    ...count,
    progressBg: fill,
    fillWidth: 326,
    rewardLayout,
    mask,
    ...claim,
  })
}

/** A task as a card, for lists that go to the right and for single tasks. */
export function taskCard<Row extends QuestRow = QuestRow>(
  name = 'quest',
  { w = 500, h = 232, ...props }: NodeProps = {},
  kind = QuestRow as new () => Row,
): Row {
  const left = 32 - w / 2
  const y = h / 2 - 92
  const ready = sprite('ready', { picture: 'quests/card_ready', w, h }).node
  const mask = sprite('mask', { picture: 'gifts/taken', w, h }).node
  const conditionDesc = conditionText(left, h / 2 - 46)
  // The height comes from `written`, so the fill is derived from it and keeps 3 free above and
  // below.
  const barHeight = written(24)
  const fill = sprite('fill', { picture: 'kit/bar_gold', h: barHeight - 6, anchorX: 0, x: 3 })
  const count = numbers(21, 2)
  const rewardLayout = rewardTiles('rewards', { anchorX: 0, x: left, y: 62 - h / 2 })
  const claim = claimParts(w / 2 - 118, 60 - h / 2)
  const root = sprite(
    name,
    { picture: 'quests/card', w, h, ...props },
    ready,
    conditionDesc,
    sprite('bar', { picture: 'kit/bar', w: barWidth, h: barHeight, anchorX: 0, x: left, y }, fill),
    layout('progress', { x: left + barWidth / 2, y }, count.progressCountLabel, count.progressTotalLabel),
    rewardLayout,
    mask,
    claim.getBtn,
    claim.statuLabel,
    claim.iconComplete,
  )
  // Unlike the wide row, a card passes no `scoreLabel`. Its full bar is 406 - 6 = 400, which
  // leaves 3 at each end.
  return tasked(root, kind, {
    ready,
    conditionDesc,
    ...count,
    progressBg: fill,
    fillWidth: barWidth - 6,
    rewardLayout,
    mask,
    ...claim,
  })
}
