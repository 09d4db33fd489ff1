/*
 * Assembles the tutorial overlay: a shade, the texts, a pointer and the speaker's bubble under one
 * root that fills its parent. The pieces are made first and then passed to the view as its fields,
 * so it finds them ready when a step is shown. Root and pointer start inactive and appear only
 * with a step. The pointer can also be built by itself.
 */
import { Align, Clips, clip, drawing, type Node, node, Opacity, richText, Skeleton, sprite, track } from '#engine'
import { color } from '#ui/look/look'
import { GuideDialogView } from './GuideDialogView'
import { GuideOperateDialogView } from './GuideOperateDialogView'
import { GuidePointer } from './GuidePointer'
import { GuideView } from './GuideView'
import guideDialogView from './guideDialogView.layout'
import guideOperateDialogView from './guideOperateDialogView.layout'

/** The hand beckons, and its finger points down to the lower edge of its node. */
function hand(): Node {
  const picture = sprite('picture', { picture: 'guide/hand', scale: 0.6 }).node
  const root = node('hand', { w: 126, h: 128 }, picture)
  // Moves the picture inside the node, up 14 and back in a second. The node itself stays free to
  // be placed on a target, and its box does not swing along.
  const beckon = clip(track(picture, 'y', [0, 0], [0.5, 14, 'sineInOut'], [1, 0, 'sineInOut']))
  root.add(Clips, { clips: { beckon } }).play('beckon', { loop: true })
  return root
}

/**
 * Fades from full to about half opacity and back in 1.4 seconds, without end. Both ends of the
 * track are 255, so the loop has no visible seam.
 */
function breathingFrame(): Node {
  const root = sprite('frame', { picture: 'guide/frame' }).node
  const light = root.add(Opacity)
  const breathe = clip(track(light, 'value', [0, 255], [0.7, 130, 'sineInOut'], [1.4, 255, 'sineInOut']))
  root.add(Clips, { clips: { breathe } }).play('breathe', { loop: true })
  return root
}

export function guidePointer(): GuidePointer {
  const light = node('light').add(Skeleton)
  const [frame, pointing] = [breathingFrame(), hand()]
  // Later children are painted above earlier ones: the hand must come last to lie over the frame
  // and the light.
  const root = node('pointer', { active: false }, frame, light, pointing)
  return root.add(GuidePointer, { light, frame, hand: pointing })
}

/** The scene's overlay for the steps of the tutorial. */
export function guide(): Node {
  const graphic = drawing('shade')
  const pointer = guidePointer()
  const operateText = richText('hint', { size: 26, bold: true, color: color.text, outline: 3, align: 'center' })
  const operateDialogView = guideOperateDialogView().need(GuideOperateDialogView)
  const dialog = guideDialogView().need(GuideDialogView)
  // The shade is both what is drawn on and what is moved: its hole is cut round its own origin,
  // and the node then follows the target.
  const focus = { maskNode: graphic.node, graphic, focusNode: pointer.node }
  const parts = { ...focus, operateText, operateDialogView, dialog }
  // The shade has to be the first child. A lifted target is put in at index 1, right above the
  // shade and below the texts and the hand.
  const root = node('guide', { active: false }, graphic, operateText, operateDialogView, pointer, dialog)
  // Stretched to all four sides, so that no touch gets past its edges while a step is on.
  root.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  root.add(GuideView, parts)
  return root
}
