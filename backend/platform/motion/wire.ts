/*
 * Turns persons, analyses and statistics into the replies that clients read. Ids of persons become
 * strings, missing times become empty text, and words and frames are taken from the report
 * functions. Statistics start from a person's finished reports, oldest first, reduce each to a
 * point of date and overall score, and summarise such points for the person as a whole and for
 * each shot. Nothing here changes a record.
 */
import { dayOf, isoText, thisMonth } from '../../core/clock.ts';
import { ASPECTS } from './aspects.ts';
import {
  isDefault,
  marksOf,
  mean,
  overallOf,
  personsOf,
  RELATIONS,
  reportsOf,
  weakestFirst,
  type Analysis,
  type Mark,
  type Person,
} from './records.ts';
import { cameraAdvice, framesOf, segmentOf, strengthsOf } from './report.ts';
import { cameraFor, filmingTips, MAX_SOURCE_SEC, shotLabel, shotsOf, SPORTS, type Sport } from './sports.ts';

const STATUS = { pending: 1, done: 2, failed: 3 };

/**
 * The default flag is worked out from the person's place among the member's people and is not
 * stored.
 */
export const personToWire = (person: Person) => ({
  id: String(person.id),
  name: person.name,
  relation: person.relation,
  relation_label: RELATIONS.get(person.relation),
  birth_year: person.birthYear,
  dominant_hand: person.hand,
  note: person.note,
  is_default: isDefault(person),
});

export const optionsToWire = (sport: Sport, memberId: number) => ({
  sport_label: sport.label,
  sport_groups: [...Map.groupBy(SPORTS, ({ group }) => group)].map(([group, sports]) => ({
    group,
    sports: sports.map(({ key, label }) => ({ key, label })),
  })),
  shot_types: [...shotsOf(sport)].map(([key, label]) => ({ key, label, camera: cameraFor(sport, key) })),
  max_clip_sec: sport.maxClipSec,
  max_source_sec: MAX_SOURCE_SEC,
  tips: filmingTips(sport),
  profiles: personsOf(memberId).map(personToWire),
  relations: [...RELATIONS].map(([key, label]) => ({ key, label })),
});

/**
 * Works in any state. Before there are verdicts the overall is 0, the lists of marks, issues and
 * frames are empty and the insight is null, so clients should go by the status.
 */
export function analysisToWire(analysis: Analysis) {
  const { person, sport, verdicts, cameraOk, analyzedAt } = analysis;
  const frames = framesOf(analysis);
  return {
    ...segmentOf(analysis),
    id: analysis.id,
    status: STATUS[analysis.state],
    error_message: analysis.error,
    profile_id: String(person.id),
    profile_name: person.name,
    sport_label: sport.label,
    strengths: strengthsOf(marksOf(analysis)),
    segments:
      analysis.shot === 'all' ? verdicts.map(({ shot, marks }) => segmentOf(analysis, shot, marks)) : [],
    camera_ok: cameraOk,
    camera_note: cameraOk ? '' : '这段里有好几种动作，一个机位照顾不到全部，部分细节被身体挡住了。',
    camera_tip: cameraOk ? '' : cameraAdvice(analysis),
    frames,
    frame_phases: sport.phases?.slice(0, frames.length) ?? [],
    video_url: analysis.video.url,
    cover_url: analysis.video.cover,
    clip_start_ms: analysis.clip.startMs,
    clip_end_ms: analysis.clip.endMs,
    feedback: analysis.feedback,
    created_at: isoText(analysis.createdAt),
    analyzed_at: analyzedAt === null ? '' : isoText(analyzedAt),
  };
}

const pointOf = (report: Analysis, marks: Mark[]) => ({
  date: dayOf(report.createdAt),
  overall: overallOf(marks),
});

/**
 * Expects the oldest point first. Scores of 61, 70 and 78 give first 61, best 78, average 70, last
 * 78 and a delta of 8, which is against the point just before, not the first. One point has delta
 * 0, and none gives zeros throughout.
 */
function progressOf(trend: ReturnType<typeof pointOf>[]) {
  const scores = trend.map(({ overall }) => overall);
  const last = scores.at(-1) ?? 0;
  return {
    count: trend.length,
    first: scores[0] ?? 0,
    best: Math.max(0, ...scores),
    average: mean(scores),
    last,
    delta: last - (scores.at(-2) ?? last),
    trend,
  };
}

function shotsToWire(reports: Analysis[]) {
  // The sport's name is put before the shot only when it is needed to tell them apart.
  const ofSeveralSports = new Set(reports.map(({ sport }) => sport)).size > 1;
  // One try per verdict, so a clip with several shots counts towards each of them. The type
  // includes the sport because keys such as serve occur in more than one.
  const tries = reports.flatMap((report) =>
    report.verdicts.map(({ shot, marks }) => ({
      type: `${report.sport.key}:${shot}`,
      label: (ofSeveralSports ? report.sport.label : '') + shotLabel(report.sport, shot),
      point: pointOf(report, marks),
    })),
  );
  return [...Map.groupBy(tries, ({ type }) => type)].map(([type, ofShot]) => ({
    shot_type: type,
    shot_label: ofShot[0]?.label,
    ...progressOf(ofShot.map(({ point }) => point)),
  }));
}

/** The latest marks, each against the first of the `earlier` reports that has it too. */
export const changesOf = (latest: Analysis, earlier: Analysis[]) =>
  marksOf(latest).map(({ key, score }) => {
    // The order of `earlier` decides the comparison: statsToWire passes the newest first and gets
    // the change since the previous report, progressStory the oldest first and gets the change
    // since the start. A mark without a predecessor has delta 0.
    const before = earlier.flatMap(marksOf).find((mark) => mark.key === key);
    return { key, label: ASPECTS[key].label, score, delta: score - (before?.score ?? score) };
  });

export function statsToWire(memberId: number, person: Person | undefined) {
  const reports = person ? reportsOf(person) : [];
  // Reversed, so that the latest comes off the front and the rest stay newest first for changesOf.
  const [latest, ...earlier] = reports.toReversed();
  const [weakest] = latest ? weakestFirst(marksOf(latest)) : [];
  const progress = progressOf(reports.map((report) => pointOf(report, marksOf(report))));
  return {
    ...progress,
    profile: person ? { id: String(person.id), name: person.name } : null,
    profiles: personsOf(memberId).map(personToWire),
    month_count: progress.trend.filter(({ date }) => date.startsWith(thisMonth())).length,
    weakest: weakest ? { label: ASPECTS[weakest.key].label, score: weakest.score } : null,
    dimensions: latest ? changesOf(latest, earlier) : [],
    shots: shotsToWire(reports),
  };
}
