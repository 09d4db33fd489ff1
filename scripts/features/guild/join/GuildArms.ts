import { Component, register } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

const unknownFlag = 1

/** A guild's banner with its emblem. */
export class GuildArms extends Component {
  flagImg!: RuntimeImg
  emblemImg!: RuntimeImg

  /** Without a flag the guild is not known yet: its banner is grey. */
  show(flagId: number, emblemId: number, fade = false): void {
    this.showFlag(flagId, fade)
    this.showEmblem(emblemId, fade)
  }

  showFlag(flagId: number, fade = false): void {
    this.flagImg.load(`guild/flag_${flagId || unknownFlag}`, fade)
    this.flagImg.gray = !flagId
  }

  showEmblem(emblemId: number, fade = false): void {
    if (emblemId) this.emblemImg.load(`guild/emblem_${emblemId}`, fade)
    else this.emblemImg.unLoad()
  }
}
register('GuildArms', GuildArms)
