/*
 * Turns the protobuf definition into the text of one TypeScript module, generated/schema.ts. Each
 * plain namespace becomes a TypeScript namespace, and its messages and enumerations are written
 * recursively, as messages may hold others. For each field the text says how it travels, its type
 * and its value when absent. Tables of message numbers follow at the end, after a check that no
 * two definitions share one. Whatever the generator cannot express stops it with an error before
 * anything is put in the file.
 */
import { mkdir } from 'node:fs/promises'
import protobuf from 'protobufjs'
import { definition } from '#schema/definition'
import { put } from './put'

// The schema is kept as .proto files, which any other program of the game can read as well. Every message becomes a class
// with exact types, which says how its fields travel.

const target = new URL('../../generated/', import.meta.url)

export async function generate(): Promise<void> {
  await mkdir(target, { recursive: true })
  put(new URL('schema.ts', target), moduleText(definition))
}

function moduleText(root: protobuf.Root): string {
  // Messages are namespaces too in protobufjs, so instanceof would let them through; comparing the
  // constructor keeps only plain ones.
  const namespaces = root.nestedArray.filter(each => each.constructor === protobuf.Namespace) as protobuf.Namespace[]
  // Only direct children of a namespace are looked at here: a number on a message nested in
  // another is not checked and gets into none of the tables.
  const numbered = namespaces.flatMap(namespace => namespace.nestedArray).filter(idOf)
  // One map serves all namespaces, and messages and enumerations alike, so a number must be unique
  // across all of them.
  const owners = new Map<number, string>()
  for (const each of numbered) {
    const id = idOf(each)!
    const owner = owners.get(id)
    if (owner) throw new Error(`${each.name} has number ${id}, which is that of ${owner}: give it any other`)
    owners.set(id, each.name)
  }
  return [
    "import { bool, bytes, fixed64, int32, list, map, string, uint32, uint64 } from '#schema/fields'",
    "import { fill, type Init, Message, type Parts } from '#schema/Message'",
    ...namespaces.map(namespace => `export namespace ${namespace.name} {\n${members(namespace)}\n}`),
    '/** Of definitions that only travel inside others. */',
    'export const innerIds: Readonly<Record<string, number>> = {',
    ...numbered.filter(each => !travels(each)).map(each => `  ${each.name}: ${idOf(each)},`),
    '}',
    'export interface MessageIds {',
    ...numbered.map(each => `  ${each.parent!.name.toUpperCase()}_${each.name.toUpperCase()}: ${idOf(each)}`),
    '}',
    'export interface MessageTypes {',
    ...numbered.filter(travels).map(each => `  ${idOf(each)}: ${nameOf(each)}`),
    '}',
    '',
  ].join('\n')
}

/**
 * Full names begin with a dot: .logicmsg.CReqX becomes logicmsg.CReqX, which is also its path in
 * the generated module.
 */
const nameOf = (each: protobuf.ReflectionObject) => each.fullName.slice(1)

/** The number of a message, by which client and server know it. */
function idOf(each: protobuf.ReflectionObject): number | undefined {
  const id = each.getOption('(message_number)') ?? each.getOption('(enum_number)')
  return id && Number(id)
}

/**
 * Tells which messages are sent on their own. In logicmsg the name decides, and a capital must
 * follow the prefix: CReqLogin travels, CRequest does not. In other namespaces every message does,
 * while enumerations never do.
 */
const travels = (each: protobuf.ReflectionObject) =>
  each instanceof protobuf.Type && (each.parent!.name !== 'logicmsg' || /^C(Req|Resp|Notify|Ask)[A-Z]/.test(each.name))

function members(parent: protobuf.NamespaceBase): string {
  return parent.nestedArray
    .map(each => {
      if (each instanceof protobuf.Enum) return enumText(each)
      if (each instanceof protobuf.Type) return typeText(each)
      throw new Error(`${each.fullName}: only messages and enumerations are supported`)
    })
    .join('\n')
}

function enumText({ name, values }: protobuf.Enum): string {
  const list = Object.entries(values).map(([key, value]) => `${key} = ${value}`)
  return `export enum ${name} { ${list.join(', ')} }`
}

/**
 * Each key is also written into the module as the field's part, so a new one must join the import
 * from #schema/fields in moduleText.
 */
const scalars: Record<string, [type: string, absent: string]> = {
  uint32: ['number', '0'],
  int32: ['number', '0'],
  uint64: ['number', '0'],
  bool: ['boolean', 'false'],
  fixed64: ['bigint', '0n'],
  string: ['string', "''"],
  bytes: ['Uint8Array', 'new Uint8Array()'],
}

interface FieldText {
  /** How it travels. */
  part: string
  type: string
  absent: string
}

/**
 * References must be resolved by now: one that is not has no resolvedType, is looked up among the
 * scalars by its name and ends in the error.
 */
function valueText({ fullName, resolvedType, type }: protobuf.Field): FieldText {
  // An enumeration travels as its number, and 0 stands for an absent one.
  if (resolvedType instanceof protobuf.Enum) return { part: 'int32', type: nameOf(resolvedType), absent: '0' }
  if (resolvedType) return { part: nameOf(resolvedType), type: nameOf(resolvedType), absent: 'null' }
  const scalar = scalars[type]
  if (!scalar) throw new Error(`${fullName}: type ${type} is not supported`)
  return { part: type, type: scalar[0], absent: scalar[1] }
}

/**
 * Wraps what valueText says of a single value: a repeated uint32 becomes list(uint32), number[]
 * and [].
 */
function fieldText(field: protobuf.Field): FieldText {
  const { part, type, absent } = valueText(field)
  if (field.map) return { part: `map(${part})`, type: `Record<number, ${type}>`, absent: '{}' }
  if (field.repeated) return { part: `list(${part})`, type: `${type}[]`, absent: '[]' }
  // Only single messages are absent as null, so only their type has to admit it.
  return { part, type: absent === 'null' ? `${type} | null` : type, absent }
}

/**
 * The parts are written as a function, so that they can name classes that come later in the
 * module.
 */
function typeText(type: protobuf.Type): string {
  const { name, fieldsArray } = type
  const fields = fieldsArray.map(field => ({ name: field.name, ...fieldText(field) }))
  const parts = fields.map(({ part }, i) => {
    const { id } = fieldsArray[i]!
    // A field's number is written only where it does not follow the one before, counting from 0:
    // fields 1, 2, 5, 6 give a, b, 5, c, d.
    return id === (fieldsArray[i - 1]?.id ?? 0) + 1 ? part : `${id}, ${part}`
  })
  const text = [
    `export class ${name} extends Message {`,
    `static readonly typeName = '${name}'`,
    ...(idOf(type) && travels(type) ? [`static readonly id = ${idOf(type)}`] : []),
    `static readonly parts: Parts = () => [${parts.join(', ')}]`,
    ...fields.map(field => `${field.name}: ${field.type} = ${field.absent}`),
    `constructor(init?: Init<${name}> | null) { super(); fill(this, init) }`,
    '}',
  ]
  // What is nested goes into a namespace that merges with the class; TypeScript wants it after the
  // class.
  if (type.nestedArray.length) text.push(`export namespace ${name} {\n${members(type)}\n}`)
  return text.join('\n')
}
