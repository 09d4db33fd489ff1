import { type ChildProcess, spawn } from 'node:child_process'
import { once } from 'node:events'
import { type AddressInfo, createServer } from 'node:net'
import { createInterface } from 'node:readline'
import { onTestFinished } from 'vitest'

/** Starts a game server as a process of its own, on a free port. Accounts are written where it starts. */
export async function startServerProcess(
  args: string[],
  cwd: string,
  env?: NodeJS.ProcessEnv,
): Promise<{ port: number; server: ChildProcess }> {
  const free = createServer().listen(0, '127.0.0.1')
  await once(free, 'listening')
  const { port } = free.address() as AddressInfo
  free.close()
  const server = spawn(process.execPath, [...args, 'server'], {
    cwd,
    env: { ...env, PORT: String(port) },
    stdio: ['pipe', 'pipe', 'inherit'],
  })
  onTestFinished(() => void server.kill('SIGKILL'))
  for await (const line of createInterface({ input: server.stdout })) if (line.includes(String(port))) break
  return { port, server }
}
