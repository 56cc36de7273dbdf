/*
 * Turns raw replies about staff, payment types and payment methods into typed records, field by
 * field, through the shared readers. Each parser copies only the fields it names, so a new field
 * must be added to both the interface and its parser.
 */
import { num, strictFlag, text, type Raw } from '@/lib/read/fields';

export interface FinanceStaffOption {
  id: number;
  name: string;
  /** No longer with the business. */
  left: boolean;
  isAdvisor: boolean;
  isCoach: boolean;
}

export const parseStaffOption = (raw: Raw): FinanceStaffOption => ({
  id: num(raw.id),
  name: text(raw.name),
  left: strictFlag(raw.left),
  isAdvisor: strictFlag(raw.isAdvisor),
  isCoach: strictFlag(raw.isCoach),
});

export interface PaymentTypeOption {
  id: number;
  name: string;
  channel: string;
  /** 2 when the store has stopped it. */
  status: number;
}

/**
 * Stopped types are kept, so a caller that wants only usable ones has to check status itself.
 */
export const parsePaymentType = (raw: Raw): PaymentTypeOption => ({
  id: num(raw.id),
  name: text(raw.name),
  channel: text(raw.channel),
  status: num(raw.status),
});

interface PaymentMethodName {
  value: string;
  label: string;
}

export const parseMethodName = (raw: Raw): PaymentMethodName => ({
  value: text(raw.value),
  label: text(raw.label),
});
