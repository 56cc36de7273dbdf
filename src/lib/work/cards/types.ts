import { firstText, num, numberOrNull, numbers, record, strictFlag, text, type Raw } from '@/lib/read/fields';

/** What tells the unit of a card's worth: uses or lessons, cents, or days. */
export interface CardKind {
  itemType: number;
  category: number;
}

export interface CardChannel {
  channelName: string | null;
  /** Whose channel the card follows: "member" or "customer". Undefined when the backend does not tell. */
  channelSource?: string | null;
  channelDisabled: boolean;
}

export type WorkMemberCard = ReturnType<typeof parseMemberCard>;

/** Worths are in the card's own unit, amounts in cents. */
export const parseMemberCard = (raw: Raw) => ({
  id: num(raw.id),
  name: firstText(raw.name, raw.cardItemName),
  typeName: text(raw.typeName),
  memberId: num(raw.memberId),
  memberName: text(raw.memberName),
  memberPhone: text(raw.memberPhone),
  category: num(raw.category),
  itemType: num(raw.itemType),
  status: num(raw.status),
  orderStatus: numberOrNull(raw.orderStatus),
  paymentReviewStatus: numberOrNull(raw.paymentReviewStatus),
  worth: num(raw.worth),
  surplusWorth: num(raw.surplusWorth),
  effectiveSurplusWorth: numberOrNull(raw.effectiveSurplusWorth),
  surplusAmount: num(raw.surplusAmount),
  salesAmount: num(raw.salesAmount),
  openAt: text(raw.openAt),
  openMethod: num(raw.openMethod),
  validDays: num(raw.validDays),
  expireAt: text(raw.expireAt),
  createdAt: text(raw.createdAt),
  stadiumId: num(raw.stadiumId) || null,
  stadiumName: text(raw.stadiumName),
  channelName: text(raw.channelName) || null,
  channelSource: raw.channelSource === undefined ? undefined : text(raw.channelSource) || null,
  channelDisabled: strictFlag(raw.channelDisabled),
  dailyLimit: num(raw.dailyLimit),
  weeklyLimit: num(raw.weeklyLimit),
  monthlyLimit: num(raw.monthlyLimit),
  stadiumLimit: numbers(raw.stadiumLimit),
  salesOrigin: num(raw.salesOrigin) || null,
  statsStadium: num(raw.statsStadium) || null,
  statsAdvisor: num(raw.statsAdvisor) || null,
  statsCoach: num(raw.statsCoach) || null,
  advisorId: num(raw.advisorId) || null,
  coachId: num(raw.coachId) || null,
  isNew: numberOrNull(raw.isNew),
});

export type CardDetail = ReturnType<typeof parseCardDetail>;

export const parseCardDetail = (raw: Raw) => ({
  card: parseMemberCard(record(raw.card)),
  order: { status: numberOrNull(record(raw.order).status) },
  payment: { reviewStatus: numberOrNull(record(raw.payment).reviewStatus) },
  channel: { name: text(record(raw.channel).name) },
  channelSource: text(raw.channelSource) || null,
  channelDisabled: strictFlag(raw.channelDisabled),
});

/** One size in which a card is sold. */
export type CardItem = ReturnType<typeof parseCardItem>;

export const parseCardItem = (raw: Raw) => ({
  id: num(raw.id),
  name: text(raw.name),
  packageId: numberOrNull(raw.packageId),
  category: num(raw.category),
  itemType: num(raw.itemType),
  faceWorth: num(raw.faceWorth),
  guidePrice: num(raw.guidePrice),
  salesPrice: num(raw.salesPrice),
  /** The least that one unit may cost; 0 for no such floor. */
  unitPrice: num(raw.unitPrice),
});

/** One deduction from a card. */
export type CardConsumeLog = ReturnType<typeof parseConsumeLog>;

export const parseConsumeLog = (raw: Raw) => ({
  id: num(raw.id),
  title: firstText(raw.title, raw.orderTitle),
  orderType: text(raw.orderType),
  cardName: text(raw.cardName),
  stadiumName: text(raw.stadiumName),
  itemType: num(raw.itemType),
  category: num(raw.category),
  /** Of an amount card: yuan, but cents on a record that was carried over. */
  worth: num(raw.worth),
  amount: num(raw.amount),
  reserveDate: text(raw.reserveDate),
  createdAt: text(raw.createdAt),
  /** Carried over from an earlier system. */
  migrationReadOnly: strictFlag(raw.migrationReadOnly),
  status: numberOrNull(raw.effectiveStatus) ?? num(raw.orderStatus),
});

/** Asks for the records of every store that the post is authorised for, not the current one's alone. */
export type HistoryScope = 'authorized' | undefined;
