/*
 * Builds the node tree of the ready window and hands its parts to MatchReadyWin. searching() and
 * found() make the two states that the window switches between, and dawn() makes the animated
 * scene behind them; each returns its root together with the parts that are driven later. The
 * exported function puts these together, adds the window component with its references and finally
 * connects the buttons to the window's methods.
 */
import { Align, Blocker, Clips, clip, label, layout, node, opacity, richText, Skeleton, sprite, track } from '#engine'
import { versusPictures } from '#features/match/versus/versusCard.pieces'
import { NumLabel } from '#ui/controls/labels/NumLabel'
import { across } from '#ui/look/higher'
import { backdrop, color, commonButton, gilded, keepSize, reserve, windowRoot } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { Cover } from '#ui/screen/Cover'
import { Nearer } from '#ui/screen/Nearer'
import { MatchReadyWin } from './MatchReadyWin'
import { ReadyCountdown } from './ReadyCountdown'

/** Seconds and the ring round them stand in the same place, before and after somebody is found. */
const middle = -74

const higher = { w: Number.POSITIVE_INFINITY }

/** The own god rises with the sun once somebody is found. */
function dawn() {
  const rays = opacity('rays', { y: 170 }, sprite('picture', { picture: 'bg/burst', scale: 1.3 }))
  const sun = sprite('sun', { picture: 'bg/sun', w: 1120, h: 1120, y: 170 }).node
  const god = sprite('god', { w: 600, h: 800, scale: 0.94, y: 112 }).node
  // Seen through until then, so that everything is painted in time.
  const root = opacity('dawn', { value: 0 }, rays, sun, god)
  root.node.add(Cover, higher)
  // The root becomes visible within 0.1 seconds, and the sun climbs from -260 to its place by 0.5.
  // The god waits at -420 until 0.16 and arrives at 0.62, while the rays stay hidden until 0.3.
  // The last keys read sun.y and god.y, so moving a sprite above moves the end of its rise too.
  // The clip is started by onFound.
  const rise = root.node.add(Clips, {
    clips: {
      enter: clip(
        track(root, 'value', [0, 0], [0.1, 255]),
        track(rays, 'value', [0, 0], [0.3, 0], [0.7, 255]),
        track(sun, 'y', [0, -260], [0.5, sun.y, 'sineOut']),
        track(god, 'y', [0, -420], [0.16, -420], [0.62, god.y, 'backOut']),
      ),
    },
  })
  return { root, rise, god: god.add(RuntimeImg) }
}

function clouds() {
  const made = node('clouds', {}, across(sprite('picture', { picture: 'match/clouds', y: -280 })))
  made.add(Cover, higher)
  return made
}

function band() {
  const made = sprite('band', { picture: 'popup/match/matchready_bg2', y: middle }).node
  made.add(Align, { left: 0, right: 0 })
  return made
}

function turning(name: string, place = {}) {
  // The node is named after the last part of the path: 'matchingNode/ring_loop' becomes
  // 'ring_loop'. For 'pipei_line' lastIndexOf gives -1, so the slice starts at 0 and keeps the
  // whole name.
  const made = node(name.slice(name.lastIndexOf('/') + 1), place)
  made.add(Skeleton)
  made.add(RuntimeSpine, {
    prefabPath: `UI/matchReady/${name}`,
    prefabAnimateName: 'animation',
    prefabIsLoop: true,
  })
  return made
}

/** Painted during the search, so that the answer can be given at once. */
const readyPictures = [
  'match/time',
  'match/groove',
  'animate/UI/matchReady/readyNode/slider_handle',
  'popup/match/bg_tishiyu_01',
  'kit/glyph_crossed-swords',
]
/**
 * Shared by both titles. The one in found() spreads it first and then sets size 88 and outline 5,
 * which win because later keys replace earlier ones.
 */
const headline = { ...gilded, size: 46, outline: 3.5 }

function searching() {
  const numLabel = node('seconds', { y: middle }).add(NumLabel)
  numLabel.setOriginData('popup/match/{1}', 98)
  numLabel.init(98, -20)
  // The dots stand at 26, 52 and 78 and start hidden; the window's update() shows them one after
  // another.
  const points = [1, 2, 3].map(i =>
    sprite(`point${i}`, { picture: 'kit/diamond', w: 16, h: 16, x: i * 26, active: false }),
  )
  const loop = turning('matchingNode/ring_loop', { y: middle })
  const cancel = commonButton('close', { text: '取消匹配', kind: 'second', w: 240, h: 72, y: -328 })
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
  // Mirroring reverses the direction of the radial fill, so that the ring's end keeps pace with
  // the handle, whose angle goes from 0 to -360.
  const ring = sprite('time', { picture: 'match/time', fill: 'radial', scaleX: -1 })
  // The mark lies on the ring and turns with its parent.
  const mark = sprite('mark', { picture: 'animate/UI/matchReady/readyNode/slider_handle', y: 166 })
  // The handle turns about the ring's centre and carries the mark round at a distance of 166. With
  // half the time left its angle is -180, and the mark is at the bottom.
  const handle = node('handle', {}, mark)
  const countdown = node(
    'countdown',
    { y: middle },
    sprite('groove', { picture: 'match/groove' }),
    sprite('sign', { picture: 'kit/glyph_crossed-swords', w: 190, h: 190 }),
    ring,
    handle,
  ).add(ReadyCountdown, { ring, handle })
  // The answers start inside an inactive root, so they can't be pressed before onFound activates
  // it.
  const reject = commonButton('close', { text: '拒绝', kind: 'second', w: 230, h: 84, size: 30 })
  const confirm = commonButton('confirm', { text: '接受', w: 300, h: 84, size: 34 })
  const title = label('title', { text: '匹配成功', ...headline, size: 88, outline: 5, x: -478, y: middle })
  const readyPrompt = sprite('prompt', { picture: 'popup/match/bg_tishiyu_01', x: 478, y: middle, scale: 1.4 })
  const root = node(
    'ready',
    { active: false },
    title,
    readyPrompt,
    readyRing,
    countdown,
    layout('answers', { gapX: 28, y: -324 }, reject, confirm),
  )
  // Title and prompt wait outside until 0.16 and reach their own x at 0.42, while the countdown
  // shrinks from 1.5 to 0.94 and settles at 1. The window calls play() for the dawn alone, so this
  // clip depends on auto.
  root.add(Clips, {
    clips: {
      enter: clip(
        track(title.node, 'x', [0, -1300], [0.16, -1300], [0.42, title.node.x, 'backOut']),
        track(readyPrompt.node, 'x', [0, 1300], [0.16, 1300], [0.42, readyPrompt.node.x, 'backOut']),
        track(countdown.node, 'scale', [0, 1.5], [0.2, 0.94, 'sineIn'], [0.3, 1]),
      ),
    },
    auto: true,
  })
  return { root, readyRing: readyRing.add(RuntimeSpine), countdown, reject, confirm, readyPrompt }
}

export default () => {
  const matching = searching()
  const ready = found()
  // The line and the triangles hang beside the matching root, not under it, so hiding that root
  // would leave them turning. That is why they are listed in searchEffects, which onFound
  // destroys.
  const line = turning('pipei_line')
  const triangles = turning('ring_tringle')
  const tipsLabel = richText('tip', { size: 20, align: 'center', y: -418 })
  const punishTip = label('punishTip', {
    text: '匹配成功后拒绝比赛，将在一段时间内无法匹配',
    size: 17,
    color: color.label,
    y: -386,
  })
  const rising = dawn()
  const night = backdrop('night', 'popup/match/matchready_bg')
  night.add(Blocker)
  const content = node('content', {}, band(), line, triangles, matching.root, ready.root, punishTip, tipsLabel)
  content.add(Nearer, { most: 1.15 })
  const behind = node('behind', {}, reserve(...readyPictures, ...versusPictures), night)
  const root = keepSize(windowRoot('matchReadyWin', {}, behind, rising.root, clouds(), content))
  // The window declares these fields without a default, so a reference left out here would be
  // undefined when it is first used. Buttons are given as nodes because the window just shows and
  // hides them.
  const window = root.add(MatchReadyWin, {
    numLabel: matching.numLabel,
    point1: matching.points[0]!,
    point2: matching.points[1]!,
    point3: matching.points[2]!,
    cancelBtn: matching.cancel.node,
    matchingNode: matching.root,
    readyNode: ready.root,
    dawn: rising.rise,
    god: rising.god,
    confirmBtn: ready.confirm.node,
    rejectBtn: ready.reject.node,
    readyPrompt: ready.readyPrompt,
    readyRing: ready.readyRing,
    countdown: ready.countdown,
    searchEffects: [line, triangles, matching.loop],
    punishTip: punishTip.node,
    tipsLabel,
  })
  // The cancel and the refuse button are both named 'close', so the handlers are attached to the
  // nodes held here and not looked up by name.
  matching.cancel.node.on('click', window.cancel, window)
  ready.confirm.node.on('click', window.confirm, window)
  ready.reject.node.on('click', window.reject, window)
  return root
}
