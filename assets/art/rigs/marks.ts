// What can be chosen, what is chosen, whose turn it is. Quiet where many are shown at once, bright where one is.
import { rig } from '#engine'
import { breath, by, edge, figure, flash, halo, later, type Piece, piece, ring } from './pieces'
import { runners } from './swarms'
import { tones } from './tones'

const { white, cream, gold, ember, red, violet, teal, ash } = tones

const card = { w: 154, h: 210 }
const seat = { w: 191, h: 266 }
const breathSeconds = 1.6

/** One of several: it breathes. */
const ready = (color: number, { w, h }: typeof card): Piece[] => [edge(color, w, h, breath(breathSeconds, 0.35, 0.75))]

/** The one: it burns steadily, and lights run round it. */
const taken = (color: number, { w, h }: typeof card, count = 4): Piece[] => [
  edge(color, w, h, breath(breathSeconds, 0.85, 1), breath(breathSeconds, 1, 1.012)),
  edge(white, w, h, breath(breathSeconds, 0.25, 0.45)),
  runners(cream, w, h, count, breathSeconds),
]

/** Corners that close in on a target. */
function aim(color: number): Piece[] {
  const corner = (x: 1 | -1, y: 1 | -1): Piece => {
    const [far, near] = [seat.w / 2 + 22, seat.w / 2 + 10]
    const high = seat.h / 2 - seat.w / 2
    return piece(
      { picture: 'fx/chevron', color, angle: y > 0 ? x * -45 : x * -135, scale: 0.5 },
      {
        x: breath(0.8, x * far, x * near),
        y: breath(0.8, y * (far + high), y * (near + high)),
        fade: breath(0.8, 0.7, 1),
      },
    )
  }
  return [corner(1, 1), corner(-1, 1), corner(1, -1), corner(-1, -1)]
}

rig(/^battle\/xzmb\//, () => figure({ enable: ready(gold, seat), selected: taken(gold, seat) }))
rig(/^battle\/yfmb\//, () => figure({ enable: ready(teal, seat), selected: taken(teal, seat) }))
rig(/^battle\/jgmb\//, () =>
  figure({ enable: ready(red, seat), selected: [edge(red, seat.w, seat.h, breath(0.8, 0.8, 1)), ...aim(ember)] }),
)

/** Where the game points a finger. */
rig(/^battle\/card_prompt\//, () =>
  figure({
    card: taken(gold, card, 2),
    hero: taken(gold, seat, 2),
    skill: [halo(gold, 170), ring(gold, 120, { seconds: breathSeconds }, 'ring')],
    skill2: taken(gold, { w: 108, h: 46 }, 2),
  }),
)

/** What newcomers should touch: rings run out from it, and a tap elsewhere sends a stronger one. */
rig(/^UI\/ydts\/ydts$/, () => {
  // Weak in the middle: what is written there must be read.
  const place = halo(gold, 170, breathSeconds, 0.15, 0.35)
  const wave = () =>
    piece(
      { picture: 'fx/ring', color: cream },
      {
        scale: by([0, 0.4], [breathSeconds / 2, 0.7, 'sineOut']),
        fade: by([0, 0], [0.1, 0.7], [breathSeconds / 2, 0]),
      },
    )
  return figure({
    animation: [place, ...[0, breathSeconds / 2].flatMap(at => later(at, [wave()]))],
    animation2: [
      flash(cream, 260, { seconds: 0.4 }),
      ring(gold, 320, { seconds: 0.5 }),
      ring(white, 240, { at: 0.15, seconds: 0.5 }, 'ring'),
    ],
  })
})

/** Cards that can be added to a combo, and cards of the hero's own stat. */
rig(/^battle\/kelianji\//, () =>
  figure({ animation: [...ready(ember, card), runners(gold, card.w, card.h, 3, breathSeconds)] }),
)
rig(/^battle\/zhushuxing\//, () =>
  figure({ animation: [...ready(teal, card), runners(white, card.w, card.h, 2, breathSeconds)] }),
)

/** Skill buttons are round and 80 wide. */
const skill = (color: number) => {
  const circle = (high: number, low: number) =>
    piece({ picture: 'fx/ring', color, scale: 0.4 }, { fade: breath(breathSeconds, low, high) })
  return figure({
    enable: [halo(color, 130, breathSeconds, 0.2, 0.5), circle(0.8, 0.4)],
    selected: [
      halo(color, 170, breathSeconds, 0.6, 0.9),
      circle(1, 0.9),
      piece(
        { picture: 'fx/burst', color: cream, scale: 0.42 },
        { angle: by([0, 0], [breathSeconds, 90]), fade: breath(breathSeconds, 0.5, 0.8) },
      ),
    ],
  })
}
rig(/^battle\/jnzt\/jnzt_zd$/, () => skill(teal))
rig(/^battle\/jnzt\/jnzt_xd$/, () => skill(gold))

/** Equipment slots are 58 wide. */
const slot = { w: 58, h: 58 }
const spent = (color: number): Piece[] => [
  edge(color, slot.w, slot.h, by([0, 1], [0.08, 1], [0.45, 0]), by([0, 0.9], [0.45, 1.25, 'sineOut'])),
  flash(cream, 120, { seconds: 0.3 }),
]
rig(/^battle\/zbzt\/zbzt$/, () =>
  figure({ enable: ready(teal, slot), selected: taken(gold, slot, 2), used: spent(gold) }),
)
rig(/^battle\/zbzt\/zbzt_sl$/, () => figure({ used: spent(ash) }))

/** Round a seat: who acts, and who is chosen. Each border that a player wears has its own light. */
const borders: [id: number, color: number][] = [
  [0, gold],
  [800005, gold],
  [800008, violet],
  [800009, teal],
  [90007, ember],
  [90008, 0x7fc4ff],
]
function seatMark(pieces: (color: number) => Piece[]) {
  const active = borders.map(([id, color]): [string, Piece[]] => [`active_${id}`, pieces(color)])
  return figure({ boss: pieces(red), ...Object.fromEntries(active) })
}
rig(/^battle\/seat\/acting$/, () =>
  seatMark(color => [edge(color, seat.w, seat.h, breath(4, 0.6, 1)), runners(cream, seat.w, seat.h, 2, 4)]),
)
rig(/^battle\/seat\/selected$/, () => seatMark(color => taken(color, seat)))

/** While heroes are banned and chosen: whose turn it is. */
rig(/^UI\/banpick\/xdf$/, () => figure({ animation: taken(gold, { w: 326, h: 318 }, 2) }))
/** And the button that waits for him. */
rig(/^UI\/banpick\/button$/, () => {
  const button = { w: 340, h: 80 }
  return figure({ ban: ready(ember, button), pick: ready(gold, button) })
})

/** Behind the number of the turn; from the third on the stars join in. */
rig(/^UI\/huiheguangxiao\/huihe\/huihe$/, () => {
  const rays = (color: number, size: number, fade: number) =>
    piece(
      { picture: 'fx/rays', color, scale: size / 640 },
      { angle: by([0, 0], [12, 360]), fade: by([0, fade], [12, fade]) },
    )
  return figure({
    '12jieduan': [rays(0x7fa8ff, 170, 0.4), halo(0x7fa8ff, 130, 12)],
    '3jieduan': [rays(gold, 230, 0.6), halo(gold, 170, 12)],
  })
})
rig(/^UI\/huiheguangxiao\/huihexingxing\//, () => {
  const star = (x: number, y: number, at: number) =>
    piece(
      { picture: 'fx/spark', color: cream, x, y },
      {
        scale: by([0, 0], [at, 0], [at + 0.4, 1.1, 'sineOut'], [at + 0.8, 0], [2, 0]),
        angle: by([0, 0], [2, 90]),
      },
    )
  return figure({
    huihexingxing: [star(-46, 18, 0), star(40, 34, 0.3), star(52, -20, 0.7), star(-30, -34, 1), star(4, 48, 1.2)],
  })
})
