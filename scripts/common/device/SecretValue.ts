import type { Sealer } from './Sealer'
import type { KeyValueStorage } from './storage'

const sealedPrefix = 'sealed:'

/**
 * A credential in the device storage. It is kept readable in memory only; the storage gets it sealed, or not at all
 * where nothing can seal. Reading and writing are synchronous once it is opened.
 */
export class SecretValue {
  private value: string | null = null
  private sealer: Sealer | null = null
  private writing = Promise.resolve()

  constructor(
    private readonly key: string,
    private readonly storage: () => KeyValueStorage,
  ) {}

  /** Versions before this one stored the plain value: it still counts, and is sealed now. */
  async open(sealer: Sealer | null): Promise<void> {
    this.sealer = sealer
    this.value = null
    const stored = this.storage().getItem(this.key) ?? ''
    if (!stored.startsWith(sealedPrefix)) {
      if (stored) this.set(stored)
    } else {
      const value = await sealer?.open(stored.slice(sealedPrefix.length)).catch(() => '')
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
    if (!value || !sealer) return
    this.writing = this.writing
      .then(async () => {
        const sealed = await sealer.seal(value)
        if (this.value === value) this.storage().setItem(this.key, sealedPrefix + sealed)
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
