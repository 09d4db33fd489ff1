import { FunctionId } from '#common/GameEnum'
import { type Check, enterLobby } from './checks/login'
import type { Player } from './Player'

const targets = [
  'lifted/edit',
  'editBuildWin/place7/buildcardview',
  'lifted/action',
  'cards/content/buildcardview',
  'lifted/action',
  'lifted/save',
]
const deckSteps = targets.length

/** Taps what the lesson on decks asks for, up to one of its steps. */
export async function learnDecks(player: Player, step: number): Promise<void> {
  for (const target of targets.slice(0, step - 1)) {
    await player.sees('guide/pointer')
    await player.tap(target)
  }
  if (step <= deckSteps) await player.sees('guide/pointer')
}

/** Who has looked at the newcomers' journey is told of his gift. */
export async function awaitGift(player: Player): Promise<void> {
  await player.tap(`function${FunctionId.RookieJourney}`)
  await player.tap('newBieWin/close')
  await player.sees('"领取"')
}

export const lessons: Record<string, Check> = {
  async 'a newcomer gets a card and learns to put it into his deck'(player) {
    await enterLobby(player)
    await awaitGift(player)
    await player.tap('"领取"')
    await player.tap('newGet/build')
    await learnDecks(player, deckSteps + 1)
    await player.reads('卡组保存成功')
    await player.misses('guide')
    await player.tap('editBuildWin/close')
    await player.misses('editBuildWin')
  },
}
