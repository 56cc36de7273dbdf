import type { AthleteProfile } from '@/lib/athlete/types';
import { parseDay } from '@/lib/format/time';
import { isPhone } from '@/lib/session/passwordRules';

import { isApproved } from './entries';
import {
  FeeMode,
  type EntrantFields,
  type EntryInput,
  type PaymentMethod,
  type TournamentEntrant,
  type TournamentEntry,
  type TournamentEvent,
} from './types';

export const EMPTY_ENTRANT: EntrantFields = {
  name: '',
  phone: '',
  idCardNo: '',
  birthDate: '',
  gender: 0,
  school: '',
};

export interface EntryDraft {
  /** The member enters in person, from their player profile. */
  isSelf: boolean;
  entrant: EntrantFields;
  partnerName: string;
  partnerPhone: string;
  noticesRead: boolean;
  paymentMethod: PaymentMethod;
}

/** `isSelf` needs a player profile, which only tennis has. */
export const blankEntry = (sportName: string): EntryDraft => ({
  isSelf: sportName === '网球',
  entrant: EMPTY_ENTRANT,
  partnerName: '',
  partnerPhone: '',
  noticesRead: true,
  paymentMethod: 'online',
});

export const withProfile = (entrant: EntrantFields, profile: AthleteProfile): EntrantFields => ({
  ...entrant,
  name: profile.registrationName,
  phone: profile.phone,
  birthDate: profile.birthday,
  gender: profile.gender,
});

export const entrantToPrefill = (saved: readonly TournamentEntrant[]) =>
  saved.find(({ isDefault }) => isDefault) ?? (saved.length === 1 ? saved[0] : undefined);

/** The six fields alone, as they are sent: a saved entrant's id stays behind. */
export const trimmedEntrant = (entrant: EntrantFields): EntrantFields => ({
  name: entrant.name.trim(),
  phone: entrant.phone.trim(),
  idCardNo: entrant.idCardNo.trim(),
  birthDate: entrant.birthDate.trim(),
  gender: entrant.gender,
  school: entrant.school.trim(),
});

/** "20120315" is "2012-03-15", and so on the way there. A digit that is corrected in the middle moves no other. */
export const maskBirthDate = (typed: string) =>
  typed
    .replace(/\D/g, '-')
    .replace(/^(\d{4})(?=\d)/, '$1-')
    .replace(/^(\d{4}-\d\d)(?=\d)/, '$1-')
    .slice(0, 10);

export const isAgeLimited = ({ birthFrom, birthTo }: TournamentEvent) => birthFrom !== '' || birthTo !== '';

export const offersPaymentChoice = ({ feeCent, feeMode }: TournamentEvent) =>
  feeCent > 0 && feeMode === FeeMode.OnlineOrArrival;

/** Whether the entrant suits the event's age, gender and level is the backend's to judge. */
export function validateEntry(draft: EntryDraft, event: TournamentEvent): string | null {
  const { name, phone, gender, birthDate } = trimmedEntrant(draft.entrant);
  if (!name) return '请填写参赛者实名';
  if (!isPhone(phone)) return '请填写正确的手机号';
  if (!gender) return '请选择性别';
  if (!parseDay(birthDate)) {
    if (isAgeLimited(event)) return '该项目有年龄限制，请填写完整的出生日期';
    if (birthDate) return '出生日期格式应为 1999-01-01';
  }
  if (event.pairSignup && !draft.partnerName.trim()) return '该项目需要两人一起报名，请填写搭档姓名';
  return draft.noticesRead ? null : '请先阅读并勾选注意事项';
}

export const entryInput = (draft: EntryDraft, event: TournamentEvent): EntryInput => ({
  eventId: event.eventId,
  ...trimmedEntrant(draft.entrant),
  partnerName: draft.partnerName.trim(),
  partnerPhone: draft.partnerPhone.trim(),
  saveEntrant: !draft.isSelf,
  useAthleteProfile: draft.isSelf,
  paymentMethod: event.feeMode === FeeMode.OnlineOrArrival ? draft.paymentMethod : undefined,
});

export function filedText(entry: TournamentEntry): string {
  if (!isApproved(entry)) return '请留意赛事通知与办赛方审核结果';
  return entry.feeCent > 0 && !entry.paid ? '报名成功，请到店支付报名费' : '报名成功';
}
