/*
 * Turns tournaments and their entries into the plain objects that the desk's routes answer with.
 * Statuses become the numbers staff read, and moments become text or null. What an entry shows
 * depends on who asks: the phones follow the rights of the acting staff member, and the member id
 * comes from the file in their business. Nothing is changed here.
 */
import { isoTextOrNull } from '../../core/clock.ts';
import { fileOf } from '../../core/memberFiles.ts';
import { maskedPhone } from '../../core/people.ts';
import { SPORT_NAMES } from '../../core/sports.ts';
import { sumOf } from '../../core/sums.ts';
import { hasRight, type Acting } from '../../http/rights.ts';
import {
  CATEGORY,
  ENTRY_STATUS,
  entryStatusOf,
  eventsOf,
  holdsPlace,
  lastDayOf,
  TOURNAMENT_STATUS,
  tournamentStatusOf,
  type Entry,
  type Tournament,
} from '../../platform/tournament/records.ts';
import { planOf } from './hosting.ts';

const { ongoing, finished, cancelled } = TOURNAMENT_STATUS;

/** Until it starts, staff read a tournament as open. */
const STATUS: Record<number, number> = { [ongoing]: 3, [finished]: 4, [cancelled]: -1 };

/**
 * The plan is spread first, so the fields below win where names meet. A status missing from the
 * table reads as 2, which covers the time before the start.
 */
export function tournamentToWire(tournament: Tournament) {
  const all = eventsOf(tournament);
  // One event without a limit makes the total meaningless, so maxEntries is then null instead of
  // the sum of the others.
  const isLimited = all.every(({ signupLimit }) => signupLimit > 0);
  return {
    ...planOf(tournament),
    id: tournament.id,
    status: STATUS[tournamentStatusOf(tournament)] ?? 2,
    stadiumId: tournament.storeId,
    isTeam: all.every(({ category }) => category === CATEGORY.team),
    signupFrom: isoTextOrNull(tournament.signupFrom),
    signupTo: isoTextOrNull(tournament.signupTo),
    groupedAt: isoTextOrNull(tournament.sitting?.groupedAt),
    config: tournament.sitting
      ? null
      : {
          sport: SPORT_NAMES[tournament.sportId],
          startDate: tournament.days[0],
          endDate: tournament.days.length > 1 ? lastDayOf(tournament) : null,
          maxEntries: isLimited ? sumOf(all, ({ signupLimit }) => signupLimit) : null,
        },
  };
}

/**
 * An order decides first, and a cancelled one shows nothing. Without an order, paying on arrival
 * is shown only while the entry holds its place, so a withdrawn entrant is not listed as owing.
 */
function paymentStatusOf(entry: Entry): string {
  const { order, paymentMethod } = entry;
  if (order) return { unpaid: '在线待支付', paid: '已支付', refunded: '已退款', cancelled: '' }[order.state];
  return paymentMethod === 'arrival' && holdsPlace(entry) ? '到店待付款' : '';
}

export function entryToWire(acting: Acting, entry: Entry) {
  const phoneMasked = !hasRight(acting, 'members.view_phone', 'member:phone:view');
  // The default lets an entry without a partner pass through as an empty text.
  const shown = (phone = '') => (phoneMasked ? maskedPhone(phone) : phone);
  const file = fileOf(entry.memberId, acting.business.id);
  // Pending payment is tested first, so it reads 0 whatever holdsPlace says; the rest are 1 with a
  // place and -1 without. A missing or deleted file gives member id 0, and group number 0, meaning
  // not drawn, becomes null.
  return {
    id: entry.id,
    status: entryStatusOf(entry) === ENTRY_STATUS.pendingPay ? 0 : holdsPlace(entry) ? 1 : -1,
    memberId: file && file.state !== 'deleted' ? file.id : 0,
    memberName: entry.entrant.name,
    partnerName: entry.partner?.name ?? '',
    contactPhone: shown(entry.entrant.phone),
    partnerPhone: shown(entry.partner?.phone),
    phoneMasked,
    paymentStatus: paymentStatusOf(entry),
    entryFee: entry.fee,
    groupNo: entry.lot.groupNo || null,
  };
}
