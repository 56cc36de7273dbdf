import {
  firstText,
  isRecord,
  nestedName,
  num,
  numberOrNull,
  numbers,
  oneFlag,
  optionalFlag,
  record,
  records,
  strictFlag,
  text,
  texts,
  type Raw,
} from '@/lib/read/fields';
import { parseMember } from '@/lib/work/members/types';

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
  /** Not included above: the worth of top-ups whose payment finance has yet to confirm. */
  awaitedWorth: num(raw.awaitedWorth),
  surplusAmount: num(raw.surplusAmount),
  effectiveSurplusAmount: numberOrNull(raw.effectiveSurplusAmount),
  salesAmount: num(raw.salesAmount),
  /** Taken off at the sale. */
  reduceAmount: num(raw.reduceAmount),
  saleRemark: text(raw.saleRemark),
  buyAt: text(raw.buyAt),
  lastUseAt: text(raw.lastUseAt),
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

const parseSaleOrder = (raw: Raw) => ({
  id: num(raw.id),
  orderNo: text(raw.orderNo),
  title: text(raw.title),
  status: num(raw.status),
  /** What is due. */
  cashAmount: num(raw.cashAmount),
  discountAmount: num(raw.discountAmount),
  stadiumId: num(raw.stadiumId) || null,
  createdAt: text(raw.createdAt),
});

const parseSalePayment = (raw: Raw) => ({
  id: num(raw.id),
  paymentTypeId: numberOrNull(raw.paymentTypeId),
  paymentTypeNameSnapshot: text(raw.paymentTypeNameSnapshot),
  provider: text(raw.provider),
  amount: num(raw.amount),
  reviewStatus: numberOrNull(raw.reviewStatus),
  reviewRemark: text(raw.reviewRemark),
});

export type MemberCardDetail = ReturnType<typeof parseCardDetail>;

export const parseCardDetail = (raw: Raw) => ({
  card: parseMemberCard(record(raw.card)),
  member: isRecord(raw.member) ? parseMember(raw.member) : null,
  /** A card that came by a transfer has neither. */
  order: isRecord(raw.order) ? parseSaleOrder(raw.order) : null,
  payment: isRecord(raw.payment) ? parseSalePayment(raw.payment) : null,
  purchasedAt: text(raw.purchasedAt),
  payExpiresAt: text(raw.payExpiresAt),
  stadiumLimits: records(raw.stadiumLimits).map(nestedName),
  stadiumName: nestedName(raw.stadium),
  salesStadiumName: nestedName(raw.salesStadium),
  advisorName: nestedName(raw.advisor),
  coachName: nestedName(raw.coach),
  convertedTrials: records(raw.convertedTrials).map((trial) => ({
    coachName: text(trial.coachName),
    appointAt: text(trial.appointAt),
  })),
  operationLogs: records(raw.operationLogs).map((line) => ({
    id: num(line.id),
    action: text(line.action),
    operatorName: text(line.operatorName),
    operatedAt: text(line.operatedAt),
    content: text(line.content),
  })),
  channel: { name: text(record(raw.channel).name) },
  channelSource: text(raw.channelSource) || null,
  channelDisabled: strictFlag(raw.channelDisabled),
});

/** What staff call a 会员卡类型: the sizes of one card. */
export type CardPackage = ReturnType<typeof parseCardPackage>;

export const parseCardPackage = (raw: Raw) => ({
  id: num(raw.id),
  name: text(raw.name),
  category: num(raw.category),
  status: num(raw.status),
  projectTypeId: numberOrNull(raw.projectTypeId),
  /** The stores that offer it; without any, those of its region. */
  stadiumScope: numbers(raw.stadiumScope),
  regionId: numberOrNull(raw.regionId),
});

/** One size in which a card is sold. */
export type CardItem = ReturnType<typeof parseCardItem>;

export const parseCardItem = (raw: Raw) => ({
  ...parseCardPackage(raw),
  packageId: numberOrNull(raw.packageId),
  itemType: num(raw.itemType),
  faceWorth: num(raw.faceWorth),
  guidePrice: num(raw.guidePrice),
  salesPrice: num(raw.salesPrice),
  /** The least that one unit may cost; 0 for no such floor. */
  unitPrice: num(raw.unitPrice),
  /** 0 for a card that never runs out. */
  validDays: num(raw.validDays),
  /** The most that may come free with a sale. */
  giveWorth: num(raw.giveWorth),
  /** The stores where it can be used. If empty, staff may choose them at the sale. */
  stadiumLimit: numbers(raw.stadiumLimit),
  allowCustomize: strictFlag(raw.allowCustomize) || oneFlag(raw.allowCustomize),
  /** The item's own contract. Without one, the business's membership agreement applies. */
  esignTplId: num(raw.esignTplId) || null,
  esignFallbackTplId: num(raw.esignFallbackTplId) || null,
});

const parseBooking = (raw: Raw) => ({
  name: text(raw.name),
  date: text(raw.date),
  startMin: num(raw.startMin),
  endMin: num(raw.endMin),
  coachName: text(raw.coachName),
  spaceName: text(raw.spaceName),
  signStatus: num(raw.signStatus),
  enrollmentStatus: num(raw.enrollmentStatus),
  isPrivate: !!raw.isPrivate,
  isTrial: optionalFlag(raw.isTrial),
  courseId: num(raw.courseId),
  courseName: text(raw.courseName),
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
  /** Cents off an amount card. */
  orderConsumeWorth: num(raw.orderConsumeWorth),
  amount: num(raw.amount),
  orderNo: firstText(raw.orderNo, raw.orderId),
  orderAmount: numberOrNull(raw.orderAmount),
  memberName: text(raw.memberName),
  memberPhone: text(raw.memberPhone),
  advisorName: text(raw.advisorName),
  paymentRemark: text(raw.paymentRemark),
  /** The lesson that it paid for. */
  booking: isRecord(raw.booking) ? parseBooking(raw.booking) : null,
  reserveDate: text(raw.reserveDate),
  createdAt: text(raw.createdAt),
  /** Carried over from an earlier system. */
  migrationReadOnly: strictFlag(raw.migrationReadOnly),
  status: numberOrNull(raw.effectiveStatus) ?? num(raw.orderStatus),
});

/** Asks for the records of every store that the post is authorised for, not the current one's alone. */
export type HistoryScope = 'authorized' | undefined;

export type RefundPath = 'original' | 'bank';

export type CardRefundQuote = ReturnType<typeof parseRefundQuote>;

/** The backend's quote for handing back a part of a card. */
export const parseRefundQuote = (raw: Raw) => ({
  /** What was paid for the part that is handed back. */
  originalAmount: num(raw.originalAmount),
  /** Null when the rule does not apply. */
  ruleRefundAmount: numberOrNull(raw.ruleRefundAmount),
  penaltyRate: num(raw.penaltyRate),
  providers: texts(raw.providers),
  invoiced: texts(raw.invoiced),
  canSpecialRefund: strictFlag(raw.canSpecialRefund),
  specialRefundCap: numberOrNull(raw.specialRefundCap),
  onlineFunded: strictFlag(raw.onlineFunded),
  defaultPath: (raw.defaultPath === 'original' ? 'original' : 'bank') as RefundPath,
});
