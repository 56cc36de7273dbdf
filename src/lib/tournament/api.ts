import type { ChangeOptions } from '@/lib/http/change';
import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { record, records } from '@/lib/read/fields';

import {
  parseDraw,
  parseMatch,
  parseOrderOfPlay,
  parsePlayer,
  parseSchedule,
  parseStandings,
} from './drawParse';
import {
  asNumber,
  parseCalendar,
  parseCard,
  parseDetail,
  parseEntrant,
  parseEntry,
  parseEntryCancelResult,
  parseFollow,
  parsePartnerPost,
} from './parse';
import type {
  EntrantFields,
  EntrantInput,
  EntryInput,
  OrganizeEventInput,
  OrganizeInput,
  PartnerPostInput,
  TournamentListPage,
  TournamentListQuery,
} from './types';

const get = async (path: string, query: object = {}) =>
  record(await http.get(`/v1/platform/tournament/${path}${qs(query)}`));

const getItems = async (path: string, query?: object) => records((await get(path, query)).items);

const post = async (path: string, body: object = {}, options?: ChangeOptions) =>
  record(await http.post(`/v1/platform/tournament/${path}`, body, options));

export async function getTournaments(query: TournamentListQuery): Promise<TournamentListPage> {
  const reply = await get('list', {
    tab: query.tab,
    status: query.status || null,
    series_code: query.seriesCode,
    sport_type_id: query.sportTypeId || null,
    city_code: query.cityCode,
    audience_type: query.audienceType || null,
    rating_min: query.ratingMin || null,
    rating_max: query.ratingMax || null,
    category: query.category || null,
    // Here 0 is a filter: events that are open to both.
    gender_limit: query.genderLimit,
    keyword: query.keyword?.trim(),
    lat: query.lat || null,
    lon: query.lon || null,
    page: query.page,
    page_size: query.pageSize ?? 20,
  });
  return { items: records(reply.items).map(parseCard), hasMore: Boolean(record(reply.page).has_more) };
}

export const getTournament = async (id: number) => parseDetail(await get(`${id}`));

export const getCalendar = async (month: string, date?: string, city?: string) =>
  parseCalendar(await get('calendar', { month, date, city }));

/** Pinning a tournament also follows it. Without `pinned` the call turns following on or off. */
export const toggleFollow = async (id: number, pinned: boolean) =>
  parseFollow(await post(`${id}/follow`, { pinned }, { repeatable: 'by hand' }));

export const getDraw = async (id: number, eventId: number, stage?: string, round?: number) =>
  parseDraw(await get(`${id}/draw`, { event_id: eventId, stage, round: round || null }));

export const getStandings = async (id: number, eventId: number) =>
  parseStandings(await get(`${id}/standings`, { event_id: eventId }));

export const getMatch = async (matchId: number) => parseMatch(await get(`match/${matchId}`));

export const getOrderOfPlay = async (id: number, date?: string, court?: string, status?: string) =>
  parseOrderOfPlay(await get(`${id}/order`, { date, court, status }));

export const getSchedule = async (id: number, date?: string) =>
  parseSchedule(await get(`${id}/schedule`, { date }));

export const searchPlayers = async (id: number, keyword: string) =>
  (await getItems(`${id}/players`, { keyword })).map(parsePlayer);

export const bindPlayer = async (playerId: number) =>
  void (await post(`players/${playerId}/bind`, {}, { repeatable: true }));

export const getPartnerPosts = async (id: number, keyword?: string) =>
  (await getItems(`${id}/partners`, { keyword })).map(parsePartnerPost);

export async function createPartnerPost(id: number, input: PartnerPostInput): Promise<void> {
  const body = {
    title: input.title,
    content: input.content ?? '',
    cover_image: input.coverImage ?? '',
    contact_wx: input.contactWx ?? '',
  };
  const seen = { seenIn: '找搭档', seenAt: `/tournament/${id}/partners` } as const;
  await post(`${id}/partners`, body, { ...seen, about: body });
}

export const deletePartnerPost = async (postId: number) =>
  void (await post(`partners/${postId}/delete`, {}, { repeatable: true }));

const entrantBody = (entrant: Partial<EntrantFields>) => ({
  name: entrant.name ?? '',
  phone: entrant.phone ?? '',
  id_card_no: entrant.idCardNo ?? '',
  birth_date: entrant.birthDate ?? '',
  gender: entrant.gender ?? 0,
  school: entrant.school ?? '',
});

const SEEN_AS_ENTRY = { seenIn: '我的赛事', seenAt: '/tournament/my' } as const;

export async function createEntry(id: number, input: EntryInput) {
  const body = {
    event_id: input.eventId,
    ...entrantBody(input),
    partner_name: input.partnerName ?? '',
    partner_phone: input.partnerPhone ?? '',
    partner_id_card_no: input.partnerIdCardNo ?? '',
    partner_birth_date: input.partnerBirthDate ?? '',
    save_entrant: input.saveEntrant ?? true,
    use_athlete_profile: input.useAthleteProfile ?? false,
    payment_method: input.paymentMethod,
  };
  // Once the first try has saved the entrant, the form may fill in more of them.
  const about = [input.eventId, input.name, input.partnerName];
  return parseEntry(await post(`${id}/entries`, body, { ...SEEN_AS_ENTRY, about }));
}

export const cancelEntry = async (entryId: number) =>
  parseEntryCancelResult(await post(`entries/${entryId}/cancel`, {}, SEEN_AS_ENTRY));

export const getMyEntries = async (tournamentId = 0) =>
  (await getItems('my/entries', { tournament_id: tournamentId || null })).map(parseEntry);

export const getEntrants = async () => (await getItems('entrants')).map(parseEntrant);

export async function saveEntrant(input: EntrantInput) {
  const body = {
    entrant_id: input.entrantId ?? 0,
    ...entrantBody(input),
    is_default: input.isDefault ?? false,
  };
  const seen = { seenIn: '常用报名人', seenAt: '/tournament/entrants' } as const;
  return parseEntrant(await post('entrants', body, { ...seen, repeatable: !!input.entrantId, about: body }));
}

export const deleteEntrant = async (entrantId: number) =>
  void (await post(`entrants/${entrantId}/delete`, {}, { repeatable: true }));

const eventBody = (event: OrganizeEventInput) => ({
  event_id: event.eventId ?? 0,
  name: event.name,
  category: event.category,
  gender_limit: event.genderLimit,
  pair_signup: event.pairSignup,
  birth_from: event.birthFrom ?? '',
  birth_to: event.birthTo ?? '',
  draw_size: event.drawSize ?? 0,
  signup_limit: event.signupLimit ?? 0,
  paid_limit: event.paidLimit ?? 0,
  fee_cent: event.feeCent,
  fee_mode: event.feeMode,
  format_desc: event.formatDesc ?? '',
  signup_from: event.signupFrom ?? '',
  signup_to: event.signupTo ?? '',
});

/** Publishes a member's own tournament, or replaces it whole. Answers its id. */
export async function organizeTournament(input: OrganizeInput): Promise<number> {
  const body = {
    tournament_id: input.tournamentId ?? 0,
    title: input.title,
    cover_image: input.coverImage ?? '',
    sport_type_id: input.sportTypeId,
    sport_name: input.sportName ?? '',
    series_code: input.seriesCode ?? '',
    series_name: input.seriesName ?? '',
    audience_type: input.audienceType ?? 0,
    city_code: input.cityCode ?? '',
    city_name: input.cityName ?? '',
    area_name: input.areaName ?? '',
    address: input.address,
    lat: input.lat ?? 0,
    lon: input.lon ?? 0,
    match_dates: input.matchDates,
    signup_from: input.signupFrom ?? '',
    signup_to: input.signupTo ?? '',
    organizer_name: input.organizerName ?? '',
    contact_name: input.contactName ?? '',
    contact_phone: input.contactPhone,
    rules_text: input.rulesText ?? '',
    refund_note: input.refundNote ?? '',
    events: input.events.map(eventBody),
  };
  const seen = { seenIn: '我发起的赛事', seenAt: '/tournament/organize' } as const;
  // The place is left out, because it changes while the member moves.
  const about = [input.title, input.matchDates];
  const addsNothing = !!input.tournamentId && input.events.every(({ eventId }) => eventId);
  const sets = `tournament ${input.tournamentId}`;
  const reply = await post('organize', body, { ...seen, about, repeatable: addsNothing, sets });
  return asNumber(reply.tournament_id);
}

export const getMyOrganized = async () => (await getItems('my/organized')).map(parseCard);

export const cancelOrganized = async (id: number) =>
  void (await post(`${id}/organize-cancel`, {}, { repeatable: true }));

export const getOrganizerEntries = async (id: number) =>
  (await getItems(`${id}/organize-entries`)).map(parseEntry);

/** An approval is taken back by the request that turns an entry down: sent twice, it might do both. */
export const reviewEntry = async (entryId: number, approve: boolean, remark = '') =>
  void (await post(`entries/${entryId}/review`, { approve, remark }, { repeatable: approve || 'by hand' }));
