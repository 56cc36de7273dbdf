import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { font, radius, spacing } from '@/components/ui';
import type { HrTone } from '@/lib/work/kit/statusTint';

import { HR_TONES } from './hrStyles';

export function HrBadge({ tone = 'neutral', children }: { tone?: HrTone; children: ReactNode }) {
  const { fill, ink } = HR_TONES[tone];
  return (
    <View style={[styles.badge, { backgroundColor: fill }]}>
      <Text style={[styles.text, { color: ink }]}>{children}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    alignSelf: 'flex-start',
    paddingHorizontal: spacing.sm,
    paddingVertical: 2,
    borderRadius: radius.sm,
  },
  text: { fontSize: font.size.sm, lineHeight: 18, fontWeight: font.weight.semibold },
});
