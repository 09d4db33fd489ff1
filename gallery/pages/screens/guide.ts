/*
 * Sets up two moments of the first battle's guide on a battle table: a step aimed at a card in the
 * hand, and a speech over cards already laid out. In both, the guide's node comes last in the
 * list, which draws it above the table.
 */
import { GuideStepId } from '#common/GameEnum'
import { GuideConf } from '#common/tables/GuideConf'
import { type Kid, layout, type Node, type NodeProps, node } from '#engine'
import { GuideDialogView } from '#ui/guide/GuideDialogView'
import { GuideView } from '#ui/guide/GuideView'
import guideDialogView from '#ui/guide/guideDialogView.layout'
import { guide } from '#ui/guide/overlay.pieces'
import { battleTable, publicCard } from '../../battleTable'
import { page } from '../../page'

const defence = [79, 3, 10] as const
const attack = [78, 4, 8] as const
const healing = [13, 3, 3] as const
const secondAttack = [78, 1, 6] as const

/**
 * Each triple is spread into the arguments of publicCard, so the order of its numbers matters.
 */
const row = (props: NodeProps, ...cards: (readonly [number, number, number])[]): Node =>
  layout('cards', props, ...cards.map(one => publicCard(...one))).node

const hand = { x: -11, y: -343 }

/** The step waits a moment; by then the page is on the screen. */
function selectCard(): Kid[] {
  const cards = row(hand, defence, attack, healing, secondAttack)
  const overlay = guide()
  // Child 1 is the attack card, by the order given to row above; a card put before it would shift
  // the target.
  overlay.need(GuideView).show(GuideStepId.battle1_5, cards.children[1])
  return [battleTable(cards), overlay]
}

function lastWords(): Kid[] {
  const dialog = guideDialogView()
  dialog.need(GuideDialogView).speak(GuideConf.getGuideDataByIndexedId(GuideStepId.battle1_11)!)
  return [battleTable(row(hand, defence)), row({ y: 14, scale: 0.85 }, attack, secondAttack, healing), dialog]
}

export default [
  page('guide', () => node('page', { w: 1600, h: 900 }, ...selectCard())),
  page('guide_speech', () => node('page', { w: 1600, h: 900 }, ...lastWords())),
]
