import { chinaDay, chinaClock, epochMs, pad2 } from '@/lib/format/time';
import { isRecord, num, numberOrNull, oneFlag, record, text, type Raw } from '@/lib/read/fields';

import type { EsignDetail, EsignListItem } from './types';

const isSigned = (status: unknown) => !oneFlag(status ?? 1);

function momentOf(value: unknown): number {
  const stamp = numberOrNull(value);
  if (stamp !== null) return stamp === 0 ? NaN : epochMs(stamp);
  const written = text(value).trim().replace(' ', 'T');
  // The platform's own times carry no zone, and are China's.
  return Date.parse(/T[\d:.]+$/.test(written) ? `${written}+08:00` : written);
}

/** "2024/5/6 09:03:07" on China's clock; empty for what is no time. */
export function formatEsignTime(value: unknown): string {
  const date = new Date(momentOf(value));
  const moment = date.getTime();
  if (Number.isNaN(moment)) return '';
  const day = chinaDay(moment).split('-').map(Number).join('/');
  return `${day} ${chinaClock(moment)}:${pad2(date.getUTCSeconds())}`;
}

export function parseEsignItem(raw: Raw): EsignListItem {
  const signed = isSigned(raw.m_sign_status);
  return {
    esignId: num(raw.esign_id ?? raw.id),
    name: text(raw.esign_name ?? raw.name ?? raw.esign_tpl_name, '电子合同'),
    signed,
    statusText: signed ? '已签署' : '待签署',
    createdAt: text(raw.c_time ?? raw.created_at).slice(0, 10),
  };
}

/** A field of the reply itself, else of the first object in it that has the field. */
const deepFind = (reply: Raw, key: string) =>
  [reply, ...Object.values(reply).filter(isRecord)].find((holder) => key in holder)?.[key];

export function parseEsign(reply: unknown, esignId: number): EsignDetail {
  const field = (key: string) => deepFind(record(reply), key);
  return {
    esignId,
    content: text(field('content')),
    needSign: oneFlag(field('need_sign')),
    signed: isSigned(field('m_sign_status')),
    signUrl: text(field('m_sign_url')),
    signTime: formatEsignTime(field('m_sign_time') || field('sign_time') || field('update_time')),
    sealUrl: text(field('s_sign_url')),
    pdfUrl: text(field('esign_url')),
  };
}
