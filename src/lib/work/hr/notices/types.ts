import {
  num,
  numberOrNull,
  numbers,
  parseNamed,
  records,
  strictFlag,
  text,
  type Raw,
} from '@/lib/read/fields';

export type NoticeRecipient = ReturnType<typeof parseRecipient>;

const parseRecipient = (raw: Raw) => ({
  ...parseNamed(raw),
  /** For a notice that must be confirmed: whether it was confirmed. */
  isRead: strictFlag(raw.isRead),
  readAt: text(raw.readAt),
  feedback: text(raw.feedback),
  feedbackAt: text(raw.feedbackAt),
});

export type HrNotice = ReturnType<typeof parseNotice>;

export const parseNotice = (raw: Raw) => ({
  id: num(raw.id),
  category: text(raw.category),
  title: text(raw.title),
  content: text(raw.content),
  mustConfirm: strictFlag(raw.mustConfirm),
  stadiumIds: numbers(raw.stadiumIds),
  createdAt: text(raw.createdAt),
  recipients: records(raw.recipients).map(parseRecipient),
});

/** Someone who works at two stores has a row for each. */
export type NoticePerson = ReturnType<typeof parseNoticePerson>;

export const parseNoticePerson = (raw: Raw) => ({
  id: num(raw.id),
  name: text(raw.name) || '未命名员工',
  stadiumId: numberOrNull(raw.stadiumId),
});
