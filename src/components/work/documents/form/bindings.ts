// The plain fields of the form: what each shows, offers and writes.
import type { LabeledOption } from '@/components/work/kit';
import {
  financeCompanyChoices,
  financeGroupLabel,
  financeGroupOptions,
  financeProjectChoices,
  financeRegionOptions,
  plainOptions,
  type FinanceScope,
} from '@/lib/work/documents/choices';
import { newFinanceSeal, type FinanceMainForm } from '@/lib/work/documents/draft';
import type { FinanceFieldId } from '@/lib/work/documents/fields';
import {
  FINANCE_ACTUAL_TYPES,
  FINANCE_APPROVAL_MODE_OPTIONS,
  FINANCE_EXPENSE_TYPES,
  FINANCE_PAYMENT_METHOD_OPTIONS,
  FINANCE_SEAL_METHODS,
  FINANCE_SHARED_OPTIONS,
  financeInvoiceOptions,
  numberedOptions,
} from '@/lib/work/documents/labels';
import type {
  FinanceDetails,
  FinanceDocOptions,
  FinanceSeal,
  FinanceTransfer,
} from '@/lib/work/documents/types';
import { formatCents } from '@/lib/work/kit/money';

import type { Binding, DraftTextProps } from './DraftText';

/**
 * Gives the keys of T whose value, leaving out null and undefined, is a string. A numeric one such
 * as approvedPaymentId becomes never and drops out, so inDetails refuses it at compile time.
 * Without -?, optional keys would bring undefined into the union.
 */
type TextKey<T> = { [Key in keyof T]-?: NonNullable<T[Key]> extends string ? Key : never }[keyof T];

/**
 * The computed key makes a patch of a single field: inForm('title') writes { title: value } and
 * leaves the rest of the form to the store.
 */
const inForm = (key: keyof FinanceMainForm): Binding => ({
  read: ({ form }) => form[key],
  write: (store, value) => store.editForm({ [key]: value }),
});

/**
 * Exported because DepartmentField also uses it, to bind the department as free text.
 */
export const inDetails = (key: TextKey<FinanceDetails>): Binding => ({
  read: ({ details }) => details[key],
  write: (store, value) => store.editDetails({ [key]: value }),
});

/**
 * Writes through rescope and not editDetails, because the choices of other fields are worked out
 * from the scope: the companies from the group, the projects and regions from the scope as a
 * whole.
 */
const inScope = (key: keyof FinanceScope): Binding => ({
  read: ({ details }) => details[key],
  write: (store, value) => store.rescope({ [key]: value }),
});

/**
 * A draft without a seal is read as a new one, so the fields show its defaults and reading writes
 * nothing. The object is built anew at each such read, but only one string of it is returned.
 */
const inSeal = (key: TextKey<FinanceSeal>): Binding => ({
  read: ({ details: { seal = newFinanceSeal() } }) => seal[key],
  write: (store, value) => store.editSeal({ [key]: value }),
});

/**
 * Without a transfer this reads undefined, which DraftText shows as an empty input.
 */
const inTransfer = (key: keyof FinanceTransfer): Binding => ({
  read: ({ details }) => details.transfer?.[key],
  write: (store, value) => store.editTransfer({ [key]: value }),
});

/**
 * satisfies checks each entry but keeps the exact keys, so a misspelt MAIN_TEXTS key does not
 * compile. Annotated as a Record of strings, the object would accept any key.
 */
export const MAIN_TEXTS = {
  title: { ...inForm('title'), maxLength: 200 },
  payee: { ...inForm('payee'), maxLength: 200 },
  content: { ...inForm('content'), multiline: true, maxLength: 2000 },
  amount: { ...inForm('amount'), inputMode: 'decimal' },
} satisfies Record<string, DraftTextProps>;

/**
 * Partial, because an id may have its entry among the special or choice fields instead. Looking it
 * up here then gives undefined.
 */
export const TEXT_FIELDS: Partial<Record<FinanceFieldId, DraftTextProps & { note?: string }>> = {
  ...MAIN_TEXTS,
  confidentialNote: {
    ...inDetails('confidentialNote'),
    multiline: true,
    maxLength: 2000,
    note: '打印时不会被显示在单据上，可备注敏感 / 机密信息。',
  },
  sealFileName: { ...inSeal('fileName'), maxLength: 200 },
  sealCopies: {
    // Shows 0 as an empty input. Clearing the input writes 0, and without this the digit would
    // reappear at once.
    read: ({ details: { seal = newFinanceSeal() } }) => String(seal.copies || ''),
    // Only digits survive, so the result cannot be NaN or negative: 12a gives 12, and text without
    // a digit gives 0.
    write: (store, typed) => store.editSeal({ copies: Number(typed.replace(/\D/g, '')) }),
    inputMode: 'numeric',
    maxLength: 5,
  },
  sealNote: { ...inSeal('note'), multiline: true, maxLength: 200 },
  transferCategory: { ...inTransfer('category'), maxLength: 200 },
  transferPayerAccount: { ...inTransfer('payerAccount'), maxLength: 200 },
  transferPayeeAccount: { ...inTransfer('payeeAccount'), maxLength: 200 },
  transferNote: { ...inTransfer('note'), maxLength: 1000 },
};

/**
 * What a binding can work its options out from. options may be undefined, so a binding that uses
 * it has to allow for that.
 */
interface ChoiceContext {
  kind: string;
  scope: FinanceScope;
  options?: FinanceDocOptions;
}

/**
 * A binding that also supplies its options and names its control: chips gives a ChoiceRow, tall an
 * OptionField, and row an OptionPickRow. scope gives an OptionPickRow too, but only from two
 * options on.
 */
export interface ChoiceBinding extends Binding {
  /** A "scope" row is only shown when there is nothing to choose between. */
  look: 'row' | 'scope' | 'tall' | 'chips';
  choices: (context: ChoiceContext) => LabeledOption[];
  emptyText?: string;
}

/**
 * Takes any binding, so details, seal and transfer share one company list. That list depends on
 * the group alone.
 */
const company = (binding: Binding): ChoiceBinding => ({
  ...binding,
  look: 'tall',
  choices: ({ scope }) => financeCompanyChoices(scope.group),
});

export const CHOICE_FIELDS: Partial<Record<FinanceFieldId, ChoiceBinding>> = {
  group: {
    ...inScope('group'),
    look: 'row',
    // The options depend on the kind and the channel. The draft stores the group's own value; the
    // label is only for display.
    choices: ({ kind, scope }) =>
      financeGroupOptions(kind, scope.channel).map((value) => ({ value, label: financeGroupLabel(value) })),
  },
  project: { ...inScope('project'), look: 'scope', choices: ({ scope }) => financeProjectChoices(scope) },
  region: {
    ...inScope('region'),
    look: 'scope',
    choices: ({ scope }) => plainOptions(financeRegionOptions(scope)),
  },
  approval: {
    read: ({ details }) => details.approvalMode,
    // Clears the linked payment in the same edit, so a payment picked under one approval mode does
    // not linger under another.
    write: (store, approvalMode) => store.editDetails({ approvalMode, approvedPaymentId: undefined }),
    look: 'chips',
    choices: () => FINANCE_APPROVAL_MODE_OPTIONS,
  },
  linkedPayment: {
    read: ({ details }) => String(details.approvedPaymentId ?? ''),
    // Turns the picker's string back into a number. Both an empty string, which converts to 0, and
    // text that is no number, which gives NaN, end up as undefined.
    write: (store, id) => store.editDetails({ approvedPaymentId: Number(id) || undefined }),
    look: 'tall',
    // The value must be the same String(id) that read returns, or the linked payment would not be
    // found among the options. Absent options give an empty list.
    choices: ({ options }) =>
      (options?.approvedPayments ?? []).map(({ id, title, amount }) => ({
        value: String(id),
        label: `${title} · ${formatCents(amount)}`,
      })),
    emptyText: '没有本人已通过的支付申请，请先发起【支付申请】并通过',
  },
  shared: {
    // The control deals in strings, so the boolean travels as yes or no. An unset value counts as
    // no, and on the way back only yes turns sharing on.
    read: ({ details }) => (details.shared ? 'yes' : 'no'),
    write: (store, answer) => store.setShared(answer === 'yes'),
    look: 'chips',
    choices: () => FINANCE_SHARED_OPTIONS,
  },
  paymentMethod: {
    ...inDetails('paymentMethod'),
    look: 'chips',
    choices: () => FINANCE_PAYMENT_METHOD_OPTIONS,
  },
  expenseType: {
    ...inDetails('expenseType'),
    look: 'row',
    choices: () => numberedOptions(FINANCE_EXPENSE_TYPES),
  },
  actualExpenseType: {
    ...inDetails('actualExpenseType'),
    look: 'tall',
    choices: () => numberedOptions(FINANCE_ACTUAL_TYPES),
  },
  invoice: { ...inDetails('invoice'), look: 'chips', choices: ({ kind }) => financeInvoiceOptions(kind) },
  sealMethod: { ...inSeal('method'), look: 'chips', choices: () => numberedOptions(FINANCE_SEAL_METHODS) },
  payerCompany: company(inDetails('payerCompany')),
  sealCompany: company(inSeal('company')),
  transferPayerCompany: company(inTransfer('payerCompany')),
  transferPayeeCompany: company(inTransfer('payeeCompany')),
};
