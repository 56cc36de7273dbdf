import { coachNamesText, parseCoachs } from '@/lib/course/coaches';
import {
  firstText,
  isRecord,
  list,
  num,
  oneFlag,
  record,
  records,
  strictFlag,
  text,
  type Raw,
} from '@/lib/read/fields';

import type {
  BookResult,
  CoachSlot,
  GridCell,
  GridSpace,
  ScheduleListItem,
  SpaceResourceGrid,
  StadiumPlayItem,
  WaitlistCard,
} from './types';

export function parseBookResult(reply: unknown): BookResult {
  const raw = record(reply);
  const order = isRecord(raw.order) ? raw.order : raw;
  return {
    orderId: num(order.platform_order_id ?? order.order_id ?? raw.platform_order_id),
    orderNo: text(order.order_no),
    amount: num(order.actual_amount ?? order.amount),
    paymentId: num(raw.payment_id),
    waitlisted: strictFlag(raw.is_alternate),
  };
}

const parseCells = (cells: unknown): GridCell[] =>
  records(cells)
    .map((raw) => ({
      timeMinutes: num(raw.time ?? raw.time_minutes ?? 0, -1),
      price: num(raw.worth ?? raw.price),
      status: num(raw.status),
      resourceId: text(raw.id ?? raw.resource_id),
      mine: oneFlag(raw.mine),
      orderId: num(raw.order_id),
    }))
    .filter((cell) => cell.timeMinutes >= 0);

function parseSpaces(spaces: Raw[], resources: unknown[]): GridSpace[] {
  // Cells belong to courts by position, and a backend may or may not send those of its offline courts.
  const coversOffline = resources.length === spaces.length;
  return spaces
    .filter((raw) => raw.online_status == null || oneFlag(raw.online_status))
    .map((raw, index) => ({
      spaceId: num(raw.space_id ?? raw.id),
      spaceName: text(raw.space_name, `场地${index + 1}`),
      cells: parseCells(resources[coversOffline ? spaces.indexOf(raw) : index]),
    }));
}

export function parseGrid(reply: Raw): SpaceResourceGrid {
  const setting = record(reply.setting);
  return {
    startMin: num(setting.start_time, 420),
    endMin: num(setting.end_time, 1320),
    duration: num(setting.duration) || 60,
    spaces: parseSpaces(records(reply.spaces), list(reply.resources)),
    minTime: Math.max(1, num(setting.online_min_time)),
    maxTime: num(setting.online_max_time),
    memberMaxTime: num(setting.member_online_max_time),
    openMemberSetting: oneFlag(setting.open_member_setting),
    cancelHours: num(setting.online_cancel_time),
    notice: text(setting.online_notice).trim(),
  };
}

export function parseScheduleListItem(raw: Raw, askedDate: string): ScheduleListItem {
  const coaches = parseCoachs(raw.coachs);
  return {
    scheduleId: num(raw.schedule_id),
    name: text(raw.schedule_name ?? record(raw.course).course_name, '课程'),
    date: text(raw.schedule_date, askedDate),
    startMin: num(raw.schedule_start_time),
    endMin: num(raw.schedule_end_time),
    coaches,
    coachName: coachNamesText(coaches),
    coachAvatar: coaches[0]?.avatar ?? '',
    useCount: num(raw.use_count),
    totalCount: num(raw.total_count),
    price: num(raw.consume_price ?? raw.schedule_price ?? raw.price),
    status: num(raw.schedule_status, 1),
    isAlternate: oneFlag(raw.is_alternate),
  };
}

export const parseStadiumPlay = (raw: Raw, askedDate: string): StadiumPlayItem => ({
  playId: num(raw.play_id),
  name: text(raw.play_name, '球局'),
  date: text(raw.play_date, askedDate),
  startMin: num(raw.start_time),
  endMin: num(raw.end_time),
  price: num(raw.play_price),
  useCount: num(raw.use_count),
  maxCount: num(raw.max_count),
  spaceNames: list(raw.space_info)
    .map((space) =>
      typeof space === 'string' ? space : firstText(record(space).space_name, record(space).name),
    )
    .filter(Boolean),
});

export const parseWaitlistCard = (raw: Raw): WaitlistCard => ({
  cardId: num(raw.card_id),
  cardName: text(raw.card_name, '会员卡'),
  cardType: num(raw.card_type),
  balance: num(raw.balance),
  usable: raw.usable !== false,
  reason: text(raw.reason),
});

export const parseCoachSlot = (raw: Raw): CoachSlot => ({
  slotId: num(raw.slot_id),
  date: text(raw.date),
  startMin: num(raw.start_min),
  endMin: num(raw.end_min),
  status: num(raw.status),
  pricePerHour: num(raw.price_per_hour),
  stadiumName: text(raw.stadium_name),
});
