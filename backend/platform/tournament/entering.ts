// Filing an entry, its fee, its review and its cancellation.

import { dateTimeText, DAY, isDay, momentOf, now, today } from '../../core/clock.ts';
import {
  amountDue,
  cancelOrder,
  defineOrderKind,
  openRefundOf,
  orders,
  refundAtOnce,
  setPayDeadline,
  type MemberOrder,
} from '../../core/ledger.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { yuanText } from '../../core/money.ts';
import { refuse } from '../../core/refusal.ts';
import { stores } from '../../core/stores.ts';
import { levelOf, levelText } from '../rank/levels.ts';
import { creditWallet, takeBackFromWallet } from '../wallet/rules.ts';
import {
  closingOf,
  entries,
  entriesIn,
  entriesOf,
  FEE_MODE,
  GENDER_LIMIT,
  holdsPlace,
  isApproved,
  lastDayOf,
  SIGNUP_MODE,
  type Entry,
  type Term,
  type Tournament,
  type TournamentEvent,
} from './records.ts';

/**
 * Exactly eleven digits beginning with 1. Spaces, dashes and country codes fail, so trim the input
 * before it gets here.
 */
export const isPhone = (phone: string) => /^1\d{10}$/.test(phone);

const titleOf = ({ tournament, name }: TournamentEvent) => `${tournament.title} · ${name}`;

export const tellAbout = (tournament: Tournament, memberId: number | null, title: string, content: string) =>
  notifyMember(memberId, { title, content, link: `/tournament/${tournament.id}` });

/**
 * The order's detail is the entry itself, so each hook reaches the event and the tournament
 * through it. This is where money moving changes an entry or an organiser's wallet.
 */
const feeOrders = defineOrderKind<Entry>('tournament', {
  line: 'tournament',
  // Without a store there is no stadium to show, so the tournament's own address and city name
  // fill those fields.
  topFields({ detail }) {
    const { storeId, place } = detail.event.tournament;
    return storeId === null ? { stadium_name: place.address, stadium_address: place.cityName } : {};
  },
  // An order can outlive its tournament while it is still unpaid. This stops the payment at the
  // last moment.
  beforePay({ detail }) {
    if (detail.event.tournament.cancelled) refuse('赛事已取消');
  },
  // The organiser is credited first, whatever the decision. An entry approved before it was paid
  // for skips admit, which would otherwise ask the organiser to review it again.
  onPaid(order) {
    const { organizerId } = order.detail.event.tournament;
    if (organizerId !== null) creditWallet(organizerId, amountDue(order), `赛事报名费 · ${order.title}`);
    if (order.detail.decision === 'pendingReview') admit(order.detail);
  },
  // The mirror of onPaid: it takes back the amount of this refund rather than the price of the
  // order. The entry's decision is left alone.
  onRefunded({ detail, title }, { amount }) {
    const { organizerId } = detail.event.tournament;
    if (organizerId !== null) takeBackFromWallet(organizerId, amount, `报名费退回 · ${title}`);
  },
});

/** Called once nothing is left to pay online. A store takes everybody; a member who organises reviews each entry. */
function admit(entry: Entry): void {
  const { event, entrant, memberId } = entry;
  const { tournament } = event;
  // With no organiser the entry is approved on the spot. Organisers who enter their own tournament
  // get no notice, yet their entry still waits for review like the others.
  if (tournament.organizerId === null) {
    entry.decision = 'approved';
    tellAbout(tournament, memberId, '赛事报名成功', `${entrant.name}已报名「${titleOf(event)}」。`);
  } else if (tournament.organizerId !== memberId) {
    const content = `${entrant.name}报名了「${titleOf(event)}」，请到报名名单审核。`;
    const link = `/tournament/organize/entries?id=${tournament.id}`;
    notifyMember(tournament.organizerId, { title: '有新的赛事报名', content, link });
  }
}

/** The terms of an event. Those who have entered are told when one of them changes. */
export const termsOf = ({ tournament, fee }: TournamentEvent): Term[] => [
  { key: 'match_dates', label: '比赛日期', value: tournament.days.join('、') },
  { key: 'address', label: '比赛地址', value: tournament.place.address },
  { key: 'fee', label: '报名费', value: fee > 0 ? `¥${yuanText(fee)}` : '免费/线下收取' },
  { key: 'rules_text', label: '竞赛规程', value: tournament.rulesText },
  { key: 'refund_note', label: '退款说明', value: tournament.refundNote },
  ...sittingTermsOf(tournament),
];

function sittingTermsOf({
  sitting,
  title,
  signupTo,
  organizerName,
  coOrganizerName,
  contactPhone,
}: Tournament): Term[] {
  // These terms exist only for a tournament with a sitting; for others termsOf spreads an empty
  // list.
  if (!sitting) return [];
  return [
    { key: 'title', label: '比赛名称', value: title },
    { key: 'court_no', label: '场地', value: sitting.courtNo },
    { key: 'signup_to', label: '报名截止', value: signupTo ? dateTimeText(signupTo).slice(0, 16) : '' },
    { key: 'organizer_name', label: '主办', value: organizerName },
    { key: 'co_organizer_name', label: '承办', value: coOrganizerName },
    { key: 'contact_phone', label: '联系电话', value: contactPhone },
  ];
}

/**
 * The order of the tests decides which state wins: closed before early, and early before full.
 */
export function signupStateOf(event: TournamentEvent): 'early' | 'open' | 'full' | 'closed' {
  const { tournament, signupLimit, paidLimit } = event;
  // The earlier of the two closing times counts, and the closing moment itself is already too
  // late. An event without its own signupTo follows the tournament.
  if (tournament.cancelled || now() >= Math.min(closingOf(tournament), event.signupTo ?? Infinity)) {
    return 'closed';
  }
  // Here the later of the two opening times counts, and a missing one sets no bound.
  if (now() < Math.max(tournament.signupFrom ?? 0, event.signupFrom ?? 0)) return 'early';
  const taken = entriesIn(event).filter(holdsPlace).length;
  // A limit of 0 means no limit. Both are held against the same count, so the smaller positive one
  // governs: with limits of 16 and 8, the eighth place taken makes the event full.
  return [signupLimit, paidLimit].some((limit) => limit > 0 && taken >= limit) ? 'full' : 'open';
}

export type Application = Pick<Entry, 'memberId' | 'playerId' | 'entrant' | 'partner'> & {
  /**
   * Only a wish: placeEntry heeds it where the event offers both ways to pay.
   */
  paysOnArrival?: boolean;
};

const SIGNUP_REFUSALS = { early: '报名尚未开始', full: '该项目名额已满', closed: '报名已截止' };

/**
 * The first failed check ends the request, so the applicant hears of one problem at a time.
 * Nothing has been stored by then.
 */
function checkEntrant(event: TournamentEvent, { entrant, partner }: Application): void {
  const { name, phone, gender, birthDate } = entrant;
  const { genderLimit, birthFrom, birthTo } = event;
  if (!name) refuse('请填写参赛者实名');
  if (!isPhone(phone)) refuse('请填写正确的手机号');
  if (gender !== 1 && gender !== 2) refuse('请选择性别');
  if (genderLimit === GENDER_LIMIT.male && gender !== 1) refuse('该项目仅限男子报名');
  if (genderLimit === GENDER_LIMIT.female && gender !== 2) refuse('该项目仅限女子报名');
  if (birthDate && (!isDay(birthDate) || birthDate > today())) refuse('出生日期不正确');
  // A birth date is optional until the event sets either bound.
  if ((birthFrom || birthTo) && !birthDate) refuse('该项目有年龄限制，请填写完整的出生日期');
  // Both bounds are inclusive: somebody born on the very day of birthFrom or birthTo may enter.
  if (birthDate < birthFrom || (birthTo && birthDate > birthTo)) refuse('出生日期不符合该项目的年龄要求');
  if (event.pairSignup && !partner?.name) refuse('该项目需要两人一起报名，请填写搭档姓名');
  // A partner's phone may be left out, but one that is given must be valid, even where no partner
  // is required.
  if (partner?.phone && !isPhone(partner.phone)) refuse('请填写正确的搭档手机号');
}

/** Only a level that is known can keep anybody out. */
function checkLevel({ levels: [min, max] }: TournamentEvent, playerId: number | null): void {
  // No player, or a player without a level, gives undefined and passes. A max of 0 leaves the top
  // open: levels of [3, 0] turn away 2 but let 5 in.
  const level = playerId === null ? undefined : levelOf(playerId)?.level;
  if (level !== undefined && (level < min || (max > 0 && level > max))) {
    refuse(`你的级别是 ${levelText(level)}，不符合该项目的级别要求`);
  }
}

/**
 * Either match is enough, so an entry filed without a player id is still recognised by name and
 * phone together. Two missing player ids do not count as a match.
 */
const isSamePerson = (entry: Entry, { playerId, entrant }: Application) =>
  (playerId !== null && entry.playerId === playerId) ||
  (entry.entrant.name === entrant.name && entry.entrant.phone === entrant.phone);

export function enter(event: TournamentEvent, application: Application): Entry {
  if (event.tournament.cancelled) refuse('赛事已取消');
  if (event.tournament.signupMode !== SIGNUP_MODE.inApp) refuse('请按赛事说明联系主办方报名');
  checkEntrant(event, application);
  // Earlier entries are looked at before the sign-up state, so that somebody who already has a
  // place is told so, rather than that the event is full or closed.
  const earlier = entriesIn(event).filter((entry) => isSamePerson(entry, application));
  if (earlier.some(holdsPlace)) refuse('该选手已报名此项目，可在「我的赛事」查看');
  // A rejection bars the same person from this event for good. An earlier entry that was merely
  // cancelled does not.
  if (earlier.some(({ decision }) => decision === 'rejected')) refuse('该选手的报名未通过，不能再次报名');
  const state = signupStateOf(event);
  if (state !== 'open') refuse(SIGNUP_REFUSALS[state]);
  checkLevel(event, application.playerId);
  return placeEntry(event, application);
}

/** Every order names a store. For a member's tournament it stands for nothing: the fee is the organiser's. */
const anyStoreFor = ({ place }: Tournament) =>
  stores.find((store) => store.cityCode === place.cityCode) ?? stores.find(Boolean) ?? refuse('场馆不存在');

/**
 * The period runs to the end of the last day, hence the added DAY: a one-day tournament spans 24
 * hours.
 */
const periodOf = (tournament: Tournament) => ({
  startsAt: momentOf(tournament.days[0]),
  endsAt: momentOf(lastDayOf(tournament)) + DAY,
});

/** Once the tournament has other days, what was paid for takes place then. */
export function moveFeeOrders(tournament: Tournament): void {
  // Set the new days on the tournament first, because periodOf reads them from there. Entries that
  // are free or paid on arrival have no order and are passed over.
  for (const { order } of entriesOf(tournament)) {
    if (order) orders.update(order, { period: periodOf(tournament) });
  }
}

function placeFeeOrder(entry: Entry): MemberOrder {
  const { tournament } = entry.event;
  // The amount is the fee copied into the entry when it was filed, not the event's present fee. A
  // null line marks an order whose store is only nominal.
  return feeOrders.place({
    memberId: entry.memberId,
    storeId: tournament.storeId ?? anyStoreFor(tournament).id,
    line: tournament.storeId === null ? null : 'tournament',
    title: titleOf(entry.event),
    amount: entry.fee,
    period: periodOf(tournament),
    detail: entry,
  });
}

/** Takes a place unchecked. */
export function placeEntry(event: TournamentEvent, { paysOnArrival, ...application }: Application): Entry {
  const { fee, feeMode } = event;
  // An offline event is paid on arrival whatever the applicant wished. Where only online payment
  // is offered, the wish is ignored.
  const onArrival = feeMode === FEE_MODE.offline || (feeMode === FEE_MODE.onlineOrArrival && paysOnArrival);
  // The entry is added before its order, since the order needs it as its detail. Fee and terms are
  // stored as they stand now, so later changes to the event can be told from what was agreed.
  const entry = entries.add({
    ...application,
    event,
    decision: 'pendingReview',
    remark: '',
    fee,
    paymentMethod: fee === 0 ? '' : onArrival ? 'arrival' : 'online',
    order: null,
    terms: termsOf(event),
    lot: { drawNo: 0, seed: 0, groupNo: 0 },
    createdAt: now(),
  });
  // An online entry stays pendingReview until onPaid admits it. With nothing to pay online, a fee
  // of 0 included, it is admitted at once.
  if (entry.paymentMethod === 'online') entry.order = placeFeeOrder(entry);
  else admit(entry);
  return entry;
}

/** Lets the fee go: an unpaid order closes, a paid one is refunded. Answers that refund. */
function releaseFee({ order }: Entry, reason: string, appliedBy: number | null = null) {
  if (order?.state === 'unpaid') cancelOrder(order);
  // A refund already under way is handed back instead of starting a second. Undefined tells the
  // callers that no money is being returned.
  return order?.state === 'paid'
    ? (openRefundOf(order) ?? refundAtOnce(order, reason, { appliedBy }))
    : undefined;
}

/** A paid entry stands until its refund is done. The deadline binds the member, not the store's staff. */
export function cancelEntry(entry: Entry, staffId: number | null = null) {
  const { tournament } = entry.event;
  if (!holdsPlace(entry)) refuse('该报名已结束，无需取消');
  // Must be read before releaseFee, which may open a refund itself; afterwards an old request
  // could not be told from a new one.
  const earlier = entry.order && openRefundOf(entry.order);
  // An unpaid order may be dropped even after closing, and a cancelled tournament binds nobody.
  // Entries without an order, free or paid on arrival, are bound like paid ones.
  const isBinding =
    entry.order?.state !== 'unpaid' && !tournament.cancelled && now() >= closingOf(tournament);
  if (isBinding && !earlier && staffId === null) refuse('报名已截止，不能自行取消，请联系主办方');

  const refund = releaseFee(entry, tournament.cancelled ? '赛事取消' : '取消报名', staffId);
  if (!refund) entry.decision = 'cancelled';
  // Members who cancel for themselves need no notice, and a refund already open is not announced
  // again.
  if (staffId !== null && !earlier) {
    const content = `门店取消了${entry.entrant.name}在「${tournament.title}」的报名。${refund ? '报名费将原路退回。' : ''}`;
    notifyMember(entry.memberId, { title: '赛事报名已取消', content, link: '/tournament/my' });
  }
  return { refund, alreadyRequested: Boolean(earlier) };
}

/** Perhaps it was a slip: the entry waits for review again, and its fee stays where it is. */
function takeBackApproval(entry: Entry): void {
  const { event, memberId, entrant } = entry;
  entries.update(entry, { decision: 'pendingReview', remark: '' });
  if (memberId === event.tournament.organizerId) return;
  const content = `${entrant.name}在「${titleOf(event)}」的报名改为待审核，审核后会再通知你。`;
  notifyMember(memberId, { title: '赛事报名重新审核', content, link: '/tournament/my' });
}

export function reviewEntry(entry: Entry, approve: boolean, remark = ''): void {
  const { event, order, memberId } = entry;
  const { tournament } = event;
  if (!holdsPlace(entry)) refuse('该报名已取消或已被拒绝');
  if (approve && tournament.cancelled) refuse('赛事已取消');
  // Approving twice changes nothing. Rejecting an approved entry only returns it to review, with
  // its fee untouched; it takes a second rejection to turn it down and release the fee.
  if (isApproved(entry)) return approve ? undefined : takeBackApproval(entry);

  // Runs before the order's state is read below, so a rejected entry's unpaid order is closed by
  // then and the notice does not ask for payment.
  const refund = approve ? undefined : releaseFee(entry, '报名未通过');
  entries.update(entry, { decision: approve ? 'approved' : 'rejected', remark });
  // Approval keeps the place, and with it the order, until sign-up closes.
  const isUnpaid = order?.state === 'unpaid';
  // The deadline is only ever extended: an order already payable beyond the closing time keeps its
  // later date.
  if (isUnpaid) setPayDeadline(order, Math.max(order.payBy, closingOf(tournament)));

  // Organisers who review their own entry already know the verdict.
  if (memberId === tournament.organizerId) return;
  const verdict = approve ? '已通过' : '未通过';
  const money = refund ? '报名费将原路退回。' : isUnpaid ? '请在报名截止前到「我的订单」支付报名费。' : '';
  const content = `${entry.entrant.name}在「${titleOf(event)}」的报名${verdict}。${money}`;
  // The tournament's page says nothing of an entry that was turned down.
  notifyMember(memberId, { title: `赛事报名${verdict}`, content, link: '/tournament/my' });
}
