import { StyleSheet, type TextStyle } from 'react-native';
import type { TestInstance } from 'test-renderer';

/** Widths in Roboto, Android's font for Latin letters, in hundredths of the font size. */
const WIDTHS = {
  17: "'",
  20: ',;‘’',
  24: ' :ijl|',
  26: '!.·',
  28: '-I[]',
  32: '"`',
  34: '()rtf{}•“”',
  37: '°',
  41: '/\\^',
  44: '*_',
  47: '?vy',
  50: '<kxz',
  52: '>cs',
  54: '=×¥aeL',
  56: '$+0123456789bdghnopquEFJ',
  60: 'STYZ',
  63: '#&BKPRVX',
  65: 'ACU',
  67: '~–…DG',
  70: 'HNOQ',
  74: '%w',
  78: '—',
  88: '@MWm',
};
const LATIN = new Map(
  Object.entries(WIDTHS).flatMap(([width, letters]) => [...letters].map((c) => [c, Number(width) / 100])),
);
const BOLDER = 1.03;
const EMOJI = /\p{Extended_Pictographic}/u;
const EMOJI_WIDTH = 1.24;

// Chinese characters and their punctuation are as wide as they are high, and a line may end next to each.
const WIDE = '\\u2E80-\\u9FFF\\uF900-\\uFAFF\\uFF00-\\uFFEF';
const HAS_WIDE = new RegExp(`[${WIDE}]`);

/** What stays on one line: a Chinese character, or a run of others, with the punctuation that belongs to it. */
const WORD = new RegExp(
  `\\n|[（《「【“]*([${WIDE}]|[^\\s${WIDE}]+)[，。、；：？！）》」】”%]*[^\\S\\n]*|[^\\S\\n]+`,
  'g',
);

interface Word {
  text: string;
  width: number;
  /** The width with the blanks after it, which take no room at the end of a line. */
  advance: number;
}

/** A drawn text, ready to be broken into lines. */
export interface Phrase {
  words: Word[];
  lineHeight: number;
  maxLines: number;
}

function widthOf(letter: string, { fontWeight = 400, letterSpacing = 0 }: TextStyle, size: number) {
  const latin = LATIN.get(letter);
  if (!latin) return size * (EMOJI.test(letter) ? EMOJI_WIDTH : 1) + letterSpacing;
  return size * latin * (fontWeight === 'bold' || Number(fontWeight) >= 600 ? BOLDER : 1) + letterSpacing;
}

/** Reads a `Text` with the texts inside it, or the content of a `TextInput`. */
export function phraseOf(element: TestInstance, fontScale: number): Phrase {
  let text = '';
  let lineHeight = 0;
  const ends = [0];

  function read({ type, props, children }: TestInstance, inherited: TextStyle) {
    const style: TextStyle = { ...inherited, ...StyleSheet.flatten(props.style) };
    const most = props.maxFontSizeMultiplier || Infinity;
    const scale = props.allowFontScaling === false ? 1 : Math.min(fontScale, most);
    const size = (style.fontSize ?? 14) * scale;
    for (const child of type === 'TextInput' ? [`${props.value || props.placeholder || ''}`] : children) {
      if (typeof child !== 'string') {
        read(child, style);
        continue;
      }
      for (const letter of child) {
        const end = ends.at(-1)! + widthOf(letter, style, size);
        text += letter;
        while (ends.length <= text.length) ends.push(end);
      }
      const natural = size * (HAS_WIDE.test(child) ? 1.45 : 1.17);
      lineHeight = Math.max(lineHeight, style.lineHeight ? style.lineHeight * scale : natural);
    }
  }
  read(element, {});

  const words = [...text.matchAll(WORD)].map(({ 0: word, index }) => {
    const upTo = (part: string) => ends[index + part.length]! - ends[index]!;
    return { text: word, width: upTo(word.trimEnd()), advance: upTo(word) };
  });
  const { type, props } = element;
  const maxLines = type === 'TextInput' && !props.multiline ? 1 : props.numberOfLines || Infinity;
  return { words, lineHeight, maxLines };
}

/** Breaks a phrase into lines of this width. A word that is too long for one line is broken. */
export function breakLines({ words }: Phrase, room: number) {
  /** The index of the first word in each line. */
  const starts = [0];
  const torn: string[] = [];
  let widest = 0;
  let taken = 0;
  words.forEach(({ text, width, advance }, at) => {
    if (text === '\n') {
      starts.push(at + 1);
      taken = 0;
      return;
    }
    if (taken > 0 && taken + width > room) {
      starts.push(at);
      taken = 0;
    }
    if (width > room) {
      torn.push(text.trim());
      for (let rest = width - room; rest > 0; rest -= Math.max(room, 1)) starts.push(at);
    }
    widest = Math.max(widest, taken + width);
    taken += advance;
  });
  return { starts, widest, torn };
}
