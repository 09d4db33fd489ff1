// How cards and heroes move by themselves. The battle moves their nodes, at its own times; a gesture moves the body
// inside the node, so that both can go on at once: node.add(Clips, { clips: cardGestures(body, shadow) }).
import { type Clip, clip, type Node, Opacity, type Track, track } from '#engine'

const frameSeconds = 1 / 60

/** Takes back what a gesture that was broken off has left of itself; what the new one moves comes after it. */
const rest = (body: Node) => (['x', 'y', 'angle'] as const).map(field => track(body, field, [0, 0]))

/** What a card does; `shadow` lies below the body and has an Opacity. */
export function cardGestures(body: Node, shadow: Node): Record<string, Clip> {
  const dark = shadow.need(Opacity)
  const raised = (height: number) => [track(shadow, 'y', [0, -6], [0.12, -6 - height * 0.7, 'sineOut'])]
  return {
    /** Ducks for two frames, shoots up, comes to rest a little larger. */
    lift: clip(
      ...rest(body),
      track(body, 'scaleY', [0, 1], [2 * frameSeconds, 0.96], [0.09, 1.1, 'sineOut'], [0.16, 1.05], [0.2, 1.06]),
      track(body, 'scaleX', [0, 1], [2 * frameSeconds, 1.03], [0.09, 1.02], [0.16, 1.06]),
      track(body, 'y', [0, 0], [2 * frameSeconds, -5], [0.1, 10, 'sineOut'], [0.2, 0, 'sineInOut']),
      track(body, 'angle', [0, 0], [0.1, -1.5], [0.2, 0]),
      track(dark, 'value', [0, 110], [0.12, 200]),
      ...raised(26),
    ),
    drop: clip(
      ...rest(body),
      track(body, 'scale', [0, 1.06], [0.08, 0.98, 'sineIn'], [0.14, 1]),
      track(dark, 'value', [0, 200], [0.1, 110]),
      track(shadow, 'y', [0, -24], [0.1, -6]),
    ),
    /** The ten frames on the way to the centre: up from the table and towards the player, leaning into the way. */
    fly: clip(
      track(body, 'y', [0, 0], [5 * frameSeconds, 46, 'sineOut'], [10 * frameSeconds, 14, 'sineIn']),
      track(body, 'scale', [0, 1.06], [5 * frameSeconds, 1.3, 'sineOut'], [10 * frameSeconds, 1.2]),
      track(body, 'angle', [0, 0], [3 * frameSeconds, 9, 'sineOut'], [10 * frameSeconds, 3]),
      track(shadow, 'y', [0, -24], [5 * frameSeconds, -74, 'sineOut'], [10 * frameSeconds, -40]),
      track(dark, 'value', [0, 200], [5 * frameSeconds, 90], [10 * frameSeconds, 140]),
    ),
    /** Slams down, is pressed flat for two frames, settles. */
    land: clip(
      track(body, 'y', [0, 14], [2 * frameSeconds, 0, 'sineIn']),
      track(
        body,
        'scaleX',
        [0, 1.2],
        [2 * frameSeconds, 1.04, 'sineIn'],
        [4 * frameSeconds, 1.05],
        [0.14, 0.985, 'sineOut'],
        [0.22, 1],
      ),
      track(
        body,
        'scaleY',
        [0, 1.2],
        [2 * frameSeconds, 0.94, 'sineIn'],
        [4 * frameSeconds, 0.93],
        [0.14, 1.02, 'sineOut'],
        [0.22, 1],
      ),
      track(body, 'angle', [0, 3], [2 * frameSeconds, -1], [0.16, 0]),
      track(shadow, 'y', [0, -40], [2 * frameSeconds, -4, 'sineIn'], [0.22, -6]),
      track(dark, 'value', [0, 140], [2 * frameSeconds, 230], [0.22, 110]),
    ),
    /** The table trembles under a card that lands beside it. */
    nudge: clip(track(body, 'y', [0, 0], [3 * frameSeconds, 5, 'sineOut'], [0.12, -1, 'sineIn'], [0.16, 0])),
    /** From the pile: turns over on the way; the face has to be there after `turned`. */
    draw: clip(
      track(body, 'scaleX', [0, 0.9], [0.09, 0.03, 'sineIn'], [0.19, 1.12, 'sineOut'], [0.3, 1]),
      track(body, 'scaleY', [0, 0.9], [0.13, 1.14, 'sineOut'], [0.26, 0.98, 'sineIn'], [0.32, 1]),
      track(body, 'angle', [0, -14], [0.2, 4, 'sineOut'], [0.32, 0]),
      track(body, 'y', [0, 0], [0.13, 40, 'sineOut'], [0.26, 0, 'sineIn']),
      track(shadow, 'scaleX', [0, 0.9], [0.09, 0.1, 'sineIn'], [0.19, 1, 'sineOut']),
      track(dark, 'value', [0, 60], [0.32, 110]),
    ),
    /** It cannot be played. */
    refuse: clip(track(body, 'x', [0, 0], [0.04, -7], [0.1, 6], [0.16, -4], [0.22, 0])),
  }
}

/** Seconds into `draw` at which the card stands on its edge: change back for face. */
export const drawTurnSeconds = 0.09

/**
 * What a hero does. `side` 1 is pushed upwards (enemies), -1 downwards. The marks beside his card do not take part, but
 * come with him.
 */
export function seatGestures(body: Node, side: 1 | -1, marks: Node): Record<string, Clip> {
  const gesture = (...tracks: Track[]) => clip(track(marks, 'scale', [0, 1]), ...tracks)
  /** Thrown back at once, held there for as long as the flash stands, then released. */
  const struck = (far: number, hold: number, seconds: number) =>
    gesture(
      track(
        body,
        'y',
        [0, side * far],
        [hold, side * far * 1.1],
        [hold + 0.07, -side * far * 0.35, 'sineOut'],
        [hold + 0.15, side * far * 0.14, 'sineInOut'],
        [seconds, 0, 'sineInOut'],
      ),
      track(body, 'x', [0, -far * 0.5], [hold, -far * 0.5], [hold + 0.08, far * 0.2, 'sineOut'], [seconds, 0]),
      track(
        body,
        'angle',
        [0, far * 0.22],
        [hold, far * 0.24],
        [hold + 0.08, -far * 0.1, 'sineOut'],
        [hold + 0.16, far * 0.04],
        [seconds, 0],
      ),
      track(body, 'scale', [0, 0.95], [hold, 0.94], [hold + 0.1, 1.015, 'sineOut'], [seconds, 1]),
    )
  return {
    hit: struck(12, 3 * frameSeconds, 0.3),
    heavy: struck(24, 5 * frameSeconds, 0.42),
    /** Meets the blow, holds, and throws it back. */
    parry: gesture(
      ...rest(body),
      track(
        body,
        'y',
        [0, -side * 10],
        [3 * frameSeconds, -side * 8],
        [0.12, side * 7, 'sineOut'],
        [0.3, 0, 'sineInOut'],
      ),
      track(body, 'scale', [0, 1.06], [3 * frameSeconds, 1.06], [0.3, 1, 'sineInOut']),
    ),
    heal: gesture(
      ...rest(body),
      track(body, 'scale', [0, 1], [0.18, 1.045, 'sineOut'], [0.5, 1, 'sineInOut']),
      track(body, 'y', [0, 0], [0.2, 7, 'sineOut'], [0.5, 0, 'sineInOut']),
    ),
    /** Back, forward, home: the blow leaves at `strikes`. */
    strike: gesture(
      ...rest(body),
      track(
        body,
        'y',
        [0, 0],
        [0.1, side * 12, 'sineOut'],
        [0.16, -side * 34, 'sineIn'],
        [0.2, -side * 34],
        [0.36, 0, 'sineInOut'],
      ),
      track(body, 'scale', [0, 1], [0.1, 0.97], [0.16, 1.07, 'sineIn'], [0.36, 1]),
    ),
    /** Its turn begins. */
    rise: gesture(...rest(body), track(body, 'scale', [0, 1], [0.12, 1.06, 'sineOut'], [0.3, 1, 'sineInOut'])),
    /** Comes out of the light of its birth. Until then it has its full height, unseen: it is painted for that size. */
    born: clip(
      ...rest(body),
      ...[body, marks].flatMap(part => [
        track(part, 'scaleX', [0, 0], [0.16, 0], [0.26, 1.12, 'sineOut'], [0.4, 1]),
        track(part, 'scaleY', [0, 1], [0.16, 1], [0.16, 0.5], [0.26, 1.16, 'sineOut'], [0.4, 1]),
      ]),
    ),
  }
}
export const strikeSeconds = 0.16
