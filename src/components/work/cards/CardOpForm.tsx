/*
 * Chooses the form component for a card operation and renders it with the props unchanged. Term
 * and worth forms share the OpFormProps contract, so the caller needs no knowledge of which one it
 * gets.
 */
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';

import type { MemberOpKey } from '@/lib/work/members/operations';

import {
  CancellationForm,
  ExtensionForm,
  LimitForm,
  PaidExtensionForm,
  StatisticsForm,
  StopCardForm,
} from './termForms';
import type { OpFormProps } from './useOpSubmit';
import { LevelingForm, TransferCardForm } from './worthForms';

/**
 * Partial, because not every operation key has an entry; the lookup below must cope with a missing
 * one.
 */
const FORMS: Partial<Record<MemberOpKey, ComponentType<OpFormProps>>> = {
  extension: ExtensionForm,
  paid_extension: PaidExtensionForm,
  limit: LimitForm,
  statistics: StatisticsForm,
  'stop-card': StopCardForm,
  transfer: TransferCardForm,
  cancellation: CancellationForm,
};

/** The form of one operation, afresh for each card. A refund has a sheet of its own. */
export function CardOpForm(props: OpFormProps) {
  // A key without an entry gets LevelingForm. No type error warns of this, so an operation with a
  // form of its own has to be added to FORMS.
  const Form = FORMS[props.type] ?? LevelingForm;
  return (
    <View style={styles.fields}>
      <Form key={props.card.id} {...props} />
    </View>
  );
}

const styles = StyleSheet.create({
  fields: { gap: 10 },
});
