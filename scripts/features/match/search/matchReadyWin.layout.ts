import { Align, label, layout, node, richText, Skeleton, sprite } from '#engine'
import { MatchReadyWin } from '#features/match/search/MatchReadyWin'
import { ReadyCountdown } from '#features/match/search/ReadyCountdown'
import { versusPictures } from '#features/match/versus/versusCard.pieces'
import { NumLabel } from '#ui/controls/NumLabel'
import { color, commonButton, gilded, reserve, scrim, windowRoot } from '#ui/look/look'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'

/** Seconds and the ring round them stand in the same place, before and after somebody is found. */
const middle = -74

function strip(name: string, picture: string, y: number) {
  const made = sprite(name, { picture, y })
  made.node.add(Align, { left: 0, right: 0 })
  return made
}

function turning(name: string, place = {}) {
  const made = node(name.slice(name.lastIndexOf('/') + 1), place)
  made.add(Skeleton)
  made.add(RuntimeSpine, {
    prefabPath: `UI/matchReady/${name}`,
    prefabAnimateName: 'animation',
    prefabIsLoop: true,
  })
  return made
}

const headline = { ...gilded, size: 46, outline: 3.5 }

function searching() {
  const numLabel = node('seconds', { y: middle }).add(NumLabel)
  numLabel.setOriginData('popup/match/{1}', 98)
  numLabel.init(98, -20)
  const points = [1, 2, 3].map(i =>
    sprite(`point${i}`, { picture: 'kit/diamond', w: 16, h: 16, x: i * 26, active: false }),
  )
  const loop = turning('matchingNode/ring_loop', { y: middle })
  const cancel = commonButton('cancel', { text: '取消匹配', kind: 'second', w: 240, h: 72, y: -318 })
  const root = node(
    'matching',
    {},
    label('title', { text: '正在寻找对手', ...headline, y: 168 }),
    node('points', { x: 142, y: 160 }, ...points),
    loop,
    numLabel,
    cancel,
  )
  return { root, numLabel, points: points.map(point => point.node), loop, cancel }
}

function found() {
  const readyRing = node('light', { y: middle })
  readyRing.add(Skeleton)
  const ring = sprite('time', { picture: 'match/time', fill: 'radial', scaleX: -1 })
  // The mark lies on the ring and turns with its parent.
  const mark = sprite('mark', { picture: 'animate/UI/matchReady/readyNode/slider_handle', y: 166 })
  const handle = node('handle', {}, mark)
  const countdown = node(
    'countdown',
    { y: middle },
    sprite('groove', { picture: 'match/groove' }),
    sprite('sign', { picture: 'kit/glyph_crossed-swords', w: 190, h: 190 }),
    ring,
    handle,
  ).add(ReadyCountdown, { ring, handle })
  const reject = commonButton('reject', { text: '拒绝', kind: 'second', w: 230, h: 84, size: 30 })
  const confirm = commonButton('confirm', { text: '接受', w: 300, h: 84, size: 34 })
  const readyPrompt = sprite('prompt', { picture: 'popup/match/bg_tishiyu_01', y: 142 })
  const root = node(
    'ready',
    {},
    label('title', { text: '匹配成功', ...headline, y: 206 }),
    readyPrompt,
    readyRing,
    countdown,
    layout('answers', { gapX: 28, y: -324 }, reject, confirm),
  )
  return { root, readyRing: readyRing.add(RuntimeSpine), countdown, reject, confirm, readyPrompt }
}

export default () => {
  const matching = searching()
  const ready = found()
  const line = turning('pipei_line')
  const triangles = turning('ring_tringle')
  const tipsLabel = richText('tip', { size: 20, align: 'center', y: -418 })
  const punishTip = label('punishTip', {
    text: '匹配成功后拒绝比赛，将在一段时间内无法匹配',
    size: 17,
    color: color.label,
    y: -386,
  })
  const root = windowRoot(
    'matchReadyWin',
    {},
    reserve(...versusPictures),
    scrim(),
    strip('back', 'popup/match/matchready_bg', middle),
    strip('head', 'popup/match/matchready_bg2', 150),
    line,
    triangles,
    matching.root,
    ready.root,
    sprite('hints', { picture: 'kit/toast', w: 1100, h: 78, y: -402 }),
    punishTip,
    tipsLabel,
  )
  const window = root.add(MatchReadyWin, {
    numLabel: matching.numLabel,
    point1: matching.points[0]!,
    point2: matching.points[1]!,
    point3: matching.points[2]!,
    cancelBtn: matching.cancel.node,
    matchingNode: matching.root,
    readyNode: ready.root,
    confirmBtn: ready.confirm.node,
    rejectBtn: ready.reject.node,
    readyPrompt: ready.readyPrompt,
    readyRing: ready.readyRing,
    countdown: ready.countdown,
    searchEffects: [line, triangles, matching.loop],
    punishTip: punishTip.node,
    tipsLabel,
  })
  matching.cancel.node.on('click', window.cancel, window)
  ready.confirm.node.on('click', window.confirm, window)
  ready.reject.node.on('click', window.reject, window)
  return root
}
