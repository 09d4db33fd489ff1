import { rows } from '#server/tables'

/** Heroes that anybody may meet in a battle. */
export const playable = () => rows('heroes', 'HeroCardConf').filter(each => !each.HideInBook && !each.NotAvailable)
