/*
 * Builds the details form from a list of fields worked out from the form's kind and four of its
 * details. Each field id is looked up among the special components, then the choices, then the
 * plain texts; attachments are drawn from a node the caller passes in. Choices and texts bring
 * their own read and write functions, so an edit goes to the draft store, and a change to one of
 * the four details comes back here as a new list of fields.
 */
import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { colors, starred, textStyles } from '@/components/ui';
import { blockStyles, ChoiceRow, OptionPickRow, PickRow } from '@/components/work/kit';
import { financeFormFields, type FinanceFieldId, type FinanceFormField } from '@/lib/work/documents/fields';

import { CHOICE_FIELDS, TEXT_FIELDS, type ChoiceBinding } from './bindings';
import { DraftText, FormBlock } from './DraftText';
import { OptionField } from './OptionField';
import {
  AccountField,
  ApplicantField,
  CostCentersField,
  DepartmentField,
  labelOf,
  SealTypesField,
  SharesField,
  type FieldProps,
} from './specialFields';
import { useDraft, useDraftStore, useScope } from './useDraft';

/**
 * An id listed here wins over the choice and text tables. These components read and write the
 * draft themselves and get the field without its id.
 */
const SPECIAL_FIELDS: Partial<Record<FinanceFieldId, ComponentType<FieldProps>>> = {
  applicant: ApplicantField,
  department: DepartmentField,
  costCenters: CostCentersField,
  shares: SharesField,
  account: AccountField,
  sealTypes: SealTypesField,
};

/** The form of the four flow kinds. It changes shape with the group, the way of approval and the sharing. */
export function FinanceDetailsEditor({ attachment }: { attachment: ReactNode }) {
  const kind = useDraft(({ form }) => form.kind);
  // Besides kind, these are the only values financeFormFields gets. Another detail that should
  // change the list of fields has to be selected here too.
  const shape = useDraft(({ details: { group, channel, approvalMode, shared } }) => ({
    group,
    channel,
    approvalMode,
    shared,
  }));
  return (
    <View>
      {financeFormFields(kind, shape).map((field) =>
        field.id === 'attachments' ? (
          <FormBlock key={field.id}>
            <Text style={styles.label}>{starred(labelOf(field))}</Text>
            {attachment}
          </FormBlock>
        ) : (
          <Field key={field.id} {...field} />
        ),
      )}
    </View>
  );
}

function Field({ id, ...field }: FinanceFormField) {
  const Special = SPECIAL_FIELDS[id];
  const choice = CHOICE_FIELDS[id];
  const text = TEXT_FIELDS[id];
  if (Special) return <Special {...field} />;
  if (choice) return <Choice field={field} binding={choice} />;
  // An id found in none of the three tables draws nothing and raises no error, so a new field
  // needs an entry in one of them.
  if (!text) return null;
  // note is text to draw below the input and not a prop of it, so it is split off before the rest
  // is spread.
  const { note, ...input } = text;
  return (
    <FormBlock>
      <DraftText {...input} label={labelOf(field)} placeholder={field.placeholder} />
      {!!note && <Text style={blockStyles.muted}>{note}</Text>}
    </FormBlock>
  );
}

/**
 * Gets the options from the binding at each render, so they follow the current kind, scope and
 * loaded options, and then picks the control by look.
 */
function Choice({ field, binding }: { field: FieldProps; binding: ChoiceBinding }) {
  const { look, read, write, choices, emptyText } = binding;
  const store = useDraftStore();
  const scope = useScope();
  const { kind, options } = useDraft((draft) => ({ kind: draft.form.kind, options: draft.options }));
  const value = useDraft(read);
  const choice = {
    value,
    options: choices({ kind, scope, options }),
    // Writing a choice also resets the fields that depend on it, so the same choice is not written again.
    onChange: (picked: string) => picked !== value && write(store, picked),
  };

  if (look === 'chips') return <ChoiceRow label={field.label} required={field.required} {...choice} />;
  if (look === 'tall') return <OptionField {...field} {...choice} emptyText={emptyText} />;
  // With no option or just one, the row only displays the value and cannot be pressed to change
  // it. From two options on, it falls through to the same picker that look "row" gets.
  if (look === 'scope' && choice.options.length < 2) {
    return <PickRow {...field} value={value} placeholder="—" />;
  }
  return <OptionPickRow {...field} {...choice} />;
}

const styles = StyleSheet.create({
  label: { ...textStyles.label, color: colors.inkSecondary },
});
