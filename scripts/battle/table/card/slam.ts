import { AudioMgr } from '#core/AudioMgr'
import { playOnce } from '#ui/runtime/playOnce'
import type { CardComp } from './CardComp'

/** A card that is played flies up and hits the table; its neighbours tremble. */
export function slam(card: CardComp, neighbours: readonly CardComp[]): void {
  const { node } = card
  AudioMgr.inst.playUIEffect('ui_play')
  card.play('fly')
  node.once('arrived', () => {
    AudioMgr.inst.playUIEffect('ui_land')
    card.play('land')
    playOnce(node, 'battle/light/land')
    for (const other of neighbours) if (other !== card && other.isAtRest) other.play('nudge')
  })
}
