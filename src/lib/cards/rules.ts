import { formatCents } from '@/lib/format/money';
import { joined } from '@/lib/format/text';

import { CARD_CATEGORY, CARD_GROUP_ORDER, CARD_STATUS } from './labels';
import type { CardEntry, CardGroupName, MemberCard, MemberCardDetail, MemberCardGroup } from './types';

export const isInUse = (card: MemberCard) => card.status === CARD_STATUS.inUse;

export const isHistory = ({ status }: MemberCard) =>
  status === CARD_STATUS.usedUp || status === CARD_STATUS.expired;

export const canRenew = (card: MemberCard) => card.cardTypeId > 0 && card.status !== CARD_STATUS.unpaid;

export const isTrainingCard = (card: MemberCardDetail) => card.category === CARD_CATEGORY.training;

export const cardStoreId = (card: CardEntry) => card.stadiumId || card.groupStadiumId;

/** The cards of all groups in reply order, divided between the two tabs. Cancelled and deleted cards are in neither. */
export function cardsByTab(groups: readonly MemberCardGroup[]): Record<'active' | 'used', CardEntry[]> {
  const entries = groups
    .flatMap(({ cards, businessName, stadiumId, stadiumName }) =>
      cards.map((card) => ({
        ...card,
        businessName,
        groupStadiumId: stadiumId,
        groupStadiumName: stadiumName,
      })),
    )
    .filter(({ status }) => status !== CARD_STATUS.cancelled && status !== CARD_STATUS.deleted);
  return { active: entries.filter((card) => !isHistory(card)), used: entries.filter(isHistory) };
}

export function cardSections(entries: readonly CardEntry[]): { group: CardGroupName; cards: CardEntry[] }[] {
  const inUseFirst = [...entries.filter(isInUse), ...entries.filter((card) => !isInUse(card))];
  return CARD_GROUP_ORDER.map((group) => ({
    group,
    cards: inUseFirst.filter((card) => card.group === group),
  })).filter(({ cards }) => cards.length > 0);
}

export function cardMetaFacts(card: MemberCard): string[] {
  const { price, expireText, status, statusText } = card;
  // The list does not say which cards are opened.
  const undated = status === CARD_STATUS.unpaid ? statusText : '长期有效 / 未激活';
  const validity = expireText ? `有效期至 ${expireText}` : undated;
  return price > 0 ? [`购卡 ${formatCents(price)}`, validity] : [validity];
}

const limitText = (span: string, most: number) => (most > 0 ? `${span}最多 ${most} 次` : '不限');

/** `stores` are those of the card's business. */
export function cardFacts(
  card: MemberCardDetail,
  stores: readonly Pick<MemberCardGroup, 'stadiumId' | 'stadiumName'>[],
): { label: string; value: string }[] {
  const takers = stores.filter(({ stadiumId }) => card.stadiumIds.includes(stadiumId));
  return [
    { label: '会员卡状态', value: card.statusText },
    { label: '剩余额度', value: joined([card.worthText || '—', card.awaitedText], '\n') },
    { label: '购买价格', value: card.salesAmount > 0 ? formatCents(card.salesAmount) : '—' },
    { label: '开卡时间', value: card.openTimeText || '未开卡' },
    { label: '有效期', value: card.expireText || (card.openTimeText ? '永久' : '开卡后计算') },
    { label: '最后使用', value: card.lastUseText || '—' },
    { label: '每日限制', value: limitText('每日', card.dailyLimit) },
    { label: '每周限制', value: limitText('每周', card.weeklyLimit) },
    {
      label: '门店限制',
      value: joined([card.stadiumLimitText, ...takers.map((store) => store.stadiumName)], '\n'),
    },
  ].filter(({ value }) => value);
}
