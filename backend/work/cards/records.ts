import { Table } from '../../core/table.ts';
import { CARD_STATUS } from '../../platform/cards/standing.ts';

const { inUse, usedUp, suspended, expired } = CARD_STATUS;

/** Each with the statuses of the cards that it may be filed on, and the code that grants it alone. */
export const OPERATION_TYPES = {
  extension: { name: '延期', statuses: [inUse, expired], codes: ['card:extension'] },
  paid_extension: { name: '付费延期', statuses: [inUse, expired], codes: ['card:extension'] },
  limit: { name: '卡限定', statuses: [inUse, suspended], codes: [] },
  statistics: { name: '修改统计', statuses: [inUse, suspended], codes: [] },
  transfer: { name: '转卡', statuses: [inUse, suspended], codes: ['card:transfer'] },
  refund: { name: '退卡', statuses: [inUse, suspended], codes: ['card:refund'] },
  cancellation: { name: '注销', statuses: [inUse, suspended], codes: ['card:cancel'] },
  leveling: { name: '调平', statuses: [inUse, usedUp, suspended], codes: [] },
} satisfies Record<string, { name: string; statuses: number[]; codes: string[] }>;

export type OperationType = keyof typeof OPERATION_TYPES;

export const isOperationType = (type: string): type is OperationType => Object.hasOwn(OPERATION_TYPES, type);

export const OPERATION_STATUS = { pending: 1, approved: 2, refused: 3 } as const;

export interface OperationReview {
  by: number;
  at: number;
  remark: string;
}

/** A request to change a card. */
export interface CardOperation {
  id: number;
  businessId: number;
  /** Where the card belonged then. */
  storeId: number;
  cardId: number;
  type: OperationType;
  /** What was asked for. It is checked once more when it is carried out. */
  args: Record<string, unknown>;
  /** The figures before and after, as reviewers read them. */
  payload: Record<string, unknown>;
  /** The same in one line. */
  summary: string;
  remark: string;
  attachments: string[];
  state: keyof typeof OPERATION_STATUS;
  /** A refund above the rule is passed by a supervisor first, and then by the owner. */
  needsOwner: boolean;
  managerReview: OperationReview | null;
  /** The last word. Null too for a refund that went straight to finance. */
  review: OperationReview | null;
  appliedBy: number;
  createdAt: number;
}

export const cardOperations = new Table<CardOperation>('申请不存在', 301);

export const operationsOfBusiness = cardOperations.index((operation) => operation.businessId);
export const operationsOfCard = cardOperations.index((operation) => operation.cardId);
