/*
 * Gives the MD5 of bytes, or of text as UTF-8, in hex.
 */
import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

export const hex_md5 = (data: string | Uint8Array): string =>
  bytesToHex(md5(typeof data === 'string' ? utf8ToBytes(data) : data))
