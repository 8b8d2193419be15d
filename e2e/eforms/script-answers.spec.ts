/*
 * Compares the scripts of form definitions with the browser's own engine. Each snippet runs twice,
 * once as the label expression of a field in an opened form and once directly in the page, and
 * both texts must be equal. No expected results are written down, so a new snippet needs only a
 * line of its own.
 */
import { script, text } from '../../local/data/eforms/definition';
import { expect, test } from '../support/app';
import { openDefinition } from './steps';

/** What authors of forms write, and what only the browser's engine knows. */
const SNIPPETS = String.raw`
['a.b@c.be', 'a@b', 'é@x.fr'].map(m => /^(([^<>()[\]\\.,;:\s@"]+(\.[^<>()[\]\\.,;:\s@"]+)*)|(".+"))@(([a-z\-0-9]+\.)+[a-z]{2,})$/i.test(m))
'+32 (0)475/12.34.56'.replace(/^(?:\+|00)32\s*(\(0\))?/, '0').replace(/[^\d]/g, '').match(/^04(\d{2})(\d{6})$/)
'be68539007547034'.toUpperCase().replace(/(.{4})(?!$)/g, '$1 ').replace(/[A-Z]/g, (c, at) => c.charCodeAt(0) - 55 + ':' + at)
'15/05/2024'.replace(/(?<d>\d\d)\/(?<m>\d\d)\/(?<y>\d{4})/, '$<y>-$2-$01 $$ $& $4 [$\x60$\']')
'15/05'.replace(/(?<d>\d\d)\/(\d\d)/, (...all) => JSON.stringify(all))
[/(?<y>\d{4})-\d\d|\d\d\/(?<y>\d{4})/.exec('05/2024').groups, /(?:(?<n>a)|(?<n>b))\k<n>/.exec('abb')]
['aB', 'AB', 'ab'].map(t => [/(?i:a)B/.test(t), /a(?-i:b)/i.test(t), /^(?s:.)(?m:$)/.test('\n\n' + t), /(a)(?i:\1)/.test('aA')])
['a, b;c'.split(/\s*([,;])\s*/, 4), 'ab'.split(''), 'a b'.split(), 'a.b'.replaceAll('.', '$&$&'), 'a1'.search('\\d')]
(r => [r.test('a1b2'), r.lastIndex, r.exec('a1b2').index, r.test('a1b2'), r.lastIndex])(/\d/g)
(r => [r instanceof RegExp, r.constructor === RegExp, r.source, r.flags, r + '', r.global, {}.toString.call(r)])(RegExp('a/b\n', 'mig'))
[String(RegExp()), String(new RegExp(/a/g, 'i')), [...'a1b22'.matchAll(/\d+/g)].map(m => m[0] + m.index)]
['Élodie'.normalize('NFD').replace(/\p{M}/gu, ''), /^[a-zà-ÿ' -]+$/i.test("D'Éa"), '  a  '.replace(/^\s+|\s+$/g, '')]
[/.*@/.test('un mot '.repeat(3000)), /\S+@\S+/.exec('a'.repeat(20000) + ' b@c'), (' '.repeat(20000) + 'a ').replace(/\s+$/, '').length]
[['é', 'z', 'E'].sort((a, b) => a.localeCompare(b, 'fr', { sensitivity: 'base' })), [10, 9, undefined, 1].sort(), [1, [2, [3]]].flat()]
[(1234.5).toLocaleString('fr-BE', { style: 'currency', currency: 'EUR' }), new Date(0).toLocaleDateString('fr-BE', { month: 'long' })]
[Array.from(new Set('aba')), Array.from({ length: 2 }, (_, i) => i), Math.max.apply(null, [1, 2]), [1, [2]] + '', String(new Error('a'))]
[JSON.stringify({ a: [1, new Date(0)], b: undefined }, null, 1), Object.assign(Object.create(null), { a: 1 }), Object.create(null).toString]
`
  .trim()
  .split('\n');

test('Scripts get the answers of the browser from patterns and built-ins', async ({ page, world }) => {
  // Each line must be one complete expression, since it is placed inside a call. The raw template
  // keeps backslashes as typed, so \x60 turns into a backtick only when the snippet runs. JSON
  // makes nested results comparable as text: the snippet that starts with Array.from gives =
  // [["a","b"],[0,1],2,"1,2","Error: a"].
  const bodies = SNIPPETS.map(snippet => `return '= ' + JSON.stringify(${snippet})`);
  // The field starts with an empty text, and its label is then computed by the script.
  const lines = bodies.map(body => ({ ...text(''), expressions: { 'props.label': script(body) } }));
  await openDefinition(page, world, ...lines);
  // The body contains a return, so it needs a function around it here. Promise.all keeps the order
  // of the snippets, whichever finishes first.
  const answers = await Promise.all(bodies.map(body => page.evaluate<string>(`(() => { ${body} })()`)));
  // Matches paragraphs and answers one to one, in order, and retries until the labels have been
  // computed.
  await expect(page.locator('formly-form p')).toHaveText(answers);
});
