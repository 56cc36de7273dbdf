import { HOUR_MS } from '@/lib/format/time';
import { serverNow } from '@/lib/http/serverClock';
import { FREE_CANCEL_HOURS } from '@/lib/orders/labels';

import type { SpaceResourceGrid } from './types';

export type BookingNotice = Partial<
  Pick<SpaceResourceGrid, 'notice' | 'cancelHours' | 'minTime' | 'maxTime'>
>;

const GENERAL_LINES = [
  '请提前在线预订并按时到场，迟到不顺延、不退费。',
  '如需取消或改期，请在可取消时间内自助操作；超时以商家规则为准。',
  '进场请出示订单或到店码，具体以商家现场公示为准。',
];

const stripTags = (html: string) => html.replace(/<[^>]*>/g, '').trim();

export const noticePreview = (notice: string) =>
  notice ? stripTags(notice) : '点击查看取消、时长等预订规则';

/**
 * Says until when a booking can be cancelled, and until when that needs no review by the store. `start`, in
 * milliseconds, is for members who book late: cancelling may be impossible already.
 */
export function cancelTerms(cancelHours: number, start = Infinity): string {
  if (start - serverNow() < cancelHours * HOUR_MS) return `离开场不到 ${cancelHours} 小时，付款后不能取消`;
  const latest = `最晚可在开场前 ${cancelHours} 小时取消`;
  return cancelHours < FREE_CANCEL_HOURS
    ? `开场前 ${FREE_CANCEL_HOURS} 小时以上取消直接退款，之后需商家审核，${latest}`
    : latest;
}

/** The store's own words and the rules under them; general rules stand in for a store that wrote nothing. */
export function noticeBody({ notice = '', cancelHours = 0, minTime = 1, maxTime = 0 }: BookingNotice) {
  const paragraph = stripTags(notice.replace(/<br\s*\/?>/gi, '\n'));
  const lines = [
    ...(cancelHours ? [`${cancelTerms(cancelHours)}。`] : []),
    ...(minTime > 1 ? [`每次至少预订 ${minTime} 个时段。`] : []),
    ...(maxTime ? [`每次最多预订 ${maxTime} 个时段。`] : []),
    ...(paragraph ? [] : GENERAL_LINES),
  ];
  return { paragraph, lines };
}
