/*
 * Feeds short texts to `blocksOf` and single lines to `runsOf`, and compares the pieces. The
 * inputs sit on the borders of the syntax: mixed list markers, uneven table rows, a fence never
 * closed.
 */
import { blocksOf, runsOf, type MarkdownBlock } from './markdown';

const paragraph = (...lines: string[]): MarkdownBlock => ({ kind: 'paragraph', lines });

// prettier-ignore
test.each<[string, string, MarkdownBlock[]]>([
  ['mixed markers make one flat list', '3) a\n  - b\n4、c\nd', [{ kind: 'list', ordered: true, items: ['a', 'b', 'c'] }, paragraph('d')]],
  ['rows are cut and filled to the header', '| a | b |\n--x\n|1|2|3|\n|4|\n|5', [{ kind: 'table', header: ['a', 'b'], rows: [['1', '2'], ['4', '']] }, paragraph('|5')]],
  ['one dash separates nothing', '|a|b|\n|:-:|---|', [paragraph('|a|b|', '|:-:|---|')]],
  ['headings', ' a\r\n## b\r\n##### c\n#d\n\ne\n# ', [paragraph(' a'), { kind: 'heading', text: 'b' }, paragraph('##### c', '#d'), paragraph('e'), { kind: 'heading', text: '' }]],
  ['a fence left open takes the rest', '```js\na\n```\n```\n# b\n\n- c', [{ kind: 'code', text: 'a' }, { kind: 'code', text: '# b\n\n- c' }]],
])('%s', (_, text, blocks) => expect(blocksOf(text)).toEqual(blocks));

// Bold text may hold no asterisk, so in "***a***" the match starts at the second one and leaves a
// plain "*" on either side. Marks inside a run stay as text.
test.each([
  ['***a***', ['plain *', 'bold a', 'plain *']],
  ['**`a`**`**b**`', ['bold `a`', 'code **b**']],
  ['**** _a_ `b', ['plain **** _a_ `b']],
])('the runs of %s', (line, runs) =>
  expect(runsOf(line).map(({ kind, text }) => `${kind} ${text}`)).toEqual(runs),
);
