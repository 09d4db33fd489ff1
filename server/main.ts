/*
 * Starts the server from the settings and hands typed lines to its console until SIGINT or SIGTERM
 * ends both.
 */
import { createInterface } from 'node:readline'
import { fileURLToPath } from 'node:url'
import settings from '#settings'
import { startServer } from './index'
import { preparedHelp } from './prepared'

const server = await startServer({
  port: settings.serverPort,
  dataFile: fileURLToPath(new URL('data/accounts.json', import.meta.url)),
  quiet: !process.argv.includes('--verbose'),
})
console.log(`游戏服务器已启动，端口 ${server.port}。输入 help 查看命令。\n${preparedHelp}`)

const input = createInterface({ input: process.stdin })
input.on('line', line => {
  if (line.trim()) console.log(server.console(line))
})

async function stop(): Promise<void> {
  input.close()
  // Must be awaited: process.exit waits for no pending work, and would cut off whatever closing
  // still does.
  await server.close()
  process.exit()
}
process.on('SIGINT', stop)
process.on('SIGTERM', stop)
