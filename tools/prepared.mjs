// Plain JavaScript: it runs before anything is installed.
import { spawnSync } from 'node:child_process'
import { existsSync, statSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

export const root = fileURLToPath(new URL('..', import.meta.url))

export function run(command, args, options = {}) {
  const done = spawnSync(command, args, {
    cwd: root,
    stdio: 'inherit',
    shell: process.platform === 'win32',
    ...options,
  })
  return done.status ?? 1
}

const changed = file => (existsSync(root + file) ? statSync(root + file).mtimeMs : 0)

/** Installs the packages when they are missing or older than the lock file, and makes the generated files. */
export function installPackages() {
  const current = changed('node_modules/.package-lock.json') >= changed('package-lock.json')
  const status = current ? run('npm', ['run', '--silent', 'generate']) : run('npm', ['ci', '--no-audit', '--no-fund'])
  if (status !== 0) process.exit(status)
}
