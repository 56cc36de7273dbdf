/*
 * Sends the requests for call numbers, extensions and call records through the shared work client.
 * Lists, single records, new extensions and transcriptions pass through the parsers of './types',
 * while updates and deletions return what the client gives. The bodies come from './forms' and the
 * record query from './records', so a change of fields belongs there.
 */
import { LONG_WAIT } from '@/lib/http/timeLimit';
import { workHttp, workQs } from '@/lib/http/workClient';
import { numberOrNull, record, records } from '@/lib/read/fields';
import { seenOn } from '@/lib/work/core/seenOn';

import type { ExtensionBody, NumberBody } from './forms';
import type { CallRecordQuery } from './records';
import { parseCallExtension, parseCallNumber, parseCallRecord } from './types';

const NUMBERS = '/api/ccc/numbers';
const EXTENSIONS = '/api/ccc/extensions';
const RECORDS = '/api/ccc/records';

export const callNumbers = () => workHttp.getAll(NUMBERS, parseCallNumber);

export const updateCallNumber = (id: number, body: NumberBody) => workHttp.patch(`${NUMBERS}/${id}`, body);

export const extensions = (query?: { keyword?: string; stadiumId?: string }) =>
  workHttp.getAll(EXTENSIONS, parseCallExtension, query);

/**
 * The new extension is parsed by the same function as the listed ones, so both have one shape.
 */
export const createExtension = async (body: ExtensionBody) =>
  parseCallExtension(record(await workHttp.post(EXTENSIONS, body, seenOn('call-extensions'))));

export const updateExtension = (id: number, body: ExtensionBody) =>
  workHttp.patch(`${EXTENSIONS}/${id}`, body);

export const deleteExtension = (id: number) => workHttp.del(`${EXTENSIONS}/${id}`);

/**
 * A total that cannot be read becomes undefined and not 0, so an unknown count is not taken for an
 * empty list.
 */
export async function callRecords(query?: CallRecordQuery) {
  const { items, total } = record(await workHttp.get(RECORDS + workQs(query ?? {})));
  return { items: records(items).map(parseCallRecord), total: numberOrNull(total) ?? undefined };
}

export const callRecord = (id: number) => workHttp.getOne(`${RECORDS}/${id}`, parseCallRecord);

/** `force` replaces an analysis that the call already has. */
export const transcribeCall = async (id: number, force: boolean) =>
  parseCallRecord(
    record(await workHttp.post(`${RECORDS}/${id}/transcribe`, { force }, { repeatable: true, ...LONG_WAIT })),
  );
