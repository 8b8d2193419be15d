import { resolveDates } from './dates';

/**
 * What the stand-ins know: the files under data/. A stand-in asks for the content of its file and may change it,
 * and everybody sees the change; a reset brings the file's own content back.
 */
export class Data {
  private readonly copies = new Map<object, unknown>();

  of<Content extends object>(file: Content): Content {
    if (!this.copies.has(file)) {
      this.copies.set(file, resolveDates(file));
    }
    return this.copies.get(file) as Content;
  }

  reset(): void {
    this.copies.clear();
  }
}
