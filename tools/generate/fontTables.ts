/** The tables of an uncompressed font, by name. */
export function tables(font: DataView): Map<string, DataView> {
  const found = new Map<string, DataView>()
  // The count stands at byte 4, and records of 16 bytes follow from byte 12: tag, checksum,
  // offset, length.
  for (let i = 0; i < font.getUint16(4); i++) {
    const at = 12 + i * 16
    const tag = String.fromCharCode(...[0, 1, 2, 3].map(n => font.getUint8(at + n)))
    // These views share the font's memory. Its byteOffset counts too, as a Node buffer may lie
    // inside a larger one.
    found.set(tag, new DataView(font.buffer, font.byteOffset + font.getUint32(at + 8), font.getUint32(at + 12)))
  }
  return found
}

/** Glyph numbers by character, from the map of the Basic Multilingual Plane. */
export function glyphs(cmap: DataView): Map<number, number> {
  const found = new Map<number, number>()
  for (let i = 0; i < cmap.getUint16(2); i++) {
    const start = cmap.getUint32(8 + i * 8)
    if (cmap.getUint16(start) !== 4) continue
    // Bytes in each of four parallel arrays. With 8, last codes start at 14, first codes at 24,
    // deltas at 32, offsets at 40.
    const size = cmap.getUint16(start + 6)
    for (let at = start + 14; at < start + 14 + size; at += 2) {
      const [last, first] = [cmap.getUint16(at), cmap.getUint16(at + size + 2)]
      const [delta, offset] = [cmap.getUint16(at + 2 * size + 2), cmap.getUint16(at + 3 * size + 2)]
      for (let code = first; code <= last && code < 0xffff; code++) {
        // A nonzero offset counts from its own place in the table.
        const glyph = offset ? cmap.getUint16(at + 3 * size + 2 + offset + (code - first) * 2) : code
        // Sums wrap at 65536: code 65 with delta 65500 is glyph 29.
        if (!offset || glyph) found.set(code, (glyph + delta) & 0xffff)
      }
    }
    return found
  }
  throw new Error('The font has no character map that this tool reads')
}
