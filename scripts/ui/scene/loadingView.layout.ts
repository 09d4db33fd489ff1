/*
 * Builds a scrim with a box of toast, ring, coin and text over it, on the window layer with a
 * Blocker. LoadingView gets only the text label; the ring turns by itself from the start.
 */
import { GameCore } from '#core/GameCore'
import { Blocker, Clips, clip, label, node, sprite, track } from '#engine'
import { layer } from '#ui/look/look'
import { LoadingView } from './LoadingView'

/** Covers the scene and keeps touches away while the client waits. */
export default () => {
  const infoLabel = label('info', { size: 24, bold: true, color: 0xffe7b0, outline: 2, y: -86 })
  const ring = sprite('ring', { picture: 'bg/rings', w: 120, h: 120 }).node
  const box = node(
    'box',
    {},
    sprite('toast', { picture: 'kit/toast', w: 620, h: 230 }),
    ring,
    sprite('sun', { picture: 'kit/coin_gold', w: 46, h: 46 }),
    infoLabel,
  )
  const root = layer('loadingView', sprite('scrim', { picture: 'kit/scrim', w: 3200, h: 1800 }), box)
  root.layer = GameCore.WIN_LAYER
  root.add(Blocker)
  root.add(LoadingView, { infoLabel })
  // A full turn, from 0 to -360 at time 6, so the loop starts again without a jump.
  box.add(Clips, { clips: { turn: clip(track(ring, 'angle', [0, 0], [6, -360])) } }).play('turn', { loop: true })
  return root
}
