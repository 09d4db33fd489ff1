import { AudioMgr } from '#core/AudioMgr'
import { Effect, type Node, tween } from '#engine'

interface Burnable {
  /** The art, which burns. */
  readonly face: Node
  /** Everything else on the card goes. */
  prepareBurn(): void
}

/** The frame in which everything else on the cards has gone. */
const delaySeconds = 0.016

export function burnOut(cards: readonly Burnable[], seconds: number, done: () => void): void {
  const fires = cards.map(card => {
    card.prepareBurn()
    return card.face.get(Effect) ?? card.face.add(Effect, { kind: 'burn' })
  })
  const [first] = fires
  if (!first) return
  AudioMgr.inst.playUIEffect('ui_burn')
  tween(first)
    .wait(delaySeconds)
    .run(seconds, share => {
      for (const fire of fires) fire.amount = share
    })
    .call(done)
    .start()
}
