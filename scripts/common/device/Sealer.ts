/** Makes texts unreadable for whoever looks into the storage, and readable again on this device only. */
export interface Sealer {
  seal(text: string): Promise<string>
  open(sealed: string): Promise<string>
}

const databaseName = 'keys'
const name = 'device'

const done = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })

/** The key lives in the browser's database and cannot be exported, so scripts may use but never read it. */
async function deviceKey(): Promise<CryptoKey> {
  const opening = indexedDB.open(databaseName, 1)
  opening.onupgradeneeded = () => opening.result.createObjectStore(databaseName)
  const database = await done(opening)
  try {
    const store = () => database.transaction(databaseName, 'readwrite').objectStore(databaseName)
    const known = (await done(store().get(name))) as CryptoKey | undefined
    if (known) return known
    const key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
    // Another tab may have been quicker: its key holds for both.
    return await done(store().add(key, name)).then(
      () => key,
      () => done<CryptoKey>(store().get(name)),
    )
  } finally {
    database.close()
  }
}

const vectorBytes = 12
const toText = (bytes: Uint8Array) => btoa(String.fromCharCode(...bytes))
const toBytes = (text: string) => Uint8Array.from(atob(text), c => c.charCodeAt(0))

/**
 * Nothing where the browser offers no cryptography or database, as on pages without TLS. Some browsers never answer for
 * their database, and slow devices late.
 */
export async function deviceSealer(): Promise<Sealer | null> {
  try {
    // Where pages may store nothing, merely asking for the database can fail.
    if (typeof indexedDB === 'undefined' || !globalThis.crypto?.subtle) return null
    const key = await deviceKey()
    return {
      async seal(text) {
        const iv = crypto.getRandomValues(new Uint8Array(vectorBytes))
        const sealed = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, new TextEncoder().encode(text))
        return toText(iv) + toText(new Uint8Array(sealed))
      },
      async open(text) {
        const bytes = toBytes(text.slice(vectorBytes + 4))
        const iv = toBytes(text.slice(0, vectorBytes + 4))
        return new TextDecoder().decode(await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key, bytes))
      },
    }
  } catch (error) {
    console.warn('No device key', error)
    return null
  }
}
