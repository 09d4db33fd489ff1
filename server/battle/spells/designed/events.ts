import type { AttackEvent, Moments } from '#server/battle/state/Moments'

type Happening = { readonly [M in keyof Moments]?: (event: Moments[M]) => boolean }

const always = () => true
const withCards = ({ attack }: AttackEvent) => attack.cards.length > 0

/** The moments that each event of the designers' tree means, and which of them. */
export const events: Readonly<Record<number, Happening>> = {
  10101: { battleStart: always },
  10102: { turnStart: always },
  10103: { turnEnd: always },
  10201: { drawing: always },
  10202: { drew: always },
  // Whoever attacks with cards uses them too.
  10203: { playing: always, attacking: withCards },
  10204: { played: always, struck: withCards },
  10301: { attacking: always },
  10302: { struck: always },
  10303: { won: always },
  10304: { defended: always },
  10305: { dealing: always },
  10306: { dealt: always },
  10307: { taking: always },
  10308: { taken: always },
  10309: { healed: always },
  10401: { drew: always },
}
