import { resolveDates } from './dates';

/**
 * The stand-ins' working copies of the files under data/. A stand-in may change the copy that `of` returns,
 * and all later requests see the change. A reset restores the content of the files.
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
