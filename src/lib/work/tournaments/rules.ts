/*
 * Decides what a member of staff may do with a tournament and its entries, and which tournaments a
 * list shows. Rights come from the access object: a store where the user may publish grants
 * management of its tournaments, and otherwise both the store scope and the cancel permission are
 * needed. The tournament's status then narrows what is offered. These functions only compute
 * answers from their arguments, so they can be called again whenever the data changes.
 */
import { canWorkAction, type MaybeAccess } from '@/lib/work/core/permissions';
import type { Portal } from '@/lib/workSession/workspaces';

import { ENTRY, STATUS, type WorkTournament, type WorkTournamentEntry } from './types';

/**
 * Grouping ends editing even while the status is still open. notEditableText explains these
 * conditions in the same order, so change the two together.
 */
export const tournamentEditable = ({ status, groupedAt, matchDate, startTime }: WorkTournament) =>
  status === STATUS.open && !groupedAt && !!matchDate && !!startTime;

export const isCancelled = ({ status }: WorkTournament) => status === STATUS.cancelled;

/**
 * The id arrives as text, hence the conversion. Undefined can mean either no match or a list that
 * is not there yet.
 */
export const findTournament = (all: readonly WorkTournament[] | null | undefined, id: string) =>
  all?.find((each) => String(each.id) === id);

const publishesAt = (access: MaybeAccess, stadiumId: number | null) =>
  stadiumId !== null && !!access?.tournamentPublishStadiumIds.includes(stadiumId);

export const mayPublish = (access: MaybeAccess, stadiumId: number | null) =>
  publishesAt(access, stadiumId) ||
  !!access?.isManager ||
  canWorkAction(access, 'tournaments.create', ['tournament:tournament:create']);

/** Staff who may publish in no store are refused by the backend. */
export const mustSwitchStore = (access: MaybeAccess, stadiumId: number | null) =>
  !mayPublish(access, stadiumId) && !!access?.tournamentPublishStadiumIds.length;

/**
 * A cancelled entry does not count as paid, even if its payment status still says so.
 */
export const isPaidEntry = ({ status, paymentStatus }: WorkTournamentEntry) =>
  status !== ENTRY.cancelled && paymentStatus === '已支付';

const CANCELLABLE: number[] = [STATUS.draft, STATUS.open, STATUS.running];
/**
 * Typed as plain numbers so that includes accepts any status code.
 */
const CANCELLABLE_ENTRIES: number[] = [ENTRY.unpaid, ENTRY.entered, ENTRY.signedIn, ENTRY.reserve];

export function tournamentActions(tournament: WorkTournament, access: MaybeAccess, portal: Portal | null) {
  const { status, stadiumId } = tournament;
  // Access without a store list is not limited to stores. With a list, a tournament that has no
  // store is out of scope.
  const inScope =
    !!access && (!access.stadiumIds || (stadiumId !== null && access.stadiumIds.includes(stadiumId)));
  // The brackets matter: a publishing store replaces both the scope and the permission. With store
  // 3 in the publishing list, its tournaments can be managed even if stadiumIds is [9].
  const manage = (inScope && canWorkAction(access, 'tournaments.cancel')) || publishesAt(access, stadiumId);
  return {
    cancel: manage && CANCELLABLE.includes(status),
    edit: manage && tournamentEditable(tournament),
    // After a tournament was cancelled, the fee of a paid entry is refunded by cancelling the entry.
    cancelEntry: (entry: WorkTournamentEntry) =>
      manage &&
      CANCELLABLE_ENTRIES.includes(entry.status) &&
      (status === STATUS.open || (isCancelled(tournament) && isPaidEntry(entry))),
    openMember: portal !== 'coach' && canWorkAction(access, 'members.view', ['member:profile:view']),
  };
}

export type EntryCounts = ReturnType<typeof countEntries>;

/**
 * The counts overlap: one entry can be live, valid and paid at once. Unpaid and reserve entries
 * are live but not valid.
 */
export function countEntries(entries: readonly WorkTournamentEntry[]) {
  const live = entries.filter(({ status }) => status !== ENTRY.cancelled);
  return {
    all: entries.length,
    live: live.length,
    valid: live.filter(({ status }) => status === ENTRY.entered || status === ENTRY.signedIn).length,
    paid: live.filter(isPaidEntry).length,
    unpaid: live.filter(({ paymentStatus }) => ['到店待付款', '在线待支付'].includes(paymentStatus)).length,
  };
}

/**
 * A masked entry without a number does not count, since nothing is hidden there.
 */
export const hidesPhones = (entries: readonly WorkTournamentEntry[]) =>
  entries.some((entry) => entry.phoneMasked && (entry.contactPhone || entry.partnerPhone));

/**
 * A partner with the same number is blanked and then filtered out, so one number is offered once.
 * Masked numbers cannot be dialled and give an empty list.
 */
export function entryDialable(entry: WorkTournamentEntry): { name: string; phone: string }[] {
  const { phoneMasked, memberName, contactPhone, partnerName, partnerPhone } = entry;
  if (phoneMasked) return [];
  return [
    { name: memberName || '选手', phone: contactPhone },
    { name: partnerName || '搭档', phone: partnerPhone === contactPhone ? '' : partnerPhone },
  ].filter(({ phone }) => phone);
}

export const TOURNAMENT_TAB_OPTIONS = [
  { key: 'active', label: '有效', shows: (status: number) => status !== STATUS.cancelled },
  {
    key: 'open',
    label: '报名中 / 进行中',
    shows: (status: number) => status === STATUS.open || status === STATUS.running,
  },
  { key: 'settled', label: '已结算', shows: (status: number) => status === STATUS.settled },
  { key: 'canceled', label: '已取消', shows: (status: number) => status === STATUS.cancelled },
  { key: 'all', label: '全部', shows: (_status: number) => true },
] as const;

export type TournamentTab = (typeof TOURNAMENT_TAB_OPTIONS)[number];

type Days = { start: string; end: string } | null;

/**
 * True when the tournament overlaps the range, both ends included. One that runs from 2025-01-07
 * to 2025-01-08 is within a range of just the 8th. Without a match date the configured dates
 * count, and a missing end means a single day. A tournament without a first date is hidden as soon
 * as a range is set.
 */
function isWithin({ matchDate, config }: WorkTournament, days: Days): boolean {
  if (!days) return true;
  const first = matchDate || config.startDate;
  const last = matchDate || config.endDate || first;
  return !!first && first.slice(0, 10) <= days.end && last.slice(0, 10) >= days.start;
}

export const shownTournaments = (all: readonly WorkTournament[], tab: TournamentTab, days: Days) =>
  all.filter((tournament) => tab.shows(tournament.status) && isWithin(tournament, days));
