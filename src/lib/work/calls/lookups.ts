// Hosts and extensions have no request of their own: each is picked out of its whole list.

import * as cccApi from '@/lib/work/facades/cccApi';

function rowOf<Row extends { id: number }>(rows: Row[], id: number | null, missing: string): Row {
  const row = rows.find((candidate) => candidate.id === id);
  if (!row) throw new Error(missing);
  return row;
}

export const findCallNumber = async (id: number | null) =>
  rowOf(await cccApi.callNumbers(), id, '号码不存在');

export const findExtension = async (id: number | null, missing: string) =>
  rowOf(await cccApi.extensions(), id, missing);
