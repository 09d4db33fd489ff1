/*
 * Adds a button to the lobby's menu that opens the wiki in a new tab, and shows it on Steam only.
 */
import type { Feature } from '#core/Feature'
import { GameCore } from '#core/GameCore'
import settings from '#settings'

export default {
  lobby: {
    clickglz: {
      place: 'menu',
      order: 4,
      text: '百科',
      picture: 'kit/glyph_scroll-unfurled',
      isOn: () => GameCore.isSteam,
      press: () => void window.open(settings.wikiPage, '_blank', 'noopener'),
      keepsPopups: true,
    },
  },
} satisfies Feature
