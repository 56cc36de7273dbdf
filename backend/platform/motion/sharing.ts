// What others get to see: the pages behind shared links, and posters for notes.

import { randomUUID } from 'node:crypto';

import { dayOf } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { sharePageUrl, type SharePreview } from '../share/pages.ts';
import { box, INK, photo, posterSvg, svgReply, write } from '../share/poster.ts';
import { marksOf, overallOf, reportsOf, type Analysis, type Person } from './records.ts';
import { framesOf, summaryOf } from './report.ts';
import { shotLabel } from './sports.ts';
import { changesOf } from './wire.ts';

/**
 * Shared by the route that serves posters and the address that buildPoster returns, so the two
 * cannot drift apart.
 */
export const POSTER_PATH = '/v1/platform/motion/posters';

/** A note keeps its poster, whatever becomes of the analysis. */
const posters = new Map<string, string>();

export const servePoster = (name: string) => svgReply(posters.get(name) ?? refuse('海报不存在', 404));

/**
 * A gain gets a plus sign, a loss already carries its minus, and 0 becomes the word for unchanged.
 */
const signed = (delta: number) => (delta > 0 ? `+${delta}` : String(delta || '持平'));

/**
 * The common form of a single report and of progress over several, so that previewOf and
 * buildPoster need not know which one they show.
 */
interface Story {
  person: Person;
  subject: string;
  /** "78", or "61 → 78". */
  score: string;
  /**
   * One day, or the first and last day of a span.
   */
  when: string;
  picture: string;
  /**
   * The score sets the length of the bar on the poster, while the figure is the text shown beside
   * it.
   */
  rows: { label: string; score: number; figure: string }[];
  text: string;
  /**
   * The kind has to be one that is registered with previewShared, or the link has no preview
   * behind it.
   */
  link: [kind: 'motion' | 'motion-progress', id: number];
}

/**
 * The third still is the decisive moment of the stroke; without stills the cover of the video
 * takes its place.
 */
const pictureOf = (report: Analysis) => framesOf(report)[2] ?? report.video.cover;

/**
 * Expects a report that is done. Comparing with no earlier reports makes each delta 0, which is
 * fine as only label and score are used here.
 */
export function reportStory(report: Analysis): Story {
  const marks = marksOf(report);
  return {
    person: report.person,
    subject: `${report.sport.label} · ${shotLabel(report.sport, report.shot)}`,
    score: String(overallOf(marks)),
    when: dayOf(report.createdAt),
    picture: pictureOf(report),
    rows: changesOf(report, []).map((row) => ({ ...row, figure: String(row.score) })),
    text: summaryOf(marks),
    link: ['motion', report.id],
  };
}

/** None before the second report. */
export function progressStory(person: Person): Story | undefined {
  const reports = reportsOf(person);
  const first = reports[0];
  const last = reports.at(-1);
  // With a single report first and last are the same object, and there is no change to tell.
  if (!first || !last || first === last) return undefined;
  // The reports run from the oldest on, so each mark is compared with the earliest one of its
  // kind: 61 at first and 78 now gives 17.
  const changes = changesOf(last, reports);
  // Sorts a copy, so the rows below keep the order of the aspects.
  const [best] = changes.toSorted((a, b) => b.delta - a.delta);
  return {
    person,
    subject: `${reports.length} 次分析的变化`,
    score: `${overallOf(marksOf(first))} → ${overallOf(marksOf(last))}`,
    when: `${dayOf(first.createdAt)} 至 ${dayOf(last.createdAt)}`,
    picture: pictureOf(last),
    rows: changes.map((row) => ({ ...row, figure: `${row.score}（${signed(row.delta)}）` })),
    text:
      best && best.delta > 0 ? `进步最大的是${best.label}，涨了 ${best.delta} 分。` : '继续练，下次再比。',
    link: ['motion-progress', person.id],
  };
}

const headlineOf = ({ person, subject, score }: Story) => `${person.name} · ${subject}：${score} 分`;

export const previewOf = (story: Story): SharePreview => ({
  title: headlineOf(story),
  description: story.text,
  cover: story.picture,
  rows: story.rows.map(({ label, figure }) => [label, figure]),
});

/**
 * Each call draws a new poster under a new name, so one that is already in a note stays as it was.
 * The origin goes into both the page link and the poster's address.
 */
export function buildPoster(story: Story, origin: string) {
  const rows = story.rows.flatMap(({ label, score, figure }, n) => {
    // Rows are 66 apart, so the sixth sits at 730. The track is 340 wide and a point is worth 3.4,
    // which means that 100 fills it and 78 reaches 265.2.
    const y = 400 + n * 66;
    return [
      write(60, y, label, { size: 26, fill: INK.muted }),
      box(190, y - 17, 340, 16, 8, INK.track),
      box(190, y - 17, 3.4 * score, 16, 8, INK.primary),
      write(690, y, figure, { size: 26, bold: true, anchor: 'end' }),
    ];
  });
  const svg = posterSvg({
    kind: 'AI 动作分析',
    link: sharePageUrl(origin, ...story.link),
    invitation: '扫码看每一项的评分',
    parts: [
      write(60, 150, `${story.person.name} · ${story.subject}`, { size: 26, fill: INK.white, width: 430 }),
      write(60, 246, `${story.score} 分`, { size: 72, fill: INK.white, bold: true }),
      write(60, 292, story.when, { size: 20, fill: INK.pale }),
      photo(story.picture, 510, 116, 180, 24),
      ...rows,
    ],
  });
  const name = `${randomUUID()}.svg`;
  posters.set(name, svg);
  return {
    poster_url: `${origin}${POSTER_PATH}/${name}`,
    suggested_text: `${headlineOf(story)}。${story.text}`,
  };
}
