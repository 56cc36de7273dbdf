// Staff forms replace parts of these messages, so do not reword them.
import { formatNumber } from '@/lib/format/number';
import { capitalCode } from '@/lib/format/text';

/** The characters of a unified social credit code (GB 32100-2015), each worth its position. */
const ALPHABET = '0123456789ABCDEFGHJKLMNPQRTUWXY';
const LEGACY_LENGTHS = [15, 17, 20];

export const normalizeTaxNo = (text?: string | null) => capitalCode(text ?? '');

export function creditCodeCheckChar(first17?: string | null): string | null {
  const values = Array.from(first17 ?? '', (char) => ALPHABET.indexOf(char));
  if (values.length !== 17 || values.includes(-1)) return null;
  const sum = values.reduce((total, value, position) => total + value * (3 ** position % 31), 0);
  return ALPHABET.charAt((31 - (sum % 31)) % 31);
}

export const isUnifiedSocialCreditCode = (code?: string | null) =>
  code?.length === 18 && creditCodeCheckChar(code.slice(0, 17)) === code.charAt(17);

export function taxNoError(text?: string | null): string | null {
  const taxNo = normalizeTaxNo(text);
  if (!taxNo) return '请填写纳税人识别号';
  if (/[^0-9A-Z]/.test(taxNo)) return '纳税人识别号只能包含数字和大写字母';
  if (taxNo.length === 18) {
    return isUnifiedSocialCreditCode(taxNo)
      ? null
      : '纳税人识别号校验未通过，请对照营业执照逐位核对（18 位统一社会信用代码的最后一位是校验位）';
  }
  if (!LEGACY_LENGTHS.includes(taxNo.length)) {
    return `纳税人识别号应为 18 位统一社会信用代码（或 15 / 17 / 20 位旧税号），当前 ${formatNumber(taxNo.length)} 位`;
  }
  if (/^(.)\1+$/.test(taxNo)) return '纳税人识别号不能是同一个字符重复，请对照营业执照或税务登记证填写';
  if (taxNo.length === 15 && !/^\d{6}/.test(taxNo)) {
    return '15 位旧税号的前 6 位应是数字（行政区划代码），请对照税务登记证核对';
  }
  return null;
}
