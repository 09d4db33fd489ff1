/**
 * Declares subset-font for the compiler, with the options used here.
 */
declare module 'subset-font' {
  export default function subsetFont(
    font: Uint8Array,
    text: string,
    options?: { targetFormat?: 'woff2' | 'truetype'; dropTables?: string[] },
  ): Promise<Uint8Array>
}
