/*
 * Builds the server for production into a temporary folder, compares the packages its chunks
 * import with the declared dependencies, then starts the result as a process of its own and logs
 * in. The folder lies inside the project so that packages resolve, and it is removed once the test
 * is over.
 */
import { once } from 'node:events'
import { mkdtempSync, rmSync } from 'node:fs'
import { resolve } from 'node:path'
import { build, type Rolldown } from 'vite'
import { afterAll, expect, test, vi } from 'vitest'
import { cmsg } from '#schema/messages'
import { TestClient } from '#server/testClient'
import { startServerProcess } from '#test/serverProcess'
import { dependencies } from '../package.json'

// Packages are found from anywhere below the project's folder.
const outDir = mkdtempSync(resolve('generated/server-'))
afterAll(() => {
  vi.unstubAllEnvs()
  rmSync(outDir, { recursive: true })
})

test('the built game server starts with Node and the packages of production alone, and has no test accounts', async () => {
  vi.stubEnv('NODE_ENV', 'production')
  const { output } = (await build({
    configFile: 'tools/builtServer.ts',
    build: { outDir },
  })) as Rolldown.RolldownOutput
  const files = new Set(output.map(({ fileName }) => fileName))
  const packages = output
    .flatMap(file => (file.type === 'chunk' ? file.imports : []))
    .filter(name => !files.has(name) && !name.startsWith('node:'))
    .map(name => name.match(/^(@[^/]+\/)?[^/]+/)![0])
  expect(Object.keys(dependencies)).toEqual(expect.arrayContaining(packages))

  const { port, server } = await startServerProcess([`${outDir}/tools/serve.js`], outDir)
  // The next version is built while this one runs.
  for (const each of ['assets', 'generated', 'schema', 'scripts']) rmSync(`${outDir}/${each}`, { recursive: true })
  const page = await fetch(`http://127.0.0.1:${port}/page/letters.woff2`)
  expect(page.status).toBe(200)
  const newcomer = await TestClient.login(port, '13700000000')
  // Zero shows that this number got a fresh account, not one prepared in advance.
  expect(newcomer.all(cmsg.CNotifyUserData)[0]!.user!.complete_info_time).toBe(0)
  server.kill()
  // The process must be gone before `afterAll` deletes the folder it was started from.
  await once(server, 'exit')
})
