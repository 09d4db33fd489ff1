/*
 * Parses loosely written markup and compares the runs with short descriptions, so that a case fits
 * on one line. A description holds the words or the picture of a run, then only those style values
 * that differ from the base. The last test sends escaped text through the same parser, once as
 * words and once as a value in a tag.
 */
import { expect, test } from 'vitest'
import { escapeText, parseMarkup } from './markup'
import type { Span, TextStyle } from './style'

const base: TextStyle = {
  font: 'sans',
  size: 20,
  bold: false,
  under: false,
  color: 0xffffff,
  outline: 0,
  outlineColor: 0,
  link: null,
}

/** Each run as its words and what differs from the base. */
function read(text: string): string[] {
  return parseMarkup(text, base).map((span: Span) => {
    // Changes come in the order of the base's keys, not of the tags: size stands before bold
    // however they are nested.
    const changes = Object.entries(span.style)
      .filter(([key, value]) => value !== base[key as keyof TextStyle])
      .map(([key, value]) => {
        // Hex drops leading zeros, so #00ff00 reads as ff00 and #0c234a as c234a.
        if (/color/i.test(key)) return `${key}=${value.toString(16)}`
        return key === 'link' ? `${value.click}(${value.param})` : value === true ? key : `${key}=${value}`
      })
    return [`image` in span ? JSON.stringify(span.image) : span.text, ...changes].join(' ')
  })
}

// A second <u> or a bare <color> closes the open one, and a closing tag with nothing open is
// ignored. Of seven digits in a color the last is dropped.
test.each<[text: string, ...runs: string[]]>([
  ['红<color=#ff4068>名</color>字', '红', '名 color=ff4068', '字'],
  ['<color=\'#FFD076\'>a</color><color="#FFD076">b</color>', 'a color=ffd076', 'b color=ffd076'],
  [
    '<color=31f797>a</color><color= #4bfffd>b</color><color = ffe4aa>c',
    'a color=31f797',
    'b color=4bfffd',
    'c color=ffe4aa',
  ],
  ['<color =D275FF>a</color><color=4bffffd>b', 'a color=d275ff', 'b color=4bffff'],
  ['<color=#ff0000>a<color=#00ff00>b</color>c</color>d', 'a color=ff0000', 'b color=ff00', 'c color=ff0000', 'd'],
  ['</color>a</outline>b', 'a', 'b'],
  [
    '<outline color=#0c234a>a<color=#ff0000>b<color><color=#00ff00>c</color>d',
    'a outline=2 outlineColor=c234a',
    'b color=ff0000 outline=2 outlineColor=c234a',
    'c color=ff00 outline=2 outlineColor=c234a',
    'd outline=2 outlineColor=c234a',
  ],
  ['<outline color=#151a2e width=3>a', 'a outline=3 outlineColor=151a2e'],
  ['<color=#e0bf84 click="heroInfo" param="7"><u>a<u></color>b', 'a under color=e0bf84 heroInfo(7)', 'b'],
  ['<color= click="join" param="1_2">a</color>b', 'a join(1_2)', 'b'],
  ['<size=30><b>a</b>b</size>c<br/>d<br>e', 'a size=30 bold', 'b size=30', 'c', '\n', 'd', '\n', 'e'],
  ['a <b c > 3 <string> <1>', 'a <b c > 3 <string> <1>'],
  ["<img src='x' offset=2,-5 height=40/>", '{"picture":"x","w":0,"h":40,"offset":{"x":2,"y":-5}}'],
  ['<img src="a/b" width=27 height=18, offset=0,11/>', '{"picture":"a/b","w":27,"h":18,"offset":{"x":0,"y":11}}'],
  ['<img src="a/b"/>', '{"picture":"a/b","w":0,"h":0,"offset":null}'],
])('%s', (text, ...runs) => {
  expect(read(text)).toEqual(runs)
})

test('what a player wrote changes nothing around it', () => {
  // The name holds quotes, a tag's end and a ready-made entity: '&lt;' must come back as these
  // four signs, not as '<'.
  const name = `<color=#ff0000>"'/> click=x & &lt;`
  expect(read(`<b>${escapeText(name)}</b>`)).toEqual([`${name} bold`])
  // White is the base color, so only the link is listed.
  expect(read(`<color=#ffffff click="chat" param="${escapeText(name)}">a`)).toEqual([`a chat(${name})`])
})
