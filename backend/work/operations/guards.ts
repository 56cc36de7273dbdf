/*
 * Pairs a sample body for three POST routes, those that save reports and targets, with the
 * operations person as `by` and the manager as `notBy`.
 */
import { CHANNEL, PEOPLE, STORE } from '../../core/cast.ts';
import { thisMonth } from '../../core/clock.ts';
import type { Guards } from '../../testing/guards.ts';

const { operations, manager } = PEOPLE;

const account = { channelId: CHANNEL.shortVideo, account: '晨光体育官方号' };
/**
 * Spreading `account` gives the target the same channel and account as the report's block.
 */
const target = { kind: 'target', date: `${thisMonth()}-01`, stadiumId: STORE.chaoyang, ...account };

const sending = (values: Record<string, unknown>) => ({ by: operations, notBy: manager, values });

export const GUARDS: Guards = {
  'POST /api/operations/reports': sending({ report: { platforms: [account] } }),
  'POST /api/operations/records': sending({ record: target }),
  'POST /api/operations/records/batch': sending({ rows: [target] }),
};
