import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';

import { font, radius, textStyles } from '@/components/ui';
import type { HrTone } from '@/lib/work/kit/statusTint';

import { Tag } from '../frame/Tag';
import { HR_TONES } from './blockStyles';

export function HrBadge({ tone = 'neutral', children }: { tone?: HrTone; children: ReactNode }) {
  const { fill, ink } = HR_TONES[tone];
  return (
    <Tag style={[styles.badge, { backgroundColor: fill }]}>
      <Text style={[styles.text, { color: ink }]}>{children}</Text>
    </Tag>
  );
}

const styles = StyleSheet.create({
  badge: { borderRadius: radius.sm },
  text: { ...textStyles.caption, lineHeight: 18, fontWeight: font.weight.semibold },
});
