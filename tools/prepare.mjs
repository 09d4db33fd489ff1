// Runs after each installation. Without the packages of development nothing can be made, nor is anything needed.
import { existsSync } from 'node:fs'
import { root, run } from './prepared.mjs'

if (existsSync(`${root}node_modules/tsx`)) process.exitCode = run('npm', ['run', '--silent', 'generate'])
