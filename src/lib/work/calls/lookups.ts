// Hosts and extensions have no request of their own: each is picked out of its whole list.

import { isRefusal } from '@/lib/http/refusal';

import { deleteExtension, getCallNumbers, getExtensions } from './api';

function rowOf<Row extends { id: number }>(rows: Row[], id: number | null, missing: string): Row {
  const row = rows.find((candidate) => candidate.id === id);
  if (!row) throw new Error(missing);
  return row;
}

export const findCallNumber = async (id: number | null) => rowOf(await getCallNumbers(), id, '号码不存在');

export const findExtension = async (id: number | null, missing: string) =>
  rowOf(await getExtensions(), id, missing);

/** When the reply is lost, the list tells whether it went through. */
export async function removeExtension(id: number): Promise<void> {
  try {
    await deleteExtension(id);
  } catch (failure) {
    const left = isRefusal(failure) ? null : await getExtensions().catch(() => null);
    if (!left || left.some((extension) => extension.id === id)) throw failure;
  }
}
