import { formatCents } from '@/lib/format/money';
import { formatNumber } from '@/lib/format/number';
import { num, oneFlag, record, records, text, type Raw } from '@/lib/read/fields';

import type { MemberPrivilege, PrivilegeBenefit, PrivilegeScene } from './types';

/** The terms of each scene, by its key in `SCENES`. */
type PrivilegeConfig = Raw;

const SCENES: Record<string, PrivilegeScene> = { space: '场地', edu: '培训', play: '畅打', shop: '商城' };

/** The configuration comes as an object or as JSON text. */
function parseConfig(config: unknown): PrivilegeConfig {
  try {
    return record(typeof config === 'string' ? JSON.parse(config) : config);
  } catch {
    return {};
  }
}

const discountText = (percent: number) =>
  percent > 0 && percent < 100 ? `享 ${formatNumber(percent / 10, { maxDigits: 1 })} 折` : '';

function ruleText(rule: Raw): string {
  if (!oneFlag(rule.price_mode)) return discountText(num(rule.discount));
  return num(rule.fixed_price) > 0 ? `会员价 ${formatCents(num(rule.fixed_price))}` : '';
}

function sceneBenefit(scene: PrivilegeScene, config: Raw): PrivilegeBenefit | null {
  const hours = num(config.advance_hours);
  const ruleLines = [...new Set(records(config.rules).map(ruleText))].filter(Boolean);
  const priceLines = ruleLines.length > 0 ? ruleLines : [discountText(num(config.discount))];
  const lines = [hours > 0 ? `可提前 ${hours} 小时预订` : '', ...priceLines].filter(Boolean);
  return lines.length > 0 ? { scene, lines } : null;
}

/** Null for a privilege that gives nothing. */
export function parsePrivilege(raw: Raw, stadiumId: number, stadiumName: string): MemberPrivilege | null {
  const config = parseConfig(record(raw.item).privilege_config);
  const benefits = Object.entries(SCENES).flatMap(
    ([key, scene]) => sceneBenefit(scene, record(config[key])) ?? [],
  );
  if (benefits.length === 0) return null;
  const card = record(raw.card);
  const cardName = text(card.stored_card_name ?? card.card_name ?? card.name, '权益卡');
  return { privilegeId: num(raw.privilege_id), stadiumId, stadiumName, cardName, benefits };
}
