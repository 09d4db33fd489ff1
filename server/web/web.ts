import { readFile } from 'node:fs/promises'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { clientIpOf } from '#server/connections/clientIp'
import { errors } from '#server/errors'
import { register } from '#server/features/account'
import { refusesReports } from '#server/features/faultInjection'
import { openOrder, outcomes, settle } from '#server/features/shop/payment'
import type { GameServer } from '#server/GameServer'
import { perServer } from '#server/perServer'
import settings from '#settings'
import {
  look,
  paymentPage,
  privacyPage,
  registerPage,
  servicePage,
  tournamentGamesPage,
  tournamentGroupPage,
  wikiPage,
} from './pages'
import { takeReport } from './reports'

/** What a registration or a payment says is short; a report tells what went before. */
const maxFormBytes = 4 * 1024
const maxReportBytes = 256 * 1024
/** Reports may come slowly, and each of them takes room. */
const maxArrivingReports = 50
const desks = perServer(() => ({ arriving: 0 }))
/** Not every device has Chinese letters. These are the few that the pages use: a whole font takes seconds. */
const letters = await readFile(new URL('../../generated/fonts/pages.woff2', import.meta.url)).catch(() => null)

/** The game's page fetches these from another port or host. All others open by themselves: no website may read them. */
const fetchedFromElsewhere = new Set(['GET /gameinfo/statu.json', 'POST /api/bug_report'])

export class TooLarge extends Error {}

const registrationTexts: Record<number, string> = {
  0: '注册成功，请返回游戏登录。',
  [errors.nameTaken]: '该账号已被注册，请换一个。',
  [errors.notOpen]: '这里不开放注册，请用手机号登录。',
  [errors.tooOften]: '注册的人太多，请稍后再试。',
  [errors.serverFault]: '暂时无法注册，请稍后再试。',
}

/** Somebody asks for a page, or sends one back. */
interface Visit {
  server: GameServer
  request: IncomingMessage
  response: ServerResponse
}

function answer({ response }: Visit, type: string, text: string, status = 200): void {
  response.writeHead(status, { 'Content-Type': `${type}; charset=utf-8`, 'Cache-Control': 'no-cache' }).end(text)
}
const show = (visit: Visit, page: string) => answer(visit, 'text/html', page)
const always = (page: string) => (visit: Visit) => show(visit, page)

function tellStatus(visit: Visit): void {
  const status = {
    AndroidVersion: settings.version,
    SeverStartTime: settings.openingTime,
    TakesAnyCode: !settings.loginKey,
  }
  answer(visit, 'application/json', JSON.stringify(status))
}

function sendLetters(visit: Visit): void {
  if (!letters) answer(visit, 'text/plain', 'not found', 404)
  else visit.response.writeHead(200, { 'Content-Type': 'font/woff2', 'Cache-Control': 'max-age=86400' }).end(letters)
}

async function takeRegistration(visit: Visit): Promise<void> {
  const { server, request, response } = visit
  const form = new URLSearchParams(await bodyOf(request))
  const error = await register(server, clientIpOf(request), form.get('name') ?? '', form.get('password') ?? '')
  const text = registrationTexts[error] ?? '账号或密码不符合要求。'
  server.outbox.saveThenSend(() => {
    server.outbox.sendWhenSaved(response, () => show(visit, registerPage(text)))
  })
}

async function takePayment(visit: Visit): Promise<void> {
  const { server, request } = visit
  const outcome = new URLSearchParams(await bodyOf(request)).get('outcome')
  const found = outcomes.find(each => each === outcome)
  show(visit, paymentPage(undefined, found && (await settle(server, orderOf(request), found))))
}

async function takeFault(visit: Visit): Promise<void> {
  const { server, request } = visit
  const desk = desks(server)
  if (refusesReports.has(server) || desk.arriving === maxArrivingReports) {
    answer(visit, 'text/plain', 'closed', 503)
    return
  }
  desk.arriving++
  try {
    takeReport(server, clientIpOf(request), await bodyOf(request, maxReportBytes))
  } finally {
    desk.arriving--
  }
  answer(visit, 'application/json', '{}')
}

const routes: Record<string, (visit: Visit) => void | Promise<void>> = {
  'GET /gameinfo/statu.json': tellStatus,
  'GET /page/look.css': visit => answer(visit, 'text/css', look),
  'GET /page/letters.woff2': sendLetters,
  'GET /page/service/index.html': always(servicePage),
  'GET /page/privacy/index.html': always(privacyPage),
  'GET /page/wiki/index.html': always(wikiPage),
  'GET /page/tournament/index.html': always(tournamentGamesPage),
  'GET /page/tournament/group.html': always(tournamentGroupPage),
  'GET /page/register/index.html': always(registerPage()),
  'POST /page/register/index.html': takeRegistration,
  'GET /wechat_pay/index.html': visit => show(visit, paymentPage(openOrder(visit.server, orderOf(visit.request)))),
  'POST /wechat_pay/index.html': takePayment,
  'POST /api/bug_report': takeFault,
}

/** The status file, the web pages and the reports of the game. */
export async function serveWeb(server: GameServer, request: IncomingMessage, response: ServerResponse): Promise<void> {
  const visit = { server, request, response }
  const address = `http://localhost${request.url}`
  if (!URL.canParse(address)) return answer(visit, 'text/plain', 'bad request', 400)
  const route = `${request.method} ${new URL(address).pathname.replace(/^\/+/, '/')}`
  if (fetchedFromElsewhere.has(route)) response.setHeader('Access-Control-Allow-Origin', '*')
  const serve = routes[route]
  if (serve) await serve(visit)
  else answer(visit, 'text/plain', 'not found', 404)
}

/** The game puts a question mark before each value of this page. */
const orderOf = ({ url = '' }: IncomingMessage) =>
  new URLSearchParams(url.split('?').slice(1).join('&')).get('tradeId') ?? ''

/** What is too large is read to its end, though not kept: who still sends hears no answer. */
async function bodyOf(request: IncomingMessage, most = maxFormBytes): Promise<string> {
  const parts: Buffer[] = []
  let size = 0
  for await (const part of request as AsyncIterable<Buffer>) {
    size += part.length
    if (size <= most) parts.push(part)
  }
  if (size > most) throw new TooLarge()
  return Buffer.concat(parts).toString('utf8')
}
