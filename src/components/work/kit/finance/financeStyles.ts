import { StyleSheet } from 'react-native';

import { colors, radius, shadow, textStyles } from '@/components/ui';

export const financeStyles = StyleSheet.create({
  card: { ...shadow.card, padding: 14, borderRadius: radius.lg, backgroundColor: colors.surface },
  strong: { ...textStyles.subtitle, lineHeight: 21 },
  line: { ...textStyles.captionMuted, lineHeight: 18 },
});
