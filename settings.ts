// What differs between installations. A deployment sets the variables; the values here serve development, where the
// page, the client and the stand-in server share them. What is mistyped is told by its name when something starts or is
// built, before anybody comes.
const given: Record<string, string | undefined> = { ...import.meta.env, ...globalThis.process?.env }

function port(name: string, usual: number): number {
  const value = Number(given[name] ?? usual)
  if (!Number.isInteger(value) || value < 1 || value > 65_535) throw new Error(`${name}=${given[name]} is no port.`)
  return value
}

function address(name: string, usual: string): string {
  const text = given[name] ?? usual
  if (text && !/^https?:\/\/[^/]/.test(text)) throw new Error(`${name}=${text} is no address of a page.`)
  return text.replace(/\/+$/, '')
}

function time(name: string, usual: string): string {
  const text = given[name] ?? usual
  const isTime = /^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/.test(text) && !Number.isNaN(Date.parse(text))
  if (!isTime) throw new Error(`${name}=${text} is no time like ${usual}.`)
  return text
}

function isOn(name: string): boolean {
  const text = given[name] ?? '0'
  if (text !== '0' && text !== '1') throw new Error(`${name}=${text} is neither 0 nor 1.`)
  return text === '1'
}

/** Keys are not repeated in the error: it may be read by many. */
function bytes(name: string, count: number, usual: string): string {
  const text = given[name] ?? usual
  const isBase64 = /^[A-Za-z0-9+/]+={0,2}$/.test(text) && text.length % 4 === 0
  if (!isBase64 || atob(text).length !== count) throw new Error(`${name} must be ${count} bytes in Base64.`)
  return text
}

const host = globalThis.location?.hostname || '127.0.0.1'
const serverPort = port('VITE_SERVER_PORT', 8010)
const isEnciphered = globalThis.location?.protocol === 'https:'
const resourceHost = address('VITE_RESOURCE_HOST', `${isEnciphered ? 'https' : 'http'}://${host}:${serverPort}`)

export default {
  /** Of the client, in four parts. The server asks whoever has an older one than its own to update. */
  version: given.VITE_VERSION ?? '1.0.0.0',
  /** Nobody can log in before. */
  openingTime: time('OPENS_AT', '2000-01-01 01:01:01'),
  /** Game server until the configuration tables name one. */
  serverHost: given.VITE_SERVER_HOST ?? host,
  serverPort,
  /** Where the server itself listens; players may reach it through a proxy on another port. */
  listenPort: port('PORT', 8010),
  /** The server believes what a proxy says of its visitors. Without one they could say it themselves. */
  isBehindProxy: isOn('TRUST_PROXY'),
  /** AES-256 key and first counter block of the game socket, 32 and 16 bytes in Base64. */
  socketKey: bytes('VITE_SOCKET_KEY', 32, 'O61ADIoPNzIaoDxaP0DfF9JvncQ+LuRKGaeqjPHtyqw='),
  socketCounter: bytes('VITE_SOCKET_COUNTER', 16, 'GP3zV5MkSiO8+NwSlJmncQ=='),
  /** Status file, agreement, privacy policy and payment pages. */
  resourceHost,
  /** Where players find the page: previews of links need the whole address of their picture. */
  pageAddress: address('VITE_PAGE_ADDRESS', ''),
  /** Makes the code of each phone number. The server of this repository sends none: without a key, any six digits do. */
  loginKey: given.LOGIN_KEY ? bytes('LOGIN_KEY', 32, '') : '',
  /** Phone numbers that skip the tutorial, or run into errors: everywhere but on a built server. */
  hasTestAccounts: !given.PROD || isOn('TEST_ACCOUNTS'),
  /** Messages in the console while developing, without their secrets. */
  logTraffic: !!given.DEV && 'document' in globalThis,
  /** The number of a new player, filled in while the game is developed. */
  testPhone: given.DEV ? `138${String(Math.floor(Math.random() * 1e8)).padStart(8, '0')}` : '',
  wikiPage: given.VITE_WIKI_PAGE ?? `${resourceHost}/page/wiki/index.html`,
  /** Recorded games of the tournament, and the way into the group of its players. */
  tournamentGamesPage: given.VITE_TOURNAMENT_GAMES_PAGE ?? `${resourceHost}/page/tournament/index.html`,
  tournamentGroupPage: given.VITE_TOURNAMENT_GROUP_PAGE ?? `${resourceHost}/page/tournament/group.html`,
  registrationPage: given.VITE_REGISTRATION_PAGE ?? `${resourceHost}/page/register/index.html`,
}
