import { countStringByte } from '#ui/describe/values'

const maxNameBytes = 14

/** What is left of a name while it is written or pasted: no blanks, and no more than there is room for. */
export function fittingName(text: string): string {
  let name = text.replace(/\s/g, '')
  while (countStringByte(name) > maxNameBytes) name = [...name].slice(0, -1).join('')
  return name
}
