// Host numbers and their extensions. Those of a 400 number are the keys of its voice menu.

import { STATUS_TINT, type StatusPill } from '@/lib/work/kit/statusTint';
import type { Portal } from '@/lib/workSession/workspaces';

import { telStatusText } from './labels';
import type { CallExtension, CallNumber } from './types';

const ENABLED = 1;
const DISABLED = 2;

export const is400 = (provider: string | null) => provider === 'sunke400';

/**
 * A host that reports no status counts as enabled, so it stays on offer in `hostsForNew`.
 */
export const numberStatus = ({ telStatus }: CallNumber) => telStatus ?? ENABLED;

/**
 * `??` passes over null only, so an empty `ivrKey` still hides `ext`.
 */
export const extensionKey = ({ ivrKey, ext }: CallExtension) => ivrKey ?? ext;

/**
 * Falls back from the index to number and key, then to the key or number alone, then to the id.
 * Number 4001 with key 2 reads "4001 转 2"; key 2 without a number reads "分机 2".
 */
export function extensionTitle(extension: CallExtension): string {
  const { extensionIndex, number, id } = extension;
  const key = extensionKey(extension);
  if (extensionIndex) return extensionIndex;
  if (!number) return key ? `分机 ${key}` : `分机 #${id}`;
  return key ? `${number} 转 ${key}` : number;
}

const lineFacts = (line: CallNumber | CallExtension, status: number | null) => ({
  code: line.userName || '—',
  right: [line.stadiumName],
  status: telStatusText(status),
});

const remarkLine = (remark: string) => remark && `备注：${remark}`;

export const extensionRowLines = (extension: CallExtension) => ({
  title: extensionTitle(extension),
  left: [extension.extName, remarkLine(extension.remark)],
  ...lineFacts(extension, extension.status),
});

export const numberRowLines = (host: CallNumber) => ({
  title: host.number,
  left: [remarkLine(host.telRemark)],
  ...lineFacts(host, numberStatus(host)),
});

/**
 * A status without a text gives no pill at all, not an empty one.
 */
export function telStatusPills(status: number | null): StatusPill[] {
  const text = telStatusText(status);
  return text ? [{ text, tint: status === ENABLED ? STATUS_TINT.done : STATUS_TINT.failed }] : [];
}

/**
 * Folds each status other than 1 into 2, so an agent's 0 reads as disabled.
 */
export const agentStatusText = (status: number) => telStatusText(status === ENABLED ? ENABLED : DISABLED);

/**
 * `Number(null)` would be 0 and put an extension without a key first. NaN sends it, like a key
 * that is no number, to the end.
 */
function keyRank(extension: CallExtension): number {
  const rank = Number(extensionKey(extension) ?? NaN);
  return Number.isFinite(rank) ? rank : Number.MAX_VALUE;
}

/**
 * Sorts a copy, as `sort` works in place. Keys compare as numbers, so 2 comes before 10, and the
 * id settles equal ranks.
 */
export const sortExtensions = (extensions: readonly CallExtension[]) =>
  [...extensions].sort((a, b) => keyRank(a) - keyRank(b) || a.id - b.id);

interface CallActor {
  portal: Portal | null;
  hasPermission: boolean;
}

/** Without a provider: whether they may manage any extension at all. */
export const canManageExtension = (provider: string | null, { portal, hasPermission }: CallActor) =>
  hasPermission && (portal === 'hq' || (portal === 'store' && !is400(provider)));

/**
 * Each host is judged by its own provider, so a store is not offered a 400 number.
 */
export const hostsForNew = (hosts: readonly CallNumber[], actor: CallActor) =>
  hosts.filter((host) => numberStatus(host) === ENABLED && canManageExtension(host.provider, actor));

/** Where an ordinary extension may move. It may stay on its host even when that is switched off. */
export const hostsForMove = (hosts: readonly CallNumber[], ...currentIds: (number | null | undefined)[]) =>
  hosts.filter(
    (host) => !is400(host.provider) && (numberStatus(host) === ENABLED || currentIds.includes(host.id)),
  );

export const hostOption = ({ id, number, telRemark }: CallNumber) => ({
  value: id,
  label: telRemark ? `${number}（${telRemark}）` : number,
});
