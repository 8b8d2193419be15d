import { NissValidator } from './niss-validator';

export class NissUtils {
  static isValidNISS(text: string | null | undefined): boolean {
    return NissValidator.isValid(text);
  }
}
