// The monthly target of one store, channel and account.

import {
  byField,
  checkedAccount,
  chosenId,
  operationsNumber,
  reject,
  TARGET_FIELDS,
  validOperationsDate,
  type TargetKey,
} from './fields';
import type { OperationsTarget } from './types';

/**
 * Everything is text as typed or chosen, ids included; operationsPayload turns it into numbers.
 */
export type OperationsTargetForm = Record<
  TargetKey | 'date' | 'stadiumId' | 'channelId' | 'account' | 'newCustomerUnit' | 'note' | 'definition',
  string
>;

/**
 * Any day of the month will do for `today`: 2024-05-15 becomes 2024-05-01, the form of date that
 * operationsPayload demands.
 */
export const newTargetForm = (today: string, stadiumId: number | null): OperationsTargetForm => ({
  date: `${today.slice(0, 7)}-01`,
  stadiumId: String(stadiumId ?? ''),
  channelId: '',
  account: '',
  newCustomerUnit: 'people',
  note: '',
  definition: '',
  ...byField(TARGET_FIELDS, () => ''),
});

/**
 * An unset target becomes an empty field and a target of 0 stays "0". Targets are counts, so
 * nothing is converted from cents.
 */
export const targetToForm = ({
  date,
  stadiumId,
  channelId,
  account,
  data,
}: OperationsTarget): OperationsTargetForm => ({
  date,
  stadiumId: String(stadiumId),
  channelId: String(channelId),
  account,
  newCustomerUnit: data.newCustomerUnit,
  note: data.note,
  definition: data.definition,
  ...byField(TARGET_FIELDS, ({ key }) => String(data[key] ?? '')),
});

/** Throws the form's first fault. */
export function operationsPayload(kind: 'target', form: OperationsTargetForm) {
  const { date, newCustomerUnit } = form;
  const stadiumId = chosenId(form.stadiumId);
  const channelId = chosenId(form.channelId);
  // The first test refuses days that do not exist, the second those inside a month such as
  // 2024-05-15.
  if (!validOperationsDate(date) || !date.endsWith('-01')) reject('月度目标日期须为 YYYY-MM-01');
  // chosenId gives 0 for a missing or malformed choice, so both cases end here.
  if (!stadiumId || !channelId) reject('请选择门店和渠道');
  const account = checkedAccount(form.account);
  // An empty figure becomes null, so a target may be saved with some or all of its figures unset.
  const figures = byField(TARGET_FIELDS, ({ key, label, money }) =>
    operationsNumber(form[key], money, `${label}：`),
  );
  const definition = form.definition.trim() || reject('请填写目标定义');
  const data = { ...figures, note: form.note.trim(), newCustomerUnit, definition };
  return { kind, date, stadiumId, channelId, account, data };
}

export type TargetBody = ReturnType<typeof operationsPayload>;
