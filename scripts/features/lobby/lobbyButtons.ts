import { features } from '#core/Feature'
import type { LobbyButton } from '#core/LobbyButton'

/** What features have in the lobby, by the name of what it does. */
export function featureButtons(): Record<string, LobbyButton> {
  return Object.assign({}, ...features.map(({ lobby }) => lobby))
}

/** Those of one place, in their order, each under its name. */
export function buttonsOf(place: LobbyButton['place']): [string, LobbyButton][] {
  const there = Object.entries(featureButtons()).filter(([, button]) => button.place === place)
  return there.sort(([, a], [, b]) => a.order - b.order)
}
