// How it all began, in place of a film: it keeps time with its music.
import { pieces } from '#assets/art/sounds/pieces'
import { clip, drawing, label, node, rig, track } from '#engine'
import { by, flash, group, type Key, type Piece, piece, rays, ring } from './pieces'
import { tones } from './tones'

const { cream, gold, white } = tones
/**
 * The story is cut to the tempo: beat is the length of one beat in seconds and bar the beats in a
 * bar. Most moments below come from at, so another tempo moves the scenes, while short offsets
 * such as 0.4 stay in plain seconds.
 */
const { beat, bar } = pieces.opening
/** When a bar begins. */
const at = (bars: number) => bars * bar * beat
const end = at(12)
/** Pictures of later scenes are painted while the first one is seen, which waits for none of them. */
const paintAheadSeconds = 0.1

/** A part of the story, which fades in and out. */
function scene(name: string, from: number, to: number, parts: Piece[], { comes = 0.4, goes = 0.4 } = {}): Piece {
  // A scene that starts at 0 gets no fade-in keys, because the night veil uncovers it. For the
  // rest, to - from must exceed comes + goes, or the keys fall out of order.
  const fade = from > 0 ? by([from, 0], [from + comes, 1], [to - goes, 1], [to, 0]) : by([to - goes, 1], [to, 0])
  const made = group(name, parts, { fade })
  // Later scenes switch on at 0.1 s, long before their fade leaves zero. Until then moving keeps
  // them at scale 0, and at to they are switched off again.
  const isThere = track(made.node, 'active', [0, from === 0], [from === 0 ? 0 : paintAheadSeconds, true], [to, false])
  return { node: made.node, moves: [isThere, ...made.moves] }
}

const lettering = { font: 'serif', bold: true, gradient: [0xfff7dc, 0xffd88c, 0xe0a44c], outlineColor: 0x140a1c }

/** What is told: each half has its moment. */
function line(words: [string, string], from: number, to: number, { size = 50, y = -368, pause = 0.9 } = {}): Piece {
  // Counts each character, punctuation included, as one square of the font size, which suits
  // full-width Chinese signs but not Latin letters.
  const lengths = words.map(half => half.length * size)
  const whole = lengths[0]! + lengths[1]!
  const halves = words.map((text, i) => {
    const begin = from + i * pause
    const words = label('words', { text, size, outline: Math.ceil(size / 16), ...lettering }).node
    // Centres the two halves as one line. With 5 and 6 signs at size 50 the widths are 250 and
    // 300, so the halves stand at 125 - 275 = -150 and 250 + 150 - 275 = 125.
    const x = (i ? lengths[0]! : 0) + lengths[i]! / 2 - whole / 2
    // Both halves leave together at to, however late the second came. So from + pause + 0.5 must
    // lie before to - 0.4.
    const keys = by([begin, 0], [begin + 0.5, 1, 'sineOut'], [to - 0.4, 1], [to, 0])
    return group(
      'half',
      [{ node: words, moves: [] }],
      { fade: keys, y: by([begin, y - 14], [begin + 0.6, y, 'sineOut']) },
      { x },
    )
  })
  return group('line', halves)
}

const nightColor = 0x050818

/** The whole screen in one colour. */
function veil(color: number, fade: Key[]): Piece {
  const { node } = drawing('colour').rect(-1100, -500, 2200, 1000, color)
  return group('veil', [{ node, moves: [] }], { fade })
}

/**
 * The order counts: lights and places are read with the same index, and the cards keep this order
 * from left to right in every scene.
 */
const lands = ['greek', 'norse', 'china', 'egypt'] as const
const lights = [tones.blue, tones.teal, tones.ember, tones.gold]
const places = [-597, -199, 199, 597]
/** How large their cards are in a hand. */
const handCardScale = 0.62

function dawn(): Piece {
  // Dawn stays on as the backdrop of the quarrel and goes only around at(5), when the doom picture
  // drawn over it has reached full strength.
  const to = at(5) + 0.3
  // Shared by rays, sunlight and disc, so that the sun climbs in one piece.
  const rises = by([0, -210], [at(2), 120, 'sineOut'])
  return scene('dawn', 0, to, [
    piece({ picture: 'bg/sky', solid: true }, { scale: by([0, 1.16], [at(4), 1, 'sineOut']) }),
    piece({ picture: 'bg/rays', solid: true }, { y: rises, angle: by([0, 0], [to, 24]) }),
    piece({ picture: 'bg/sunlight', solid: true }, { y: rises }),
    piece({ picture: 'bg/sun_disc', solid: true }, { y: rises }),
    piece(
      { picture: 'bg/clouds_1', solid: true },
      { x: by([0, 60], [to, -60]), y: by([0, -330], [at(2), -250, 'sineOut']) },
    ),
    piece(
      { picture: 'bg/clouds_2', solid: true },
      { x: by([0, -70], [to, 70]), y: by([0, -480], [at(2), -355, 'sineOut']) },
    ),
  ])
}

/** One card after the other comes down like a fist; then all are blown away. */
function quarrel(): Piece {
  const from = at(2)
  const to = at(4)
  const cards = lands.map((land, i) => {
    const strikes = from + i * 2 * beat
    const side = Math.sign(places[i]!)
    // Even cards come from above, odd ones from below.
    const high = i % 2 ? -900 : 1000
    // The inner cards leave 0.025 s after to, the outer ones 0.075 s after it.
    const away = to + 0.05 * Math.abs(i - 1.5)
    return group('card', [
      piece(
        { picture: `opening/${land}`, solid: true },
        {
          x: by([away, places[i]!], [away + 0.7, places[i]! + side * 1100, 'sineIn']),
          y: by([strikes - 0.3, high], [strikes, 78, 'sineIn'], [away, 78], [away + 0.7, 78 + (i % 2 ? 200 : -160)]),
          angle: by([away, 0], [away + 0.7, -side * 40, 'sineIn']),
          scale: by([strikes, 1.06], [strikes + 0.2, 1, 'sineOut']),
        },
      ),
      group('light', [flash(lights[i]!, 1000, { at: strikes, seconds: 0.5 })], {}, { x: places[i], y: 78 }),
    ])
  })
  // They take all the light for themselves.
  const shade = veil(0x070b1a, by([from + beat, 0], [from + 5 * beat, 0.7], [to, 0.7], [to + 0.3, 0]))
  // The margins hold the cards' own moves: the first one sets out 0.3 s before from, and the last
  // is gone at to + 0.775. The scene hardly fades, since the cards travel in and out and the shade
  // has a fade of its own.
  return scene('quarrel', from - 0.4, to + 0.9, [shade, ...cards], { comes: 0.01, goes: 0.01 })
}

function chaos(): Piece {
  const from = at(4)
  const to = at(8)
  // The moment everything meets: chaos reaches the middle, doom is at full strength, the eye
  // opens, the rings run out and the rig shakes the pictures.
  const bite = at(5)
  const closes = at(7)
  /** It makes room for those who come. */
  const rises = (y: number) => [[at(6), y] as Key, [at(6) + 0.7, y + 112, 'sineInOut'] as Key]
  // The eye opens and shuts by scaleY inside a group that grows by scale. On a single node the two
  // tracks would overwrite each other.
  return scene('chaos', from, to, [
    piece({ picture: 'opening/doom', solid: true }, { fade: by([from, 0], [bite, 1]) }),
    piece(
      { picture: 'opening/chaos', solid: true },
      {
        x: by([from, 1200], [bite, 0, 'sineInOut']),
        y: by([from, 560], [bite, 110, 'sineInOut'], ...rises(110)),
        scale: by([from, 0.9], [bite, 1.06], [to, 1.3]),
      },
    ),
    group(
      'eye',
      [
        piece(
          { picture: 'opening/eye', solid: true },
          {
            scaleY: by(
              [bite, 0],
              [bite + 0.25, 1.1, 'sineOut'],
              [bite + 0.4, 1],
              [closes, 1],
              [closes + 1.3, 0, 'sineIn'],
            ),
            fade: by([bite, 0], [bite + 0.1, 1], [closes + 1.2, 1], [closes + 1.3, 0]),
          },
        ),
      ],
      { scale: by([bite, 1], [to, 1.24]), y: rises(104) },
    ),
    group(
      'bite',
      [ring(tones.red, 2200, { at: bite, seconds: 0.9 }), ring(gold, 1500, { at: bite, seconds: 0.7 }, 'burst')],
      {},
      { y: 110 },
    ),
  ])
}

/** Side by side for once, they take the light back, and keep it. */
function seal(): Piece {
  const from = at(6)
  const turn = at(7)
  const to = at(8)
  const cardsY = -74
  const cards = lands.map((land, i) => {
    // Gives -405, -135, 135 and 405.
    const x = (i - 1.5) * 270
    const side = Math.sign(x)
    const turns = turn + i * beat * 0.5
    // The cards drop 0.08 s apart. The last starts at to - 0.76 and would need until to + 0.14,
    // but by to the next scene has faded in over it.
    const falls = to - 1 + i * 0.08
    const moves = {
      x: by([from, x + side * 1100], [from + 0.7, x, 'sineOut'], [falls, x], [falls + 0.9, x * 2.1]),
      y: by([from, cardsY - 30], [falls, cardsY], [falls + 0.9, -900, 'sineIn']),
      angle: by([from, side * -30], [from + 0.7, 0, 'sineOut'], [falls, 0], [falls + 0.9, side * -140]),
    }
    // A flip in two halves: the front narrows to nothing in 0.16 s, then the back widens from
    // nothing, and the flash covers the change. Both scaleX tracks must meet at turns, or two
    // faces or none would show. The outer group carries both faces, so they travel and tilt as
    // one.
    const card = group(
      'card',
      [
        piece(
          { picture: `opening/${land}`, solid: true, scale: handCardScale },
          { scaleX: by([turns - 0.16, handCardScale], [turns, 0, 'sineIn']) },
        ),
        piece(
          { picture: 'opening/back', solid: true, scale: handCardScale },
          { scaleX: by([turns, 0], [turns + 0.16, handCardScale, 'sineOut']) },
        ),
        flash(gold, 700, { at: turns, seconds: 0.6 }),
      ],
      moves,
    )
    // The light sets out half a second early to arrive just as its card turns.
    const leaves = turns - 0.5
    // It starts at height 216, where the eye stands after rising 112 from 104. Change one and the
    // other must follow.
    const light = piece(
      { picture: 'fx/glow', color: cream },
      {
        x: by([leaves, 0], [turns, x, 'sineIn']),
        y: by([leaves, 216], [turns, cardsY, 'sineIn']),
        fade: by([leaves, 0], [leaves + 0.1, 1], [turns, 1], [turns + 0.1, 0]),
      },
    )
    return [card, light]
  })
  return scene('seal', from, to, cards.flat(), { goes: 0.01 })
}

/** One of them, years later; in the right hands it is four. */
function wait(): Piece {
  // Starts early by the default fade-in of 0.4 s, so it is fully there at at(8).
  const from = at(8) - 0.4
  const to = at(12)
  const call = at(10)
  const heldCardY = 96
  // Used for both the glow and the card back, which keeps the light behind the card as it sways
  // down. The sway needs from + 2.6 to lie before call - 0.5, so two bars must last more than 2.7
  // s.
  const falls = {
    x: by([from, -120], [from + 1.3, 90, 'sineInOut'], [from + 2.6, -50, 'sineInOut'], [call - 0.5, 0, 'sineInOut']),
    y: by([from, 620], [call - 0.5, heldCardY, 'sineOut']),
    angle: by([from, 16], [from + 1.3, -14, 'sineInOut'], [from + 2.6, 9, 'sineInOut'], [call - 0.5, 0, 'sineInOut']),
  }
  const light = piece({ picture: 'fx/glow', color: gold }, { scale: by([from, 2.4], [call, 3.6], [to, 6, 'sineIn']) })
  // The four cards wait unseen where the single one is held, then fan out. With share -1.5, -0.5,
  // 0.5 and 1.5 the outer cards settle at height 71.5 and the inner ones at 123.5, tilted by 16.5
  // and 5.5 degrees to either side.
  const hand = lands.map((land, i) => {
    const [share, opens] = [i - 1.5, call + 0.12]
    const moves = {
      x: by([opens, 0], [opens + 0.6, share * 205, 'backOut'], [to, share * 222]),
      y: by([opens, heldCardY], [opens + 0.6, heldCardY + 34 - share ** 2 * 26, 'backOut']),
      angle: by([opens, 0], [opens + 0.6, share * -11, 'backOut'], [to, share * -12]),
      fade: by([opens, 0], [opens + 0.05, 1]),
    }
    return group('card', [piece({ picture: `opening/${land}`, solid: true, scale: handCardScale }, {})], moves)
  })
  // The back is listed after the hand and fades from call to call + 0.2, so it hides the four
  // fronts as they appear at call + 0.12.
  return scene('wait', from, to, [
    piece({ picture: 'bg/sky', solid: true, color: 0x5a64a0 }, { scale: by([from, 1], [to, 1.12]) }),
    piece({ picture: 'bg/clouds_2', solid: true, color: 0x6a74b0, y: -355 }, { x: by([from, 50], [to, -50]) }),
    group('light', [light], falls),
    group('rays', [rays(cream, 1800, { at: call, seconds: to - call }, 0.8)], {}, { y: heldCardY }),
    piece(
      { picture: 'createRole/sparks', solid: true },
      { y: by([from, 0], [to, 90]), fade: by([from, 0], [call, 0.6], [call + 0.3, 1]) },
    ),
    ...hand,
    group(
      'back',
      [piece({ picture: 'opening/back', solid: true, scale: handCardScale }, { fade: by([call, 1], [call + 0.2, 0]) })],
      falls,
    ),
    group(
      'call',
      [flash(white, 1600, { at: call, seconds: 0.7 }), ring(gold, 2000, { at: call, seconds: 0.9 })],
      {},
      {
        y: heldCardY,
      },
    ),
  ])
}

rig(/^guide\/createrole_story$/, () => {
  const bite = at(5)
  // Two jolts, a light one as chaos sets out and a harder one at the bite. The zeros at at(4) +
  // 0.3 and at bite keep the picture still in between.
  const shaken = by(
    [at(4), 0],
    [at(4) + 0.05, 14],
    [at(4) + 0.1, -10],
    [at(4) + 0.2, 6],
    [at(4) + 0.3, 0],
    [bite, 0],
    [bite + 0.05, -24],
    [bite + 0.1, 18],
    [bite + 0.2, -10],
    [bite + 0.3, 6],
    [bite + 0.4, 0],
  )
  // This order is what lies over what, not the order in time: the quarrel follows chaos so that
  // its cards fly off in front of it. Only this group shakes; words and veils stay still.
  const pictures = group('pictures', [dawn(), chaos(), quarrel(), seal(), wait()], { x: shaken })
  // Pauses tie the second halves to the pictures: at(4) + 0.4 plus at(1) - 0.4 is exactly at(5),
  // the bite. The veils come last, to cover the words as well.
  const story = group('story', [
    pictures,
    piece({ picture: 'opening/shade', solid: true, y: -300 }, {}),
    line(['四片天空，', '同一个太阳。'], 0.9, at(2)),
    line(['诸神各守一方，', '谁也不服谁。'], at(2) + 0.3, at(4), { pause: 2 }),
    line(['直到混沌醒来，', '吞下了它。'], at(4) + 0.4, at(6), { pause: at(1) - 0.4 }),
    line(['诸神第一次并肩，', '把最后的光封进牌里。'], at(6) + 0.2, at(8), { pause: at(1) - 0.4 }),
    line(['从那以后，', '牌一直在等一双手。'], at(8) + 0.4, at(10), { pause: 1.2 }),
    line(['御神者，', '该你出牌了。'], at(10) + 0.2, end, { size: 88, y: -290 }),
    veil(nightColor, by([0, 1], [0.2, 1], [1, 0])),
    veil(cream, by([end - 0.9, 0], [end, 1, 'sineIn'])),
  ])
  // They leave a band 900 high and lie above the story, outside its groups, so neither the shaking
  // nor the closing veil touches them.
  const bars = drawing('bars').rect(-1100, 450, 2200, 500, nightColor).rect(-1100, -950, 2200, 500, nightColor)
  // Each group hands up the moves of its parts, so story.moves already holds every track; a piece
  // left out of the groups would not move.
  return { root: node('opening', {}, story.node, bars), clips: { animation: clip(...story.moves) } }
})
