/*
 * Covers the bank account of a finance document from the blank form to the saved list: cleaning,
 * checking, describing and comparing. The check and the comparison both work on the cleaned
 * account, so stray blanks neither fail a valid entry nor make two accounts out of one. The texts
 * take the account as given, so it should be cleaned beforehand.
 */
import { charCount, joined, withoutBlanks } from '@/lib/format/text';

import { FINANCE_ACCOUNT_TYPE_LABEL } from './labels';
import type { FinanceAccount } from './types';

export const FINANCE_BANKS = [
  '中国工商银行',
  '中国农业银行',
  '中国银行',
  '中国建设银行',
  '交通银行',
  '中国邮政储蓄银行',
  '招商银行',
  '中信银行',
  '中国光大银行',
  '华夏银行',
  '中国民生银行',
  '广发银行',
  '平安银行',
  '兴业银行',
  '上海浦东发展银行',
  '浙商银行',
  '渤海银行',
  '恒丰银行',
  '北京银行',
  '上海银行',
  '江苏银行',
  '宁波银行',
  '南京银行',
  '杭州银行',
  '长沙银行',
  '华融湘江银行',
  '北京农商银行',
  '长沙农商银行',
  '湖南省农村信用社',
  '网商银行',
  '微众银行',
];

export const ACCOUNT_NOTE_MAX = 20;

/**
 * A function rather than a constant, so each form gets an object of its own.
 */
export const newFinanceAccount = (): FinanceAccount => ({
  type: 'personal',
  name: '',
  number: '',
  bank: '',
  region: '',
  branch: '',
  note: '',
});

/**
 * Blanks inside the number go as well, since the check accepts digits only: "6222 0210" becomes
 * "62220210".
 */
export const cleanFinanceAccount = (account: FinanceAccount): FinanceAccount => ({
  type: account.type,
  name: account.name.trim(),
  number: withoutBlanks(account.number),
  bank: account.bank.trim(),
  region: account.region.trim(),
  branch: account.branch.trim(),
  note: account.note.trim(),
});

/**
 * Answers the first problem found, or an empty string. The branch is optional and is not checked.
 */
export function financeAccountError(account: FinanceAccount): string {
  const { name, number, bank, region, note } = cleanFinanceAccount(account);
  if (!name) return '请填写账户名称';
  if (!/^\d{8,32}$/.test(number)) return '请输入 8 至 32 位银行账号';
  if (!bank) return '请填写开户银行';
  if (!region) return '请填写开户地区';
  return charCount(note) > ACCOUNT_NOTE_MAX ? '收款账户备注最多 20 个字' : '';
}

export const financeAccountLabel = ({ name, bank, number }: FinanceAccount) =>
  `${name} · ${bank} · 尾号 ${number.slice(-4)}`;

export const financeAccountSummary = ({ type, name, number, bank, region, branch, note }: FinanceAccount) =>
  joined([FINANCE_ACCOUNT_TYPE_LABEL[type], name, number, bank, region, branch, note && `备注：${note}`]);

/**
 * The cleaned copy lists its fields in a fixed order, so equal accounts give equal text however
 * they were built.
 */
export const financeAccountKey = (account: FinanceAccount) => JSON.stringify(cleanFinanceAccount(account));

/** The saved accounts and the current one, each once. */
export function financeAccountChoices(saved: readonly FinanceAccount[], current?: FinanceAccount) {
  // The current account goes last. A Map keeps the place of the first duplicate but the value of
  // the last, so a saved twin stays in position and answers with the current object.
  const accounts = current ? [...saved, current] : saved;
  const byKey = new Map(accounts.map((account) => [financeAccountKey(account), account]));
  return [...byKey].map(([key, account]) => ({ key, account }));
}
