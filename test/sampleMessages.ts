/*
 * Makes plain objects with sample values for the message types of the schema. filled walks a
 * type's fields and sample picks a value for one, going back into filled for a field that is
 * itself a message. The round shifts the choice, so successive rounds cycle through the lists.
 */
import protobuf from 'protobufjs'
import { definition } from '#schema/definition'

function typesIn(parent: protobuf.NamespaceBase): protobuf.Type[] {
  return parent.nestedArray.flatMap(each => [
    ...(each instanceof protobuf.Type ? [each] : []),
    ...(each instanceof protobuf.Namespace ? typesIn(each) : []),
  ])
}

const samples: Record<string, unknown[]> = {
  uint32: [0, 1, 127, 128, 4294967295],
  int32: [0, -1, 2147483647, -2147483648],
  uint64: [0, 420000000, 2 ** 53 - 1],
  fixed64: ['18446744073709551615', '1'],
  bool: [true, false],
  string: ['', '雷霆 & "火"', 'x'],
  bytes: [Buffer.from([1, 2, 3]), Buffer.alloc(0)],
}

function sample(field: protobuf.Field, round: number, depth: number): unknown {
  const value = (n: number) => {
    if (field.resolvedType instanceof protobuf.Type) return filled(field.resolvedType, n, depth + 1)
    if (field.resolvedType) return Object.values(field.resolvedType.values)[n % 2]
    // A single uint32 field at index 1 has n = 4 in round 3 and gets 4294967295; in round 4 it
    // starts over at 0.
    const list = samples[field.type]!
    return list[n % list.length]
  }
  if (field.map) return { 0: value(round), 7: value(round + 1), 4000000000: value(round + 2) }
  return field.repeated ? [value(round), value(round + 1), value(round + 2)] : value(round)
}

/** A message of the type with other ends of its fields' ranges in each round. */
export function filled(type: protobuf.Type, round: number, depth = 0): Record<string, unknown> {
  // From the second nested level on only the first three fields are filled, which curbs the growth
  // of nested messages.
  const fields = type.fieldsArray.filter((_, i) => depth < 2 || i < 3)
  return Object.fromEntries(fields.map((field, i) => [field.name, sample(field, round + i, depth)]))
}

/** Every type of the schema, nested ones too. */
export const allTypes = typesIn(definition)
