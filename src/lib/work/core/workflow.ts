import { isYuanText, yuanToCents } from '@/lib/format/money';
import { chinaDayClock } from '@/lib/format/time';
import { serverNow } from '@/lib/http/serverClock';

export { requestId } from '@/lib/http/requestId';

export const DATE_BASES = [
  { value: 'legacy', label: '业务日期（默认）' },
  { value: 'review', label: '财务确认 / 审核日期' },
  { value: 'completed', label: '支付 / 退款完成日期' },
] as const;

/** The cents of a typed amount. Throws words for the user. */
export function moneyInput(text: string, positive = false): number {
  if (!isYuanText(text)) throw new Error('金额最多保留两位小数');
  const cents = yuanToCents(text, { min: positive ? 1 : 0 });
  if (cents === null) throw new Error('请输入有效金额');
  return cents;
}

/** An instant as "YYYY-MM-DD HH:mm" in China time; empty for a text that names none. */
export const localInput = (instant?: string) =>
  chinaDayClock(instant === undefined ? serverNow() : Date.parse(instant));

export const currentMonth = () => localInput().slice(0, 7);

export const isMonth = (text: string) => /^\d{4}-(0[1-9]|1[0-2])$/.test(text);

/** The instant of a typed "YYYY-MM-DD HH:mm" in China time. Throws words for the user: `message`, or its own. */
export function chinaDateTime(text: string, message?: string): string {
  if (!/^\d{4}-\d{2}-\d{2} \d{2}:\d{2}$/.test(text)) throw new Error(message ?? '请选择完整日期和时间');
  const moment = Date.parse(`${text.replace(' ', 'T')}:00+08:00`);
  // 31 April or 24:00 would roll over into the next day.
  if (chinaDayClock(moment) !== text) throw new Error(message ?? '日期时间无效');
  return new Date(moment).toISOString();
}
