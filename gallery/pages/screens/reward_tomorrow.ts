// Whoever comes back tomorrow gets a deck; after it the window shows the gods of the first days.
import { words_ch } from '#common/texts/words_ch'
import { type Node, node } from '#engine'
import { DeckIntroWin } from '#features/activity/tomorrow/DeckIntroWin'
import deckIntroWin from '#features/activity/tomorrow/deckIntroWin.layout'
import rewardTomorrowWin from '#features/activity/tomorrow/RewardTomorrowWin.layout'
import { deckOfTomorrow, RewardTomorrowWn } from '#features/activity/tomorrow/RewardTomorrowWn'
import { page } from '../../page'
import { lobby } from '../../parts'

/**
 * Reaches later states by the window's own way: show() first, then one clickGet() for each turn.
 * With 0 turns the loop is skipped and the window stays as first shown; the gods page uses 1.
 */
function rewardTomorrow(turns = 0): Node {
  const window = rewardTomorrowWin()
  const view = window.need(RewardTomorrowWn)
  view.show()
  for (let i = 0; i < turns; i++) view.clickGet()
  return window
}

/**
 * Takes the deck from the same module as the reward window's component, so no card list is
 * repeated here.
 */
function deckIntro(): Node {
  const window = deckIntroWin()
  window.need(DeckIntroWin).show(words_ch.mrfl_deck_name, deckOfTomorrow(), words_ch.mrfl_deck_desc)
  return window
}

/**
 * Windows stack in the order given, above the lobby. For deck_intro the arguments also run from
 * left to right, so the reward window is shown before the intro is built.
 */
const shown = (...windows: Node[]) => node('screen', { w: 1600, h: 900 }, lobby(), ...windows)

export default [
  page('reward_tomorrow', () => shown(rewardTomorrow())),
  page('reward_tomorrow_gods', () => shown(rewardTomorrow(1))),
  page('deck_intro', () => shown(rewardTomorrow(), deckIntro())),
]
