// Plain JavaScript: it runs before anything is installed.
import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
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

const packagesIn = file => (existsSync(root + file) ? JSON.parse(readFileSync(root + file, 'utf8')).packages : {})

const isForHere = ({ os, cpu }) => (os?.includes(process.platform) ?? true) && (cpu?.includes(process.arch) ?? true)

/**
 * The files' own times say nothing once they were copied. Some packages are for other systems, and are there only if they
 * were copied from one.
 */
function hasPackages() {
  const there = packagesIn('node_modules/.package-lock.json')
  const hasAll = Object.entries(packagesIn('package-lock.json')).every(
    ([path, { version, optional }]) => !path || (path in there ? there[path].version === version : optional),
  )
  return hasAll && Object.values(there).every(isForHere)
}

/** Installs the packages when some are missing or others than in the lock file, and makes the generated files. */
export function installPackages() {
  const status = hasPackages()
    ? run('npm', ['run', '--silent', 'generate'])
    : run('npm', ['ci', '--include=dev', '--no-audit', '--no-fund'])
  if (status !== 0) process.exit(status)
}
