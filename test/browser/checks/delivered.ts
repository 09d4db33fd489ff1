// The page as a player gets it: built, below a path, under the strictest policy, and without anything that helps checks
// to see.
import { execFile } from 'node:child_process'
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { gzipSync } from 'node:zlib'
import { preview } from 'vite'
import { Player } from '#test/browser/Player'
import { type Check, newPhone } from './login'

const policy = (server: string) =>
  `default-src 'none'; connect-src 'self' ${server}; ${['script', 'style', 'img', 'font', 'worker', 'manifest']
    .map(what => `${what}-src 'self'`)
    .join('; ')}`
const fields = ['phone', 'code', 'consent', 'byPhone/login'].map(name => `loginPhoneWin/${name}`)

/** What the page names at once, and what the launch loads then, compressed: a new player waits for all of it. */
function firstLoad(outDir: string, base: string): number {
  const page = readFileSync(join(outDir, 'index.html'), 'utf8')
  const named = [...page.matchAll(/(?:src|href)="([^"]+\.(?:js|css|woff2))"/g)].map(([, file]) =>
    file!.slice(base.length),
  )
  const launch = readdirSync(join(outDir, 'assets')).filter(file => /^(schema|launch).*\.js$/.test(file))
  const sizes = [...new Set([...named, ...launch.map(file => `assets/${file}`)])].map(file => {
    const content = readFileSync(join(outDir, file))
    return file.endsWith('.woff2') ? content.length : gzipSync(content).length
  })
  return Math.round(sizes.reduce((a, b) => a + b) / 1024)
}
const maxKilobytes = 500

export const deliveries: Record<string, Check> = {
  async 'what the build makes leads into the game'(player, { server, browser }) {
    // The places of buttons are looked up on the page of the other checks.
    await player.open()
    await player.reaches('loginscene')
    const entry = await player.sees('homeWin/entry')
    await player.tap('homeWin/entry')
    await player.atRest(fields[0]!)
    const [phone, code, consent, login] = await Promise.all(fields.map(name => player.sees(name)))

    const base = '/cards/'
    const outDir = mkdtempSync(join(tmpdir(), 'delivered-'))
    const env = { ...process.env, NODE_ENV: 'production', VITE_SERVER_PORT: String(server.port) }
    await promisify(execFile)('npx', ['vite', 'build', '--base', base, '--outDir', outDir, '--logLevel', 'error'], {
      env,
    })
    const kilobytes = firstLoad(outDir, base)
    if (kilobytes > maxKilobytes)
      throw new Error(`The first load has ${kilobytes} KB, and was meant to have ${maxKilobytes} at most`)
    const headers = {
      'Content-Security-Policy': policy(`http://127.0.0.1:${server.port} ws://127.0.0.1:${server.port}`),
    }
    const web = await preview({
      base,
      logLevel: 'error',
      build: { outDir },
      preview: { port: 0, host: '127.0.0.1', headers },
    })
    const context = await browser.newContext({ viewport: { width: 1600, height: 900 }, deviceScaleFactor: 0.5 })
    const guest = new Player(await context.newPage(), web.resolvedUrls!.local[0]!)
    const { mouse, keyboard } = guest.page
    try {
      await guest.open()
      await guest.reaches('loginscene')
      const isWriting = () => guest.page.evaluate(() => document.activeElement?.tagName === 'INPUT')
      for (const [place, text] of [[phone!, newPhone()] as const, [code!, '123456'] as const]) {
        // Only a field that answers tells that its window has come.
        for (let tries = 0; tries < 80 && !(await isWriting()); tries++) {
          // The way in opens once the server has told how it is: an earlier click meets nothing.
          if (place === phone && tries % 8 === 0) await mouse.click(entry.x, entry.y)
          await mouse.click(place.x, place.y)
          await guest.page.waitForTimeout(250)
        }
        // A server that takes any code has its page filled in.
        await keyboard.press('Control+A')
        await keyboard.type(text)
        // The Enter key would already end the form.
        await keyboard.press('Escape')
      }
      await mouse.click(consent!.x, consent!.y)
      await mouse.click(login!.x, login!.y)
      await guest.reaches('lobbyscene')
      player.errors.push(...guest.errors)
    } finally {
      await context.close()
      await web.close()
      rmSync(outDir, { recursive: true, force: true })
    }
  },
}
