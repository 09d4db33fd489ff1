import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** A guild's banner with its emblem. */
export interface GuildArms {
  flagImg: RuntimeImg
  emblemImg: RuntimeImg
}

const unknownFlag = 1

/** Without a flag the guild is not known yet: its banner is grey. */
export function showFlag(flagImg: RuntimeImg, flagId: number, fade = false): void {
  flagImg.load(`guild/flag_${flagId || unknownFlag}`, fade)
  flagImg.gray = !flagId
}

export function showEmblem(emblemImg: RuntimeImg, emblemId: number, fade = false): void {
  if (emblemId) emblemImg.load(`guild/emblem_${emblemId}`, fade)
  else emblemImg.unLoad()
}

export function showArms({ flagImg, emblemImg }: GuildArms, flagId: number, emblemId: number, fade = false): void {
  showFlag(flagImg, flagId, fade)
  showEmblem(emblemImg, emblemId, fade)
}
