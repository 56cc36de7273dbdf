/*
 * Reads one HR record together with the lists its section needs. The detail query always runs, and
 * its stadiumId feeds the recruiters query, so that one can only start after the detail has
 * arrived. The other lists depend on the section alone and can load beside the detail.
 */
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

import { hrApi } from './hrApi';
import { caseApi, hiringApi, hrAttachmentApi, stockApi } from './recordsApi';
import { mayHandle } from './rules';
import type { HrSection } from './sections';

const readWhen = (enabled: boolean) => ({ enabled, cached: true });

export type HrRecordReads = ReturnType<typeof useHrRecord>;

/** A record, and the lists that its section shows beside it. */
export function useHrRecord(section: HrSection, id: number) {
  const handlesHiring = useWorkStore((s) => section === 'hiring' && mayHandle(s.access, section));
  const detail = useWorkQuery(hrApi.detail, [section, id], readWhen(true));
  // Stays 0 while the detail is loading or has no store, which keeps recruiters disabled.
  const store = detail.data?.stadiumId ?? 0;
  return {
    detail,
    people: useWorkQuery(hrApi.people, [], readWhen(section !== 'hiring')),
    recruiters: useWorkQuery(hiringApi.recruiters, [store], readWhen(handlesHiring && store > 0)),
    proofs: useWorkQuery(caseApi.evidence, [id], readWhen(section === 'cases')),
    files: useWorkQuery(
      hrAttachmentApi.list,
      [section, id],
      readWhen(section === 'candidates' || section === 'cases'),
    ),
    movements: useWorkQuery(stockApi.movements, [id], readWhen(section === 'items')),
  };
}
