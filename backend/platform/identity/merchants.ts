// Venues that ask to sell through the platform. Applicants need no account.

import { now } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { Table } from '../../core/table.ts';
import type { Input } from '../../http/Input.ts';

interface MerchantApplication {
  id: number;
  venueName: string;
  phone: string;
  storeNames: string[];
  /** As it was sent. */
  form: Record<string, unknown>;
  createdAt: number;
}

export const merchantApplications = new Table<MerchantApplication>('申请不存在');

/** A venue that applies again, as after a lost reply, replaces its application. */
export function applyAsMerchant(form: Input): void {
  const venueName = form.text('venue_name');
  const phone = form.text('phone');
  const storeNames = form.records('stores').map((store) => store.text('name'));
  if (!venueName || !form.text('contact_name') || !/^\d{6,11}$/.test(phone)) refuse('请完整填写场馆信息');
  if (storeNames.length === 0 || storeNames.includes('')) refuse('请至少填写一家门店名称');
  if (!form.flag('agreed')) refuse('请先同意入驻协议');

  const earlier = merchantApplications.find((sent) => sent.venueName === venueName && sent.phone === phone);
  if (earlier) merchantApplications.remove(earlier.id);
  merchantApplications.add({ venueName, phone, storeNames, form: form.values, createdAt: now() });
}
