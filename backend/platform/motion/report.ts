// Puts marks into words.

import { ASPECTS } from './aspects.ts';
import { marksOf, overallOf, weakestFirst, type Analysis, type Mark } from './records.ts';
import { cameraFor, shotLabel, STROKES } from './sports.ts';

/**
 * From this score up a mark earns praise, and it counts as a fault only if it is the weakest of
 * all.
 */
const GOOD = 80;
const STRAINING = 58;

// prettier-ignore
const BANDS = [
  { from: 85, title: '行云流水', level: '高手', ntrp: '4.0–4.5', stage: '动作已经定型，接下来练的是在压力下保持质量。' },
  { from: 75, title: '稳扎稳打', level: '进阶', ntrp: '3.0–3.5', stage: '动作框架成形，补上最弱的一两项就能再上一个台阶。' },
  { from: 65, title: '渐入佳境', level: '基础', ntrp: '2.5–3.0', stage: '正在建立动作习惯，先求每一次都一样，再求速度。' },
  { from: 0, title: '潜力新星', level: '入门', ntrp: '1.5–2.0', stage: '刚起步，放慢速度把分解动作做对最重要。' },
] as const;

/** Stills of the stroke in the clip, or else of the one that is most like it. */
export function framesOf({ sport, video, verdicts }: Analysis): string[] {
  // Without verdicts there is nothing to illustrate, so the list stays empty and even a matching
  // cover brings no stills.
  const strokes = verdicts.length > 0 ? STROKES.filter((stroke) => stroke.sport === sport.key) : [];
  const stroke =
    strokes.find(({ clip }) => clip.cover === video.cover) ??
    strokes.find(({ shot }) => shot === verdicts[0]?.shot) ??
    strokes[0];
  // Empty as well for a sport that has no entry in STROKES, so callers have to cope with no
  // frames.
  return stroke?.clip.stills ?? [];
}

// prettier-ignore
const FRAME_OF: Partial<Record<Mark['key'], number>> = {
  ready: 1, load: 1, footwork: 2, backswing: 2, contact: 3, chain: 3, release: 3, follow: 4, wrist: 4, balance: 5,
};

/** At most three, and always one: there is something to work on for everybody. */
export const faultsOf = (marks: Mark[]) =>
  weakestFirst(marks)
    .slice(0, 3)
    .filter(({ score }, n) => n === 0 || score < GOOD);

/**
 * The two highest marks, best first. The sort is ascending, so they are taken from the end and
 * turned round: 62, 70, 81, 88 gives the praise for 88, then for 81.
 */
export const strengthsOf = (marks: Mark[]) =>
  weakestFirst(marks)
    .slice(-2)
    .toReversed()
    .map(({ key }) => ASPECTS[key].praise);

/**
 * Needs at least one mark; without any, as before an analysis is done, the text is empty. A single
 * mark would be both best and worst.
 */
export function summaryOf(marks: Mark[]): string {
  const ranked = weakestFirst(marks).map(({ key }) => ASPECTS[key]);
  const worst = ranked[0];
  const best = ranked.at(-1);
  if (!worst || !best) return '';
  return `${best.label}是最好的一项，${best.praise}。眼下最值得改的是${worst.label}：${worst.issue.title}。${worst.issue.tip}`;
}

export function cameraAdvice({ sport, verdicts }: Analysis): string {
  const { position, distance, orientation } = cameraFor(sport, verdicts[0]?.shot ?? 'all');
  return `一次只拍一种动作，手机${orientation}放在${position}，离人 ${distance}。`;
}

/**
 * Call it only with marks, as segmentOf does: an overall of 0 would otherwise read as a beginner's
 * result.
 */
function insightOf({ sport, cameraOk, clip }: Analysis, marks: Mark[]) {
  // BANDS runs from high to low, so the first match is the highest band reached: 78 misses 85 and
  // takes the one from 75.
  const band = BANDS.find(({ from }) => overallOf(marks) >= from) ?? BANDS[3];
  const risks = weakestFirst(marks)
    .slice(0, 1)
    .filter(({ score }) => score < STRAINING)
    .map(({ key }) => ({
      title: `${sport.strained}负荷偏高`,
      detail: `${ASPECTS[key].issue.title}，反复这样做会让${sport.strained}代偿。`,
      advice: '练前充分热身，改好之前别加量。',
    }));
  // Confidence grows by one per second of clip up to 92, and a poor camera angle costs 15 after
  // the cap. Ten seconds give 86, or 71 with a poor angle.
  return {
    title: band.title,
    level: { label: band.level, range: sport.key === 'tennis' ? `NTRP ${band.ntrp}` : '' },
    confidence: Math.min(92, 76 + Math.round((clip.endMs - clip.startMs) / 1000)) - (cameraOk ? 0 : 15),
    stage: band.stage,
    risks,
  };
}

/**
 * Being a fault outranks the score: if the weakest mark is 90, it still gets its issue title. A
 * mark below GOOD that is not among the faults gets no note.
 */
function noteOn({ key, score }: Mark, faults: Mark[]): string {
  if (faults.some((fault) => fault.key === key)) return ASPECTS[key].issue.title;
  return score >= GOOD ? ASPECTS[key].praise : '';
}

/**
 * With the defaults this describes the whole clip by its averaged marks; analysisToWire also
 * passes the shot and marks of a single verdict. Frames come from the analysis either way.
 */
export function segmentOf(analysis: Analysis, shot = analysis.shot, marks = marksOf(analysis)) {
  const faults = faultsOf(marks);
  const hasFrames = framesOf(analysis).length > 0;
  return {
    shot_label: shotLabel(analysis.sport, shot),
    overall: overallOf(marks),
    summary: summaryOf(marks),
    dimensions: marks.map((mark) => ({
      ...mark,
      label: ASPECTS[mark.key].label,
      note: noteOn(mark, faults),
    })),
    issues: faults.map(({ key }) => {
      const { issue } = ASPECTS[key];
      // Falsy when there are no stills or the aspect belongs to no particular frame, and then the
      // detail names none. Frames count from 1.
      const frame = hasFrames && FRAME_OF[key];
      return { ...issue, detail: frame ? `第 ${frame} 帧：${issue.detail}` : issue.detail };
    }),
    drills: faults.map(({ key }) => ASPECTS[key].drill),
    insight: marks.length > 0 ? insightOf(analysis, marks) : null,
  };
}
