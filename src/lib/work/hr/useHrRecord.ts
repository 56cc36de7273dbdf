import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

import { hrApi } from './hrApi';
import { caseApi, hiringApi, hrAttachmentApi, stockApi } from './recordsApi';
import { mayHandle } from './rules';
import type { HrSection } from './sections';

const readWhen = (enabled: boolean, name: string) => ({
  enabled,
  cacheKey: `components/work/HrDetail:${name}`,
});

export type HrRecordReads = ReturnType<typeof useHrRecord>;

/** A record, and the lists that its section shows beside it. */
export function useHrRecord(section: HrSection, id: number) {
  const handlesHiring = useWorkStore((s) => section === 'hiring' && mayHandle(s.access, section));
  const detail = useWorkQuery(() => hrApi.detail(section, id), [section, id], readWhen(true, 'q'));
  const store = detail.data?.stadiumId ?? 0;
  return {
    detail,
    people: useWorkQuery(hrApi.people, [], readWhen(section !== 'hiring', 'people')),
    recruiters: useWorkQuery(
      () => hiringApi.recruiters(store),
      [store],
      readWhen(handlesHiring && store > 0, 'recruiters'),
    ),
    proofs: useWorkQuery(() => caseApi.evidence(id), [id], readWhen(section === 'cases', 'proofs')),
    files: useWorkQuery(
      () => hrAttachmentApi.list(section, id),
      [section, id],
      readWhen(section === 'candidates' || section === 'cases', 'files'),
    ),
    movements: useWorkQuery(() => stockApi.movements(id), [id], readWhen(section === 'items', 'movements')),
  };
}
