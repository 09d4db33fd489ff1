import { words_ch } from '#common/texts/words_ch'
import { label, node, sprite } from '#engine'
import { color } from '#ui/look/look'

const look = { size: 24, color: color.ice, outline: 2, w: 460, align: 'center', lineHeight: 34, y: -56 } as const

/** The mark of an empty list. Whoever knows better says what is missing. */
export default (text: string = words_ch.guildListEmpty) =>
  node('noFlag', { w: 320, h: 220 }, sprite('sign', { picture: 'kit/nothing' }), label('words', { text, ...look }))
