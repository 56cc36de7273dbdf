import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { colors, radius, showAlert, spacing, textStyles } from '@/components/ui';

export { WorkScreen as Section } from '@/components/work/kit';

interface SpecimenProps {
  name: string;
  /** Stands on a white card, as it does in the app. */
  onCard?: boolean;
  children: ReactNode;
}

/** One piece of a kit, under its name. */
export function Specimen({ name, onCard, children }: SpecimenProps) {
  return (
    <View role="group" aria-label={name} style={styles.specimen}>
      <Text style={styles.name}>{name}</Text>
      <View style={[styles.states, onCard && styles.card]}>{children}</View>
    </View>
  );
}

/** A press handler that tells that it was called. */
export const announce = (what: string) => () => void showAlert(what);

const styles = StyleSheet.create({
  specimen: { gap: 6, marginBottom: spacing.xs },
  name: { ...textStyles.captionFaint, marginLeft: spacing.xs },
  states: { gap: spacing.sm },
  card: { padding: spacing.md, borderRadius: radius.lg, backgroundColor: colors.surface },
});
