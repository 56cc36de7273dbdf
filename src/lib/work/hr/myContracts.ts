import { num, records, text } from '@/lib/read/fields';

/** A contract that the company sent the staff member to sign. */
export interface MyContract {
  id: number;
  title: string;
  status: number;
}

const UNSIGNED = 1;

export const parseMyContracts = (reply: unknown): MyContract[] =>
  records(reply).map((raw) => ({ id: num(raw.id), title: text(raw.title), status: num(raw.status) }));

export const pendingContractCount = (contracts: readonly MyContract[] | null) =>
  contracts?.filter(({ status }) => status === UNSIGNED).length ?? 0;
