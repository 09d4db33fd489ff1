import { readFileSync } from 'node:fs'
import protobuf from 'protobufjs'

/** The schema as it is written, for programs that ask what its messages are made of. */
export const definition = new protobuf.Root()

for (const file of ['client', 'logicmsg', 'gameconf', 'gamedef', 'cmsg']) {
  const text = readFileSync(new URL(`${file}.proto`, import.meta.url), 'utf8')
  protobuf.parse(text, definition, { keepCase: true })
}
definition.resolveAll()
