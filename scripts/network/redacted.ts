const secret = new Set([
  'token',
  'mac_key',
  'anti_addiction_token',
  'sms_code',
  'bind_login_pwd',
  'new_pwd',
  'id_num',
  'purchase_token',
  'extra_data',
  'table_pwd',
  'pw',
])

/** Its owner and his friends know it by its ends. */
const phone = /(?<!\d)((?:86)?1[3-9]\d)[\s-]?\d{4}[\s-]?(\d{4})(?!\d)/g

/**
 * Redacts secrets: a copy for logs and reports, without whole phone numbers, and without anything that would let a
 * reader log in, pay or enter in the player's place.
 */
export function redacted(value: unknown): unknown {
  if (typeof value === 'string') return value.replace(phone, '$1****$2')
  if (typeof value !== 'object' || value === null || value instanceof Uint8Array) return value
  if (Array.isArray(value)) return value.map(redacted)
  // A name is secret only beside the number of its identity card.
  const isSecret = (key: string) => secret.has(key) || (key === 'name' && 'id_num' in value)
  return Object.fromEntries(
    Object.entries(value).map(([key, inner]) => [key, inner && isSecret(key) ? '***' : redacted(inner)]),
  )
}
