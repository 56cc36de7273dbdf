// The templates that a business has set up, from which staff choose.

import { BUSINESS, STORE } from '../../core/cast.ts';
import { Table } from '../../core/table.ts';
import type { ContractTemplate, Signer } from './contracts.ts';
import { JUNIOR_CONTRACT, MEMBERSHIP_CONTRACT, NAMED_CONTRACT, SAFETY_NOTICE } from './templates.ts';

export interface TemplateRecord {
  id: number;
  businessId: number;
  /** Null for every store. */
  storeId: number | null;
  signer: Signer['kind'];
  enabled: boolean;
  /** The membership agreement that goes with a card which names no contract of its own. */
  isDefault: boolean;
  terms: ContractTemplate;
}

export const templateRecords = new Table<TemplateRecord>('合同模板不存在', 201);

export const templatesOf = templateRecords.index(({ businessId }) => businessId);

export const defaultTemplateOf = (businessId: number) =>
  templatesOf(businessId).find(({ isDefault, enabled }) => isDefault && enabled);

export function seedTemplates(): void {
  const usual = { storeId: null, signer: 'member', enabled: true, isDefault: false } as const;
  for (const businessId of Object.values(BUSINESS)) {
    templateRecords.add({ ...usual, businessId, isDefault: true, terms: MEMBERSHIP_CONTRACT });
    templateRecords.add({ ...usual, businessId, terms: SAFETY_NOTICE });
  }
  templateRecords.add({
    ...usual,
    businessId: BUSINESS.chenguang,
    storeId: STORE.chaoyang,
    terms: JUNIOR_CONTRACT,
  });
  templateRecords.add({ ...usual, businessId: BUSINESS.chenguang, terms: NAMED_CONTRACT });
}
