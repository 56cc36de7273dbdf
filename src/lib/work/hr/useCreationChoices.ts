/*
 * Collects the queries behind the creation form's pickers into one object. All the hooks run on
 * every render, and the section, store and type only decide which are enabled, which keeps the
 * hook order fixed as React requires. The campus list is the one query that is on for every
 * section.
 */
import * as storeApi from '@/lib/work/facades/storeApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import type { CreationScope } from './creation';
import { hrApi } from './hrApi';
import { caseApi, hiringApi } from './recordsApi';
import type { HrSection } from './sections';

const readWhen = (enabled: boolean) => ({ enabled, cached: true });

export type CreationChoices = ReturnType<typeof useCreationChoices>;

/** The options of the creation form's pickers. Each list is read only where it is needed. */
export function useCreationChoices(section: HrSection, { stadiumId, role, type }: CreationScope) {
  const store = Number(stadiumId);
  // An empty stadiumId becomes 0 and an undefined one NaN. Neither is above 0, so approvers and
  // capacity stay off until a store is picked.
  const hiresFor = section === 'hiring' && store > 0;
  const isCandidate = section === 'candidates';
  const isCase = section === 'cases';
  return {
    campuses: useWorkQuery(storeApi.staffStadiumOptions, [], readWhen(true)),
    people: useWorkQuery(hrApi.people, [], readWhen(isCase)),
    approvers: useWorkQuery(hiringApi.approvers, [store], readWhen(hiresFor)),
    salary: useWorkQuery(caseApi.salaryTemplates, [type], readWhen(isCase && type === 'salary')),
    hiring: useWorkQuery(hiringApi.openRequests, [], readWhen(isCandidate)),
    capacity: useWorkQuery(hiringApi.capacity, [store, role], readWhen(hiresFor)),
    sources: useWorkQuery(hrApi.recruitSources, [], readWhen(isCandidate)),
  };
}
