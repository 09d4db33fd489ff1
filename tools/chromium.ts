import { execFileSync, spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { type Browser, chromium } from 'playwright-core'

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome', 'msedge']

function onPath(): string | undefined {
  const folders = (process.env.PATH ?? '').split(delimiter)
  return folders.flatMap(folder => names.map(name => join(folder, name))).find(existsSync)
}

function install(): string | undefined {
  if (process.platform !== 'linux' || process.getuid?.() !== 0 || !existsSync('/usr/bin/apt-get')) return undefined
  console.log('No Chromium found, the tests play the game in it: apt-get update && apt-get install -y chromium')
  spawnSync('apt-get', ['update'], { stdio: 'ignore' })
  execFileSync('apt-get', ['install', '-y', 'chromium'], { stdio: 'ignore' })
  return onPath()
}

/** The browser of the setting CHROMIUM, else one on PATH, else installed where that can be done. */
export function startChromium(): Promise<Browser> {
  const executablePath = process.env.CHROMIUM ?? onPath() ?? install()
  if (!executablePath) throw new Error('No Chromium found: put one on PATH or name it in the setting CHROMIUM')
  return chromium.launch({
    executablePath,
    args: [
      '--disable-quic',
      '--no-first-run',
      '--disable-background-networking',
      '--disable-component-update',
      '--disable-sync',
      '--use-angle=swiftshader',
      '--enable-unsafe-swiftshader',
      '--ignore-gpu-blocklist',
      // Without a card, putting a page together takes longer than drawing the game in it.
      '--disable-gpu-compositing',
    ],
  })
}
