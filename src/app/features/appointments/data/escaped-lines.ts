import { escapeMarkup } from '@core/rules/escape-markup';

/**
 * The description of a web request, which the fund's staff reads as HTML. Each line is a plain text: it is escaped
 * here and followed by "<br/>".
 */
export function escapedLines(lines: readonly string[]): string {
  return lines.map(line => `${escapeMarkup(line)}<br/>`).join('');
}
