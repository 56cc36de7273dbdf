import { addDays, dayOfSeconds, localDay } from '@/lib/format/time';
import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { num, oneFlag, record, records, text, type Raw } from '@/lib/read/fields';

import type { IntegralRecord, ShopConfig, SignInfo, SignReward, StorePoints } from './types';

const SHOP = '/v1/platform/other/shop';
const SIGN_OFF = 2;
const GAIN = 1;
const SPENDING = 2;

export async function getIntegral(stadiumId: number): Promise<number> {
  return num(record(await http.get(`/v1/platform/member/info${qs({ stadium_id: stadiumId })}`)).integral);
}

/** Never fails. If in doubt, the sign-in is offered, and the backend decides. */
export async function getShopConfig(stadiumId: number): Promise<ShopConfig> {
  const reply = await http.get(`${SHOP}/config/get${qs({ stadium_id: stadiumId })}`).catch(() => null);
  return { signEnabled: num(record(reply).is_sign) !== SIGN_OFF };
}

/** Today and the six days before it. */
export async function getSignInfo(stadiumId: number, today: Date): Promise<SignInfo> {
  const date = [localDay(addDays(today, -6)), localDay(today)];
  const reply = record(await http.ask(`${SHOP}/sign/list`, { stadium_id: stadiumId, date }));
  return {
    todaySign: oneFlag(reply.today_sign),
    continueDays: num(reply.continue_sign_day),
    dateSigns: records(reply.date_signs).map((day) => ({
      date: text(day.date),
      isSign: oneFlag(day.is_sign),
    })),
  };
}

export async function signToday(stadiumId: number): Promise<SignReward> {
  const reply = record(await http.changeByGet(`${SHOP}/sign/add${qs({ stadium_id: stadiumId })}`));
  return { integral: num(reply.integral), days: num(reply.days) };
}

function signedChange(amount: number, type: number): number {
  if (type === SPENDING) return -Math.abs(amount);
  return type === GAIN ? Math.abs(amount) : amount;
}

const parseRecord = (raw: Raw): IntegralRecord => ({
  id: num(raw.store_integral_history_id),
  change: signedChange(num(raw.integral_change), num(raw.change_type)),
  remark: text(raw.remark),
  balance: num(raw.member_integral),
  timeText: dayOfSeconds(num(raw.c_time)),
});

export async function listIntegralHistory(stadiumId: number, offset = 0): Promise<IntegralRecord[]> {
  const reply = await http.ask(`${SHOP}/change_history/list`, { stadium_id: stadiumId, offset, number: 30 });
  return records(record(reply).list)
    .map(parseRecord)
    .filter(({ id }) => id !== 0);
}

const valueOf = <T>(result: PromiseSettledResult<T>) => (result.status === 'fulfilled' ? result.value : null);

/** If a part cannot be read, the others are still shown. Fails only if neither points nor history can be read. */
export async function getStorePoints(stadiumId: number, today: Date): Promise<StorePoints> {
  const config = getShopConfig(stadiumId);
  const [points, signInfo, history] = await Promise.allSettled([
    getIntegral(stadiumId),
    getSignInfo(stadiumId, today),
    listIntegralHistory(stadiumId),
  ]);
  if (points.status === 'rejected' && history.status === 'rejected') throw points.reason;
  return {
    points: valueOf(points),
    signInfo: valueOf(signInfo),
    history: valueOf(history),
    ...(await config),
  };
}
