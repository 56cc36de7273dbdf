import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { SEEN_IN_ORDERS, seenInLessons, seenPlace } from '@/lib/orders/seen';
import { num, record, records, rows } from '@/lib/read/fields';

import {
  parseBookResult,
  parseCoachSlot,
  parseGrid,
  parseScheduleListItem,
  parseStadiumPlay,
  parseWaitlistCard,
} from './parse';
import type { ScheduleBookOptions, SpaceBookCell, SpaceBookOptions } from './types';

const WHOLE_DAY = { number: 50, offset: 0 };

export async function getSpaceResources(stadiumId: number, date: string, cardId = 0) {
  const query = qs({ stadium_id: stadiumId, date, card_id: cardId || null });
  return parseGrid(record(await http.get(`/v1/platform/space/resources${query}`)));
}

export async function bookSpace(
  stadiumId: number,
  date: string,
  cells: readonly SpaceBookCell[],
  { cardId = 0, remark = '', isAlternate = false, latestCancelTime = 0, inviteToken }: SpaceBookOptions = {},
) {
  const body = {
    stadium_id: stadiumId,
    date,
    list: cells.map((cell) => ({ ...cell, time: cell.time_minutes })),
    card_id: cardId,
    remark,
    is_alternate: isAlternate,
    latest_cancel_time: latestCancelTime,
    invite_token: inviteToken,
  };
  return parseBookResult(await http.post('/v1/platform/space/book', body, seenPlace(isAlternate, stadiumId)));
}

export async function getScheduleList(stadiumId: number, date: string) {
  const query = qs({ stadium_id: stadiumId, 'date[]': date, ...WHOLE_DAY });
  const reply = record(await http.get(`/v1/platform/schedule/list${query}`));
  return records(reply.schedules).map((raw) => parseScheduleListItem(raw, date));
}

export async function getStadiumGroupPlays(stadiumId: number, date: string) {
  const query = qs({ stadium_id: stadiumId, 'play_date[]': date, ...WHOLE_DAY });
  const reply = record(await http.get(`/v1/platform/group_play/list${query}`));
  return records(reply.list)
    .map((raw) => parseStadiumPlay(raw, date))
    .filter((play) => play.playId > 0);
}

export async function getWaitlistCards(stadiumId: number, scheduleId: number) {
  const query = qs({ stadium_id: stadiumId });
  const reply = record(await http.get(`/v1/platform/schedule/${scheduleId}/waitlist_cards${query}`));
  return records(reply.cards)
    .map(parseWaitlistCard)
    .filter((card) => card.cardId > 0);
}

export async function bookSchedule(stadiumId: number, scheduleId: number, options: ScheduleBookOptions = {}) {
  const {
    cardId = 0,
    isExperience = false,
    isAlternate = false,
    latestCancelTime = 0,
    remark = '',
    inviteToken,
  } = options;
  const body = {
    stadium_id: stadiumId,
    schedule_id: scheduleId,
    card_id: cardId,
    is_experience: isExperience,
    is_alternate: isAlternate,
    latest_cancel_time: latestCancelTime,
    remark,
    invite_token: inviteToken,
  };
  const seen = isAlternate ? seenInLessons(stadiumId) : SEEN_IN_ORDERS;
  return parseBookResult(await http.post('/v1/platform/schedule/book', body, seen));
}

export async function getCoachSlots(coachId: number, from: string, to: string) {
  const query = qs({ from, to, stadium_ref_id: 0 });
  return rows(await http.get(`/v1/platform/tennis_coach/${coachId}/slots${query}`), 'list')
    .map(parseCoachSlot)
    .filter((slot) => slot.slotId > 0);
}

/** Asks the coach, who has to confirm before the order can be paid. */
export async function bookCoach(
  coachId: number,
  slotIds: readonly number[],
  studentMessage = '',
  studentLat = 0,
  studentLon = 0,
) {
  const body = {
    coach_id: coachId,
    slot_ids: slotIds,
    student_message: studentMessage,
    student_lat: studentLat || undefined,
    student_lon: studentLon || undefined,
  };
  const about = { coachId, slotIds };
  const reply = await http.post('/v1/platform/tennis_coach/book', body, { ...SEEN_IN_ORDERS, about });
  return { orderId: num(record(reply).order_id) };
}
