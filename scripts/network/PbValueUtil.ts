type Value = number | bigint | string | null | undefined

/** Reads values of messages and of the client's own, partly filled records. */
export const PbValueUtil = {
  tonumber: (value: Value): number => Number(value ?? 0),

  tobool: (value: boolean | null | undefined): boolean => value ?? false,

  toLong: (value: Value): bigint | null => (value == null ? null : BigInt.asUintN(64, BigInt(value))),

  /** Ids of battles; an absent one, which decodes as 0, equals nothing. */
  isLongEqual: (a: bigint | null | undefined, b: bigint | null | undefined): boolean => !!a && a === b,
}
