import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { record, text } from '@/lib/read/fields';

/** Entry to a store on the member's cards, or the check-in to a booked lesson. */
export type CheckinKind = 'member' | 'edu';

export interface CheckinAnswer {
  done: boolean;
  expired: boolean;
}

export async function getCheckinQrcode(
  stadiumId: number,
  kind: CheckinKind,
  orderId?: number,
): Promise<string> {
  const query = qs({ stadium_id: stadiumId, order_id: kind === 'member' ? undefined : orderId });
  const code = text(await http.get(`/v1/platform/order/iot_qrcode/${kind}${query}`));
  if (!code.startsWith('vexra::')) throw new Error('签到码获取失败');
  return code;
}

export async function checkCheckinQrcode(stadiumId: number, qrcode: string): Promise<CheckinAnswer> {
  const reply = record(
    await http.get(`/v1/platform/order/iot_qrcode/check${qs({ stadium_id: stadiumId, qrcode })}`),
  );
  return { done: Boolean(reply.done), expired: Boolean(reply.expired) };
}
