/*
 * Lists, fetches and signs the user's own contracts. Signing answers a partial record, meant to be
 * merged into the contract at hand, while the other two calls give parsed contracts.
 */
import { workHttp } from '@/lib/http/workClient';
import { createSignal } from '@/lib/load/signal';
import { record } from '@/lib/read/fields';

import { parseMyContract } from './myContracts';

/**
 * Shared by the whole app; the calls below do not fire it themselves.
 */
export const myContractsChanged = createSignal();

const SEEN = { repeatable: true, seenIn: '我的合同', seenAt: '/work/my-contracts' } as const;

export const myContractsApi = {
  list: () => workHttp.getAll('/api/esign/mine', parseMyContract),
  get: (id: number) => workHttp.getOne(`/api/esign/mine/${id}`, parseMyContract),
  /** Answers the fields that changed. */
  sign: async (id: number, signImage: string | undefined, device: string) =>
    record(await workHttp.post(`/api/esign/mine/${id}/sign`, { signImage, device }, SEEN)),
};
