/*
 * Gives the chat-like commands that start a trial battle, bring one into a scene or send a single
 * message to a player. A command gets its words already split and returns a text to report, or
 * undefined when there is nothing to say. The scene command builds on the battle command: it
 * starts a battle if the player has none, then lets the table play the scene.
 */
import * as messages from '#schema/messages'
import type { Player } from '#server/accounts/Player'
import { battleOf } from '#server/battle/index'
import type { Fighter } from '#server/battle/rules/heroes'
import { conf } from '#server/battle/state/conf'
import type { Command } from '#server/Feature'
import { meet } from '#server/features/match/meet'
import { stock } from '#server/goods/give'
import { personOf } from '#server/people/people'
import { usualDeck } from '#server/people/picks'
import { computers } from '#server/people/robots'
import { scenes } from './scenes'

/**
 * Empty and unreadable parts become 0 or NaN and are dropped: "55,,x,71" gives [55, 71].
 */
const numbers = (word = '') => word.split(',').map(Number).filter(Boolean)

/** "13+55,71" is hero 13 with the cards 55 and 71 in hand; "-" leaves the choice open. */
function fighter(word: string): Fighter | undefined {
  // "-" turns into NaN, which is no hero id, so the result is undefined and the seat stays open.
  const [hero, hand] = word.split('+')
  return conf.heroes.has(Number(hero))
    ? { hero: Number(hero), hand: numbers(hand), cards: usualDeck(Number(hero)) }
    : undefined
}

function start(player: Player, [mode_id = '3', ...words]: string[]): string | undefined {
  const mode = conf.modes.get(Number(mode_id))
  if (!mode) return `没有模式 ${mode_id}。`
  if (player.isBusy) return '该玩家正在对局或房间中。'
  // With a minimum of 2 and a maximum of 5, three words give 3 seats and nine words give 5.
  const seats = Math.min(Math.max(mode.MinPlayerCount, words.length, 2), mode.MaxPlayerCount)
  const others = computers().slice(0, seats - 1)
  const members = [{ user: personOf(player), player }, ...others.map(user => ({ user }))]
  // Seats count from 1, so the first word settles seat 1.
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
  // The battle is looked up again after this, because start may have refused.
  if (!battleOf(player)) start(player, [String(scene.mode), ...cast.slice(0, Math.max(2, MinPlayerCount))])
  const { play, item } = scene
  if (item) stock(player, [{ Id: item, Count: 1 }])
  const table = battleOf(player)?.table
  const self = table?.roleOf(player)
  if (!table || !self || !play) return undefined
  // Rules are compared, not mode ids, so a battle of another mode with the same RuleType will do.
  if (table.battle.mode.conf.RuleType !== conf.modes.get(scene.mode)!.RuleType) return `该场景属于模式 ${scene.mode}。`
  table.stage(self, () => play(table.battle, self, table.battle.foes(self)[0]!))
  return undefined
}

const types = { ...messages.cmsg, ...messages.logicmsg } as unknown as Record<string, messages.MessageType | undefined>

function fire(player: Player, [name = '', ...rest]: string[]): string | undefined {
  const type = types[name]
  // Requests and responses are refused by the start of their name; what remains are messages for a
  // client.
  if (!type?.typeName || /^CRe(q|sp)/.test(name)) return `没有通知 ${name}。`
  try {
    // JSON with spaces arrives as several words and is joined again; no words at all mean an empty
    // message.
    player.show(type, JSON.parse(rest.join(' ') || '{}'))
    return undefined
  } catch {
    return '内容不是有效的 JSON。'
  }
}

export const commands: Record<string, Command> = {
  battle: {
    usage: '[模式] [神灵+手牌,手牌|-] ...',
    help: '立即开始一场对局，每个座位一项，可指定神灵与起始手牌',
    run: start,
  },
  scene: {
    usage: '[名称]',
    help: '让对局进入指定的状态，没有对局时自动开始；不带名称则列出全部',
    run: stage,
  },
  notice: {
    usage: '名称 [JSON]',
    help: '向玩家发送任意一条通知或询问，用单引号包住 JSON',
    run: fire,
  },
}
