import { getApiBase } from '@/lib/http/apiBase';
import { http } from '@/lib/http/client';
import { needRecord, recordIfFound } from '@/lib/http/found';
import { qs } from '@/lib/http/qs';
import { record, records, text } from '@/lib/read/fields';

import { parseEsign, parseEsignItem } from './parse';
import type { EsignDetail, EsignListItem } from './types';

/** The contracts that a venue holds for the member. Never fails. */
export async function listEsigns(stadiumId: number): Promise<EsignListItem[]> {
  const body = { stadium_id: stadiumId, offset: 0, number: 50 };
  const reply = await http.ask('/v1/platform/esign/list', body).catch(() => null);
  const items = [reply, record(reply).list, record(reply).esigns].find(Array.isArray);
  return records(items)
    .map(parseEsignItem)
    .filter((item) => item.esignId > 0);
}

const readEsign = (esignId: number, stadiumId: number) =>
  http.get(`/v1/platform/esign/${esignId}${qs({ stadium_id: stadiumId })}`);

export async function getEsign(esignId: number, stadiumId: number): Promise<EsignDetail> {
  return parseEsign(needRecord(await readEsign(esignId, stadiumId)), esignId);
}

/** Null for a contract that the backend does not know. */
export const findEsign = (esignId: number, stadiumId: number): Promise<EsignDetail | null> =>
  recordIfFound(readEsign(esignId, stadiumId), (raw) => parseEsign(raw, esignId));

/** `signature` is a PNG data URL, or empty for a contract that is signed by consent. */
export async function signEsign(esignId: number, stadiumId: number, signature: string): Promise<void> {
  const body = { esign_id: esignId, stadium_id: stadiumId, m_sign_url: signature, platform: 'app' };
  await http.post('/v1/platform/esign/sign', body, { repeatable: true, sets: `contract ${esignId}` });
}

const DOWNLOAD_PATH = /^\/v1\/platform\/esign-download\/[\w.-]+$/;

export async function getEsignDownloadUrl(esignId: number, stadiumId: number): Promise<string> {
  const reply = await http.ask(`/v1/platform/esign/${esignId}/download-link`, { stadium_id: stadiumId });
  const path = text(record(reply).path);
  if (!DOWNLOAD_PATH.test(path)) throw new Error('合同下载地址无效');
  return getApiBase() + path;
}
