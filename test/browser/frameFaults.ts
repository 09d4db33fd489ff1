import { paintedPicture } from '#engine/assets/pictures'
import type { Box, Frame, Thing } from './frameFilm'

/** Grounds and figures have as many or more units. */
const sceneryArea = 400 * 400
const maxNames = 6
/** Of what lies on a plate: letters may reach over its edge. */
const coveredShare = 2 / 3

/** The backgrounds of scenes and full-screen windows are as large. */
const groundWidth = 2000
const groundHeight = 900

/** How long a thing has belonged on the screen, and been there. */
interface Stay {
  wantedSince: number
  wantedLast: number
  seenSince: number | null
}

interface Fault {
  after: string
  what: string
  from: number
  to: number
  where: Set<string>
}

const areaOf = ([left, top, right, bottom]: Box) => Math.max(0, right - left) * Math.max(0, bottom - top)

/** Whether one lies on the other. */
function isOn({ box: [left, top, right, bottom] }: Thing, under: Thing): boolean {
  const common: Box = [
    Math.max(left, under.box[0]),
    Math.max(top, under.box[1]),
    Math.min(right, under.box[2]),
    Math.min(bottom, under.box[3]),
  ]
  const area = areaOf([left, top, right, bottom])
  return areaOf(under.box) >= area && areaOf(common) >= area * coveredShare
}

const isSoft = ({ picture }: Thing) => !!picture && !!paintedPicture(picture)?.soft

/** Nothing can be seen through it. */
function isGround({ picture, isSeen }: Thing): boolean {
  const painted = isSeen && picture && paintedPicture(picture)
  return !!painted && !painted.soft && painted.w >= groundWidth && painted.h >= groundHeight
}

function holds({ box: [left, top, right, bottom] }: Thing, { box }: Thing): boolean {
  return box[0] >= left && box[1] >= top && box[2] <= right && box[3] <= bottom
}

/** What no ground covers. Lights and shadows have no edges that anybody would miss. */
function inSight(things: readonly Thing[]): Thing[] {
  const grounds = things.flatMap((thing, i) => (isGround(thing) ? i : []))
  return things.filter((thing, i) => !isSoft(thing) && !grounds.some(at => at > i && holds(things[at]!, thing)))
}

function isPlate({ picture }: Thing): boolean {
  const painted = picture && paintedPicture(picture)
  return !!painted && (!!painted.slice || painted.w * painted.h < sceneryArea)
}

const parentOf = (path: string) => path.slice(0, Math.max(0, path.lastIndexOf('/')))
const nameOf = ({ path, text, picture }: Thing) => `${path} (${text || picture})`

/** Judges frames by one rule: what appears together is seen together, and until then what was there before. */
class Judge {
  private readonly faults = new Map<string, Fault>()
  private readonly stays = new Map<string, Stay>()
  private count = 0
  /** How much there was to see in the last frame in which nothing was missing. */
  private before = 0
  private readonly incomplete: { frame: Frame; seen: number }[] = []

  look(frame: Frame): void {
    this.count++
    const things = inSight(frame.things)
    const stays = things.map(thing => this.stayOf(thing))
    this.findBareWords(frame, things, stays)
    this.findLost(frame, things, stays)
    this.findPieces(frame, things, stays)
    this.findEmpty(frame, things)
  }

  get report(): string[] {
    return [...this.faults.values()].map(({ after, what, from, to, where }) => {
      const names = [...where]
      const more = names.length > maxNames ? [`and ${names.length - maxNames} more`] : []
      const time = to > from ? `${from} to ${to}` : from
      return `${time} ms after ${after}: ${what}:\n    ${[...names.slice(0, maxNames), ...more].join('\n    ')}`
    })
  }

  private tell({ after, at }: Frame, what: string, where: readonly string[]): void {
    if (where.length === 0) return
    const key = after + what
    const fault = this.faults.get(key) ?? { after, what, from: at, to: at, where: new Set<string>() }
    this.faults.set(key, fault)
    fault.to = at
    for (const one of where) fault.where.add(one)
  }

  private stayOf({ id, text, isSeen }: Thing): Stay {
    const { count } = this
    const key = `${id} ${!!text}`
    let stay = this.stays.get(key)
    if (!stay || stay.wantedLast < count - 1) {
      stay = { wantedSince: count, wantedLast: count, seenSince: null }
      this.stays.set(key, stay)
    }
    stay.wantedLast = count
    if (isSeen) stay.seenSince ??= count
    return stay
  }

  private findBareWords(frame: Frame, things: readonly Thing[], stays: readonly Stay[]): void {
    const found = things.flatMap((thing, i) => {
      if (!thing.text || !thing.isSeen) return []
      const at = things.findLastIndex((under, k) => k < i && isPlate(under) && isOn(thing, under))
      const plate = things[at]
      if (!plate || plate.isSeen || !thing.path.startsWith(parentOf(plate.part))) return []
      // Words that were there before a plate came below them stay there.
      return stays[i]!.seenSince! < stays[at]!.wantedSince ? [] : `${nameOf(thing)} without ${nameOf(plate)}`
    })
    this.tell(frame, 'words on nothing', found)
  }

  private findLost(frame: Frame, things: readonly Thing[], stays: readonly Stay[]): void {
    const lost = things.filter(({ isSeen }, i) => !isSeen && stays[i]!.seenSince !== null)
    this.tell(frame, 'gone, and nothing in its place', lost.map(nameOf))
  }

  private findPieces(frame: Frame, things: readonly Thing[], stays: readonly Stay[]): void {
    const parts = new Map<string, Thing[]>()
    things.forEach((thing, i) => {
      const { wantedSince, seenSince } = stays[i]!
      if (!thing.isSeen && seenSince !== null) return // it was there
      const key = `${thing.partId} ${wantedSince}`
      parts.set(key, [...(parts.get(key) ?? []), thing])
    })
    for (const part of parts.values()) {
      const missing = part.filter(({ isSeen }) => !isSeen)
      if (missing.length < part.length) this.tell(frame, `${part[0]!.part} in pieces, without`, missing.map(nameOf))
    }
  }

  private findEmpty(frame: Frame, things: readonly Thing[]): void {
    const seen = things.filter(({ isSeen }) => isSeen).length + frame.kept
    if (seen < things.length + frame.kept) {
      this.incomplete.push({ frame, seen })
      return
    }
    for (const one of this.incomplete.splice(0)) {
      if (one.seen >= Math.min(this.before, seen) / 2) continue
      const missing = new Set(one.frame.things.flatMap(({ isSeen, part }) => (isSeen ? [] : `without ${part}`)))
      const counts = `${one.seen} things, ${this.before} before and ${seen} afterwards`
      this.tell(one.frame, 'an empty screen', [counts, ...missing])
    }
    this.before = seen
  }
}

/** What the player saw of the frames that he should not have seen. */
export async function faultsIn(frames: readonly Frame[]): Promise<string[]> {
  // Thousands of pictures, which no other check needs.
  await Promise.all([import('#assets/art/launch'), import('#assets/art/pictures')])
  const judge = new Judge()
  for (const frame of frames) judge.look(frame)
  return judge.report
}
