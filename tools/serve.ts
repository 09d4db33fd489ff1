// The game server by itself: a web server delivers the built page.
import settings from '#settings'
import { attend, greeting, openServer } from './gameServer'

const port = settings.listenPort
const server = await openServer(port).catch((error: NodeJS.ErrnoException) => {
  if (error.code !== 'EADDRINUSE') throw error
  console.error(`端口 ${port} 已被占用。用 PORT 指定另一个端口，或先停止占用它的程序。`)
  process.exit(1)
})
console.log(greeting(server))
export const end = attend(server)
