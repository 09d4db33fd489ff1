/** Key-value storage of texts that survives restarts; a browser's local storage is one. */
export interface KeyValueStorage {
  getItem(key: string): string | null
  setItem(key: string, value: string): void
  removeItem(key: string): void
  clear(): void
}

/** Forgets everything when the process ends. */
export class MemoryStorage implements KeyValueStorage {
  private readonly values = new Map<string, string>()

  getItem(key: string): string | null {
    return this.values.get(key) ?? null
  }

  setItem(key: string, value: string): void {
    this.values.set(key, value)
  }

  removeItem(key: string): void {
    this.values.delete(key)
  }

  clear(): void {
    this.values.clear()
  }
}

/**
 * Never fails. What a full device refuses lasts until the end of the run, and so does all where the storage is damaged or
 * closed meanwhile.
 */
export class LenientStorage implements KeyValueStorage {
  private readonly refused = new MemoryStorage()

  constructor(private readonly device: KeyValueStorage) {}

  getItem(key: string): string | null {
    return this.refused.getItem(key) ?? attempt(() => this.device.getItem(key)) ?? null
  }

  setItem(key: string, value: string): void {
    this.refused.removeItem(key)
    try {
      this.device.setItem(key, value)
    } catch (error) {
      console.warn(`"${key}" is not kept`, error)
      this.refused.setItem(key, value)
    }
  }

  removeItem(key: string): void {
    this.refused.removeItem(key)
    attempt(() => this.device.removeItem(key))
  }

  clear(): void {
    this.refused.clear()
    attempt(() => this.device.clear())
  }
}

function attempt<T>(work: () => T): T | undefined {
  try {
    return work()
  } catch {
    return undefined
  }
}

/** A browser may refuse its storage to a page; the game then runs without a memory. */
export function deviceStorage(): KeyValueStorage {
  try {
    if (typeof window !== 'undefined' && window.localStorage) return window.localStorage
  } catch {}
  return new MemoryStorage()
}
