/** A line of the battle's record, kept under the seat that it tells of. */
export interface RecordData {
  srcRoleId: number
  tarRoleId?: number
  /** Rich text */
  desc: string
  /** The card or skill that did it. */
  cause?: string
  alignCenter?: boolean
}
