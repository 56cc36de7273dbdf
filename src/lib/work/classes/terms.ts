// What the forms of a course and of a class have in common. A check answers its fault, or false.
import { isYuanText, yuanToCents } from '@/lib/format/money';
import { isDigits } from '@/lib/format/text';

import { priceYuan } from './labels';
import { unitsText, type CatalogCourse, type FixedClass } from './types';

export const isBlank = (text: string) => text.trim() === '';

export const unitsFault = (name: string, text: string) =>
  isBlank(text) ? `请输入${name}` : !isYuanText(text) && `${name}请填写正确数值`;

export const priceFault = (name: string, text: string) =>
  isBlank(text) ? `请输入${name}` : yuanToCents(text) === null && `${name}请填写正确金额`;

export function minimumFault(minimum: string, sizeName: string, size: string) {
  if (!isBlank(minimum) && !isDigits(minimum)) return '最小开课请填写正确数值';
  return Number(minimum) > Number(size) && `最小开课人数不能超过${sizeName}`;
}

/** The fields that both forms have. Numbers stay as typed until they are sent; prices are yuan. */
export type TermsForm = ReturnType<typeof termsForm>;

export const EMPTY_TERMS: TermsForm = {
  name: '',
  minUseCount: '1',
  confirmTime: 0,
  consumeCount: '',
  coachCount: '',
  price: '',
  experiencePrice: '',
  isHide: false,
  isAlternate: false,
};

export const termsForm = (row: CatalogCourse | FixedClass) => ({
  name: row.name,
  minUseCount: String(row.minUseCount),
  confirmTime: row.confirmTime,
  consumeCount: row.consumeCount,
  coachCount: row.coachCount,
  price: priceYuan(row.price),
  experiencePrice: priceYuan(row.experiencePrice),
  isHide: row.isHide,
  isAlternate: row.isAlternate,
});

export const termsBody = (form: TermsForm) => ({
  name: form.name.trim(),
  minUseCount: Number(form.minUseCount),
  confirmTime: form.confirmTime,
  consumeCount: unitsText(form.consumeCount),
  coachCount: unitsText(form.coachCount),
  price: yuanToCents(form.price),
  experiencePrice: yuanToCents(form.experiencePrice),
  isHide: form.isHide,
  isAlternate: form.isAlternate,
});
