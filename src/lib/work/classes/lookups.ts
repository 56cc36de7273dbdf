import { useState } from 'react';

import { useLastAnswer } from '@/lib/load/useLastAnswer';
import * as classesApi from '@/lib/work/facades/classesApi';
import * as coursesApi from '@/lib/work/facades/coursesApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

import type { ConflictQuery } from './classForm';
import { courseWritable } from './rules';
import { idArray } from './types';

/** What the list and the detail share. Both can do without the names of courses and coaches. */
export function useClasses() {
  const classes = useWorkQuery(classesApi.classes, [], { cached: true });
  const courses = useWorkQuery(coursesApi.courses, [], { cached: true });
  const coaches = useWorkQuery(classesApi.coaches, [], { cached: true });
  return { classes, courses: courses.data ?? [], coaches: coaches.data ?? [] };
}

export const useInStorePortal = () => useWorkStore((s) => s.portal === 'store');

/** The store that a list is narrowed to. The store portal has no such filter. */
export function useStoreFilter() {
  const first = useWorkStore((s) => (s.portal === 'store' ? null : s.hqStadiumId));
  return useState(first);
}

/** Whether the course lies within the stores that the user works for; in the store portal, the one in use. */
export const useCourseWritable = (stadiumIds: readonly number[]) =>
  useWorkStore(({ portal, stadiumId, access }) =>
    courseWritable(stadiumIds, portal === 'store' ? idArray([stadiumId]) : access?.stadiumIds),
  );

/** The record as it first arrived, so that later loads do not reset a form that is built on it. */
export function useFirstLoaded<T>(record: T | null | undefined): T | null {
  const [first, setFirst] = useState<T | null>(null);
  if (first === null && record != null) setFirst(record);
  return first;
}

/** The coaches who are busy at the class's time. Without a query, the last answer stands. */
export const useCoachConflicts = (query: ConflictQuery | null): number[] =>
  useLastAnswer(query, classesApi.coachConflicts) ?? [];
