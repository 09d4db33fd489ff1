// Prints the code that logs a phone number in: npm run code 13900000001. With "new" behind it, the old one ends.
import { existsSync } from 'node:fs'

if (existsSync('.env')) process.loadEnvFile()
const { loginCodeOf, renewLoginCode } = await import('#server/accounts/loginCode')
const { default: settings } = await import('#settings')

const [phone = '', order = ''] = process.argv.slice(2)
if (!settings.loginKey) console.log('LOGIN_KEY is not set: any six digits log in.')
else if (!/^1\d{10}$/.test(phone) || !['', 'new'].includes(order))
  console.log(
    'Name a phone number: npm run code 13900000001\nfor another code than before: npm run code 13900000001 new',
  )
else console.log(order ? renewLoginCode(phone) : loginCodeOf(phone))
