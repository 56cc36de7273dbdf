/*
 * Holds the spacing that the lead sheets share for their fields.
 */
import { StyleSheet } from 'react-native';

import { spacing } from '@/components/ui';

export const formStyles = StyleSheet.create({
  fields: { gap: spacing.md },
  labelled: { gap: 6 },
});
