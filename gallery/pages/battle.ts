// What lies on a battle's table, each thing by itself.
import card from '#assets/prefabs/game/card'
import { Card } from '#battle/state/Card'
import { CardComp } from '#battle/table/card/CardComp'
import type { Node } from '#engine'
import { page, samples } from '../page'

interface Face {
  template: number
  suit?: number
  num?: number
  dynamic?: boolean
}

const heart: Face = { template: 78, suit: 1, num: 9 }
const spade: Face = { template: 79, suit: 3, num: 13 }

/** A card of the table after something happened to it. */
function shown(face: Face | null, happen: (view: CardComp) => void = () => {}, isBuild = false): Node {
  const made = card()
  const view = made.need(CardComp)
  view.enableSelectedBorder = true
  view.init(
    face && Object.assign(Card.create(0, face.template), { ...face, is_dynamic: !!face.dynamic }),
    true,
    true,
    isBuild,
  )
  view.after(0.1, () => happen(view))
  return made
}

export default [
  page('battle/cards', () =>
    samples(190, 290, [
      ['heart', shown(heart)],
      ['spade', shown(spade)],
      ['built', shown({ template: 14 })],
      ['living', shown({ template: 28, dynamic: true })],
      ['public back', shown(null)],
      ['built back', shown(null, undefined, true)],
      ['cannot be used', shown(heart, view => (view.activated = false))],
      ['selected', shown(spade, view => (view.selected = true))],
      ['forbidden', shown(heart, view => (view.banRemain = 2))],
      ['played as another', shown(heart, view => view.updateConvertData('防御'))],
      ['asked for', shown(spade, view => (view.isTeamRequested = true))],
      ['suggested', shown(heart, view => view.updatePromptNode(true))],
      ['fits the combo', shown(heart, view => view.updateComboSpine(true))],
      ['main stat', shown(heart, view => view.updateMainStauSpine(true))],
      ['won', shown(spade, view => (view.duelResult = 1))],
      ['lost', shown(heart, view => (view.duelResult = 2))],
      ['drawn', shown(heart, view => (view.duelResult = 3))],
      ['judged', shown(heart, view => view.playJudgeResult(1))],
      ['not judged', shown(heart, view => view.playJudgeResult(2))],
    ]),
  ),
]
