import { mkdir } from 'node:fs/promises'
import protobuf from 'protobufjs'
import { definition } from '#schema/definition'
import { put } from './put'

// The schema is kept as .proto files, which any other program of the game can read as well. The codecs are written out
// as code: a page that forbids making code from text can run them, and every message gets exact types.

const target = new URL('../../generated/', import.meta.url)

export async function generate(): Promise<void> {
  await mkdir(target, { recursive: true })
  put(new URL('schema.ts', target), moduleText(definition))
}

function moduleText(root: protobuf.Root): string {
  const namespaces = root.nestedArray.filter(each => each.constructor === protobuf.Namespace) as protobuf.Namespace[]
  const numbered = ['logicmsg', 'cmsg', 'gameconf']
    .flatMap(name => (root.lookup(name) as protobuf.Namespace).nestedArray)
    .flatMap(each => {
      const id = each.getOption('(message_number)') ?? each.getOption('(enum_number)')
      return id === undefined ? [] : [{ each, id: Number(id) }]
    })
  const owners = new Map<number, string>()
  for (const { each, id } of numbered) {
    const owner = owners.get(id)
    if (owner) throw new Error(`${each.name} has number ${id}, which is that of ${owner}: give it any other`)
    owners.set(id, each.name)
  }
  const travels = ({ each }: { each: protobuf.ReflectionObject }) =>
    each instanceof protobuf.Type &&
    (each.parent!.name !== 'logicmsg' || /^C(Req|Resp|Notify|Ask)[A-Z]/.test(each.name))
  return [
    "import type { Reader, Writer } from 'protobufjs/minimal.js'",
    'import {',
    '  endOf, fill, fixed64, full, fullMap, type Init, Message, mapEntry, nested, uint64, writeFixed64,',
    "} from '#schema/Message'",
    ...namespaces.map(namespace => `export namespace ${namespace.name} {\n${members(namespace)}\n}`),
    'export const messageIds = {',
    ...numbered.map(({ each, id }) => `  ${each.parent!.name.toUpperCase()}_${each.name.toUpperCase()}: ${id},`),
    '} as const',
    'export const messageTypes = {',
    ...numbered.filter(travels).map(({ each, id }) => `  ${id}: ${nameOf(each)},`),
    '} as const',
    '',
  ].join('\n')
}

const nameOf = (each: protobuf.ReflectionObject) => each.fullName.slice(1)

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

interface Scalar {
  type: string
  absent: string
  read: string
  write: (value: string) => string
  wire: number
}

const scalar = (type: string, absent: string, method: string, wire: number): Scalar => ({
  type,
  absent,
  read: `r.${method}()`,
  write: value => `w.${method}(${value})`,
  wire,
})

const scalars: Record<string, Scalar> = {
  uint32: scalar('number', '0', 'uint32', 0),
  int32: scalar('number', '0', 'int32', 0),
  uint64: { ...scalar('number', '0', 'uint64', 0), read: 'uint64(r)' },
  bool: scalar('boolean', 'false', 'bool', 0),
  fixed64: { type: 'bigint', absent: '0n', read: 'fixed64(r)', write: value => `writeFixed64(w, ${value})`, wire: 1 },
  string: scalar('string', "''", 'string', 2),
  bytes: scalar('Uint8Array', 'new Uint8Array()', 'bytes', 2),
}

interface FieldCode {
  type: string
  absent: string
  /** Makes nested plain objects of a given value full messages. */
  complete?: string
  read: string
  write: string
}

function valueCode(field: protobuf.Field): Scalar & { message?: string } {
  const { resolvedType } = field
  if (resolvedType instanceof protobuf.Enum) return { ...scalars.int32!, type: nameOf(resolvedType) }
  if (resolvedType) {
    const name = nameOf(resolvedType)
    return {
      type: name,
      absent: 'null',
      read: `nested(${name}, r)`,
      write: value => `${name}.write(${value}, w.fork()); w.ldelim()`,
      wire: 2,
      message: name,
    }
  }
  const found = scalars[field.type]
  if (!found) throw new Error(`${field.fullName}: type ${field.type} is not supported`)
  return found
}

function fieldCode(field: protobuf.Field): FieldCode {
  const { name, id } = field
  const value = valueCode(field)
  const { message } = value
  const tag = (id << 3) | value.wire
  const packTag = (id << 3) | 2
  if (field.map) {
    const absent = message ? `new ${message}()` : value.absent
    return {
      type: `Record<number, ${value.type}>`,
      absent: '{}',
      complete: message && `fullMap(${message}, this.${name})`,
      read: `case ${packTag}: mapEntry<${value.type}>(r, m.${name}, ${absent}, r => ${value.read}); break`,
      write:
        `for (const k in m.${name}) { const v = m.${name}[+k]; if (v != null) { ` +
        `w.uint32(${packTag}).fork().uint32(8).uint32(+k).uint32(${16 | value.wire}); ${value.write('v')}; w.ldelim() } }`,
    }
  }
  if (field.repeated) {
    const one = `case ${tag}: m.${name}.push(${value.read}); break`
    const packed = value.wire !== 2
    return {
      type: `${value.type}[]`,
      absent: '[]',
      complete: message && `this.${name}.map(v => full(${message}, v))`,
      read: packed
        ? `${one}; case ${packTag}: for (const e = endOf(r); r.pos < e; ) m.${name}.push(${value.read}); break`
        : one,
      write: packed
        ? `if (m.${name}?.length) { w.uint32(${tag | 2}).fork(); for (const v of m.${name}) ${value.write('v')}; w.ldelim() }`
        : `if (m.${name}) for (const v of m.${name}) { w.uint32(${tag}); ${value.write('v')} }`,
    }
  }
  return {
    type: message ? `${value.type} | null` : value.type,
    absent: value.absent,
    complete: message && `full(${message}, this.${name})`,
    read: `case ${tag}: m.${name} = ${value.read}; break`,
    write: `if (m.${name}${value.type === 'Uint8Array' ? '?.length' : ''}) { w.uint32(${tag}); ${value.write(`m.${name}`)} }`,
  }
}

function typeText(type: protobuf.Type): string {
  const { name } = type
  const fields = type.fieldsArray.map(field => ({ name: field.name, ...fieldCode(field) }))
  const complete = fields.filter(field => field.complete).map(field => `this.${field.name} = ${field.complete}`)
  const text = [
    `export class ${name} extends Message {`,
    `static readonly typeName = '${name}'`,
    ...fields.map(field => `${field.name}: ${field.type} = ${field.absent}`),
    `constructor(init?: Init<${name}> | null) { super(); if (init) { ${['fill(this, init)', ...complete].join('; ')} } }`,
    `static read(r: Reader, end: number): ${name} { const m = new ${name}(); while (r.pos < end) { const tag = r.uint32()`,
    'switch (tag) {',
    ...fields.map(field => field.read),
    'default: r.skipType(tag & 7) } } return m }',
    `static write(${fields.length ? 'm' : '_m'}: Init<${name}>, ${fields.length ? 'w' : '_w'}: Writer): void {`,
    ...fields.map(field => field.write),
    '} }',
  ]
  if (type.nestedArray.length) text.push(`export namespace ${name} {\n${members(type)}\n}`)
  return text.join('\n')
}
