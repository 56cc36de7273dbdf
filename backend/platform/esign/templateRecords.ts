// The templates that a business has set up, from which staff choose.

import { BUSINESS, STORE } from '../../core/cast.ts';
import { momentOf, today } from '../../core/clock.ts';
import { Table } from '../../core/table.ts';
import {
  JUNIOR_CONTRACT,
  MEMBERSHIP_CONTRACT,
  NAMED_CONTRACT,
  SAFETY_NOTICE,
  type ContractTemplate,
} from './templates.ts';

export interface TemplateRecord {
  id: number;
  businessId: number;
  /** Null for every store. */
  storeId: number | null;
  signer: 'member' | 'staff';
  enabled: boolean;
  /** The membership agreement that goes with a card which names no contract of its own. */
  isDefault: boolean;
  /** Off: only staff bring it into a sale, a member's own purchase goes without it. */
  autoGenerate: boolean;
  /** As the workbench numbers them; 0 for all. */
  orderType: number;
  summary: string;
  /** As they were first written. Card types refer to the template by these. */
  terms: ContractTemplate;
  /** With the business's changes. Replaced as a whole, so that issued contracts stay as they were. */
  inForce: ContractTemplate;
  createdAt: number;
  updatedAt: number;
}

export const templateRecords = new Table<TemplateRecord>('合同模板不存在', 201);

export const templatesOf = templateRecords.index(({ businessId }) => businessId);

/** The store's own before the business's. */
export function defaultTemplateOf(businessId: number, storeId: number): TemplateRecord | undefined {
  const defaults = templatesOf(businessId).filter(
    (own) => own.isDefault && own.enabled && own.signer === 'member',
  );
  return defaults.find((own) => own.storeId === storeId) ?? defaults.find((own) => own.storeId === null);
}

const recordOf = (businessId: number, terms: ContractTemplate) =>
  templatesOf(businessId).find((own) => own.terms === terms);

export const termsInForce = (businessId: number, terms: ContractTemplate) =>
  recordOf(businessId, terms)?.inForce ?? terms;

/** Whether a sale still comes with this contract. */
export function comesWithSale(businessId: number, terms: ContractTemplate, byStaff: boolean): boolean {
  const record = recordOf(businessId, terms);
  return !record || (record.enabled && (byStaff || record.autoGenerate || !record.inForce.handwritten));
}

type Needed = 'businessId' | 'terms' | 'summary';

export function addTemplate(
  template: Pick<TemplateRecord, Needed> & Partial<TemplateRecord>,
  daysOld: number,
) {
  const createdAt = momentOf(today(-daysOld), 9 * 60 + (daysOld % 480));
  const usual = {
    storeId: null,
    signer: 'member',
    enabled: true,
    isDefault: false,
    autoGenerate: true,
    orderType: 0,
  } as const;
  return templateRecords.add({
    ...usual,
    inForce: template.terms,
    createdAt,
    updatedAt: createdAt,
    ...template,
  });
}

export function seedTemplates(): void {
  for (const businessId of Object.values(BUSINESS)) {
    addTemplate(
      {
        businessId,
        terms: MEMBERSHIP_CONTRACT,
        summary: '购卡时签署：有效期、使用规则与退卡',
        isDefault: true,
        orderType: 100,
      },
      720,
    );
    addTemplate({ businessId, terms: SAFETY_NOTICE, summary: '上课前确认健康状况与场内安全须知' }, 655);
  }
  addTemplate(
    {
      businessId: BUSINESS.chenguang,
      storeId: STORE.chaoyang,
      terms: JUNIOR_CONTRACT,
      summary: '由监护人签署：接送、请假与退费',
      orderType: 5,
    },
    410,
  );
  addTemplate(
    {
      businessId: BUSINESS.chenguang,
      terms: NAMED_CONTRACT,
      summary: '大额购卡时由本人登录签署',
    },
    260,
  );
}
