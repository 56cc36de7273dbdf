/*
 * Answers the requests about plays that members run: it reads and checks the fields of a call,
 * passes the work to memberPlays.ts and invitations.ts, and turns the results into the wire
 * format. Status, places and invitation answers are worked out anew for each answer from the play
 * and its orders, so they are not stored here. Guests may read plays, while creating, joining,
 * leaving and inviting need a signed-in member. Loading the module also registers the preview for
 * shared links.
 */
import { dateTimeText, dayOf, endMinutesOf, hhmm, now } from '../../core/clock.ts';
import { amountDue } from '../../core/ledger.ts';
import { MOST_CENTS } from '../../core/money.ts';
import { members, type Member } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { SPORT_NAMES } from '../../core/sports.ts';
import { isCitySearched } from '../../http/distance.ts';
import { platformPage } from '../../http/paging.ts';
import { optionalMember, requireMember } from '../../http/signIn.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { areEstranged } from '../community/relations.ts';
import { previewShared } from '../share/pages.ts';
import { invitationsTo, invitationsLeftToday, invite, noteLeaving, type Invitation } from './invitations.ts';
import {
  FEE_MODES,
  feeOrderOf,
  isOrWasIn,
  joinPlay,
  memberPlays,
  missingOf,
  obstacleTo,
  playerIdsOf,
  startPlay,
  takenOf,
  withdrawFrom,
  type MemberPlay,
} from './memberPlays.ts';

const STATUS = { recruiting: 1, full: 2, cancelled: 3 };

const INVITE_STATUS = { pending: 1, accepted: 2, declined: 3 };

/**
 * Cancelled goes first, since a cancelled play has free places again and would otherwise read as
 * recruiting. Unpaid orders count as taken, so a play can be full before everybody has paid.
 */
function statusOf(play: MemberPlay): number {
  if (play.cancelled) return STATUS.cancelled;
  return missingOf(play) > 0 ? STATUS.recruiting : STATUS.full;
}

function personToWire(memberId: number) {
  const { nickname, avatar } = members.need(memberId);
  return { platform_member_id: memberId, nickname, avatar };
}

/**
 * The viewer is null for a guest, who then is neither creator nor player.
 */
function playToWire(play: MemberPlay, viewer: Member | null) {
  const playerIds = playerIdsOf(play);
  // Only a paid or uncharged place counts as joined. Somebody with an unpaid order gets false
  // here, with the order's id and `viewer_payment_required` to go on paying.
  const isJoined = playerIds.some((id) => id === viewer?.id);
  // For a guest the id is undefined, which matches no order.
  const order = feeOrderOf(play, viewer?.id);
  return {
    user_group_play_id: play.id,
    title: play.title,
    description: play.description,
    sport_name: SPORT_NAMES[play.sportId],
    location_name: play.place.name,
    address: play.place.address,
    lat: play.place.lat,
    lon: play.place.lon,
    court_no: play.courtNo,
    start_at: dateTimeText(play.startsAt),
    end_at: dateTimeText(play.endsAt),
    level_min: play.levels[0],
    level_max: play.levels[1],
    gender_preference: play.gender,
    min_players: play.minPlayers,
    max_players: play.maxPlayers,
    current_players: takenOf(play),
    missing_count: missingOf(play),
    fee_mode: play.feeMode,
    fee_cent: play.fee,
    join_pay_amount_cent: play.fee,
    status: statusOf(play),
    tags: play.tags,
    is_creator: play.creatorId === viewer?.id,
    is_joined: isJoined,
    can_join: obstacleTo(play, viewer) === null,
    viewer_participant_status: Number(isJoined),
    viewer_platform_order_id: order?.id ?? 0,
    viewer_payment_required: order?.state === 'unpaid',
    creator: personToWire(play.creatorId),
    participants: playerIds.map((id) => ({
      member: personToWire(id),
      role: id === play.creatorId ? 'creator' : 'member',
      status: 1,
    })),
  };
}

function invitationToWire({ id, play, memberId, declined, createdAt }: Invitation) {
  const { nickname, avatar } = members.need(memberId);
  // Holds only while the invitee is not a player. Being in the play wins below, so one who left
  // and joined again reads as accepted, though `declined` stays set.
  const unanswered = declined ? INVITE_STATUS.declined : INVITE_STATUS.pending;
  return {
    invite_id: id,
    member: { member_id: memberId, nickname, avatar },
    status: playerIdsOf(play).includes(memberId) ? INVITE_STATUS.accepted : unanswered,
    created_at: dateTimeText(createdAt),
  };
}

/** The coming ones first, so that a long past never pushes them off the first page. */
function ownPlays({ id }: Member): MemberPlay[] {
  // The creator is asked for separately, because they may run a play without taking part.
  // `isOrWasIn` keeps a play in the list of those who were in it when it was called off.
  const own = memberPlays.where((play) => play.creatorId === id || isOrWasIn(play, id));
  const byStart = own.toSorted((a, b) => a.startsAt - b.startsAt);
  const isOver = (play: MemberPlay) => play.endsAt <= now();
  // Coming plays run soonest first, past ones latest first: plays ending in 1 and 5 days and 2 and
  // 9 days ago come as 1, 5, -2, -9.
  return [...byStart.filter((play) => !isOver(play)), ...byStart.filter(isOver).toReversed()];
}

/** By city and not by distance: a place that was only typed has no position. */
const openPlays = (call: Call, viewer: Member | null) =>
  memberPlays
    .where((play) => !play.cancelled && play.startsAt > now())
    .filter((play) => !viewer || !areEstranged(viewer.id, play.creatorId))
    .filter((play) => call.text('mode') !== 'fill' || (play.recruits && missingOf(play) > 0))
    .filter((play) => isCitySearched(call, play.place.cityCode))
    .toSorted((a, b) => a.startsAt - b.startsAt);

function listPlays(call: Call) {
  const viewer = optionalMember(call);
  // Own plays need a signed-in member and include cancelled and past ones; the open list also
  // serves guests. A sport of 0 or an empty date filters nothing.
  const found = (call.text('mode') === 'mine' ? ownPlays(requireMember(call)) : openPlays(call, viewer))
    .filter((play) => [0, play.sportId].includes(call.int('sport_type_id')))
    .filter((play) => ['', dayOf(play.startsAt)].includes(call.text('date')));
  // With `fold` the plays of one creator become one row; otherwise each play is a group of its
  // own. `Map.groupBy` keeps the order of first appearance, so the sorting above carries over to
  // the rows.
  const groups = Map.groupBy(found, (play) => (call.flag('fold') ? play.creatorId : play.id));
  // Pages count groups and not plays, so a creator's plays are not torn across two pages.
  const { rows, page } = platformPage(call, [...groups.values()]);
  const items = rows.map((group) => {
    // The first play stands for the group. With three plays, two go into `creator_sessions` and
    // the total is 3.
    const [first, ...others] = group.map((play) => playToWire(play, viewer));
    return { ...first, creator_sessions: others, creator_session_total: group.length };
  });
  return { items, page };
}

/** Of "YYYY-MM-DD HH:MM"; NaN for anything else. */
const momentIn = (call: Call, field: string) =>
  Date.parse(`${call.text(field).slice(0, 16).replace(' ', 'T')}:00+08:00`);

function createPlay(call: Call) {
  // Signing in is asked for before any field is checked.
  const creatorId = requireMember(call).id;
  const startsAt = momentIn(call, 'start_at');
  const endsAt = momentIn(call, 'end_at');
  // A missing deadline parses to NaN, which is falsy, so joining stays open until the start.
  const joinBy = momentIn(call, 'deadline_at') || startsAt;
  const minPlayers = call.int('min_players');
  const maxPlayers = call.int('max_players');
  const feeMode = FEE_MODES.find((mode) => mode === call.text('fee_mode')) ?? refuse('请选择费用方式');
  // All three amounts are worked out and one is picked. The split rounds up to whole cents so that
  // the shares cover the total: 10,000 for 3 players gives 3,334 each. A `maxPlayers` of 0 gives
  // no usable share, but is refused below before the fee is used.
  const fee = {
    free: 0,
    split: Math.ceil(call.int('total_fee_cent') / maxPlayers),
    fixed: call.int('fixed_fee_cent'),
  }[feeMode];
  // Put as a negation on purpose: every comparison with NaN is false, so an unreadable time is
  // refused too. `startsAt < now()` would let it pass.
  if (!(startsAt > now())) refuse('开始时间需晚于当前时间');
  if (!(endsAt > startsAt)) refuse('结束时间需晚于开始时间');
  // The same moment as the start is allowed, which the fallback above relies on.
  if (joinBy > startsAt) refuse('成局截止时间不能晚于开始时间');
  if (joinBy <= now()) refuse('成局截止时间需晚于当前时间');
  // With a minimum above the maximum the play could never form and would be called off at its
  // deadline.
  if (maxPlayers < 2 || minPlayers > maxPlayers) refuse('人数设置不正确');
  // Zero passes in every mode; `joinPlay` then takes members in without an order. The negation
  // catches NaN here as well.
  if (!(fee >= 0 && fee <= MOST_CENTS)) refuse('费用不正确');

  // The title and the place are checked while the argument is being built, so a refusal there
  // comes before `startPlay` stores the play or schedules its deadline. An organizer who does not
  // take part is left out of `unchargedIds` and holds no place.
  const play = startPlay({
    creatorId,
    title: call.text('title').trim() || refuse('请填写球局标题'),
    description: call.text('description'),
    sportId: call.int('sport_type_id'),
    startsAt,
    endsAt,
    joinBy,
    place: {
      name: call.text('location_name').trim() || refuse('请填写地点'),
      address: '',
      cityCode: call.text('city_code'),
      lat: call.number('lat'),
      lon: call.number('lon'),
    },
    courtNo: call.text('court_no'),
    feeMode,
    fee,
    minPlayers,
    maxPlayers,
    levels: [call.int('level_min'), call.int('level_max')],
    gender: call.int('gender_preference'),
    recruits: call.flag('fill_enabled'),
    tags: call.list('tags').map(String),
    unchargedIds: call.flag('organizer_participates') ? [creatorId] : [],
    cancelled: false,
  });
  return { play_id: play.id, status: statusOf(play) };
}

const namedPlay = (call: Call) => memberPlays.need(call.int('id'));

/**
 * Guards both sending and reading invitations.
 */
function playOfCaller(call: Call): MemberPlay {
  const { id } = requireMember(call);
  const play = namedPlay(call);
  return play.creatorId === id ? play : refuse('只有发起人可以邀请球友');
}

function inviteToPlay(call: Call) {
  const play = playOfCaller(call);
  // Duplicates go after the conversion, so that "7" and 7 count as one. `invite` looks for earlier
  // invitations before it adds any, and would send a repeated id twice.
  const memberIds = [...new Set(call.list('member_ids').map(Number))];
  const invited = invite(play, memberIds, call.text('message').trim());
  // The list holds all invitations to the play, not just the new ones. Of 3 different ids with 1
  // new, `invited` is 1 and `already_invited` 2.
  return {
    invited,
    already_invited: memberIds.length - invited,
    remaining_today: invitationsLeftToday(play.creatorId),
    items: invitationsTo(play.id).map(invitationToWire),
  };
}

export const memberPlayRoutes: Routes = {
  'GET /v1/platform/user_group_play/list': listPlays,
  'POST /v1/platform/user_group_play/create': createPlay,
  'GET /v1/platform/user_group_play/:id': (call) => ({
    item: playToWire(namedPlay(call), optionalMember(call)),
  }),
  'POST /v1/platform/user_group_play/:id/join'(call) {
    const member = requireMember(call);
    // Null means there was no fee and the member is in at once, which goes out as an empty object.
    // Otherwise the place is held and the order has to be paid.
    const order = joinPlay(namedPlay(call), member);
    return order ? { order: { platform_order_id: order.id, pay_amount_cent: amountDue(order) } } : {};
  },
  'POST /v1/platform/user_group_play/:id/cancel'(call) {
    const member = requireMember(call);
    const play = namedPlay(call);
    // Must come before `noteLeaving`: it refuses those who are not in the play, and an invitee who
    // never joined would otherwise be marked as having declined.
    withdrawFrom(play, member);
    // For the creator this finds nothing, since nobody can invite themselves.
    noteLeaving(play, member.id);
  },
  'POST /v1/platform/user_group_play/:id/invite': inviteToPlay,
  'GET /v1/platform/user_group_play/:id/invites': (call) => ({
    items: invitationsTo(playOfCaller(call).id).map(invitationToWire),
  }),
};

previewShared('user-group-play', (id) => {
  const play = memberPlays.get(Number(id));
  // An unknown or cancelled play gives no preview instead of a refusal.
  if (!play || play.cancelled) return undefined;
  return {
    title: play.title,
    description: play.description,
    rows: [
      ['时间', `${dateTimeText(play.startsAt).slice(0, 16)}-${hhmm(endMinutesOf(play.endsAt))}`],
      ['地点', play.place.name],
      ['报名', `${takenOf(play)}/${play.maxPlayers} 人`],
    ],
  };
});
