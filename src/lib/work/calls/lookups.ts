// Hosts and extensions have no request of their own: each is picked out of its whole list.

import { sendOnce } from '@/lib/http/sendOnce';
import * as cccApi from '@/lib/work/facades/cccApi';

import type { ExtensionBody } from './forms';
import { extensionKey } from './rules';
import type { CallExtension } from './types';

function rowOf<Row extends { id: number }>(rows: Row[], id: number | null, missing: string): Row {
  const row = rows.find((candidate) => candidate.id === id);
  if (!row) throw new Error(missing);
  return row;
}

export const findCallNumber = async (id: number | null) =>
  rowOf(await cccApi.callNumbers(), id, '号码不存在');

export const findExtension = async (id: number | null, missing: string) =>
  rowOf(await cccApi.extensions(), id, missing);

// When a reply is lost, the list tells whether the change went through.

/** A host has each key once. */
export function addExtension(body: ExtensionBody) {
  const { ivrKey, ext }: { ivrKey?: number; ext?: string } = body;
  const isAdded = (row: CallExtension) =>
    row.numberId === body.numberId && extensionKey(row) === String(ivrKey ?? ext);
  return sendOnce(
    () => cccApi.createExtension(body),
    async () => (await cccApi.extensions()).find(isAdded),
  );
}

export const removeExtension = (id: number) =>
  sendOnce(
    () => cccApi.deleteExtension(id),
    async () => (await cccApi.extensions()).every((extension) => extension.id !== id),
  );
