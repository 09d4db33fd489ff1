/*
 * Builds the frame with the count at the top and an empty node, into which the window puts the
 * items and their lines.
 */
import { words_ch } from '#common/texts/words_ch'
import { node, richText } from '#engine'
import { framed, fullScreen } from '#ui/look/frames'
import { HeroBookWin } from './HeroBookWin'

export default () => {
  const countText = richText('count', { size: 24, bold: true, outline: 2, y: 336 })
  const content = node('books', { y: -24 })
  return framed(fullScreen('heroBookWin', words_ch.hero_collection, countText, content), HeroBookWin, {
    countText,
    content,
  })
}
