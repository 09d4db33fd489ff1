// What Safari is made of, as Debian has it: other letters, other graphics.
import { type ChildProcess, spawn } from 'node:child_process'
import { once } from 'node:events'
import { existsSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { type AddressInfo, createServer } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { Player } from '#test/browser/Player'
import { type Check, fillIn, newPhone } from './login'

/**
 * Used by their place: the driver first, the screen second.
 */
const programs = ['/usr/bin/WebKitWebDriver', '/usr/bin/Xvfb'] as const
const size = { width: 1280, height: 720 }
/**
 * The codes by which WebDriver knows keys that write no letter. Whatever is not listed is sent as
 * it is, in lower case.
 */
const keys: Record<string, string> = { Control: '\uE009', Enter: '\uE007', Escape: '\uE00C' }
/**
 * Only the first of these characters goes into the font rules below: a font of the machine that
 * has it is refused as a whole.
 */
const rare = '饕餮龃龉'
/** Letters of the machine would stand in for those of the game. */
const fontsWithoutThem = `<fontconfig>
  <include>/etc/fonts/fonts.conf</include>
  <selectfont>
    <rejectfont>
      <pattern><patelt name="charset"><charset><int>${rare.codePointAt(0)}</int></charset></patelt></pattern>
    </rejectfont>
  </selectfont>
</fontconfig>`
const sleep = (time: number) => new Promise<void>(resolve => setTimeout(resolve, time))

/** Meanwhile other checks go on: their pages and servers live in this process. */
async function isInstalled(): Promise<boolean> {
  if (programs.every(existsSync)) return true
  // Installing needs Linux, root and apt-get. Where one of them is lacking the answer is no, and
  // the check is left out instead of failing.
  if (process.platform !== 'linux' || process.getuid?.() !== 0 || !existsSync('/usr/bin/apt-get')) return false
  console.log('installing WebKit')
  for (const command of [['update'], ['install', '-y', 'webkit2gtk-driver', 'xvfb']]) {
    // How the command ended is not looked at; whether the programs are there afterwards decides.
    await once(spawn('apt-get', command, { stdio: 'ignore' }), 'exit')
  }
  return programs.every(existsSync)
}

async function freePort(): Promise<number> {
  // Port 0 lets the system choose one that is free. The probe is closed again so that the driver
  // can take it.
  const probe = createServer().listen(0, '127.0.0.1')
  await once(probe, 'listening')
  const { port } = probe.address() as AddressInfo
  probe.close()
  return port
}

/** A page with as much of the other browser's ways as a player needs. */
async function openWebKit(running: ChildProcess[], home: string): Promise<Page> {
  const screen = spawn(programs[1], ['-displayfd', '1', '-screen', '0', '1600x1000x24', '-nolisten', 'tcp'], {
    stdio: ['ignore', 'pipe', 'ignore'],
  })
  // Noted as soon as it runs, so that the caller can end it even if a later step here throws.
  running.push(screen)
  // The screen writes its number once it is ready, so this waits for the start and learns the
  // number in one go: "99" and a line break become ":99" below.
  const [display] = await once(screen.stdout, 'data')
  const port = await freePort()
  const fonts = join(home, 'fonts.conf')
  writeFileSync(fonts, fontsWithoutThem)
  const env = { ...process.env, HOME: home, FONTCONFIG_FILE: fonts, DISPLAY: `:${String(display).trim()}` }
  running.push(spawn(programs[0], [`--port=${port}`], { stdio: 'ignore', env }))

  let session = ''
  // With a body it is a POST, without one a GET. The session's path is still empty for the first
  // two calls, and stands before every path after that. WebDriver reports a failure inside
  // `value`, which is thrown here.
  async function call<T>(path: string, body?: object): Promise<T> {
    const method = body ? 'POST' : 'GET'
    const answer = await fetch(`http://127.0.0.1:${port}${session}${path}`, { method, body: JSON.stringify(body) })
    const { value } = (await answer.json()) as { value: T & { error?: string; message?: string } }
    if (value?.error) throw new Error(`${path}: ${value.error} ${value.message}`)
    return value
  }
  // Until the driver listens, fetch fails, which counts as not ready. After 100 tries it goes on,
  // and the call for a session then tells what is wrong.
  for (let i = 0; i < 100 && !(await call('/status').catch(() => null)); i++) await sleep(50)
  session = `/session/${(await call<{ sessionId: string }>('/session', { capabilities: {} })).sessionId}`
  await call('/window/rect', { x: 0, y: 0, ...size })

  const evaluate = (run: string | (() => unknown), arg?: unknown) => {
    // A function travels as its text, so it can use its one argument but nothing from around it. A
    // string stands behind `return`: it must be an expression, and begin on that same line.
    // Promises are awaited by the driver.
    const script = `window.__name ??= made => made; return ${typeof run === 'string' ? run : `(${run})(arguments[0])`}`
    return call('/execute/sync', { script, args: [arg ?? null] })
  }
  const act = (type: string, actions: object[]) => call('/actions', { actions: [{ type, id: type, actions }] })
  // All keys go down before the first comes up, which makes a chord of them.
  const press = (...pressed: string[]) =>
    act('key', [
      ...pressed.map(value => ({ type: 'keyDown', value })),
      ...pressed.map(value => ({ type: 'keyUp', value })),
    ])
  // Only what is listed here exists, though the cast below promises a whole Page: a call of
  // `locator`, for instance, would fail when it runs. Listeners and init scripts are accepted and
  // do nothing.
  const page = {
    on() {},
    addInitScript: async () => {},
    evaluate,
    goto: (url: string) => call('/url', { url }),
    waitForTimeout: sleep,
    async waitForSelector(selector: string, { timeout = 15_000 } = {}) {
      for (const end = Date.now() + timeout; Date.now() < end; await sleep(50)) {
        // The selector is put between single quotes, so it must not contain any.
        if (await evaluate(`!!document.querySelector('${selector}')`)) return
      }
      throw new Error(`${selector} did not appear`)
    },
    screenshot: async () => Buffer.from(await call<string>('/screenshot'), 'base64'),
    mouse: {
      click: (x: number, y: number) =>
        act('pointer', [
          { type: 'pointerMove', x: Math.round(x), y: Math.round(y) },
          { type: 'pointerDown', button: 0 },
          { type: 'pointerUp', button: 0 },
        ]),
    },
    keyboard: {
      press: (chord: string) => press(...chord.split('+').map(key => keys[key] ?? key.toLowerCase())),
      async type(text: string) {
        for (const letter of text) await press(letter)
      },
    },
  }
  return page as unknown as Page
}

/** Of the middle of the window: how many colours there are, and how many pixels are white. */
async function look(page: Page): Promise<{ colors: number; white: number }> {
  const picture = (await page.screenshot()).toString('base64')
  return page.evaluate(async data => {
    const image = new Image()
    image.src = `data:image/png;base64,${data}`
    await image.decode()
    const [w, h] = [400, 100]
    const g = new OffscreenCanvas(w, h).getContext('2d')!
    // Moves the middle of the picture onto the small canvas: one 1280 wide is drawn from -440, and
    // what lies outside is cut off.
    g.drawImage(image, (w - image.width) / 2, (h - image.height) / 2)
    // One number for each pixel, its four bytes together. Opaque white is 0xffffffff in whatever
    // order the bytes lie.
    const pixels = [...new Uint32Array(g.getImageData(0, 0, w, h).data.buffer)]
    return { colors: new Set(pixels).size, white: pixels.filter(pixel => pixel === 0xffffffff).length }
  }, picture)
}

async function checkLetters(page: Page): Promise<void> {
  // The lobby has white of its own, so only what is added to this count tells of the new letters.
  const before = await look(page)
  if (before.colors < 100) throw new Error(`the lobby has ${before.colors} colours`)
  await page.evaluate(`(() => {
    const { label, scenes } = engine
    scenes.root.addChild(label('rare', { text: '${rare}', size: 60, color: 0xffffff }).node)
  })()`)
  // Letters may come late, so it looks again for eight seconds. More than 500 new white pixels
  // count as the text being drawn.
  for (const end = Date.now() + 8000; Date.now() < end; await page.waitForTimeout(300)) {
    if ((await look(page)).white > before.white + 500) return
  }
  throw new Error('rare characters stay invisible')
}

export const webkits: Record<string, Check> = {
  async 'in WebKit the lobby is drawn, rare characters too'(_, { address }) {
    if (!(await isInstalled())) {
      console.log('left out: there is no WebKit here')
      return
    }
    const home = mkdtempSync(join(tmpdir(), 'webkit-'))
    // Filled by `openWebKit` while it starts things, so that the end below knows them even when no
    // page came of it.
    const running: ChildProcess[] = []
    try {
      const page = await openWebKit(running, home)
      const player = new Player(page, address)
      await player.open()
      // Without a graphics card everything takes its time.
      await player.reaches('loginscene', 60_000)
      await player.tap('homeWin/entry')
      await fillIn(player, newPhone())
      await player.reaches('lobbyscene', 60_000)
      await checkLetters(page)
    } finally {
      // The last started goes first: the driver before the screen it draws on. A kill only sends
      // the signal, so files may still be written while the folder is removed, hence the retries.
      for (const each of running.reverse()) each.kill()
      rmSync(home, { recursive: true, force: true, maxRetries: 10 })
    }
  },
}
