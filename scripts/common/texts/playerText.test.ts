/*
 * Sends a name full of markup through playerText, Format and richText, and compares what the label
 * finally shows.
 */
import { expect, test } from 'vitest'
import { richText } from '#engine'
import { plainPlayerText, playerText } from './playerText'
import { StringUtils } from './StringUtils'
import { words_ch } from './words_ch'

test('a name changes neither the markup nor the message around it', () => {
  const name = '</color><color=#ff0000 click="guildJoinHander" param="1">{1}'
  const text = StringUtils.Format(words_ch.recordUseCard, playerText(name), '摧毁')
  const label = richText('line', { text })
  // Left as it was, the "{1}" in the name would be filled with 摧毁 by the second value; fullwidth
  // braces keep it out of Format's reach.
  expect(label.plain).toBe(`${name.replace('{1}', '｛1｝')}使用【摧毁】`)
  expect(text.match(/click=/g)).toHaveLength(1)
  expect(text).not.toContain('<color=#ff0000')
})

test('labels without markup show the name as it is', () => {
  expect(StringUtils.Format('{0}-{1}', plainPlayerText('<3 {1}'), 'x')).toBe('<3 ｛1｝-x')
  expect(playerText(null)).toBe('')
})
