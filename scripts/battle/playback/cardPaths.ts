const path =
  (suffix = '') =>
  (template: number) =>
    `battle/card/card_${template}/card_${template}${suffix}`

/** Where the animations of a card template lie. */
export const cardPaths = {
  plain: path(),
  /** Over the whole table, for cards with animated art. */
  dynamic: path('_dynamic'),
  effected: path('_effected'),
  effected2: path('_effected2'),
  equiped: path('_equiped'),
  trail: path('_trail'),
  big: path('big'),
  small: path('small'),
}

export const cardDub = (template: number) => `effect_card_${template}`
