import * as storeApi from '@/lib/work/facades/storeApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import type { CreationScope } from './creation';
import { hrApi } from './hrApi';
import { caseApi, hiringApi } from './recordsApi';
import type { HrSection } from './sections';

const readWhen = (enabled: boolean, name: string) => ({
  enabled,
  cacheKey: `components/work/HrCreate:${name}`,
});

export type CreationChoices = ReturnType<typeof useCreationChoices>;

/** What the picks of the creation form offer. Each list is read only where it is needed. */
export function useCreationChoices(section: HrSection, { stadiumId, role, type }: CreationScope) {
  const store = Number(stadiumId);
  const hiresFor = section === 'hiring' && store > 0;
  const isCandidate = section === 'candidates';
  const isCase = section === 'cases';
  return {
    campuses: useWorkQuery(storeApi.staffStadiumOptions, [], readWhen(true, 'campuses')),
    people: useWorkQuery(hrApi.people, [], readWhen(isCase, 'people')),
    approvers: useWorkQuery(() => hiringApi.approvers(store), [store], readWhen(hiresFor, 'approvers')),
    salary: useWorkQuery(caseApi.salaryTemplates, [type], readWhen(isCase && type === 'salary', 'salary')),
    hiring: useWorkQuery(hiringApi.openRequests, [], readWhen(isCandidate, 'hiring')),
    capacity: useWorkQuery(
      () => hiringApi.capacity(store, role),
      [store, role],
      readWhen(hiresFor, 'capacity'),
    ),
    sources: useWorkQuery(hrApi.recruitSources, [], readWhen(isCandidate, 'sources')),
  };
}
