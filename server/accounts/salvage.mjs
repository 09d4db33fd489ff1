// Reads a whole database and ends with 2 if it is damaged; a second one, if there is one, gets whatever is sound.
// This takes a process of its own: the system ends whoever reads a page that stands in another's place.
import { rmSync, statSync, truncateSync } from 'node:fs'
import { open } from 'lmdb'

/** The system's errors have codes above 0, and are for the operator to mend. Others come from damage. */
function attempt(step) {
  try {
    return step()
  } catch (error) {
    if (error.code > 0) throw error
  }
}

const [file, next] = process.argv.slice(2)
const rest = next ? open({ path: next }) : undefined
const known = [...(rest?.getKeys() ?? [])]

const database = statSync(file).size ? attempt(() => open({ path: file })) : undefined
if (!database) process.exit(2)
const { entryCount, free, lastPageNumber, pageSize } = database.getStats()
const length = (lastPageNumber + 1) * pageSize
// It also ends whoever reads what was cut off the file. Zeros can be read, and are found to be no page.
if (statSync(file).size < length) attempt(() => truncateSync(file, length))

const named = new Set()
const sound = new Set()
function take(key) {
  const value = database.get(key)
  // What is no account any more counts as lost.
  if (value === undefined || (typeof key === 'number' && !(value.user_id === key && value.state.user))) return
  rest?.putSync(key, value)
  sound.add(key)
}

// One by one, more can be found than in a row.
for (const key of known) attempt(() => take(key))
attempt(() => {
  // Newcomers have the last numbers.
  for (const key of database.getKeys({ reverse: true })) {
    named.add(key)
    if (!sound.has(key)) attempt(() => take(key))
  }
})
// Whoever is not named any more has cancelled his account since the copy.
if (named.size === entryCount) for (const key of known) if (!named.has(key)) rest.removeSync(key)

let isSound = sound.size === entryCount
// Whoever writes needs the list of free pages, too. Of all that only reads, nothing but a copy goes through it.
if (isSound && !rest && free.entryCount) {
  const trial = `${file}.next`
  rmSync(trial, { force: true })
  await database.backup(trial, true).catch(({ message }) => {
    // Others come from the system, as when the disk is full.
    isSound = !message.startsWith('MDB_')
  })
  if (isSound) rmSync(trial, { force: true })
}
process.exitCode = isSound ? 0 : 2
