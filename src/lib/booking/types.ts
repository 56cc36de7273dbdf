// Money is in cents, times of day are minutes since midnight, dates are "YYYY-MM-DD".

import type { CourseCoach } from '@/lib/course/coaches';

export interface BookResult {
  /** 0 is a success only for a place on a waitlist. */
  orderId: number;
  orderNo: string;
  amount: number;
  paymentId: number;
  waitlisted: boolean;
}

/** The status of a cell that nobody holds. */
export const CELL_FREE = 1;

export interface GridCell {
  timeMinutes: number;
  price: number;
  status: number;
  resourceId: string;
  mine: boolean;
  orderId: number;
}

export interface GridSpace {
  spaceId: number;
  spaceName: string;
  cells: GridCell[];
}

export interface SpaceResourceGrid {
  startMin: number;
  endMin: number;
  duration: number;
  spaces: GridSpace[];
  /** The limits count cells; a maximum of 0 is none. */
  minTime: number;
  maxTime: number;
  memberMaxTime: number;
  openMemberSetting: boolean;
  cancelHours: number;
  /** May hold HTML. */
  notice: string;
}

export interface ScheduleListItem {
  scheduleId: number;
  name: string;
  date: string;
  startMin: number;
  endMin: number;
  coaches: CourseCoach[];
  coachName: string;
  coachAvatar: string;
  useCount: number;
  totalCount: number;
  price: number;
  status: number;
  /** Whether the lesson keeps a waitlist. */
  isAlternate: boolean;
}

export interface StadiumPlayItem {
  playId: number;
  name: string;
  date: string;
  startMin: number;
  endMin: number;
  price: number;
  useCount: number;
  maxCount: number;
  spaceNames: string[];
}

export interface WaitlistCard {
  cardId: number;
  cardName: string;
  /** 2 stored value (cents), 3 a time card (days), any other a count card. */
  cardType: number;
  balance: number;
  usable: boolean;
  reason: string;
}

export interface CoachSlot {
  slotId: number;
  date: string;
  startMin: number;
  endMin: number;
  /** 0 is open. */
  status: number;
  pricePerHour: number;
  stadiumName: string;
}

export interface SpaceBookCell {
  space_id: number;
  resource_id: string;
  time_minutes: number;
}

export interface SpaceBookOptions {
  cardId?: number;
  remark?: string;
  isAlternate?: boolean;
  /** Minutes before the start. */
  latestCancelTime?: number;
  /** Of the staff member who is to have the credit for it. */
  inviteToken?: string;
}

export interface ScheduleBookOptions extends SpaceBookOptions {
  isExperience?: boolean;
}
