import { hex } from '#engine/nodes/build'
import type { InlineImage, Span, TextStyle } from './style'

const tag = /<\s*(\/?)\s*(color|size|b|u|outline|img|br)(?=\s*\/?>|[\s=][^<>]*=|=)([^<>]*)>/gi
/** A value may be missing: `<color= click="a">`. */
const field = /([a-z]*)\s*=\s*(?!\w+\s*=)("[^"]*"|'[^']*'|[^\s"']+)/gi
const entities: Record<string, string> = { '&lt;': '<', '&gt;': '>', '&quot;': '"', '&apos;': "'", '&amp;': '&' }
const signs = Object.fromEntries(Object.entries(entities).map(([entity, sign]) => [sign, entity]))

/** Makes a text that a player wrote show as it is, in a text as in a value of a tag. */
export function escapeText(text: string): string {
  return text.replace(/[<>"'&]/g, sign => signs[sign]!)
}

function decode(text: string): string {
  return text.includes('&') ? text.replace(/&(?:lt|gt|quot|apos|amp);/g, entity => entities[entity]!) : text
}

/** `=#fff click="a" param='b'`: the tag's own value has the name ''. */
function fieldsOf(rest: string): Map<string, string> {
  const fields = new Map<string, string>()
  for (const [, name, value] of rest.matchAll(field)) {
    fields.set(name!.toLowerCase(), decode(value!.replace(/^["']|["'/,]$/g, '')))
  }
  return fields
}

function colorOf(text: string | undefined): { color: number } | null {
  return text && /^#?[\da-f]{6,}$/i.test(text) ? { color: hex(text) } : null
}

function numberOf(text: string | undefined): number {
  return Number.parseFloat(text ?? '') || 0
}

function changeOf(tag: string, rest: string): Partial<TextStyle> {
  if (tag === 'b') return { bold: true }
  if (tag === 'u') return { under: true }
  const fields = fieldsOf(rest)
  if (tag === 'size') {
    const size = numberOf(fields.get(''))
    return size > 0 ? { size } : {}
  }
  if (tag === 'outline') {
    const color = colorOf(fields.get('color') ?? fields.get(''))?.color
    const outline = numberOf(fields.get('width')) || 2
    return color === undefined ? { outline } : { outline, outlineColor: color }
  }
  const click = fields.get('click')
  return { ...colorOf(fields.get('')), ...(click && { link: { click, param: fields.get('param') ?? '' } }) }
}

function imageOf(rest: string): InlineImage | null {
  const fields = fieldsOf(rest)
  const picture = fields.get('src') ?? fields.get('')
  if (!picture) return null
  const offset = fields.get('offset')?.split(',').map(numberOf)
  return {
    picture,
    w: numberOf(fields.get('width')),
    h: numberOf(fields.get('height')),
    offset: offset ? { x: offset[0]!, y: offset[1] ?? 0 } : null,
  }
}

/**
 * Reads markup as loosely as the game's texts are written: closing tags may be missing, too many or in any order, and
 * an opening tag without a value may stand where a closing one is meant.
 */
export function parseMarkup(text: string, base: TextStyle): Span[] {
  const spans: Span[] = []
  const open: { tag: string; change: Partial<TextStyle> }[] = []
  let style = base
  let at = 0

  const write = (words: string) => {
    if (words) spans.push({ style, text: decode(words) })
  }
  const restyle = () => {
    style = Object.assign({}, base, ...open.map(one => one.change))
  }

  for (const match of text.matchAll(tag)) {
    const [whole, slash, name, rest] = match as unknown as [string, string, string, string]
    const tag = name.toLowerCase()
    write(text.slice(at, match.index))
    at = match.index + whole.length
    if (tag === 'br') write('\n')
    else if (tag === 'img') {
      const image = imageOf(rest)
      if (image) spans.push({ style, image })
    } else {
      const last = open.findLastIndex(one => one.tag === tag)
      const closes = slash || (last >= 0 && !rest.includes('='))
      if (!closes) open.push({ tag, change: changeOf(tag, rest) })
      else if (last >= 0) open.splice(last, 1)
      restyle()
    }
  }
  write(text.slice(at))
  return spans
}
