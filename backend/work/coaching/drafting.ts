// No model writes here: a coach's notes are sorted into the template's fields by their words.

import { sumOf } from '../../core/sums.ts';
import type {
  GrowthField,
  GrowthRecord,
  GrowthTemplate,
  GrowthValue,
} from '../../platform/training/records.ts';
import { attendeeNameOf } from '../plans/wire.ts';

/**
 * The topics a template field can carry. NonNullable takes out undefined, because a clause must
 * always end up under some topic.
 */
type Topic = NonNullable<GrowthField['topic']>;

/**
 * The first matching row wins, so the order decides clauses with two cues. "下次继续进步" is filed under
 * next, not progress, because the plan is tested first.
 */
const CUES: [Topic, RegExp][] = [
  ['next', /下一步|下次|下节|接下来|回家|课后/],
  ['progress', /比上|进步|提高|提升/],
  ['attitude', /专注|认真|配合|参与|积极|走神|注意力/],
];

/**
 * The lookahead keeps "不错" from counting as a fault through its "不".
 */
const FAULT = /不(?!错)|偏|晚|慢|失误|提醒|走神|还需/;
const PRAISE = /好|不错|稳|棒|进步|到位|完成|认真|专注|积极/;

/**
 * Applied one after another to the joined text, and the g flag replaces every occurrence. None of
 * the written forms contains a spoken one, which keeps a second pass from rewording them again.
 */
const PLAINER: [RegExp, string][] = [
  [/嗯+|呃+|那个|就是说/g, ''],
  [/挺好的?|蛮好的?|还不错/g, '表现良好'],
  [/不太行|不太好|不行/g, '仍需加强'],
  [/还行|还可以/g, '基本到位'],
  [/老是|总是/g, '时常'],
  [/有点儿?/g, '略显'],
  [/多练练?/g, '加强练习'],
];

/**
 * Commas split here as well as sentence marks, and empty pieces are dropped. A plain dot is no
 * separator, so "17.8" stays whole.
 */
const clausesOf = (text: string) =>
  text
    .split(/[，。；！？,;!?\n]+/)
    .map((clause) => clause.trim())
    .filter(Boolean);

const tidied = (clauses: string[]) =>
  `${PLAINER.reduce((text, [spoken, written]) => text.replace(spoken, written), clauses.join('，'))}。`;

/** A clause without a cue goes on with the topic of the one before it in its sentence. */
function byTopic(notes: string): [Topic, string][] {
  // Commas are left out of this split so that the topic can carry across them. "正手进步了，击球更稳。步法慢"
  // gives progress, progress, then lesson, since the new sentence starts over.
  return notes.split(/[。；！？;!?\n]+/).flatMap((sentence) => {
    let topic: Topic = 'lesson';
    return clausesOf(sentence).map((clause): [Topic, string] => {
      topic = CUES.find(([, cue]) => cue.test(clause))?.[0] ?? topic;
      return [topic, clause];
    });
  });
}

/** "不够专注" does not choose "专注". */
const affirms = (clause: string, option: string) =>
  clause.includes(option) && !/[不没欠].?$/.test(clause.slice(0, clause.indexOf(option)));

/** Starts a little above the middle. Praise raises the score, faults lower it. */
function scoreOf(clauses: string[], max: number): number {
  // A clause that matches both patterns counts as a fault, so "不够认真" is -1 despite its "认真".
  const mood = sumOf(clauses, (clause) => (FAULT.test(clause) ? -1 : Number(PRAISE.test(clause))));
  // With a max of 5, a mood of 0 gives 3.25 and so 3, and a mood of +2 gives 4.25 and so 4. The
  // clamp keeps long praise or blame within 1 to max.
  return Math.min(max, Math.max(1, Math.round(max * (0.65 + mood / 10))));
}

export function composeFrom(notes: string, { fields }: GrowthTemplate): [string, GrowthValue][] {
  const sorted = byTopic(notes);
  // Plans for next time say nothing about how this lesson went, so they are kept out of scores and
  // options.
  const observed = sorted.filter(([topic]) => topic !== 'next').map(([, clause]) => clause);
  // Clauses whose topic has no field in this template fall back to the lesson field instead of
  // being lost.
  const homeOf = (topic: Topic) => (fields.some((field) => field.topic === topic) ? topic : 'lesson');

  function valueOf({ type, topic, options = [], dimensions = [] }: GrowthField): GrowthValue {
    const named = options.filter((option) => observed.some((clause) => affirms(clause, option)));
    if (type === 'rating') return String(scoreOf(observed, 5));
    if (type === 'select') return named[0] ?? '';
    if (type === 'multiselect') return named;
    if (type === 'radar') {
      // A dimension whose label no clause mentions is left out, so it does not get the middle
      // score by default.
      const scores = dimensions.flatMap(({ key, label, max }) => {
        const about = observed.filter((clause) => clause.includes(label));
        return about.length > 0 ? [[key, scoreOf(about, max)]] : [];
      });
      return Object.fromEntries(scores);
    }
    // A field without a topic matches no clause here and comes back empty.
    const own = sorted.filter(([said]) => homeOf(said) === topic).map(([, clause]) => clause);
    return own.length > 0 ? tidied(own) : '';
  }

  return fields.map((field) => [field.key, valueOf(field)]);
}

/** Adds no facts but who and which lesson, so polishing twice changes nothing more. */
export function polished(text: string, { topic }: GrowthField, { seat }: GrowthRecord): string {
  const name = attendeeNameOf(seat);
  // The name check is what stops a second pass from adding the opening again.
  const opening =
    topic === 'lesson' && !text.includes(name) ? `${name}在本节「${seat.session.name}」中，` : '';
  const sentences = text
    .split(/[。！!\n]+/)
    .map(clausesOf)
    .filter((clauses) => clauses.length > 0);
  const written = sentences.map(tidied).join('');
  return opening ? opening + written.replace(/^(今天|这节课|本节课)，?/, '') : written;
}
