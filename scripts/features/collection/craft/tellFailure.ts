import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'

/** Names what could not be made, beside the line that every refused request brings. */
export function tellFailure(name = '', code = 0): void {
  if (code) GameCore.addActionInfo(StringUtils.Format(words_ch.compose_failed, name, code))
}
