import type { client } from '#schema/messages'

/** The value that the designer chose for one word of a sentence. */
export const chosen = (part: client.WorkShopECAItemData, parameter: number): number =>
  part.params.find(({ id }) => id === parameter)?.value ?? 0
