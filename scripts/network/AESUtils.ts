import settings from '#settings'
import { KeyStream } from './KeyStream'

const newStream = () => new KeyStream(settings.socketKey, settings.socketCounter)

/** The cipher of one connection: both directions begin with the same key stream, and each uses it at its own pace. */
export class AESUtils {
  private encrypt: KeyStream | null = null
  private decrypt: KeyStream | null = null

  Init(): void {
    this.encrypt = newStream()
    this.decrypt = newStream()
  }

  /** In place; nothing before `Init`. */
  AesEncrypt(bytes: Uint8Array, from = 0, to = bytes.length): Uint8Array | null {
    return this.encrypt?.apply(bytes, from, to) ?? null
  }

  AesDecrypt(bytes: Uint8Array, from = 0, to = bytes.length): Uint8Array | null {
    return this.decrypt?.apply(bytes, from, to) ?? null
  }

  /** One that has begun. */
  static begin(): AESUtils {
    const aes = new AESUtils()
    aes.Init()
    return aes
  }
}
