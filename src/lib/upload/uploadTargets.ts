import { isRecord, record, text, type Raw } from '@/lib/read/fields';

export type UploadPolicy = Raw;

export interface UploadTarget {
  mode: 'cos' | 'relay';
  url: string;
  /** Posted in this order, before the file. */
  fields: [name: string, value: string][];
  publicUrl: string;
}

export function relayTarget(policy: UploadPolicy, key: string): UploadTarget {
  const url = text(policy.host ?? policy.url);
  return {
    mode: 'relay',
    url,
    fields: [
      ['key', key],
      ['policy', text(policy.policy)],
      ['OSSAccessKeyId', text(policy.OSSAccessKeyId ?? policy.accessid)],
      ['signature', text(policy.signature)],
      ['success_action_status', '200'],
    ],
    publicUrl: text(policy.url, `${url.replace(/\/$/, '')}/${key}`),
  };
}

function primaryTarget(policy: UploadPolicy, key: string, publicUrl: string): UploadTarget | null {
  const { url, fields } = record(policy.cos_form);
  if (typeof url !== 'string' || !url.startsWith('https://')) return null;
  if (!isRecord(fields) || fields.key !== key) return null;
  return {
    mode: 'cos',
    url,
    fields: Object.entries(fields).map(([name, value]) => [name, String(value)]),
    publicUrl,
  };
}

/** Where a file may be posted, in the order to try. */
export function uploadTargets(policy: UploadPolicy): UploadTarget[] {
  const key = text(policy.key);
  const relay = relayTarget(policy, key);
  const primary = primaryTarget(policy, key, relay.publicUrl);
  return [primary, relay.url ? relay : null].filter((target) => target !== null);
}
