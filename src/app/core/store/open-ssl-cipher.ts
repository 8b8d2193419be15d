import { cbc } from '@noble/ciphers/aes.js';
import { md5 } from '@noble/hashes/legacy.js';
import { concatBytes, randomBytes } from '@noble/hashes/utils.js';

const MARKER = new TextEncoder().encode('Salted__');
const SALT_LENGTH = 8;
const KEY_LENGTH = 32;
const VECTOR_LENGTH = 16;

/**
 * The output format of `openssl enc -aes-256-cbc -md md5 -a -A`: Base64 of "Salted__", the salt and the cipher text.
 * Installed apps already hold values in this format, so it must not change.
 */
export function encipher(text: string, passPhrase: string): string {
  const salt = randomBytes(SALT_LENGTH);
  return toBase64(concatBytes(MARKER, salt, cipher(passPhrase, salt).encrypt(new TextEncoder().encode(text))));
}

/** Fails when the text has another form, was written with another pass phrase or is damaged. */
export function decipher(encipheredText: string, passPhrase: string): string {
  const bytes = Uint8Array.from(atob(encipheredText), character => character.charCodeAt(0));
  const start = MARKER.length + SALT_LENGTH;
  if (MARKER.some((byte, index) => byte !== bytes[index])) {
    throw new Error('Not an enciphered text');
  }
  const plain = cipher(passPhrase, bytes.subarray(MARKER.length, start)).decrypt(bytes.subarray(start));
  return new TextDecoder('utf-8', { fatal: true, ignoreBOM: true }).decode(plain);
}

/** The key and the IV come from a chain of MD5 digests, each over the previous digest, the pass phrase and the salt. */
function cipher(passPhrase: string, salt: Uint8Array): ReturnType<typeof cbc> {
  const seed = concatBytes(new TextEncoder().encode(passPhrase), salt);
  let digest = new Uint8Array();
  let chain = digest;
  while (chain.length < KEY_LENGTH + VECTOR_LENGTH) {
    digest = md5(concatBytes(digest, seed));
    chain = concatBytes(chain, digest);
  }
  return cbc(chain.subarray(0, KEY_LENGTH), chain.subarray(KEY_LENGTH, KEY_LENGTH + VECTOR_LENGTH));
}

function toBase64(bytes: Uint8Array): string {
  return btoa(Array.from(bytes, byte => String.fromCharCode(byte)).join(''));
}
