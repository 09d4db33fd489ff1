import { cmsg, gamedef } from '#schema/messages'
import { closing } from '#server/connections/closing'
import { errors } from '#server/errors'
import type { GameServer } from '#server/GameServer'
import type { Player } from '#server/Player'
import { person } from '#server/people/people'
import { teacher } from '#server/people/robots'
import { perServer } from '#server/perServer'
import { meet } from './meet'
import { equals, gather } from './opponents'
import { dismiss, type Member, type Party, playersOf } from './Party'
import { ReadyCheck } from './ReadyCheck'

const { USER_GAME_STATUS_MATCH } = gamedef.UserGameStatus
const { LeaveMatchReasonCancel, LeaveMatchReasonTeamMemberLeave } = cmsg.LeaveMatchReason
/** Other players may turn up before computers take their seats. */
const minSearchMs = 1000
const maxSearchMs = 1800
/** The ready check closes before a new search shows. */
const searchAgainDelayMs = 1000

interface Search extends Party {
  /** Nobody is met before the players see that they search. */
  isShown: boolean
  stop(): void
}

const searches = perServer(() => new Set<Search>())

const searchOf = (player: Player) => [...searches(player.server)].find(each => playersOf(each.members).includes(player))

export const isSearching = (player: Player) => !!searchOf(player)

/** Why the player can begin no battle now, or 0. Whoever was looking for one before maintenance still gets it. */
export function battleRefusal(player: Player): number {
  if (player.isBusy || isSearching(player)) return errors.isPlaying
  return closing.has(player.server) ? errors.closing : 0
}

/** Looks for opponents, and finds some within seconds. */
export function search(server: GameServer, party: Party, pause = 0): void {
  const players = playersOf(party.members)
  const mode_id = party.mode.ModeId
  const look = () => {
    // Whatever fails now, nobody waits for ever.
    own.stop = server.later(maxSearchMs, look)
    find(server, own)
  }
  const begin = () => {
    own.isShown = true
    own.stop = server.later(server.random.between(minSearchMs, maxSearchMs), look)
    for (const player of players) player.show(cmsg.CNotifyStartMatch, { mode_id })
  }
  // Whoever joins or leaves the team meanwhile changes nothing here.
  const own: Search = { ...party, members: [...party.members], isShown: false, stop: () => {} }
  searches(server).add(own)
  for (const player of players) player.turnTo(USER_GAME_STATUS_MATCH, mode_id)
  if (pause) own.stop = server.later(pause, begin)
  else begin()
}

/** The whole party stops; others of it may hear another reason than the player who wanted it. */
export function stopSearch(player: Player, reason: cmsg.LeaveMatchReason, othersReason = reason): void {
  const own = searchOf(player)
  if (!own) return
  drop(player.server, own)
  for (const each of playersOf(own.members)) dismiss(each, each === player ? reason : othersReason)
}

function drop(server: GameServer, one: Search): void {
  one.stop()
  searches(server).delete(one)
}

function find(server: GameServer, first: Search): void {
  const { mode } = first
  const others = [...searches(server)].filter(each => each !== first && each.isShown && each.mode === mode)
  // Each newcomer has the teacher for himself.
  const parties = gather(server, first, mode.IsTimingGuide ? [] : others)
  // Teams first, so that the two of a team sit side by side.
  parties.sort((a, b) => b.members.length - a.members.length)
  const known = parties.flatMap(each => each.members.map(({ user }) => user))
  const seeker = playersOf(first.members)[0]!
  const missing = Math.max(0, mode.MinPlayerCount - known.length)
  const computers: Member[] = mode.IsTimingGuide
    ? [{ user: teacher() }]
    : server.random.some(equals(server, mode, known), missing).map(id => ({ user: person(seeker, id)! }))
  const everybody = [...parties, ...computers.map(each => ({ mode, members: [each] }))]
  for (const each of parties) drop(server, each)
  new ReadyCheck(server, everybody, {
    allReady() {
      const members = everybody.flatMap(each => each.members)
      try {
        meet(server, mode, members)
      } catch (error) {
        for (const player of playersOf(members)) dismiss(player, LeaveMatchReasonCancel)
        throw error
      }
    },
    lookAgain(party) {
      const players = playersOf(party.members)
      // Whom the server plays was only there for them.
      if (!players.length) return
      if (players.every(each => each.isOnline)) search(server, party, searchAgainDelayMs)
      else for (const player of players) dismiss(player, LeaveMatchReasonTeamMemberLeave)
    },
  })
}
