// Which plays and enrollments a staff member reaches.

import { fileOf } from '../../core/memberFiles.ts';
import { members } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { storeIdsOf, type Workspace } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { hasRight, requireStaff, type Acting } from '../../http/rights.ts';
import { scopeOf } from '../../http/scope.ts';
import type { Call } from '../../http/subject.ts';
import { storePlays, type StorePlay } from '../../platform/groupplay/storePlays.ts';
import { dayOfSession, enrollments, enrollmentsOf, type Enrollment } from '../../platform/signup/records.ts';
import { profileOf } from '../members/records.ts';

export type PlayEnrollment = Enrollment<StorePlay>;

const PLANNING: Workspace[] = ['manager', 'academic', 'owner', 'operations'];

/** No screen shows one play alone, so the right to see records or waitlists includes the plays. */
export function requireViewer(call: Call): Acting {
  const acting = requireStaff(call);
  const keys = '/plays play_records.view play_waitlist.view';
  const sees = hasRight(acting, keys, 'play:play:view', 'play:record:view');
  return sees || mayPlan(acting, 'edit') ? acting : refuse('没有操作权限', 403);
}

type Planning = 'create' | 'edit' | 'delete';

const mayPlan = (acting: Acting, action: Planning) =>
  PLANNING.includes(acting.workspace) &&
  (acting.role === 'manager' || hasRight(acting, `plays.play_play_${action}`, `play:play:${action}`));

export function requirePlanner(call: Call, action: Planning): Acting {
  const acting = requireStaff(call);
  return mayPlan(acting, action) ? acting : refuse('没有操作权限', 403);
}

export const requirePlay = ({ staff }: Acting, id: number) =>
  storePlays.need(id, ({ storeId }) => storeIdsOf(staff).includes(storeId));

export const requireEnrollment = ({ staff }: Acting, id: number) =>
  enrollments.need(
    id,
    ({ session }) => session.kind === 'group_play' && storeIdsOf(staff).includes(session.storeId),
  ) as PlayEnrollment;

export const enrollmentsIn = (play: StorePlay) => enrollmentsOf(play) as PlayEnrollment[];

/** The plays of the call's stores and days, the earliest first. */
export function playsAskedFor(call: Call): StorePlay[] {
  const scope = scopeOf(call);
  // The screens choose among all of one's stores, also in the store portal, where no choice means them all.
  const acting = requireStaff(call);
  const storeIds = acting.store && !call.has('stadiumId') ? storeIdsOf(acting.staff) : scope.storeIds;
  const from = scope.from ?? '';
  const to = scope.to ?? '9999';
  const isInRange = (play: StorePlay) => from <= dayOfSession(play) && dayOfSession(play) <= to;
  return storeIds
    .flatMap((id) => (from === to ? storePlays.onDay(id, from) : storePlays.ofStore(id).filter(isInRange)))
    .sort((a, b) => a.startsAt - b.startsAt || a.id - b.id);
}

/** Staff know a member by their file. */
export function playerOf({ memberId, session }: Enrollment) {
  const file = fileOf(memberId, stores.need(session.storeId).businessId);
  const { nickname, phone } = members.need(memberId);
  return {
    memberId: file?.id ?? null,
    memberName: file ? profileOf(file).realName || file.name : '',
    memberNickname: nickname,
    memberPhone: phone,
  };
}
