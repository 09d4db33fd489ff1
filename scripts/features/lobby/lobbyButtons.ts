import { features } from '#core/Feature'
import type { LobbyButton } from '#core/LobbyButton'

/** Those of one place, in their order, each under its name. */
export function buttonsOf(place: LobbyButton['place']): [string, LobbyButton][] {
  const all = features.flatMap(({ lobby }) => Object.entries(lobby ?? {}))
  return all.filter(([, button]) => button.place === place).sort(([, a], [, b]) => a.order - b.order)
}
