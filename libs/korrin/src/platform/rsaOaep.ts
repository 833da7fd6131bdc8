/*
 * Turns a PEM public key, a short message and a seed into one encrypted block as long as the key's
 * modulus. `rsaOaep` reads the key through `element`, lays out the padded block, masks block and
 * seed with each other, and raises the result to the public exponent with BigInt arithmetic. The
 * caller supplies the hash, which must return 20 bytes because the layout counts on `HASH`.
 * Nothing is kept between calls, so each call needs its own fresh random seed of `SEED_LENGTH`
 * bytes.
 */
import { pemBytes } from './base64';

/** This module encrypts with RSA-OAEP and SHA-1 on phones, where scripts have no public-key encryption. */
export type Digest = (bytes: Uint8Array<ArrayBuffer>) => Promise<Uint8Array>;

const HASH = 20;
const SEQUENCE = 0x30;
const BIT_STRING = 0x03;
const INTEGER = 0x02;

/** Returns the value of the first ASN.1 element, which must have the given tag, and the bytes that follow the element. */
const element = (bytes: Uint8Array, tag: number): { value: Uint8Array; rest: Uint8Array } => {
  const first = bytes[1] ?? 0;
  // From 0x80 up, the low seven bits count the length bytes that follow: 82 01 22 gives two bytes,
  // a length of 1 * 256 + 34 = 290 and a value starting at index 4.
  const lengthBytes = first < 0x80 ? 0 : first & 0x7f;
  const length = lengthBytes
    ? bytes.subarray(2, 2 + lengthBytes).reduce((sum, byte) => sum * 256 + byte, 0)
    : first;
  const start = 2 + lengthBytes;
  if (bytes[0] !== tag || start + length > bytes.length) throw new Error('Not a public key');
  return { value: bytes.subarray(start, start + length), rest: bytes.subarray(start + length) };
};

const toNumber = (bytes: Uint8Array): bigint =>
  BigInt(`0x${Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('') || '0'}`);

const toBytes = (value: bigint, length: number): Uint8Array => {
  const hex = value.toString(16).padStart(length * 2, '0');
  return Uint8Array.from({ length }, (_, index) => Number.parseInt(hex.slice(index * 2, index * 2 + 2), 16));
};

const publicKey = (pem: string): { modulus: bigint; exponent: bigint; size: number } => {
  const info = element(pemBytes(pem), SEQUENCE).value;
  // A bit string begins with the number of its unused bits.
  const key = element(element(info, SEQUENCE).rest, BIT_STRING).value.subarray(1);
  const { value: modulusBytes, rest } = element(element(key, SEQUENCE).value, INTEGER);
  const modulus = toNumber(modulusBytes);
  // The size comes from the number, not from `modulusBytes`, which may start with a zero byte for
  // the sign. A 2048-bit modulus has 512 hex digits, so the size is 256.
  return {
    modulus,
    exponent: toNumber(element(rest, INTEGER).value),
    size: Math.ceil(modulus.toString(16).length / 2),
  };
};

const power = (base: bigint, exponent: bigint, modulus: bigint): bigint => {
  let result = BigInt(1);
  let factor = base % modulus;
  // Squares the factor once per exponent bit and multiplies it in where the bit is 1. Reducing at
  // each step keeps the numbers small.
  for (let left = exponent; left > BigInt(0); left >>= BigInt(1)) {
    if (left & BigInt(1)) result = (result * factor) % modulus;
    factor = (factor * factor) % modulus;
  }
  return result;
};

const mask = async (digest: Digest, seed: Uint8Array, length: number): Promise<Uint8Array> => {
  // Rounded up to whole hashes, so that the last `set` fits: 235 bytes need 12 hashes, or 240
  // bytes, cut at the end.
  const output = new Uint8Array(Math.ceil(length / HASH) * HASH);
  for (let count = 0; count * HASH < length; count += 1) {
    const block = new Uint8Array(seed.length + 4);
    block.set(seed);
    new DataView(block.buffer).setUint32(seed.length, count);
    output.set(await digest(block), count * HASH);
  }
  return output.subarray(0, length);
};

const xor = (left: Uint8Array, right: Uint8Array): Uint8Array =>
  left.map((byte, index) => byte ^ (right[index] ?? 0));

export const rsaOaep = async (
  pem: string,
  message: Uint8Array,
  seed: Uint8Array,
  digest: Digest,
): Promise<Uint8Array> => {
  const { modulus, exponent, size } = publicKey(pem);
  // With a 256-byte key the block has 235 bytes, which leaves room for a message of up to 214.
  const block = new Uint8Array(size - HASH - 1);
  if (message.length > block.length - HASH - 1) throw new Error('Too long for this key');
  block.set(await digest(new Uint8Array()));
  // The 1 marks where the zero padding ends and the message begins.
  block[block.length - message.length - 1] = 1;
  block.set(message, block.length - message.length);

  const maskedBlock = xor(block, await mask(digest, seed, block.length));
  // The seed's mask is made from the block that is already masked, so these two steps can't be
  // swapped.
  const maskedSeed = xor(seed, await mask(digest, maskedBlock, HASH));
  // Byte 0 stays zero, which keeps the padded number below the modulus.
  const padded = new Uint8Array(size);
  padded.set(maskedSeed, 1);
  padded.set(maskedBlock, 1 + HASH);
  return toBytes(power(toNumber(padded), exponent, modulus), size);
};

export const SEED_LENGTH = HASH;
