/*
 * Holds the state of the notice form and derives from it whom the notice reaches, whether it can
 * be sent and the body to send. Recipients come from the pick that the form extends, unless
 * allStaff is set, which bypasses stores and people altogether. The last part tells an untouched
 * AI draft from the writer's own words.
 */
import type { NamedOption } from '@/lib/work/kit/options';

import { emptyNoticePick, noticeGroups, noticeRecipientIds, type NoticePick } from './recipients';
import type { NoticePerson } from './types';

/**
 * Exactly 2000 recipients still pass; 2001 do not.
 */
export const NOTICE_MAX_RECIPIENTS = 2000;

export interface NoticeForm extends NoticePick {
  category: string;
  title: string;
  content: string;
  allStaff: boolean;
  mustConfirm: boolean;
}

/** The category and the stores stay for the next notice. */
export const AFTER_PUBLISHING: Omit<NoticeForm, 'category' | 'stadiumIds'> = {
  title: '',
  content: '',
  everyone: false,
  staffIds: [],
  allStaff: false,
  mustConfirm: false,
};

export const EMPTY_NOTICE_FORM: NoticeForm = {
  ...emptyNoticePick(),
  ...AFTER_PUBLISHING,
  category: 'business',
};

/** Whom the writer may address. */
export interface Audience {
  stores: readonly NamedOption[];
  people: readonly NoticePerson[];
  allStaffCount: number;
}

/**
 * The limit holds for picked recipients only: with allStaff and 5000 people, overLimit stays
 * false. A title or content of mere spaces is not ready, nor is a notice that reaches nobody.
 */
export function noticeReach(form: NoticeForm, { people, allStaffCount }: Audience) {
  const count = form.allStaff ? allStaffCount : noticeRecipientIds(form, people).length;
  const overLimit = !form.allStaff && count > NOTICE_MAX_RECIPIENTS;
  const ready = !!form.title.trim() && !!form.content.trim() && count > 0 && !overLimit;
  return { count, overLimit, ready };
}

export type NoticeBody = ReturnType<typeof noticeBody>;

/**
 * Must use the same audience as noticeReach, or the count shown and the people sent would differ.
 */
export function noticeBody(form: NoticeForm, { stores, people }: Audience) {
  const { category, title, content, mustConfirm } = form;
  // A notice to all staff names no ids. Otherwise a selected store in which nobody is picked is
  // left out, and someone who works at two selected stores is sent once, with both stores.
  const to = form.allStaff
    ? { allStaff: true }
    : {
        stadiumIds: noticeGroups(stores, people, form).flatMap(({ id, picked }) => (picked > 0 ? id : [])),
        staffIds: noticeRecipientIds(form, people),
      };
  // An unticked box is sent as undefined, not as false.
  return { ...to, category, title, content, mustConfirm: mustConfirm || undefined };
}

/** The writer's points, and what the AI made of them. */
export interface NoticeAiDraft {
  points: string;
  text: string;
}

/**
 * Spaces at the ends do not count as an edit. Without a draft the right side is undefined, which
 * no text equals, so a true result proves that `last` is not null.
 */
export const showsAiDraft = (content: string, last: NoticeAiDraft | null): last is NoticeAiDraft =>
  content.trim() === last?.text.trim();

/** A second draft starts from the writer's points, not from the first one. */
export const noticeDraftPoints = (content: string, last: NoticeAiDraft | null) =>
  showsAiDraft(content, last) ? last.points : content.trim();
