// Prints the code that logs a phone number in: npm run code 13900000001
import { existsSync } from 'node:fs'

if (existsSync('.env')) process.loadEnvFile()
const { loginCodeOf } = await import('#server/accounts/loginCode')
const { default: settings } = await import('#settings')

const phone = process.argv[2] ?? ''
if (!settings.loginKey) console.log('LOGIN_KEY is not set: any six digits log in.')
else if (/^1\d{10}$/.test(phone)) console.log(loginCodeOf(phone))
else console.log('Name a phone number: npm run code 13900000001')
