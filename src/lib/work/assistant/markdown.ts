// The few forms of Markdown that the assistant writes. Text that is still arriving is read as far as it goes.

export type MarkdownBlock =
  | { kind: 'paragraph'; lines: string[] }
  | { kind: 'heading' | 'code'; text: string }
  | { kind: 'list'; ordered: boolean; items: string[] }
  | { kind: 'table'; header: string[]; rows: string[][] };

interface Run {
  kind: 'plain' | 'bold' | 'code';
  text: string;
}

const FENCE = '```';
const TABLE_ROW = /^\s*\|.*\|\s*$/;
const SEPARATOR = /^\s*\|?\s*:?--/;
const HEADING = /^#{1,4}\s+/;
const LIST_MARKER = /^\s*(?:[-*•]\s+|\d+[.)]\s+|\d+、\s*)/;
const MARKED_RUN = /(\*\*[^*]+\*\*|`[^`]+`)/;

const cellsOf = (row: string) =>
  row
    .trim()
    .slice(1, -1)
    .split('|')
    .map((cell) => cell.trim());

/** Takes lines off the front for as long as they fit. */
function takeWhile(lines: string[], fits: (line: string) => boolean): string[] {
  const end = lines.findIndex((line) => !fits(line));
  return lines.splice(0, end < 0 ? lines.length : end);
}

/** The block that this line opens, with the lines that it takes off `rest`; null for running text. */
function takeBlock(line: string, rest: string[]): MarkdownBlock | null {
  if (line.startsWith(FENCE)) {
    const code = takeWhile(rest, (next) => !next.startsWith(FENCE));
    rest.shift();
    return { kind: 'code', text: code.join('\n') };
  }
  if (TABLE_ROW.test(line) && SEPARATOR.test(rest[0] ?? '')) {
    rest.shift();
    const header = cellsOf(line);
    const rows = takeWhile(rest, (next) => TABLE_ROW.test(next)).map(cellsOf);
    return { kind: 'table', header, rows: rows.map((cells) => header.map((_, at) => cells[at] ?? '')) };
  }
  if (HEADING.test(line)) return { kind: 'heading', text: line.replace(HEADING, '') };
  if (!LIST_MARKER.test(line)) return null;
  const items = [line, ...takeWhile(rest, (next) => LIST_MARKER.test(next))];
  return {
    kind: 'list',
    ordered: /^\s*\d/.test(line),
    items: items.map((item) => item.replace(LIST_MARKER, '')),
  };
}

export function blocksOf(text: string): MarkdownBlock[] {
  const rest = text.split(/\r?\n/);
  const blocks: MarkdownBlock[] = [];
  let paragraph: string[] = [];
  for (let line = rest.shift(); line !== undefined; line = rest.shift()) {
    const block = takeBlock(line, rest);
    if (block) blocks.push(block);
    if (block || !line.trim()) {
      paragraph = [];
      continue;
    }
    if (paragraph.length === 0) blocks.push({ kind: 'paragraph', lines: paragraph });
    paragraph.push(line);
  }
  return blocks;
}

/** After the split, every second part is a marked one. */
export const runsOf = (line: string): Run[] =>
  line
    .split(MARKED_RUN)
    .map((piece, at): Run => {
      if (at % 2 === 0) return { kind: 'plain', text: piece };
      return piece.startsWith('`')
        ? { kind: 'code', text: piece.slice(1, -1) }
        : { kind: 'bold', text: piece.slice(2, -2) };
    })
    .filter(({ text }) => text);
