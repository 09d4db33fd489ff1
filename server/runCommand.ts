import settings from '#settings'
import { testAccountsHelp } from './accounts/testAccounts'
import type { GameServer } from './GameServer'

/** Splits at blanks, except inside quotes. */
const words = (line: string) =>
  [...line.matchAll(/"([^"]*)"|'([^']*)'|(\S+)/g)].map(([, quoted, raw, word]) => quoted ?? raw ?? word!)

/** Runs one line of the console. A number after "@" chooses the player. */
export function runCommand(game: GameServer, line: string, user_id?: number): string {
  const all = words(line)
  const at = all.findIndex(word => /^@\d+$/.test(word))
  const chosen = at < 0 ? user_id : Number(all.splice(at, 1)[0]!.slice(1))
  const [name = '', ...args] = all
  const [command, serverCommand] = [game.commands[name], game.serverCommands[name]]
  if (serverCommand) return serverCommand.run(game, args)
  if (!command) return help(game)
  const player = chosen === undefined ? game.online.at(-1) : game.player(chosen)
  if (!player) return 'No such player is online.'
  let said = 'Done.'
  game.outbox.saveThenSend(() => {
    try {
      said = command.run(player, args) ?? said
      // What follows from it, such as tasks that are done now, need not wait for the next second.
      if (player.isOnline) game.visit(player)
    } catch (error) {
      console.error(`${name} failed:`, error)
      said = 'The command failed.'
    }
    game.store.save(player.account)
  })
  return said
}

function help({ commands, serverCommands, online }: GameServer): string {
  const lines = Object.entries({ ...commands, ...serverCommands }).map(
    ([name, { usage = '', help }]) => `  ${`${name} ${usage}`.padEnd(38)}${help}`,
  )
  const players = online.map(({ id, state }) => `  @${id} ${state.user.nickname}`)
  return [
    'Commands, for whoever logged in last, or the player whose @ID stands at the end:',
    ...lines,
    'Players online:',
    ...players,
    ...(settings.hasTestAccounts ? [testAccountsHelp] : []),
  ].join('\n')
}
