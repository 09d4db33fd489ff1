// What only a real browser can show of the engine: pixels, lost graphics memory, fields, keys.
import type { Page } from 'playwright-core'

type Color = [red: number, green: number, blue: number]

/** At a place of the design, whatever the window's size. */
async function colorAt(page: Page, x: number, y: number): Promise<Color> {
  const { width, height } = page.viewportSize()!
  const scale = height / 900
  const clip = { x: Math.round(width / 2 + x * scale), y: Math.round(height / 2 - y * scale), width: 1, height: 1 }
  const picture = (await page.screenshot({ clip })).toString('base64')
  return page.evaluate(async data => {
    const image = new Image()
    image.src = `data:image/png;base64,${data}`
    await image.decode()
    const g = new OffscreenCanvas(1, 1).getContext('2d')!
    g.drawImage(image, 0, 0)
    return [...g.getImageData(0, 0, 1, 1).data.slice(0, 3)] as Color
  }, picture)
}

/** A busy machine takes its time for the next frame: answers what is there in the end. */
async function awaitColor(page: Page, x: number, y: number, color: string): Promise<string> {
  const latest = Date.now() + 10_000
  let seen = ''
  while (seen !== color && Date.now() < latest) seen = (await colorAt(page, x, y)).join()
  return seen
}

/** Frames are counted by the game's clock. */
async function linger(page: Page, seconds: number): Promise<void> {
  const end = await page.evaluate<number>(`engine.loop.time + ${seconds}`)
  await page.waitForFunction(`engine.loop.time >= ${end}`)
}

const night = '7,11,26'
const expected: [what: string, x: number, y: number, color: string][] = [
  ['picture', -400, 200, '255,0,0'],
  ['greyed picture', -200, 200, '50,63,110'],
  ['inside of a mask', 30, 200, '255,0,0'],
  ['outside of a mask', 80, 200, night],
  ['text', 300, 200, '0,255,0'],
  ['ground', -500, -300, night],
  ['piece of a picture', -430, -230, '255,0,0'],
  ['what was cut off', -370, -170, night],
  ['what does not burn', -200, -200, '255,0,0'],
  ['what is burnt', 0, -200, night],
]

async function checkColors(page: Page, when: string): Promise<void> {
  await page.waitForSelector('canvas[data-painted=true]')
  for (const [what, x, y, color] of expected) {
    const seen = await awaitColor(page, x, y, color)
    if (seen !== color) throw new Error(`${what} ${when}: ${seen} instead of ${color}`)
  }
}

function equal(what: string, seen: unknown, wanted: unknown): void {
  const [a, b] = [JSON.stringify(seen), JSON.stringify(wanted)]
  if (a !== b) throw new Error(`${what}: ${a} instead of ${b}`)
}

export async function checkStage(page: Page, address: string): Promise<void> {
  await page.addInitScript(() => {
    const counted = window as unknown as { draws: number }
    counted.draws = 0
    const gl = WebGL2RenderingContext.prototype
    const draw = gl.drawElements
    gl.drawElements = function (...args) {
      counted.draws++
      draw.apply(this, args)
    }
    // As with a graphics card, which is drawn on in larger batches.
    const extension = gl.getExtension as (name: string) => unknown
    gl.getExtension = function (this: WebGL2RenderingContext, name: string) {
      return name === 'WEBGL_debug_renderer_info' ? null : extension.call(this, name)
    } as typeof gl.getExtension
  })
  await page.setViewportSize({ width: 800, height: 450 })
  await page.goto(new URL('test/browser/checks/stage.html', address).href)
  await checkColors(page, 'at first')

  const drawsOf = async (act: string) => {
    const before = await page.evaluate<number>('draws')
    await page.evaluate(act)
    await linger(page, 0.2)
    return (await page.evaluate<number>('draws')) - before
  }
  equal('draws while nothing changes', await drawsOf(''), 0)
  if ((await drawsOf('square.angle = 90')) === 0) throw new Error('A turned picture was not drawn')
  await page.evaluate('camera.mask = 2')
  equal('a layer outside of the camera', await awaitColor(page, -400, 200, night), night)
  equal('draws for what the camera does not see', await drawsOf('square.angle = 0'), 0)
  await page.evaluate('camera.mask = -1')
  await checkColors(page, 'when the camera sees all again')

  await page.evaluate(async () => {
    const canvas = document.querySelector('canvas')!
    const memory = canvas.getContext('webgl2')!.getExtension('WEBGL_lose_context')!
    for (const [event, act] of [
      ['webglcontextlost', 'loseContext'],
      ['webglcontextrestored', 'restoreContext'],
    ] as const) {
      await new Promise(resolve => {
        // It can come back only when everybody has heard that it is lost.
        canvas.addEventListener(event, () => setTimeout(resolve), { once: true })
        memory[act]()
      })
    }
  })
  await checkColors(page, 'after the graphics memory was lost')

  // A large picture has a texture of its own, which goes when a smaller one has taken its place.
  for (const [width, height] of [
    [1600, 900],
    [800, 450],
  ] as const) {
    await resize(page, width, height)
    await page.waitForSelector('canvas[data-painted=true]')
    await page.evaluate('engine.assets.sweep()')
    await page.evaluate('square.angle += 90')
    await checkColors(page, `in a window ${width} wide`)
  }

  await resize(page, 1000, 450)
  await checkColors(page, 'in a wider window')

  await page.mouse.click(500 + 200, 225)
  await page.mouse.click(500, 225)
  await page.keyboard.type('abcdef')
  // The first one only tells that not all of it found room.
  for (const key of ['Enter', 'Enter', 'Escape']) await page.keyboard.press(key)
  equal('events', await page.evaluate('heard'), ['click', 'wrote abcd', 'wrote abcd', 'back'])
  await checkTab(page)
  await checkSuggestion(page)
  await checkKeyboard(page)
  await checkPages(page)
  await checkCamera(page)
  await page.evaluate(`engine.app.on('painted', scene => heard.push(scene))
    engine.scenes.show('checks', () => engine.node('Canvas'))`)
  await comes(page, 'a second scene of the same name painted', "heard.at(-1) === 'checks'")
}

/** A busy machine takes its time for the next frame. */
async function comes(page: Page, what: string, condition: string): Promise<void> {
  await page.waitForFunction(condition, undefined, { timeout: 10_000 }).catch(() => {
    throw new Error(`Nobody saw ${what}`)
  })
}

/** Its pictures are wanted in another size by then. */
async function resize(page: Page, width: number, height: number): Promise<void> {
  await page.setViewportSize({ width, height })
  await comes(page, `a window ${width} wide`, `engine.view.pageWidth === ${width}`)
  await linger(page, 0.2)
}

/**
 * It leads from field to field, and round; what is written there takes the place of what stood there. From the only one
 * it leads nowhere.
 */
async function checkTab(page: Page): Promise<void> {
  await page.mouse.click(500, 225 + 50)
  for (const [text, key] of [
    ['one', 'Tab'],
    ['two', 'Shift+Tab'],
    ['last', 'Escape'],
  ] as const) {
    await page.keyboard.type(text)
    await page.keyboard.press(key)
  }
  equal('what the Tab key led to', await page.evaluate('[field.text, other.text]'), ['two', 'last'])
  await page.evaluate('other.node.active = false')
  await page.mouse.click(500, 225)
  for (const key of ['End', 'Tab', '!', 'Escape']) await page.keyboard.press(key)
  equal('what the Tab key left alone', await page.evaluate('field.text'), 'two!')
  await page.mouse.click(500, 225)
  // The first letter finds no room, and the caret stays where it was.
  for (const key of ['Home', 'x', 'Delete', 's']) await page.keyboard.press(key)
  equal('what was written into a full field', await page.evaluate('field.text'), 'swo!')
  await page.evaluate("void engine.scenes.root.addChild(engine.blocker('question', { w: 1600, h: 900 }).node)")
  await comes(page, 'the end of writing below a window', 'document.activeElement === document.body')
  await page.evaluate("engine.scenes.root.find('question').destroy()")
}

/** What is written takes the place of a suggestion, but not of what the player wrote himself. */
async function checkSuggestion(page: Page): Promise<void> {
  await page.evaluate("field.suggest('any')")
  for (const text of ['me', '!']) {
    await page.mouse.click(500, 225)
    await page.keyboard.type(text)
    await page.keyboard.press('Escape')
  }
  equal('what was written over a suggestion, and then behind that', await page.evaluate('field.text'), 'me!')
}

/** In a web view the keyboard takes its room from the page. */
async function checkKeyboard(page: Page): Promise<void> {
  const size = () => page.evaluate('[engine.view.pageWidth, engine.view.pageHeight]')
  await page.evaluate('engine.view.isTouched = true')
  await page.mouse.click(500, 225)
  // The key that confirms a pinyin word, as Safari sends it.
  await page.evaluate(`document.activeElement.dispatchEvent(
    new KeyboardEvent('keydown', { key: 'Enter', keyCode: 229, bubbles: true }))`)
  equal('the focus after a word', await page.evaluate('document.activeElement.localName'), 'input')
  await page.setViewportSize({ width: 1000, height: 200 })
  await comes(page, 'the field above the keyboard', 'document.activeElement.getBoundingClientRect().bottom <= 200')
  equal('the game behind a keyboard', await size(), [1000, 450])
  await page.keyboard.press('Enter')
  await page.setViewportSize({ width: 1000, height: 450 })
  await comes(page, 'the page back in its place', 'document.body.style.translate === ""')
  await page.setViewportSize({ width: 1000, height: 400 })
  await comes(page, 'the game in a lower window', 'engine.view.pageHeight === 400')
}

/** Letters made smaller with the game's small window could not be read. */
async function checkPages(page: Page): Promise<void> {
  const sizes = await page.evaluate(`
    const shown = engine.webView('page', { w: 900, h: 450, angle: 90 })
    engine.scenes.root.addChild(shown.node)
    shown.url = location.origin
    const frame = document.querySelector('iframe')
    const { width, height } = frame.getBoundingClientRect()
    shown.node.destroy();
    [frame.style.width, frame.style.height, width, height].map(size => Math.round(parseFloat(size)))`)
  equal('a page in a small window, turned', sizes, [400, 200, 200, 400])
}

async function checkCamera(page: Page): Promise<void> {
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Emulation.setSafeAreaInsetsOverride', { insets: { left: 40 } })
  await comes(page, 'what a camera covers', 'engine.view.coveredLeft === 90 && engine.view.coveredRight === 0')
}
