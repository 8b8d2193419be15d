import { mkdirSync, readFileSync, readdirSync, statSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { FACTS } from './app-facts';

export function write(file: string, content: string | Buffer): void {
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, content);
}

/** Fails if the text isn't there, so that a changed template of Capacitor doesn't go unnoticed. */
export function replaceIn(file: string, text: RegExp, replacement: string): void {
  const content = readFileSync(file, 'utf8');
  if (!text.test(content)) {
    throw new Error(`${file} no longer contains ${text}`);
  }
  write(file, content.replace(text, replacement));
}

/** Lays the files of `native/<platform>/` over the generated project. */
export function copyOwnFiles(platform: 'android' | 'ios'): void {
  const folder = join('native', platform);
  for (const name of readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
    if (statSync(join(folder, name)).isFile()) {
      write(join(platform, fillIn(name)), fillIn(readFileSync(join(folder, name), 'utf8')));
    }
  }
}

function fillIn(text: string): string {
  return text.replace(/\{\{(\w+)\}\}/g, (_, fact: keyof typeof FACTS) => FACTS[fact]);
}
