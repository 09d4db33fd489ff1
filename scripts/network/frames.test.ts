/*
 * Checks the AES-256 counter mode key stream against a fixed vector and against Node's own cipher,
 * then that frames from makeFrame come out of FrameReader as they went in, however the bytes are
 * cut. Sender and receiver each begin their own AESUtils; several frames of one test share the
 * sender's, and are read in the order in which they were made. The last tests check that an
 * oversized length throws before any body is awaited.
 */
import { createCipheriv, randomBytes } from 'node:crypto'
import { describe, expect, it } from 'vitest'
import { AESUtils } from './AESUtils'
import { FrameReader, makeFrame } from './frames'
import { KeyStream } from './KeyStream'

const hex = (text: string) => Buffer.from(text, 'hex')
const key = hex('603deb1015ca71be2b73aef0857d77811f352c073b6108d72d9810a30914dff4')
/**
 * The lowest byte is ff, so the second block already needs a carry into the byte before it.
 */
const counter = hex('f0f1f2f3f4f5f6f7f8f9fafbfcfdfeff')
const stream = () => new KeyStream(key.toString('base64'), counter.toString('base64'))

describe('key stream', () => {
  it('agrees with the published vector', () => {
    // 32 bytes, thus two blocks: the second one comes out right only if the counter was raised
    // with its carry.
    const bytes = new Uint8Array(hex('6bc1bee22e409f96e93d7e117393172aae2d8a571e03ac9c9eb76fac45af8e51'))
    stream().apply(bytes)
    expect(Buffer.from(bytes).toString('hex')).toBe('601ec313775789a5b7a7f504bbf3d228f443e3ca4d62b59aca84e990cacaf5c5')
  })

  it('runs on over messages of any length, also far into a connection and on a second one', () => {
    // 5 and 11 fill one block of 16 exactly, 1 begins the next, 16 then runs across a block
    // border, and 0 must not move the stream.
    const lengths = [5, 11, 1, 16, 0, ...Array.from({ length: 300 }, () => Math.floor(Math.random() * 9000))]
    // Both streams exist before either is used, so state shared between them would show up as a
    // difference.
    for (const ours of [stream(), stream()]) {
      const theirs = createCipheriv('aes-256-ctr', key, counter)
      for (const length of lengths) {
        const plain = randomBytes(length)
        // apply works in place, and the plain bytes are still needed for Node's cipher.
        const bytes = new Uint8Array(plain)
        ours.apply(bytes)
        expect(theirs.update(plain).equals(bytes)).toBe(true)
      }
    }
  })

  it('refuses keys of a wrong size', () => {
    expect(() => new KeyStream('AAAA', counter.toString('base64'))).toThrow()
  })
})

describe('frames', () => {
  const receiver = (maxBody?: number) => {
    const got: [number, string][] = []
    const reader = new FrameReader(
      AESUtils.begin(),
      (id, body) => got.push([id, Buffer.from(body).toString()]),
      maxBody,
    )
    return { got, reader }
  }
  const bytes = (text: string) => new Uint8Array(Buffer.from(text))

  it('are eight bytes long without a body', () => {
    const frame = makeFrame(AESUtils.begin(), 0xfff21dea)
    expect([frame.length, ...frame.subarray(0, 4)]).toEqual([8, 0, 0, 0, 0])
    const { got, reader } = receiver()
    reader.push(frame)
    expect(got).toEqual([[0xfff21dea, '']])
  })

  it('are put together again from the end of one, a whole one and the begin of a third', () => {
    const aes = AESUtils.begin()
    const frames = ['first', 'second', 'third'].map((text, i) => makeFrame(aes, i, bytes(text)))
    const all = Buffer.concat(frames)
    const { got, reader } = receiver()
    reader.push(new Uint8Array(all.subarray(0, 6)))
    // 'first' makes a frame of 8 + 5 = 13 bytes. After 6 of them the length is known, so 7 are
    // missing.
    expect(reader.missing).toBe(frames[0]!.length - 6)
    reader.push(new Uint8Array(all.subarray(6, all.length - 3)))
    expect(got.map(([, text]) => text)).toEqual(['first', 'second'])
    expect(reader.missing).toBe(3)
    reader.push(new Uint8Array(all.subarray(-3)))
    expect([got.at(-1), reader.missing]).toEqual([[2, 'third'], 0])
  })

  it('survive every cut, also through the length', () => {
    const texts = ['', 'a', 'longer text', 'x'.repeat(300)]
    // Sizes 1 to 3 cut through the length word itself.
    for (let size = 1; size < 40; size++) {
      const aes = AESUtils.begin()
      const all = new Uint8Array(Buffer.concat(texts.map((text, i) => makeFrame(aes, i, bytes(text)))))
      const { got, reader } = receiver()
      for (let at = 0; at < all.length; at += size) reader.push(all.slice(at, at + size))
      expect(got.map(([, text]) => text)).toEqual(texts)
    }
  })

  it('of a giant length end the stream at once', () => {
    // Eight bytes are checked as a possible whole frame, four are gathered first. Both ways throw,
    // and throw again on the next push.
    for (const lengths of [
      [0xff, 0xff, 0xff, 0xff, 0, 0, 0, 0],
      [0xff, 0xff, 0xff, 0x7f],
    ]) {
      const { reader } = receiver()
      expect(() => reader.push(new Uint8Array(lengths))).toThrow(RangeError)
      expect(() => reader.push(new Uint8Array(lengths))).toThrow(RangeError)
    }
    expect(() => receiver(10).reader.push(makeFrame(AESUtils.begin(), 1, new Uint8Array(11)))).toThrow(RangeError)
  })
})
