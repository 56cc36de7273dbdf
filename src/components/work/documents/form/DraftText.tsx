import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { spacing, TextField, type TextFieldProps } from '@/components/ui';
import type { FinanceDraft } from '@/lib/work/documents/draft';
import type { DraftStore } from '@/lib/work/documents/draftStore';

import { useDraft, useDraftStore } from './useDraft';

/** How a control reads its value from the draft, and writes an edit into it. */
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

/** Adds room above and below. Without it, fields that follow each other look like one list. */
export function FormBlock({ children }: { children: ReactNode }) {
  return <View style={styles.block}>{children}</View>;
}

const styles = StyleSheet.create({
  block: { gap: 6, paddingVertical: spacing.xs + 2 },
});
