import { spawnSync } from 'node:child_process';
import { decipher, encipher } from './open-ssl-cipher';

const DEVICE = '3F2504E0-4F89-11D3-9A0C-0305E82C3301';
const FROM_COMMAND = 'U2FsdGVkX19o5wK6jQGd4O1hmOa64jwfcN1uy2V2cHA=';

/** Runs the `openssl` command whose format the cipher must match. */
const openssl = (input: string, ...options: string[]) =>
  spawnSync('openssl', ['enc', ...options, '-aes-256-cbc', '-md', 'md5', '-a', '-A', '-pass', `pass:${DEVICE}`], {
    input,
    encoding: 'utf8',
  });
const isInstalled = !spawnSync('openssl', ['version']).error;

describe('The cipher of the stored values', () => {
  it('decrypts what openssl encrypted', () => {
    expect(decipher(FROM_COMMAND, DEVICE)).toBe('Éole 1234 ☂');
  });

  it.runIf(isInstalled).each([
    ['a PIN', '1234'],
    ['a whole block', '0123456789abcdef'],
    ['accents, an emoji and a line end', '\uFEFFÉlodie 👵\n'],
    ['a long token', 'eyJhbGciOiJSUzI1NiJ9.'.repeat(200)],
  ])('exchanges %s with openssl in both directions', (_, text) => {
    expect(openssl(encipher(text, DEVICE), '-d').stdout).toBe(text);
    expect(decipher(openssl(text).stdout, DEVICE)).toBe(text);
  });

  it('gives a different cipher text each time', () => {
    expect(encipher('1234', DEVICE)).not.toBe(encipher('1234', DEVICE));
  });

  it.each([
    ['of another device', FROM_COMMAND, 'another device'],
    ['that is cut off', FROM_COMMAND.slice(0, 24), DEVICE],
    ['in another form', btoa('0123456789abcdef'.repeat(2)), DEVICE],
    ['in plain', 'pin: 1234', DEVICE],
  ])('refuses a value %s', (_, stored, device) => {
    expect(() => decipher(stored, device)).toThrow();
  });
});
