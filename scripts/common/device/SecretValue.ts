import type { Sealer } from './Sealer'
import type { KeyValueStorage } from './storage'

const sealedPrefix = 'sealed:'

/**
 * A credential in the device storage. It is kept readable in memory only; the storage gets it sealed, or not at all
 * where nothing can seal. Reading and writing are synchronous once it is opened.
 */
export class SecretValue {
  private value: string | null = null
  private sealer: Promise<Sealer | null> = Promise.resolve(null)
  private writing = Promise.resolve()

  constructor(
    private readonly key: string,
    private readonly storage: () => KeyValueStorage,
  ) {}

  /**
   * Versions before this one stored the plain value: it still counts, and is sealed now. What is set before the sealer
   * comes holds, and is sealed then.
   */
  async open(sealer: Promise<Sealer | null>): Promise<void> {
    this.sealer = sealer
    this.value = null
    const stored = this.storage().getItem(this.key) ?? ''
    if (!stored.startsWith(sealedPrefix)) {
      if (stored) this.set(stored)
    } else {
      const value = await (await sealer)?.open(stored.slice(sealedPrefix.length)).catch(() => '')
      this.value ??= value ?? ''
    }
    await this.written()
  }

  get(): string {
    if (this.value !== null) return this.value
    const stored = this.storage().getItem(this.key) ?? ''
    return stored.startsWith(sealedPrefix) ? '' : stored
  }

  set(value: string): void {
    this.value = value
    this.storage().removeItem(this.key)
    const { sealer } = this
    if (!value) return
    this.writing = this.writing
      .then(async () => {
        const sealed = await (await sealer)?.seal(value)
        if (sealed && this.value === value) this.storage().setItem(this.key, sealedPrefix + sealed)
      })
      .catch(error => console.warn(`"${this.key}" is not kept`, error))
  }

  /** Whatever the storage holds is somebody else's. */
  forget(): void {
    this.value = ''
  }

  /** Resolves when the storage holds the last value. */
  written(): Promise<void> {
    return this.writing
  }
}
