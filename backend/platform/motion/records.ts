import { randomInt } from 'node:crypto';

import { onAccountClosed } from '../../core/people.ts';
import { Table } from '../../core/table.ts';
import type { AspectKey } from './aspects.ts';
import type { Sport } from './sports.ts';

export const RELATIONS = new Map(
  Object.entries({ self: '我自己', child: '孩子', family: '家人', student: '学员', other: '其他' }),
);

/** Someone whose motions a member has analysed. */
export interface Person {
  id: number;
  memberId: number;
  name: string;
  relation: string;
  /** 0 when not given. */
  birthYear: number;
  hand: 'right' | 'left';
  note: string;
}

export interface Mark {
  key: AspectKey;
  score: number;
}

/** The marks of one shot that was found in a clip. All words of a report follow from them. */
export interface Verdict {
  shot: string;
  marks: Mark[];
}

export interface Analysis {
  id: number;
  person: Person;
  sport: Sport;
  shot: string;
  video: { url: string; cover: string; bytes: number };
  clip: { startMs: number; endMs: number };
  state: 'pending' | 'done' | 'failed';
  error: string;
  /** Empty until it is done. */
  verdicts: Verdict[];
  cameraOk: boolean;
  feedback: '' | 'useful' | 'useless';
  createdAt: number;
  analyzedAt: number | null;
}

/** The id is all that protects a shared report or person, so it must not be guessable. */
export const secretId = () => randomInt(1e14, 2 ** 48);

export const persons = new Table<Person>('档案不存在');
export const analyses = new Table<Analysis>('这份报告已被删除，或不属于你的账号');

/** The first is the member's default, which stays. */
export const personsOf = persons.index((person) => person.memberId);
export const isDefault = (person: Person) => personsOf(person.memberId)[0] === person;

export const addPerson = (fields: Omit<Person, 'id'>) => persons.add({ ...fields, id: secretId() });

/** The oldest first. */
export const analysesOf = analyses.index((analysis) => analysis.person.id);
export const reportsOf = (person: Person) => analysesOf(person.id).filter(({ state }) => state === 'done');

export function removePerson(person: Person): void {
  for (const { id } of analysesOf(person.id)) analyses.remove(id);
  persons.remove(person.id);
}

onAccountClosed((memberId) => personsOf(memberId).forEach(removePerson));

export const mean = (scores: number[]) =>
  Math.round(scores.reduce((sum, score) => sum + score, 0) / (scores.length || 1));

export const overallOf = (marks: Mark[]) => mean(marks.map(({ score }) => score));

/** Of the whole clip. */
export const marksOf = ({ verdicts }: Analysis): Mark[] =>
  (verdicts[0]?.marks ?? []).map(({ key }, n) => ({
    key,
    score: mean(verdicts.map(({ marks }) => marks[n]?.score ?? 0)),
  }));

export const weakestFirst = (marks: Mark[]) => marks.toSorted((a, b) => a.score - b.score);
