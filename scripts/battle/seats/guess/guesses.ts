import { FigureType, ZszbFigureType } from '#common/GameEnum'
import { gameconf } from '#schema/messages'

const { HFTHuaXia, HFTEgypt, HFTNorthernEurope, HFTGreece } = gameconf.HeroForceType

/** In the order in which the bar offers them. */
export const guessedForces = [HFTHuaXia, HFTEgypt, HFTNorthernEurope, HFTGreece] as const

/** The two kings are known from the start; the last one takes the guess back. */
export const guessedFigures = [
  ZszbFigureType.ShenWei,
  ZszbFigureType.MoWei,
  ZszbFigureType.Abandon,
  FigureType.None,
] as const
