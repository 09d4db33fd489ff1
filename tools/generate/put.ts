import { existsSync, readFileSync, writeFileSync } from 'node:fs'

/** Leaves alone what is right already: tests that run beside a build are reading it. */
export function put(file: URL, text: string): void {
  if (!existsSync(file) || readFileSync(file, 'utf8') !== text) writeFileSync(file, text)
}
