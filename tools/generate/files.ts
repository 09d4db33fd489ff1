// Sizes of the pictures and lengths of the sounds in assets/, so that layouts and waits are right before they load.
import { mkdir, readdir, readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { imageSize } from 'image-size'
import { put } from './put'

const root = fileURLToPath(new URL('../..', import.meta.url))

export async function generate(): Promise<void> {
  const pictures: Record<string, { w: number; h: number }> = {}
  const sounds: Record<string, { seconds: number }> = {}
  const files = await readdir(join(root, 'assets'), { recursive: true })
  // With forward slashes and a fixed order, the same files give the same text on any system, so
  // put can leave the file alone.
  for (const file of files.map(f => f.replaceAll('\\', '/')).sort()) {
    // The ending is cut off: ui/bell.png is kept as ui/bell. Of a.jpg and a.png, which share a
    // key, the later in order, a.png, wins.
    const path = file.replace(/\.\w+$/, '')
    if (/\.(png|jpg|webp)$/.test(file)) {
      const { width, height } = imageSize(await readFile(join(root, 'assets', file)))
      pictures[path] = { w: width, h: height }
    } else if (/\.(mp3|ogg|m4a|wav)$/.test(file)) {
      // The parser is loaded only once a sound turns up.
      const { parseFile } = await import('music-metadata')
      const { format } = await parseFile(join(root, 'assets', file), { duration: true })
      // A sound whose length cannot be told counts as one second.
      sounds[path] = { seconds: format.duration ?? 1 }
    }
  }
  await mkdir(join(root, 'generated'), { recursive: true })
  put(new URL('../../generated/files.json', import.meta.url), `${JSON.stringify({ pictures, sounds }, null, 1)}\n`)
}
