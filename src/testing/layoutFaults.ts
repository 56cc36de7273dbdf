import { type Box, PIXELS, type PhoneWindow, sharesFit } from './phoneLayout';
import { breakLines, type Phrase } from './phoneText';

/** Amounts, dates, times and distances: half of one says something else. */
const FIGURE = /[¥￥]|\d[-,:/]\d|\d\.\d\d|\d(元|km)/;

/** A text of at most this many characters in one of these roles is a label. Longer ones are names and hints. */
const LABELLED = ['button', 'tab', 'radio', 'checkbox', 'switch', 'heading'];
const LONGEST_LABEL = 8;

/**
 * Longer runs of letters and signs are addresses, which may be broken, and longer runs of Chinese characters are
 * several words.
 */
const LONGEST_RUN = 20;
const LONGEST_WORD = 3;

/** Rounding to whole pixels makes up to this much difference. */
const HAIR = 1 / PIXELS;

const isText = ({ element: { type, props } }: Box) => type === 'Text' && !props['aria-hidden'];
const isLabelled = ({ element: { props } }: Box) => LABELLED.includes(props.role ?? props.accessibilityRole);
const textOf = (words: Phrase['words']) =>
  words
    .map(({ text }) => text)
    .join('')
    .trim();

function around({ parent }: Box): Box[] {
  return parent ? [parent, ...around(parent)] : [];
}

/** The words that are hidden behind the "…" of a text with more lines than allowed. */
function hiddenPart({ words, maxLines, lineHeight }: Phrase, starts: number[], room: number) {
  let left = room - lineHeight / 2;
  return textOf(words.slice(starts[maxLines - 1]).filter(({ advance }) => (left -= advance) < 0));
}

function textFaults(box: Box, phrase: Phrase, texts: Box[], window: PhoneWindow): string[] {
  const said = textOf(phrase.words);
  const frames = around(box);
  const { starts, torn } = breakLines(phrase, box.room + HAIR);

  if (starts.length > phrase.maxLines && !box.element.props.adjustsFontSizeToFit) {
    if (FIGURE.test(hiddenPart(phrase, starts, box.room))) return [`cut: ${said}`];
    const control = said.length <= LONGEST_LABEL && [box, ...frames].find(isLabelled);
    if (control && texts.every((text) => text === box || !around(text).includes(control))) {
      return [`a label is cut: ${said}`];
    }
  } else if (phrase.maxLines > 1) {
    const run = torn.find(({ length }) => length <= LONGEST_RUN);
    const word = said.length <= LONGEST_WORD && starts.length > 1 ? said : run;
    if (word) return [`no room for "${word}": ${said}`];
  }

  // A part that scrolls or is moved may be anywhere.
  const moves = frames.some(({ element: { props }, style }) => props.horizontal || style.transform);
  const outside = box.x < -HAIR || box.x + box.width > window.width + HAIR;
  return outside && !moves ? [`outside the window: ${said}`] : [];
}

/** Everything that nobody could read on a phone with this window. */
export async function layoutFaults(boxes: Box[], window: PhoneWindow): Promise<string[]> {
  const faults = new Set<string>();
  const texts = boxes.filter(isText);
  for (const text of texts) {
    for (const fault of textFaults(text, text.phrase!, texts, window)) faults.add(fault);
  }
  for (const box of boxes) {
    const { element, style, parent } = box;
    if (
      element.type === 'RCTScrollView' &&
      box.height < 1 &&
      texts.some((text) => around(text).includes(box))
    ) {
      faults.add('a list has no height');
    }
    const share = parent?.style.flexWrap === 'wrap' && /^([\d.]+)%$/.exec(String(style.width))?.[1];
    if (share && !(await sharesFit(Number(share)))) {
      faults.add(`shares of ${share}% wrap too early on some phones`);
    }
  }
  return [...faults].map((fault) => `${window.width} wide, font ${window.fontScale}: ${fault}`);
}
