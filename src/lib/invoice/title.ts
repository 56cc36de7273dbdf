import { charCount, oneLine } from '@/lib/format/text';

export const ORGANIZATION_WORDS = `
  公司 集团 企业 商行 商店 经营部 工作室 事务所 合作社 合作联社 合伙 分公司 分店 办事处 研究院 研究所 委员会 协会 学会
  基金会 俱乐部 中心 学校 学院 大学 中学 小学 幼儿园 医院 银行 政府 管理局 训练局 总局 有限 酒店 超市 个体工商户`
  .trim()
  .split(/\s+/);

export const ORGANIZATION_ENDINGS = Array.from('店馆房行坊厂社站部所院队');

export const cleanInvoiceTitle = oneLine;

export const normalizeInvoiceTitle = (text?: string | null) =>
  cleanInvoiceTitle(text)
    .replace(/ ?[(（] ?/g, '(')
    .replace(/ ?[)）] ?/g, ')');

const comparable = (title?: string | null) => normalizeInvoiceTitle(title).replaceAll(' ', '').toUpperCase();

export const sameInvoiceTitle = (a?: string | null, b?: string | null) => comparable(a) === comparable(b);

export function looksLikeOrganizationTitle(title?: string | null): boolean {
  const normal = normalizeInvoiceTitle(title);
  if (ORGANIZATION_WORDS.some((word) => normal.includes(word))) return true;
  const name = normal.replace(/\([^)]*\)| /g, '');
  // Long names of people are transcribed ones, and have a dot between their parts.
  return (
    charCount(name) >= 5 && !/[·•.．]/.test(name) && ORGANIZATION_ENDINGS.some((end) => name.endsWith(end))
  );
}
