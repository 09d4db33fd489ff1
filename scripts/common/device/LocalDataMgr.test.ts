/*
 * Checks LocalDataMgr over a storage in memory and a sealer that merely reverses text, so the
 * tests can foretell what lies sealed. The class is static, so its storage, token and owner map
 * outlast a test; opening it anew before each one resets them. Opening it again on the same
 * storage plays a restart of the device, and writing to that storage directly plays another tab.
 * Sealing ends after the call that began it, so tests wait before they look at the stored token.
 */
import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import { connectSession, session } from '#common/session'
import { LocalDataMgr } from './LocalDataMgr'
import type { Sealer } from './Sealer'
import { MemoryStorage } from './storage'

/**
 * A copy, because the tests replace parts of the session and the end has to bring the first ones
 * back.
 */
const before = { ...session }
const sealer: Promise<Sealer> = Promise.resolve({
  seal: async text => [...text].reverse().join(''),
  open: async text => [...text].reverse().join(''),
})
let storage: MemoryStorage
beforeEach(async () => {
  storage = new MemoryStorage()
  connectSession({ userId: () => 0 })
  await LocalDataMgr.open(storage, sealer)
})
afterAll(async () => {
  connectSession(before)
  await LocalDataMgr.open(new MemoryStorage(), Promise.resolve(null))
})

// Removing takes the plain key NEW_HERO, so the 5 stored under NEW_HERO1234567 stays.
test('a key per player ends in the user id, 0 before the login', () => {
  LocalDataMgr.writeArrayValue(LocalDataMgr.NEW_HERO, [4], true)
  expect(storage.getItem('NEW_HERO0')).toBe('4')
  connectSession({ userId: () => 1234567 })
  expect(LocalDataMgr.readArrayValue(LocalDataMgr.NEW_HERO, true)).toEqual([])
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.NEW_HERO, 5, true)
  LocalDataMgr.removeStrogeValueByKey(LocalDataMgr.NEW_HERO)
  expect(storage.getItem('NEW_HERO1234567')).toBe('5')
})

test('numbers and lists', () => {
  // The gap between the commas is an empty text, which Number turns into 0.
  storage.setItem(LocalDataMgr.NEW_ITEM, '3,,5')
  expect(LocalDataMgr.readArrayValue(LocalDataMgr.NEW_ITEM)).toEqual([3, 0, 5])
  LocalDataMgr.writeArrayValue(LocalDataMgr.NEW_ITEM, [])
  expect(storage.getItem(LocalDataMgr.NEW_ITEM)).toBe('')
  // An empty list is stored as an empty text and must come back as [], not as [0].
  expect(LocalDataMgr.readArrayValue(LocalDataMgr.NEW_ITEM)).toEqual([])
  expect(LocalDataMgr.getStorageValue('audio_music')).toBe(0)
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.NEW_LOGIN, 'isAgree')
  expect(LocalDataMgr.getStorageValue(LocalDataMgr.NEW_LOGIN)).toBeNaN()
})

test.each([
  ['full', ['setItem']],
  ['damaged or closed meanwhile', ['getItem', 'setItem', 'removeItem']],
] as const)('where the storage is %s, everything lasts until the end of the run', async (_, broken) => {
  for (const what of broken) {
    // Replaces the method on the very object that LocalDataMgr has already wrapped, so its next
    // call meets the error.
    storage[what] = () => {
      throw new Error('QuotaExceededError')
    }
  }
  vi.spyOn(console, 'warn').mockReturnValue()
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.Account, 'player')
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.GameToken, 'secret')
  await settled()
  const read = () => [LocalDataMgr.Account, LocalDataMgr.GameToken].map(key => LocalDataMgr.getStrogeValueByKey(key))
  expect(read()).toEqual(['player', 'secret'])
  LocalDataMgr.removeStrogeValueByKey(LocalDataMgr.Account)
  expect(read()).toEqual(['', 'secret'])
  // A new wrapper starts without the values that the old one held for the refusing device. Opening
  // and reading must still not throw.
  await LocalDataMgr.open(storage, sealer)
  expect(LocalDataMgr.getStorageValue(LocalDataMgr.GuidePrompt_2v2)).toBe(0)
})

/**
 * A timer fires after the promise steps already queued, and this sealer needs nothing else, so the
 * sealing is over by then.
 */
const settled = () => new Promise(resolve => setTimeout(resolve))

test('the login token survives a restart, but nobody can read it in the storage', async () => {
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.GameToken, 'secret')
  expect(LocalDataMgr.getStrogeValueByKey(LocalDataMgr.GameToken)).toBe('secret')
  // Setting takes the old text out at once and writes the sealed one later; in between the storage
  // holds no token.
  expect(storage.getItem('GameToken') ?? '').not.toContain('secret')
  await settled()
  expect(storage.getItem('GameToken')).toBe('sealed:terces')
  await LocalDataMgr.open(storage, sealer)
  expect(LocalDataMgr.getStrogeValueByKey(LocalDataMgr.GameToken)).toBe('secret')
})

test('who logs in on another tab takes nothing from the login of this one, and loses nothing when that ends', async () => {
  const login = () => [LocalDataMgr.Account, LocalDataMgr.GameToken].map(key => LocalDataMgr.getStrogeValueByKey(key))
  const another = () => {
    storage.setItem('Account', 'brother')
    storage.setItem('GameToken', 'sealed:sih')
  }
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.GameToken, 'hers')
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.Account, 'sister')
  await settled()
  // The storage now names the brother, while the sister's name and token are still held in memory.
  another()
  expect(login()).toEqual(['sister', 'hers'])
  // The stored account is not the one of this login, so only the memory forgets its token and
  // 'sealed:sih' stays for the brother.
  LocalDataMgr.removeStrogeValueByKey(LocalDataMgr.GameToken)
  expect(login()).toEqual(['sister', ''])
  await LocalDataMgr.open(storage, sealer)
  expect(login()).toEqual(['brother', 'his'])
  // After the restart the brother's name is in memory too, so a change in the storage does not
  // reach it.
  storage.setItem('Account', 'sister')
  expect(login()).toEqual(['brother', 'his'])
})

test('a token that an older version stored still logs in, and is sealed', async () => {
  storage.setItem('GameToken', 'plain')
  await LocalDataMgr.open(storage, sealer)
  expect(LocalDataMgr.getStrogeValueByKey(LocalDataMgr.GameToken)).toBe('plain')
  // Needs no extra wait, since open itself waits until the sealed text is written.
  expect(storage.getItem('GameToken')).toBe('sealed:nialp')
})

test('a token removed while it is being sealed stays removed', async () => {
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.GameToken, 'secret')
  LocalDataMgr.removeStrogeValueByKey(LocalDataMgr.GameToken)
  // The sealing still runs to its end, but finds that the value is now '' and writes nothing.
  await settled()
  expect(storage.getItem('GameToken')).toBeNull()
  expect(LocalDataMgr.getStrogeValueByKey(LocalDataMgr.GameToken)).toBe('')
})

test('where nothing can seal, the token lasts until the end of the run', async () => {
  await LocalDataMgr.open(storage, Promise.resolve(null))
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.GameToken, 'secret')
  await settled()
  expect(LocalDataMgr.getStrogeValueByKey(LocalDataMgr.GameToken)).toBe('secret')
  expect(storage.getItem('GameToken')).toBeNull()
})

test('on a slow device the token comes after the start, and a new one is kept all the same', async () => {
  // The sealer's ten seconds and the three that open waits both run on this clock, so it must be
  // replaced before either timer starts.
  vi.useFakeTimers()
  const late = () => new Promise<Sealer>(come => setTimeout(() => come(sealer), 10_000))
  const token = () => LocalDataMgr.getStrogeValueByKey(LocalDataMgr.GameToken)
  storage.setItem('GameToken', 'sealed:terces')
  const started = LocalDataMgr.open(storage, late())
  await vi.advanceTimersByTimeAsync(3000)
  await started
  // The start went on without the token: the stored text is sealed and cannot be read yet, which
  // counts as empty.
  expect(token()).toBe('')
  await vi.advanceTimersByTimeAsync(7000)
  expect(token()).toBe('secret')

  // Not awaited: the token is set while the old 'sealed:terces' still waits for the sealer. When
  // that comes, the old value must not replace the new one.
  LocalDataMgr.open(storage, late())
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.GameToken, 'new')
  await vi.advanceTimersByTimeAsync(10_000)
  expect([token(), storage.getItem('GameToken')]).toEqual(['new', 'sealed:wen'])
  vi.useRealTimers()
})
