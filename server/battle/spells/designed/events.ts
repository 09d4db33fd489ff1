import type { Moments } from '../../state/Moments'

/** The moment that each event of the designers' tree means. */
export const events: Readonly<Record<number, keyof Moments>> = {
  10101: 'battleStart',
  10102: 'turnStart',
  10103: 'turnEnd',
  10201: 'drawing',
  10202: 'drew',
  10203: 'playing',
  10204: 'played',
  10301: 'attacking',
  10302: 'struck',
  10303: 'won',
  10304: 'defended',
  10305: 'dealing',
  10306: 'dealt',
  10307: 'taking',
  10308: 'taken',
  10309: 'healed',
  10401: 'drew',
}
