// The stand-in sees no video. A person has fixed strong and weak sides and improves with practice; the clip adds chance.

import { hash } from 'node:crypto';

import { now } from '../../core/clock.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { at } from '../../core/queue.ts';
import { analyses, marksOf, overallOf, reportsOf, secretId, type Analysis, type Verdict } from './records.ts';
import { shotLabel, STROKES } from './sports.ts';

const TAKES_MS = 8000;

/** Why the coming analyses will fail, in turn. */
export const comingFailures: string[] = [];

/** From -1 to 1, the same for the same causes. */
const luck = (...causes: (string | number)[]) =>
  hash('sha1', causes.join('/'), 'buffer').readInt16BE() / 2 ** 15;

/**
 * A named shot is taken at its word. For `all`, a clip whose cover belongs to a known stroke of
 * the sport yields that one shot, and any other clip the sport's first two.
 */
function shotsFound({ sport, shot, video }: Analysis): string[] {
  if (shot !== 'all') return [shot];
  const known = STROKES.find((stroke) => stroke.sport === sport.key && stroke.clip.cover === video.cover);
  return known ? [known.shot] : Object.keys(sport.shots).slice(0, 2);
}

function verdictOn(shot: string, { person, sport, video, clip }: Analysis): Verdict {
  const practice = reportsOf(person).filter((report) => report.sport === sport).length;
  // Without earlier reports in the sport the last term is 0, so form lies between 62 and 72. One
  // report adds 26 × 0.14 = 3.64, and the gain flattens out below 26.
  const form = 67 + 5 * luck(person.name, shot) + 26 * (1 - 0.86 ** practice);
  const marks = sport.aspects.map((key) => {
    // Varies with the file size, the chosen section and the practice so far, so the same clip with
    // the same section and practice scores the same again.
    const chance = luck(key, shot, practice, video.bytes, clip.startMs, clip.endMs);
    // Stays the same from report to report, which keeps a person's strong and weak aspects
    // recognisable. It shifts a score by up to 20, against 8 for chance.
    const habit = 9 * luck(person.name, key) + 11 * luck(person.name, shot, key);
    // A first report could reach 67 + 5 + 20 + 8 = 100 at the very best, hence the cap.
    return { key, score: Math.min(98, Math.round(form + habit + 8 * chance)) };
  });
  return { shot, marks };
}

export function judge(analysis: Analysis): void {
  const verdicts = shotsFound(analysis).map((shot) => verdictOn(shot, analysis));
  // A camera that covers several shots is well placed for none of them.
  analyses.update(analysis, { state: 'done', verdicts, cameraOk: verdicts.length === 1, analyzedAt: now() });
}

function finish(analysis: Analysis) {
  const { id, person, sport, shot } = analysis;
  // The analysis may have been deleted during the wait. Leaving before the `shift` keeps the
  // planned failure for the next one.
  if (!analyses.get(id)) return;
  // Uses up one planned failure; an empty list gives undefined, and the analysis is judged.
  const error = comingFailures.shift();
  if (error) analyses.update(analysis, { state: 'failed', error });
  else judge(analysis);
  const subject = `${person.name}的${sport.label}（${shotLabel(sport, shot)}）`;
  notifyMember(person.memberId, {
    title: error ? '动作分析未完成' : '动作分析已完成',
    content: error
      ? `${subject}：${error}`
      : `${subject}得了 ${overallOf(marksOf(analysis))} 分，去看看训练建议吧。`,
    link: `/motion/${id}`,
  });
}

/**
 * Clears an earlier error too, so a failed analysis can be queued again.
 */
export function queueAnalysis(analysis: Analysis): void {
  analyses.update(analysis, { state: 'pending', error: '' });
  at(now() + TAKES_MS, () => finish(analysis));
}

/**
 * Stores the row as pending but starts nothing: it stays that way until it goes through
 * `queueAnalysis` or `judge`.
 */
export const addAnalysis = (
  request: Pick<Analysis, 'person' | 'sport' | 'shot' | 'video' | 'clip'>,
  id = secretId(),
) =>
  analyses.add({
    ...request,
    id,
    state: 'pending',
    error: '',
    verdicts: [],
    cameraOk: true,
    feedback: '',
    createdAt: now(),
    analyzedAt: null,
  });
