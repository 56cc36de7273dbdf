export type CardKind = '培训卡' | '场地卡' | '畅打卡' | '通用卡';

export type CardGroupName = CardKind | '储值卡' | '会员卡';

export interface MemberCard {
  cardId: number;
  cardTypeId: number;
  stadiumId: number;
  name: string;
  kind: CardKind | '';
  group: CardGroupName;
  projectName: string;
  itemType: number;
  status: number;
  statusText: string;
  /** What is left to spend. */
  worthText: string;
  awaitedText: string;
  totalText: string;
  expireText: string;
  /** What it was bought for, in cents. */
  price: number;
}

/** The member's cards at one store. */
export interface MemberCardGroup {
  businessId: number;
  businessName: string;
  stadiumId: number;
  stadiumName: string;
  cards: MemberCard[];
}

export interface CardEntry extends MemberCard {
  businessName: string;
  groupStadiumId: number;
  groupStadiumName: string;
}

export interface CardOfferItem {
  itemId: number;
  name: string;
  price: number;
  /** 0 unless it is above the price. */
  originalPrice: number;
  validDays: number;
}

/** A card type that a store sells online. */
export interface CardTypeOffer {
  id: number;
  name: string;
  kind: CardKind;
  image: string;
  minPrice: number;
  maxPrice: number;
  items: CardOfferItem[];
}

export interface MemberCardDetail {
  cardId: number;
  name: string;
  kind: CardKind | '';
  status: number;
  statusText: string;
  worthText: string;
  awaitedText: string;
  salesAmount: number;
  expireText: string;
  openTimeText: string;
  needOpen: boolean;
  lastUseText: string;
  dailyLimit: number;
  weeklyLimit: number;
  stadiumLimitText: string;
  /** The only stores that take it, where the backend names them. */
  stadiumIds: number[];
  category: number;
  itemType: number;
  /** 0 for a card without a contract. */
  esignId: number;
}

export interface CardUsageRecord {
  id: string;
  title: string;
  timeText: string;
  amountText: string;
}

export interface CardExtension {
  extensionId: number;
  stadiumId: number;
  stadiumName: string;
  cardName: string;
  originalExpired: string;
  newExpired: string;
  extensionDays: number;
  paidType: number;
  paidTypeText: string;
  paidAmount: number;
  status: number;
  statusText: string;
  auditRemark: string;
  needSign: boolean;
}

export type PrivilegeScene = '场地' | '培训' | '畅打' | '商城';

export interface PrivilegeBenefit {
  scene: PrivilegeScene;
  lines: string[];
}

export interface MemberPrivilege {
  privilegeId: number;
  stadiumId: number;
  stadiumName: string;
  cardName: string;
  benefits: PrivilegeBenefit[];
}
