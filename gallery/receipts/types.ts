import { num, strictFlag, text, type Raw } from '@/lib/read/fields';

export type Receipt = ReturnType<typeof parseReceipt>;

export const parseReceipt = (raw: Raw) => ({
  id: num(raw.id),
  code: text(raw.code),
  title: text(raw.title),
  memberName: text(raw.memberName),
  stadiumName: text(raw.stadiumName),
  cents: num(raw.cents),
  paid: strictFlag(raw.paid),
});
