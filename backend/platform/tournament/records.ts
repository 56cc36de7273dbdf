import { DAY, momentOf, now } from '../../core/clock.ts';
import { isLive, type MemberOrder } from '../../core/ledger.ts';
import { Table } from '../../core/table.ts';
import type { Position } from '../../http/distance.ts';

export const TOURNAMENT_STATUS = {
  signup: 2,
  signupEnd: 3,
  drawing: 4,
  ongoing: 5,
  finished: 6,
  cancelled: 7,
} as const;
export const ENTRY_STATUS = {
  pendingPay: 1,
  pendingReview: 2,
  approved: 3,
  rejected: 4,
  cancelled: 5,
} as const;
export const SIGNUP_MODE = { inApp: 1, external: 2, offline: 3 } as const;
export const AUDIENCE = { all: 0, youth: 1, adult: 2 } as const;
export const CATEGORY = { single: 1, double: 2, team: 3 } as const;
export const GENDER_LIMIT = { any: 0, male: 1, female: 2, mixed: 3 } as const;
export const FEE_MODE = { online: 1, offline: 2, onlineOrArrival: 3 } as const;

export interface Tournament {
  id: number;
  title: string;
  subtitle: string;
  cover: string;
  banners: string[];
  seriesCode: string;
  seriesName: string;
  sportId: number;
  audience: number;
  isBrand: boolean;
  /** The store that runs it, or the member who does: always exactly one of the two. */
  storeId: number | null;
  organizerId: number | null;
  /** The position is 0, 0 where it is not known. */
  place: Position & { cityCode: string; cityName: string; areaName: string; address: string };
  subVenues: (Position & { name: string; address: string })[];
  /** In order; not always one after the other. */
  days: [string, ...string[]];
  /** Of a one-day tournament that staff have published; its times are "HH:MM", and the end may be empty. */
  sitting: { startTime: string; endTime: string; courtNo: string; groupedAt: number | null } | null;
  signupMode: number;
  externalSignupUrl: string;
  signupFrom: number | null;
  signupTo: number | null;
  organizerName: string;
  coOrganizerName: string;
  contactName: string;
  contactPhone: string;
  rulesText: string;
  registrationNote: string;
  refundNote: string;
  /** Guests' views are counted; each member counts once. */
  views: number;
  viewerIds: Set<number>;
  cancelled: boolean;
}

/** One competition of a tournament. A limit of 0, or an empty one, is none. */
export interface TournamentEvent {
  id: number;
  tournament: Tournament;
  name: string;
  category: number;
  genderLimit: number;
  pairSignup: boolean;
  birthFrom: string;
  birthTo: string;
  /** In tenths, as members' levels are. */
  levels: [min: number, max: number];
  drawSize: number;
  signupLimit: number;
  paidLimit: number;
  /** Its own window, inside the tournament's. */
  signupFrom: number | null;
  signupTo: number | null;
  fee: number;
  feeMode: number;
  formatDesc: string;
}

export interface Entrant {
  name: string;
  phone: string;
  idCardNo: string;
  birthDate: string;
  gender: number;
  school: string;
}

export interface Term {
  key: string;
  label: string;
  value: string;
}

export interface Entry {
  id: number;
  event: TournamentEvent;
  /** Who filed it, perhaps for somebody else. */
  memberId: number;
  /** The member for whose record its results count. */
  playerId: number | null;
  entrant: Entrant;
  partner: { name: string; phone: string } | null;
  decision: 'pendingReview' | 'approved' | 'rejected' | 'cancelled';
  remark: string;
  fee: number;
  paymentMethod: '' | 'online' | 'arrival';
  /** Of a fee that is paid online. */
  order: MemberOrder | null;
  /** As they stood when it was filed. */
  terms: Term[];
  /** Where the draw has put it; each 0 until then. */
  lot: { drawNo: number; seed: number; groupNo: number };
  createdAt: number;
}

export interface Notice {
  id: number;
  tournamentId: number;
  title: string;
  content: string;
  linkUrl: string;
  popup: boolean;
  publishedAt: number;
}

interface Follow {
  id: number;
  memberId: number;
  tournamentId: number;
  pinned: boolean;
}

export const tournaments = new Table<Tournament>('赛事不存在');
export const events = new Table<TournamentEvent>('比赛项目不存在');
export const entries = new Table<Entry>('报名记录不存在');
export const notices = new Table<Notice>('通知不存在');
export const follows = new Table<Follow>('未关注该赛事');

const eventsByTournament = events.index((event) => event.tournament.id);
const entriesByEvent = entries.index((entry) => entry.event.id);
const entriesByTournament = entries.index((entry) => entry.event.tournament.id);
const followsByMember = follows.index((follow) => follow.memberId);

export const entriesOfMember = entries.index((entry) => entry.memberId);
export const entriesOfPlayer = entries.index((entry) => entry.playerId);
export const noticesOf = notices.index((notice) => notice.tournamentId);

export const eventsOf = (tournament: Tournament) => eventsByTournament(tournament.id);
export const entriesIn = (event: TournamentEvent) => entriesByEvent(event.id);
export const entriesOf = (tournament: Tournament) => entriesByTournament(tournament.id);

export const followOf = (tournament: Tournament, memberId = 0) =>
  followsByMember(memberId).find(({ tournamentId }) => tournamentId === tournament.id);

export const lastDayOf = ({ days }: Tournament) => days.at(-1) ?? days[0];

export const openingOf = ({ days, sitting }: Pick<Tournament, 'days' | 'sitting'>) =>
  Date.parse(`${days[0]}T${sitting?.startTime ?? '00:00'}:00+08:00`);

export const endOf = (tournament: Tournament) =>
  tournament.sitting?.endTime
    ? Date.parse(`${tournament.days[0]}T${tournament.sitting.endTime}:00+08:00`)
    : momentOf(lastDayOf(tournament)) + DAY;

/** Without a deadline, one may enter until the first day is over. */
export const closingOf = ({ signupTo, days, sitting }: Tournament) =>
  Math.min(signupTo ?? Infinity, sitting?.groupedAt ?? Infinity, momentOf(days[0]) + DAY);

export function tournamentStatusOf(tournament: Tournament): number {
  if (tournament.cancelled) return TOURNAMENT_STATUS.cancelled;
  if (endOf(tournament) <= now()) return TOURNAMENT_STATUS.finished;
  if (now() < closingOf(tournament)) return TOURNAMENT_STATUS.signup;
  if (openingOf(tournament) <= now()) return TOURNAMENT_STATUS.ongoing;
  const isDrawn = entriesOf(tournament).some(({ lot }) => lot.drawNo > 0);
  return isDrawn ? TOURNAMENT_STATUS.drawing : TOURNAMENT_STATUS.signupEnd;
}

/** An entry that is approved before it is paid stands for as long as its order does. */
export function entryStatusOf({ decision, order }: Entry): number {
  if (decision === 'rejected') return ENTRY_STATUS.rejected;
  if (order && !isLive(order)) return ENTRY_STATUS.cancelled;
  if (order?.state === 'unpaid' && decision === 'pendingReview') return ENTRY_STATUS.pendingPay;
  return ENTRY_STATUS[decision];
}

export const holdsPlace = (entry: Entry) => entryStatusOf(entry) <= ENTRY_STATUS.approved;

export const isApproved = (entry: Entry) => entryStatusOf(entry) === ENTRY_STATUS.approved;

export const playerNameOf = ({ entrant, partner }: Entry) =>
  partner ? `${entrant.name}/${partner.name}` : entrant.name;

export function countView(viewed: Pick<Tournament, 'views' | 'viewerIds'>, memberId?: number): void {
  if (memberId === undefined) viewed.views += 1;
  else viewed.viewerIds.add(memberId);
}

export const viewCountOf = ({ views, viewerIds }: Pick<Tournament, 'views' | 'viewerIds'>) =>
  views + viewerIds.size;
