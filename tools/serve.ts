// The game server by itself: a web server delivers the built page.
import settings from '#settings'
import { attend, greeting, openServer } from './gameServer'

const port = settings.listenPort
const server = await openServer(port).catch((error: NodeJS.ErrnoException) => {
  if (error.code !== 'EADDRINUSE') throw error
  console.error(`Port ${port} is taken. Choose another one with PORT, or stop the program that has it.`)
  process.exit(1)
})
console.log(greeting(server))
if (!settings.loginKey) {
  console.log('LOGIN_KEY is not set: whoever knows a phone number opens its account, with any six digits.')
}
export const end = attend(server)
