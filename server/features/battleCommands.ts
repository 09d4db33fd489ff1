/*
 * Commands for trying things out: one starts a trial battle against computers, one brings a battle
 * into a prepared scene, one sends the player a message made from JSON. The scene command builds
 * on the first, as it starts a battle of the right mode when none is running. A returned string is
 * what there is to say, such as a refusal or a list; undefined means there is nothing to report.
 */
import * as messages from '#schema/messages'
import type { Fighter } from '#server/battle/rules/heroes'
import { conf } from '#server/battle/state/conf'
import { scenes } from '#server/battle/table/scenes'
import { usualDeck } from '#server/contests/picks'
import { battleOf } from '#server/contests/runningBattles'
import type { Command } from '#server/Feature'
import { stock } from '#server/inventory/give'
import type { Player } from '#server/Player'
import { personOf } from '#server/people/people'
import { computers } from '#server/people/robots'
import { meet } from './match/meet'

/**
 * Zeros and whatever is no number drop out: "55,x,71" gives [55, 71], and an empty word gives an
 * empty list.
 */
const numbers = (word = '') => word.split(',').map(Number).filter(Boolean)

/** "13+55,71" is hero 13 with the cards 55 and 71 in hand; "-" leaves the choice open. */
function fighter(word: string): Fighter | undefined {
  // "-" becomes NaN, which no hero has as id, so it ends as undefined just like an unknown hero.
  const [hero, hand] = word.split('+')
  return conf.heroes.has(Number(hero))
    ? { hero: Number(hero), hand: numbers(hand), cards: usualDeck(Number(hero)) }
    : undefined
}

function start(player: Player, [mode_id = '3', ...words]: string[]): string | undefined {
  const mode = conf.modes.get(Number(mode_id))
  if (!mode) return `There is no mode ${mode_id}.`
  if (player.isBusy) return 'The player is in a battle or room.'
  // There are as many seats as words, within the limits of the mode and at least two asked for: in
  // a mode for 2 to 5, three words give 3 seats and seven give 5.
  const seats = Math.min(Math.max(mode.MinPlayerCount, words.length, 2), mode.MaxPlayerCount)
  const others = computers().slice(0, seats - 1)
  const members = [{ user: personOf(player), player }, ...others.map(user => ({ user }))]
  // Seats count from 1 and the player is the first member, so the first word is about him.
  const settled = Object.fromEntries(words.map((word, i) => [i + 1, { fighter: fighter(word) }]))
  meet(player.server, mode, members, { seats: settled, versusTime: 0, isTrial: true })
  return undefined
}

const cast = ['13', '31', '16', '21', '24']

/** Brings the player's battle into a named state, and starts one if there is none. */
function stage(player: Player, [name = '']: string[]): string | undefined {
  const scene = scenes[name]
  if (!scene)
    return Object.entries(scenes)
      .map(([each, { help }]) => `  ${each.padEnd(10)} ${help}`)
      .join('\n')
  const { MinPlayerCount } = conf.modes.get(scene.mode)!
  // A battle that is already running is kept. A new one gets a fixed cast, the player as hero 13;
  // a mode for at least four takes 13, 31, 16 and 21.
  if (!battleOf(player)) start(player, [String(scene.mode), ...cast.slice(0, Math.max(2, MinPlayerCount))])
  const { play, item } = scene
  if (item) stock(player, [{ Id: item, Count: 1 }])
  const table = battleOf(player)?.table
  const self = table?.roleOf(player)
  if (!table || !self || !play) return undefined
  // The rule type is compared and not the mode, so a scene also works in another mode with the
  // same rules.
  if (table.battle.mode.conf.RuleType !== conf.modes.get(scene.mode)!.RuleType)
    return `This state belongs to mode ${scene.mode}.`
  table.stage(self, () => play(table.battle, self, table.battle.foes(self)[0]!))
  return undefined
}

/**
 * If both groups have a message of the same name, the one from logicmsg counts.
 */
const types = { ...messages.cmsg, ...messages.logicmsg } as unknown as Record<string, messages.MessageType | undefined>

function fire(player: Player, [name = '', ...rest]: string[]): string | undefined {
  const type = types[name]
  // Names that start with CReq or CResp are turned down, as those are requests and their answers,
  // not notices.
  if (!type?.typeName || /^CRe(q|sp)/.test(name)) return `There is no notice ${name}.`
  try {
    // The words were split at spaces, so they are joined again before parsing; without content an
    // empty object is sent.
    player.show(type, JSON.parse(rest.join(' ') || '{}'))
    return undefined
  } catch {
    return 'The content is no valid JSON.'
  }
}

export const commands: Record<string, Command> = {
  battle: {
    usage: '[mode] [god+card,card|-] ...',
    help: 'starts a battle; for each seat the god and first cards, or - for any',
    run: start,
  },
  scene: {
    usage: '[name]',
    help: 'brings the battle, or a new one, into this state; lists all without a name',
    run: stage,
  },
  notice: {
    usage: '<name> [JSON]',
    help: 'sends the player any notice or question; JSON stands in single quotes',
    run: fire,
  },
}
