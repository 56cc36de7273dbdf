/*
 * Fills the regular member's account with people and a history of analyses, so that lists, trends
 * and shared pages have something to show. Each session passes through addAnalysis like a real
 * submission, inside backdated so that it belongs to a past evening, and is then either judged at
 * once or marked as failed. People have to be added before their sessions, and the first one added
 * becomes the member's default.
 */
import { PEOPLE } from '../../core/cast.ts';
import { backdated, momentOf, today } from '../../core/clock.ts';
import { CLIP } from '../../core/pictures.ts';
import { ANALYSIS, MOTION_PERSON } from './cast.ts';
import { addAnalysis, judge } from './judging.ts';
import { analyses, persons, type Person } from './records.ts';
import { SPORTS } from './sports.ts';

/**
 * An id is given where something else has to refer to the analysis; a failure text makes the
 * session end as failed.
 */
type Session = [daysAgo: number, shot: string, clip: typeof CLIP.tennisNight, id?: number, failure?: string];

// Under another cover the clip is no longer known as one stroke, so several are found; its key frames still fit.
const MIXED_PRACTICE = { ...CLIP.tennisForehand, cover: CLIP.tennisForehand.stills[0] ?? '' };

function seedHistory(person: Person, sportKey: string, sessions: Session[]) {
  const sport = SPORTS.find(({ key }) => key === sportKey);
  if (!sport) throw new Error(`No sport ${sportKey}`);
  // Sessions are listed from the oldest to the latest, the order in which a person's history is
  // read.
  for (const [days, shot, { url, cover, seconds }, id, error] of sessions) {
    // Spreads the sessions over the evening from 19:00 to 21:29, the same way on every run: 68
    // days gives 2516 % 150 = 116 minutes, so 20:56.
    backdated(momentOf(today(-days), 19 * 60 + ((days * 37) % 150)), () => {
      // The day count serves as the size, so sessions that reuse a clip, such as the three
      // forehands, still differ.
      const video = { url, cover, bytes: days };
      const clip = { startMs: 0, endMs: seconds * 1000 };
      const analysis = addAnalysis({ person, sport, shot, video, clip }, id);
      if (error) analyses.update(analysis, { state: 'failed', error });
      else judge(analysis);
    });
  }
}

export function seedMotion(): void {
  const { id: memberId, name } = PEOPLE.regular;
  // Takes the id from the caller instead of drawing a secret one, so that the ids in MOTION_PERSON
  // lead to these people.
  const addPerson = (fields: Omit<Person, 'memberId'>) => persons.add({ memberId, ...fields });
  const { self, child, father } = MOTION_PERSON;

  seedHistory(
    addPerson({ id: self, name, relation: 'self', birthYear: 1994, hand: 'right', note: '' }),
    'tennis',
    [
      [68, 'forehand', CLIP.tennisForehand],
      [54, 'serve', CLIP.tennisServe],
      [41, 'forehand', CLIP.tennisForehand],
      [30, 'all', MIXED_PRACTICE, ANALYSIS.twoShots],
      [19, 'serve', CLIP.tennisServe],
      [9, 'serve', CLIP.tennisServe],
      [5, 'backhand', CLIP.tennisRally, ANALYSIS.failed, '画面里的人太小，没能识别出完整的动作。'],
      [2, 'forehand', CLIP.tennisForehand, ANALYSIS.latest],
    ],
  );
  seedHistory(
    addPerson({
      id: child,
      name: '乐乐',
      relation: 'child',
      birthYear: 2018,
      hand: 'left',
      note: '每周三上课',
    }),
    'badminton',
    [24, 13, 3].map((days) => [days, 'smash', CLIP.badmintonSmash]),
  );
  // Has no sessions, which shows what a person without reports looks like.
  addPerson({ id: father, name: '老林', relation: 'family', birthYear: 1966, hand: 'right', note: '' });
}
