import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { spacing, TextField, type TextFieldProps } from '@/components/ui';
import type { FinanceDraft } from '@/lib/work/documents/draft';
import type { DraftStore } from '@/lib/work/documents/draftStore';

import { useDraft, useDraftStore } from './useDraft';

/** Where a control's value stands in the draft, and how an edit gets there. */
export interface Binding {
  read: (draft: FinanceDraft) => string | undefined;
  write: (store: DraftStore, value: string) => void;
}

export type DraftTextProps = Binding & TextFieldProps;

export function DraftText({ read, write, ...input }: DraftTextProps) {
  const store = useDraftStore();
  const value = useDraft(read);
  return <TextField {...input} value={value ?? ''} onChangeText={(text) => write(store, text)} />;
}

/** Stands apart, where rows that follow each other read as one list. */
export function FormBlock({ children }: { children: ReactNode }) {
  return <View style={styles.block}>{children}</View>;
}

const styles = StyleSheet.create({
  block: { gap: 6, paddingVertical: spacing.xs + 2 },
});
