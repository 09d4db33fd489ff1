import { GameCore } from '#core/GameCore'
import { HttpMgr } from '#network/HttpMgr'
import { hex_md5 } from '#network/MD5'
import settings from '#settings'

const maxStackLength = 3000
const reported = new Set<string>()

/** Posts an error once per distinct message. Before the configuration is there, nobody knows where to. */
export function reportError(message: string, line: string, stack = ''): void {
  const url = GameCore.globalData.ErrorReportUrl
  if (!message || !url) return
  const digest = hex_md5(message)
  if (reported.has(digest)) return
  reported.add(digest)
  HttpMgr.post(new URL(url, settings.resourceHost).href, null, {
    msg: message,
    line,
    errorStack: stack.slice(0, maxStackLength),
    acc: GameCore.account_test,
    plat: GameCore.platform,
    uid: GameCore.myUserData.userId,
  })
}

/** What any handler of the engine threw, and what nobody caught. */
export function watchErrors(app: { on(type: 'error', fn: (error: unknown) => void): void }): void {
  const report = (error: unknown) => {
    console.error(error)
    if (error instanceof Error) reportError(error.message, location.href, error.stack)
    else reportError(String(error), location.href)
  }
  app.on('error', report)
  window.addEventListener('error', event => report(event.error ?? event.message))
  window.addEventListener('unhandledrejection', event => report(event.reason))
}
