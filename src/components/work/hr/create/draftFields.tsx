// Each field reads its own slice of the draft, so that a keystroke redraws no other.
import type { ComponentProps } from 'react';
import { useStore, type StoreApi } from 'zustand';

import { HrField, HrPick } from '@/components/work/kit';
import type { CreationDraft, CreationScope } from '@/lib/work/hr/creation';
import type { CreationChoices } from '@/lib/work/hr/useCreationChoices';

export type CreationForm = StoreApi<CreationDraft>;

export interface SectionFieldsProps {
  form: CreationForm;
  scope: CreationScope;
  choices: CreationChoices;
}

/**
 * The props of an input minus the two that the draft supplies, plus the form and the draft key to
 * bind to.
 */
type Bound<Props> = Omit<Props, 'value' | 'onChange'> & { form: CreationForm; name: keyof CreationDraft };

export const useDraftField = (form: CreationForm, name: keyof CreationDraft) => ({
  value: useStore(form, (draft) => draft[name]),
  // setState merges, so writing one key leaves the rest of the draft as it was.
  onChange: (value: string) => form.setState({ [name]: value }),
});

/**
 * The binding is spread last, so its value and onChange win over anything in the remaining props.
 */
export function DraftField({ form, name, ...field }: Bound<ComponentProps<typeof HrField>>) {
  return <HrField {...field} {...useDraftField(form, name)} />;
}

export function DraftPick({ form, name, ...pick }: Bound<ComponentProps<typeof HrPick>>) {
  return <HrPick {...pick} {...useDraftField(form, name)} />;
}
