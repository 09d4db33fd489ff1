/*
 * Puts real files in a temporary folder through kills, damage, loss and a take-over from older
 * servers, and checks what a Store finds in them afterwards. Many tests change one Store, await
 * flush and open a second on the same path while the first is still open: that stands for a killed
 * server, since the second sees only what reached the disk. Damage is done to a closed file, and
 * the next start has to put together what the file and its copy still have. Getters placed on a
 * state count or delay its encoding, because the encoder reads every enumerable property.
 */
import {
  closeSync,
  mkdirSync,
  mkdtempSync,
  openSync,
  readFileSync,
  rmSync,
  statSync,
  truncateSync,
  utimesSync,
  writeFileSync,
  writeSync,
} from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test, vi } from 'vitest'
import { cmsg, gamedef } from '#schema/messages'
import type { Account } from './Account'
import { openDatabase } from './database'
import { Store } from './Store'

/**
 * Has to be called while a test runs, because the clean-up is tied to that test. It also happens
 * when the test fails.
 */
function newFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), 'accounts-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  return folder
}

/**
 * Writes from the start of the page in which `at` lies, not from `at` itself: 20,500 lies in page
 * 5, so writing begins at 20,480. With 'r+' the rest of the file stays, where 'w' would empty it
 * first.
 */
function overwrite(file: string, at: number, bytes: Buffer): void {
  const handle = openSync(file, 'r+')
  writeSync(handle, bytes, 0, bytes.length, Math.floor(at / pageBytes) * pageBytes)
  closeSync(handle)
}

const loginsOf = (store: Store) => [...store.accounts].flatMap(account => account.logins)

test('a cancelled account whose last battle ends stays away after the server was killed', async () => {
  const file = join(newFolder(), 'accounts.mdb')
  const store = new Store(file)
  const staying = store.create('a')
  const going = store.create('b')
  for (const account of [staying, going]) store.save(account)
  await store.flush()
  store.remove(going)
  // By now `going` is out of the registry, so saving it queues just its number, and looking that
  // up gives undefined. If the queue held the account itself, this save would bring it back.
  for (const account of [staying, going]) store.save(account)
  await store.flush()
  const next = new Store(file)
  expect(loginsOf(next)).toEqual(['a'])
  // Nobody gets the number of somebody who was here before.
  expect(next.create('c').user_id).toBe(going.user_id + 1)
  await Promise.all([store.close(), next.close()])
})

test('an account that changes a hundred times at once is written down once, as it was in the end', async () => {
  const file = join(newFolder(), 'accounts.mdb')
  const store = new Store(file)
  const account = store.create('a')
  await store.flush()
  let written = 0
  const get = () => ++written
  Object.defineProperty(account.state, 'maxDecks', { enumerable: true, get })
  // The first flush starts a write that encodes only after this synchronous loop is over, and the
  // other 99 calls get the promise of that same write. So the state is read once, when lastNumber
  // is already 100.
  const told = Array.from({ length: 100 }, (_, i) => {
    account.state.lastNumber = i + 1
    store.save(account)
    return store.flush()
  })
  await told[0]
  expect(written).toBe(1)
  // What was told by now outlives a server that is killed.
  const next = new Store(file)
  expect(next.find('a')!.state.lastNumber).toBe(100)
  await Promise.all([...told, store.close(), next.close()])
})

test('others play on while large accounts are written, and what concerns two of them is written for both or neither', async () => {
  const file = join(newFolder(), 'accounts.mdb')
  const store = new Store(file)
  const [payer, slow, receiver] = ['a', 'b', 'c'].map(login => store.create(login)) as [Account, Account, Account]
  await store.flush()
  let second: Promise<void> | undefined
  const get = () => {
    // Blocks for 20 ms, more than the 10 ms the queue encodes in one go, so that a break surely
    // follows this account.
    for (const end = performance.now() + 20; performance.now() < end; );
    // In the first break, when only one of the two is encoded.
    queueMicrotask(() => {
      // Runs in that break. The payer's bytes are already made and are dropped again by this save,
      // while the receiver is encoded afterwards. `??=` keeps later encodings of the slow account
      // from starting the change once more.
      second ??= change([payer, receiver], 2)
    })
    return 6
  }
  Object.defineProperty(slow.state, 'maxDecks', { enumerable: true, get })
  const change = (accounts: Account[], lastNumber: number) => {
    for (const account of accounts) {
      account.state.lastNumber = lastNumber
      store.save(account)
    }
    return store.flush()
  }
  // The order matters: the slow account has to stand between the two others, so that the break
  // finds one of them encoded and the other not.
  await change([payer, slow, receiver], 1)
  const database = openDatabase(file)
  // Already the first write has to hold 2 for both. A 1 beside a 2 would mean that only half of a
  // payment was kept.
  expect([payer, receiver].map(({ user_id }) => database.get(user_id).state.lastNumber)).toEqual([2, 2])
  await Promise.all([second, database.close()])
  await store.close()
})

test('the file of older servers is taken over once, with what was added behind its last save', async () => {
  const folder = newFolder()
  const account = (user_id: number, login: string, gold: number) => ({
    user_id,
    logins: [login],
    state: { user: { user_id, currency: { 2: gold } }, records: [{ game_id: { bigint: '12345678901234567890' } }] },
  })
  const saved = { saves: 3, lastUser: 100_009, guilds: { 3001: { members: {} } }, accounts: [account(100_001, 'a', 5)] }
  writeFileSync(join(folder, 'accounts.json'), JSON.stringify(saved))
  // Only lines with the same count of saves as the main file are newer than it: the gold goes from
  // 5 to 7, and the line with 2 saves is passed over. The last line breaks off in the middle and
  // must not spoil those before it.
  const since = [
    { saves: 2, account: account(100_001, 'a', 1) },
    { saves: 3, account: account(100_001, 'a', 7) },
    { saves: 3, account: account(100_002, 'b', 1) },
  ]
  writeFileSync(join(folder, 'accounts.json.since'), `${since.map(each => JSON.stringify(each)).join('\n')}\n{"sav`)

  const file = join(folder, 'accounts.mdb')
  // The first start was ended before anything was written.
  await openDatabase(file).close()
  const features = [{ state: () => ({ maxDecks: 6 }), world: () => ({ guilds: {} }) }]
  const first = new Store(file, features)
  // The old file still names 'b'. If the second start read it again, 'b' would be back.
  first.remove(first.find('b')!)
  await first.close()
  const second = new Store(file, features)
  expect(loginsOf(second)).toEqual(['a'])
  const { state } = second.find('a')!
  // The old state has neither maxDecks nor heroes: the first comes from the feature, the second
  // from the defaults of a new state. What was saved goes over both.
  expect(state).toMatchObject({ maxDecks: 6, heroes: {}, user: { currency: { 2: 7 } } })
  expect(state.records[0]!.game_id).toBe(12345678901234567890n)
  expect(second.world.guilds).toEqual(saved.guilds)
  // The old file's lastUser of 100,009 counts here, although the highest account in it is 100,002.
  expect(second.create('c').user_id).toBe(100_010)
  await second.close()
})

/** Pages of a database, from which its file is damaged. */
const pageBytes = 4096

/** Changes the list of free pages: first how many there are, and then the number of each. */
function changeFreePages(file: string, change: (list: Buffer) => void): void {
  const pages = readFileSync(file)
  const saves = (start: number) => pages.readBigUInt64LE(start + 152)
  // Each of the first two pages has its own counter of saves. The one with the higher counter is
  // the latest, and its list is the one the next start will use.
  const last = saves(0) > saves(pageBytes) ? 0 : pageBytes
  const at = Number(pages.readBigUInt64LE(last + 88)) * pageBytes + 24
  // `subarray` shares its memory with `pages`, so what `change` writes into the list is in the
  // buffer that is written back below.
  change(pages.subarray(at + pages.readUInt16LE(at) + 16))
  writeFileSync(file, pages)
}

const tooMany = (list: Buffer) => list.writeBigUInt64LE(2n ** 40n)
/**
 * The list begins with its length, and every number takes 8 bytes. With a length of 3 this writes
 * at byte 24, which is the last number, and the length stays true.
 */
const nowhere = (list: Buffer) => list.writeBigUInt64LE(2n ** 51n, Number(list.readBigUInt64LE()) * 8)

/**
 * Has to give the same name as `copyOf` in backup.ts: accounts.mdb becomes accounts.copy.mdb.
 */
const copyOf = (file: string) => file.replace('.mdb', '.copy.mdb')

function nameNowhere(file: string): void {
  changeFreePages(file, nowhere)
  // While a new copy is made, no save would take free pages.
  utimesSync(copyOf(file), new Date(), new Date())
}

test.each<[string, (file: string) => void]>([
  ['was cut off', file => truncateSync(file, statSync(file).size / 2)],
  ['has zeros in it', file => overwrite(file, statSync(file).size / 2, Buffer.alloc(16 * pageBytes))],
  ['cannot be written any more', file => overwrite(file, statSync(file).size - pageBytes, Buffer.alloc(pageBytes))],
  ['counts too many free pages', file => changeFreePages(file, tooMany)],
  ['names a free page that is nowhere', nameNowhere],
  ['is empty', file => truncateSync(file)],
  ['is no database', file => writeFileSync(file, '{"accounts": [')],
])('of a file that %s everything is kept that the file or its copy still has', async (_what, damage) => {
  const file = join(newFolder(), 'accounts.mdb')
  const first = new Store(file)
  // The nickname is set after `create` has queued the account, and is still written, because
  // encoding waits until `close`. Thirty of them come to 300,000 characters, or more than 73
  // pages, so that there is something to lose.
  for (let i = 0; i < 30; i++) first.create(`a${i}`).state.user.nickname = 'x'.repeat(10_000)
  await first.close()
  // The first start with something to read makes the copy.
  const second = new Store(file)
  await second.close()
  const copy = copyOf(file)
  const { size } = statSync(copy)
  // Comes before the damage, because `nameNowhere` gives the copy a new time, which this line
  // would undo.
  utimesSync(copy, 0, 0)
  damage(file)
  const told = vi.spyOn(console, 'error').mockImplementation(() => {})
  const third = new Store(file)
  // The server may be ended at once.
  const saved = openDatabase(file)
  // Nothing was flushed yet, so the accounts must have been back in the file when the constructor
  // returned. There may be more than 30 entries, since lastUser and the like have keys of their
  // own.
  expect(saved.getCount()).toBeGreaterThanOrEqual(30)
  await saved.close()
  // Shows that the file can also be written again, not just read.
  third.create('new')
  await third.flush()
  await third.close()
  expect(told.mock.calls.join()).toContain('.broken')
  told.mockRestore()
  // It is old, and still the last good one.
  expect(statSync(copy).size).toBe(size)
  const last = new Store(file)
  expect(loginsOf(last)).toEqual([...Array.from({ length: 30 }, (_, i) => `a${i}`), 'new'])
  await last.close()
})

test('a file that was copied while a server wrote it ends nobody: its accounts are those of the last copy', async () => {
  const file = join(newFolder(), 'accounts.mdb')
  const logins = Array.from({ length: 30 }, (_, i) => `a${i}`)
  const first = new Store(file)
  for (const login of logins) first.create(login)
  await first.close()
  await new Store(file).close()
  const pages = readFileSync(file)
  const starts = Array.from({ length: pages.length / pageBytes }, (_, i) => i * pageBytes)
  // Byte 18 of a page tells its kind: 1 for a branch, 2 for a leaf.
  const [branch, leaf] = [1, 2].map(kind => starts.filter(at => pages[at + 18] === kind))
  for (const at of leaf!) {
    // Behind its own number, the page has what belongs to another one.
    if (pages.includes('a15', at) && pages.indexOf('a15', at) < at + pageBytes) {
      // Copies 4,088 bytes, from byte 8 to the end of the page. The first 8 stay, so the page
      // still seems to be in its place, but is now a branch where a leaf belongs.
      pages.copy(pages, at + 8, branch![0]! + 8, branch![0]! + pageBytes)
    }
  }
  writeFileSync(file, pages)
  const told = vi.spyOn(console, 'error').mockReturnValue()
  // Reading such a page can crash a process. `salvage` therefore looks through the file in a child
  // process, and takes a crash signal from it as damage.
  const next = new Store(file)
  expect(loginsOf(next)).toEqual(logins)
  expect(told.mock.calls.join()).toContain('.broken')
  told.mockRestore()
  await next.close()
})

test('a sound file stays when the look through it is ended from outside, as by a system without memory', async () => {
  const folder = newFolder()
  const file = join(folder, 'accounts.mdb')
  const first = new Store(file)
  first.create('a')
  await first.close()
  const { execPath } = process
  onTestFinished(() => void (process.execPath = execPath))
  process.execPath = join(folder, 'ended')
  // Takes the place of node for the child process and kills itself at once. SIGKILL is not among
  // the signals that count as a crash, so the file passes as sound and is not replaced.
  writeFileSync(process.execPath, '#!/bin/sh\nkill -KILL $$\n', { mode: 0o755 })
  const next = new Store(file)
  expect(loginsOf(next)).toEqual(['a'])
  await next.close()
})

test('accounts whose file is gone come back from its copy', async () => {
  const file = join(newFolder(), 'accounts.mdb')
  const first = new Store(file)
  first.create('a')
  await first.close()
  await new Store(file).close()
  rmSync(file)
  const told = vi.spyOn(console, 'error').mockImplementation(() => {})
  const next = new Store(file)
  expect(loginsOf(next)).toEqual(['a'])
  // One message says that the file is gone. There is no damaged file to set aside.
  expect(told).toHaveBeenCalledOnce()
  told.mockRestore()
  await next.close()
})

test('why nothing can be saved is told, also when there is room', async () => {
  const file = join(newFolder(), 'accounts.mdb')
  // A folder where the reserve file belongs makes filling it fail for a reason other than a full
  // disk. The constructor already fills it, so the message is there before anything is saved.
  mkdirSync(`${file}.reserve`)
  const told = vi.spyOn(console, 'error').mockReturnValue()
  const store = new Store(file)
  expect(told.mock.lastCall?.join()).toContain('EISDIR')
  told.mockRestore()
  await store.close()
})

test('of a damaged file whoever came after the copy stays, and who cancelled his account does not come back', async () => {
  const file = join(newFolder(), 'accounts.mdb')
  const first = new Store(file)
  for (let i = 0; i < 10; i++) first.create(`a${i}`).state.user.nickname = `${i}`.repeat(10_000)
  await first.close()
  const second = new Store(file)
  // The copy still has 'a3' and lacks 'new', so from here on the file and its copy differ in both
  // directions.
  second.remove(second.find('a3')!)
  second.create('new')
  await second.flush()
  await second.close()
  // Somebody else's account is damaged, wherever it was written.
  const bytes = readFileSync(file)
  const long = '4'.repeat(9000)
  // A nickname is a run of 10,000 equal digits. Going on 10,000 bytes later leaves the run behind,
  // where a step of one byte would find it up to 1,001 times.
  for (let at = bytes.indexOf(long); at >= 0; at = bytes.indexOf(long, at + 10_000)) {
    overwrite(file, at, Buffer.alloc(pageBytes))
  }
  const told = vi.spyOn(console, 'error').mockImplementation(() => {})
  const third = new Store(file)
  expect(told.mock.calls.join()).toContain('.broken')
  told.mockRestore()
  // 'a4' can only come from the copy and 'new' only from the damaged file, while 'a3' stays away
  // although the copy has it.
  expect(loginsOf(third)).toEqual([...[0, 1, 2, 4, 5, 6, 7, 8, 9].map(i => `a${i}`), 'new'])
  await third.close()
})

test('what a player has comes back from the database as it was, whether or not a battle ended since the last save', async () => {
  const file = join(newFolder(), 'accounts.mdb')
  const store = new Store(file)
  const account = store.create('a')
  const { state } = account
  state.heroes[7] = new gamedef.HeroCard({ hero_id: 7, refine: { stats: { 1: -2 }, total_times: 3 } })
  state.records = []
  state.recordDetails = {}
  const fight = (mode_id: number) => {
    // A battle puts a new list and a new object into the state, while `level` leaves both as they
    // are. The game_id is beyond what a plain number holds exactly, so it has to come back as a
    // bigint.
    state.records = [...state.records, new gamedef.UserGameRecord({ game_id: 2n ** 60n, mode_id })]
    state.recordDetails = { ...state.recordDetails, [mode_id]: new cmsg.CRespGameRecordDetailInfo.Record({ mode_id }) }
  }
  const level = (reached: number) => {
    state.user.level = reached
  }
  // The change without a battle stands between two with one, so records are checked both when they
  // are new and when they are the same as at the last save.
  for (const change of [() => fight(2), () => level(8), () => fight(3)]) {
    change()
    store.save(account)
    await store.flush()
    const next = new Store(file)
    expect(next.find('a')!.state).toEqual(state)
    await next.close()
  }
  await store.close()
})

test('of what players share only the entry that changes is written, and older servers take over the whole', async () => {
  const file = join(newFolder(), 'accounts.mdb')
  const features = [{ world: () => ({ guilds: {}, rooms: { last: 7 } }) }]
  const guild = (name: string) => ({ info: new gamedef.GuildInfo({ name }), members: {}, applications: {}, logs: [] })
  const namesIn = ({ world }: Pick<Store, 'world'>) => Object.values(world.guilds).map(each => each.info.name)
  /** What a server finds that knows only whole parts. */
  const whole = () => {
    const database = openDatabase(file)
    const guilds = database.get('guilds')
    database.close()
    return namesIn({ world: { guilds } as Store['world'] })
  }
  const store = new Store(file, features)
  const account = store.create('a')
  const guilds = store.touch('guilds')
  Object.assign(guilds, { 1: guild('one'), 2: guild('two') })
  await store.flush()
  let written = 0
  // Counts how often the second guild is encoded. It must stay at 0 while only the first one
  // changes.
  Object.defineProperty(guilds[2]!, 'deeds', { enumerable: true, get: () => ++written })
  store.touch('guilds', 1).info.name = 'first'
  store.save(account)
  await store.flush()
  // The new name is on disk, but in an entry of its own: whoever reads the whole part still finds
  // 'one'.
  expect([written, whole()]).toEqual([0, ['one', 'two']])

  // The server was killed, and the next one writes another entry.
  vi.useFakeTimers({ toFake: ['setInterval'] })
  // Has to be made after the timers are faked, because its constructor starts the interval for the
  // copy.
  const next = new Store(file, features)
  expect(namesIn(next)).toEqual(['first', 'two'])
  next.save(next.find('a')!)
  await next.flush()
  // With its first save, the new server has also brought the whole part up to date.
  expect(whole()).toEqual(['first', 'two'])
  next.touch('guilds', 2).info.name = 'second'
  next.save(next.find('a')!)
  await next.flush()
  // After an hour the copy is due, and before it all shared parts are written as a whole. Nobody
  // can await that from here, hence the poll.
  vi.advanceTimersByTime(3_600_000)
  vi.useRealTimers()
  await expect.poll(whole).toEqual(['first', 'second'])

  // It was killed, too, and an older one knows only whole parts.
  const older = openDatabase(file)
  await older.put('guilds', { 1: guild('older') })
  // A Store writes lastUser as text. Finding a number tells the next one that an older server
  // wrote last, so that single entries such as that of 'second' no longer count.
  await older.put('lastUser', 100_002)
  await older.close()
  const newer = new Store(file, features)
  expect(namesIn(newer)).toEqual(['older'])
  newer.save(newer.find('a')!)
  await newer.flush()
  const last = new Store(file, features)
  // By now lastUser is text again, and still the outdated entries must not come back.
  expect(namesIn(last)).toEqual(['older'])
  expect(last.world.rooms).toEqual({ last: 7 })
  for (const each of [store, next, newer, last]) await each.close()
  const closed = openDatabase(file)
  // Closing saves the parts as a whole, and no entries of single guilds are left beside them.
  expect([...closed.getKeys()]).toEqual([100_001, 'guilds', 'lastUser', 'rooms'])
})

test('what cannot be encoded keeps back nobody else: it stays as it was, is named once, and is written when it can be', async () => {
  const file = join(newFolder(), 'accounts.mdb')
  const features = [{ world: () => ({ guilds: {}, workshop: { designs: {}, waiting: [] } }) }]
  const store = new Store(file, features)
  const [faulty, sound] = ['a', 'b'].map(login => store.create(login)) as [Account, Account]
  const guild = (name: string) => ({ info: new gamedef.GuildInfo({ name }), members: {}, applications: {}, logs: [] })
  Object.assign(store.touch('guilds'), { 1: guild('one'), 2: guild('two') })
  await store.flush()
  const told = vi.spyOn(console, 'error').mockReturnValue()
  onTestFinished(() => told.mockRestore())
  const change = async (lastNumber: number) => {
    for (const account of [faulty, sound]) {
      account.state.lastNumber = lastNumber
      store.save(account)
    }
    for (const id of [1, 2]) store.touch('guilds', id).info.level = lastNumber
    await store.flush()
  }
  /** What a server finds that starts now. */
  const kept = async () => {
    const next = new Store(file, features)
    const numbers = ['a', 'b'].map(login => next.find(login)!.state.lastNumber)
    const levels = Object.values(next.world.guilds).map(({ info }) => `${info.name} ${info.level}`)
    await next.close()
    return [...numbers, ...levels]
  }
  await change(1)
  // An integer of more than 64 bits, which the encoder refuses.
  const tooLarge = { tooLarge: 2n ** 70n }
  Object.assign(faulty.state, tooLarge)
  Object.assign(store.world.guilds[1]!, tooLarge)
  await change(2)
  await change(3)
  expect([store.isFull, store.isKept(faulty), store.isKept(sound)]).toEqual([false, false, true])
  // Both faulty ones stay as they were after `change(1)`, while their neighbours have reached 3.
  expect(await kept()).toEqual([1, 3, 'one 1', 'two 3'])
  // Two saves have failed for each of the two, and there is still just one message for each.
  expect(told.mock.calls.map(([what, why]) => [/account \d+|guilds\S+/.exec(what)![0], String(why)])).toEqual([
    [`account ${faulty.user_id}`, expect.stringContaining('too large')],
    ['guilds/1', expect.stringContaining('too large')],
  ])
  // A new guild is written with all others.
  Object.assign(store.touch('guilds'), { 3: guild('three') })
  await change(4)
  // This time the guilds were touched as a whole, with the faulty one among them, and the others
  // are written all the same.
  expect(await kept()).toEqual([1, 4, 'one 1', 'two 4', 'three 0'])
  for (const each of [faulty.state, store.world.guilds[1]!]) Reflect.deleteProperty(each, 'tooLarge')
  await change(5)
  await store.close()
  expect(await kept()).toEqual([5, 5, 'one 5', 'two 5', 'three 0'])
  expect(told).toHaveBeenCalledTimes(2)
})
