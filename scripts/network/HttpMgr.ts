/*
 * Sends HTTP requests with `fetch` and reports their outcome through callbacks. For `get`,
 * failures become `HttpResult` values handed to the same callback as the parsed JSON, so a caller
 * has to look at `code` to tell them apart. `post` reduces the outcome to a boolean.
 */
import { redacted } from './redacted'

export enum HttpResultCode {
  KCONNECTFAIL = 10_000,
  KFAIL = 10_001,
  KTIMEOUT = 10_002,
  KError = 10_003,
}

export interface HttpResult {
  code: HttpResultCode
  message: string
}

const form = 'application/x-www-form-urlencoded'
const timeoutMs = 8000

const failure = (code: HttpResultCode, message: string): HttpResult => ({ code, message })

async function fetchJson(url: string): Promise<unknown> {
  // The signal also covers reading the body, not just the wait for the headers.
  const signal = AbortSignal.timeout(timeoutMs)
  try {
    const response = await fetch(url, { headers: { 'Content-Type': form }, signal })
    if (response.status < 200 || response.status >= 400) return failure(HttpResultCode.KFAIL, '请求失败')
    const text = await response.text()
    if (!text) return failure(HttpResultCode.KError, '返回数据不存在')
    try {
      return JSON.parse(text)
    } catch {
      return failure(HttpResultCode.KError, '数据处理出错')
    }
  } catch {
    // Reached when `fetch` or reading the body fails; the signal tells a timeout from other
    // failures.
    return signal.aborted ? failure(HttpResultCode.KTIMEOUT, '请求超时') : failure(HttpResultCode.KFAIL, '请求失败')
  }
}

export class HttpMgr {
  /** Sends a report and calls back whether it was taken. The receiver reads the JSON text as it is, not as a form. */
  static post(
    url: string,
    done: ((accepted: boolean) => void) | null,
    data: object,
    headers: Record<string, string> = {},
  ): void {
    console.log('error 请求', redacted(data))
    const sent = fetch(url, {
      method: 'POST',
      headers: { ...headers, 'Content-Type': form },
      body: `data=${JSON.stringify(data)}`,
    })
    sent.then(
      ({ ok }) => done?.(ok),
      () => done?.(false),
    )
  }

  /** Calls back once, with the parsed JSON or with what went wrong. */
  static get(url: string, callback: (result: unknown) => void): void {
    // `fetchJson` turns its failures into results and does not reject, so no rejection handler is
    // needed here.
    fetchJson(url).then(callback)
  }

  static encodeFormData(data?: Record<string, unknown> | null): string {
    const fields = Object.entries(data ?? {}).filter(([, value]) => typeof value !== 'function')
    // A plus sign in the value is already `%2B` by then, so each `+` in the result stands for a
    // space.
    const encode = (value: unknown) => encodeURIComponent(String(value)).replaceAll('%20', '+')
    return fields.map(([key, value]) => `${encode(key)}=${encode(value)}`).join('&')
  }
}
