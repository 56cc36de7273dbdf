/*
 * Lists a record's events newest first, assessments before the general log, in one disclosure.
 */
import { blockStyles, HrDisclosure } from '@/components/work/kit';
import { assessmentLine, logEntry, type NameOf } from '@/lib/work/hr/texts';
import type { HrEvent } from '@/lib/work/hr/types';

import { TextLines } from './TextLines';

export function RecordLog({ events, nameOf }: { events: HrEvent[]; nameOf: NameOf }) {
  // Copied first because reverse works in place and would reorder the caller's array.
  const newestFirst = [...events].reverse();
  return (
    <HrDisclosure title="跟进与操作记录">
      <TextLines lines={newestFirst.map(assessmentLine)} style={blockStyles.body} />
      <TextLines lines={newestFirst.map((event) => logEntry(event, nameOf))} />
    </HrDisclosure>
  );
}
