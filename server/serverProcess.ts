import { type ChildProcess, spawn } from 'node:child_process'
import { createInterface } from 'node:readline'
import { fileURLToPath } from 'node:url'

const program = `
import { createInterface } from 'node:readline'
import { startServer } from './server/index.ts'
const { OPTIONS } = process.env
const server = await startServer({ port: 0, host: '127.0.0.1', quiet: true, ...JSON.parse(OPTIONS) })
console.log('port', server.port)
createInterface({ input: process.stdin })
  .on('line', line => server.console(line))
  .on('close', () => server.close().then(() => process.exit()))
`

/**
 * A server in a process of its own, for tests that kill or burden it. It takes lines of the console, and ends with them.
 * `limit` is the size that its files may have, in blocks of half a kilobyte.
 */
export async function startServerProcess(
  options: { dataFile: string; pace?: number },
  limit: number | 'unlimited' = 'unlimited',
): Promise<{ port: number; server: ChildProcess }> {
  const limited = `ulimit -f ${limit}; exec "$0" "$@"`
  const node = [process.execPath, '--import', 'tsx', '--input-type=module', '-e', program]
  const server = spawn('sh', ['-c', limited, ...node], {
    cwd: fileURLToPath(new URL('..', import.meta.url)),
    env: { ...process.env, TRUST_PROXY: '1', OPTIONS: JSON.stringify(options) },
    stdio: ['pipe', 'pipe', 'pipe'],
  })
  // Thus it is silent, too, where a test has passed.
  server.stderr!.on('data', said => console.error(String(said).trimEnd()))
  for await (const line of createInterface({ input: server.stdout! })) {
    if (line.startsWith('port')) return { port: Number(line.split(' ')[1]), server }
  }
  throw new Error('the server did not start')
}
