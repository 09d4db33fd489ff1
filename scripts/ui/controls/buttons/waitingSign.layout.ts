/*
 * Builds a looping hourglass sign. In each round it stands still until 0.7, then swings half a
 * turn by 1.1 and starts over.
 */
import { GameCore } from '#core/GameCore'
import { Clips, clip, node, sprite, track } from '#engine'

export const signPicture = 'kit/round_hourglass'

/** Turns over as long as an answer is awaited. */
export default () => {
  const glass = sprite('glass', { picture: signPicture }).node
  const root = node('waitingSign', {}, glass)
  root.layer = GameCore.WIN_LAYER
  const turn = clip(track(glass, 'angle', [0, 0], [0.7, 0], [1.1, -180, 'backOut']))
  root.add(Clips, { clips: { turn } }).play('turn', { loop: true })
  return root
}
