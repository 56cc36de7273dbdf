/*
 * Serves the records of phone calls and analyses a recording on request. Each route first checks a
 * right and then limits the caller to calls within reach. What it answers goes through
 * `callToWire`, so a call looks the same in the list, alone and after analysis.
 */
import { refuse } from '../../core/refusal.ts';
import { listPage } from '../../http/paging.ts';
import { requireRight, type Acting } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { oversees } from '../leads/finding.ts';
import { analyse } from './analysis.ts';
import { callsAt, phoneCalls, type PhoneCall } from './records.ts';
import { callToWire, namesOn } from './wire.ts';

const requireListener = (call: Call) => requireRight(call, 'ccc_records.view', 'ccc:record:view');

/**
 * The store must be one of the caller's. Those who do not oversee others are further held to their
 * own calls.
 */
const reaches = (acting: Acting) => (record: PhoneCall) =>
  acting.storeIds.includes(record.storeId) && (oversees(acting) || record.staffId === acting.staff.id);

export const callRoutes: Routes = {
  'GET /api/ccc/records'(call) {
    const acting = requireListener(call);
    const direction = call.text('direction');
    const from = call.number('from');
    const to = call.number('to', Infinity);
    // Both ends of the time range are included. The id settles equal start times, so that pages
    // keep a fixed order.
    const found = acting.storeIds
      .flatMap((storeId) => callsAt(storeId))
      .filter(reaches(acting))
      .filter(
        (one) => (!direction || one.direction === direction) && from <= one.startedAt && one.startedAt <= to,
      )
      .sort((a, b) => b.startedAt - a.startedAt || b.id - a.id);
    const { list, total } = listPage(call, found, callToWire);
    return { items: list, total };
  },

  'GET /api/ccc/records/:id': (call) =>
    callToWire(phoneCalls.need(call.int('id'), reaches(requireListener(call)))),

  'POST /api/ccc/records/:id/transcribe'(call) {
    const acting = requireRight(call, 'ccc_records.ccc_record_edit', 'ccc:record:edit');
    const record = phoneCalls.need(call.int('id'), reaches(acting));
    if (!record.recording || record.endStatus !== 'ok') refuse('这通电话没有可以分析的录音');
    // A failed analysis is an analysis too, so it stays until `force` is given.
    if (!record.analysis || call.flag('force')) {
      phoneCalls.update(record, { analysis: analyse(record.recording.turns, namesOn(record)) });
    }
    return callToWire(record);
  },
};
