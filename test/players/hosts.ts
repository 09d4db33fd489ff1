/*
 * Puts a pretended phone or desktop app around the client for one test. Each constructor first
 * notes how `GameCore` stands and has it put back when the test ends, then installs itself as the
 * host. Calls from the client are recorded in `called`; the phone replies from `answers`, while
 * the desktop keeps the client's callbacks until a test fires them with `says`.
 */
import { onTestFinished } from 'vitest'
import type { ChannelType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import type { DesktopCallback, HostApi } from '#core/host/HostApi'
import { NativePhoneApi } from '#core/host/NativePhoneApi'
import type { PhoneActivity } from '#core/host/PhoneActivity'
import '#hotUpdate/initNative'

function restoreAfterwards(): void {
  const { nativeAPI, platform, isNative } = GameCore
  const { activity } = NativePhoneApi.instance
  onTestFinished(() => {
    // The last two flags are not noted beforehand but set to false, whatever they were.
    Object.assign(GameCore, { nativeAPI, platform, isNative, isPlatformAntiAddiction: false, isPlatformExit: false })
    NativePhoneApi.instance.activity = activity
  })
}

/** A phone app around the client. What it calls back are the static members of `NativePhoneApi`. */
export class TestPhone implements PhoneActivity {
  readonly called: unknown[][] = []
  readonly answers: Record<string, unknown> = {}

  constructor(channel: ChannelType) {
    // Has to come before the assignments below, or the test's own host would be noted as the old
    // one.
    restoreAfterwards()
    Object.assign(GameCore, { nativeAPI: NativePhoneApi.instance, platform: channel, isNative: true })
    NativePhoneApi.instance.activity = this
  }

  call(method: string, _signature: string, ...args: (string | number)[]): unknown {
    this.called.push([method, ...args])
    // Undefined unless the test has put an answer there under the name of the method.
    return this.answers[method]
  }
}

/** A desktop app around the client; `says` calls back what the client has registered. */
export class TestDesktop implements HostApi {
  readonly called: string[] = []
  private readonly callbacks = new Map<string, DesktopCallback>()

  constructor(channel: ChannelType) {
    restoreAfterwards()
    Object.assign(GameCore, { nativeAPI: this, platform: channel, isNative: false })
    // Fields are set before the constructor's body runs, so the `keep` functions are ready by now.
    GameCore.initNative()
  }

  private keep(name: string): (callback: DesktopCallback) => void {
    return callback => this.callbacks.set(name, callback)
  }

  readonly onToken = this.keep('token')
  readonly onMicroTxn = this.keep('payment')
  readonly antiAddiction = this.keep('antiAddiction')
  readonly platformExit = this.keep('exit')
  readonly onSdkUserInfo = this.keep('name')
  readonly onPayment = this.keep('shopping')

  says(name: string, ...values: unknown[]): void {
    const callback = this.callbacks.get(name)
    if (!callback) throw new Error(`Nobody asked the host for "${name}"`)
    callback({}, ...(values as never[]))
  }

  getToken(): undefined {
    this.called.push('getToken')
  }

  exit(): void {
    this.called.push('exit')
  }
}
