import { StyleSheet, Text } from 'react-native';

import { colors, radius, textStyles } from '@/components/ui';

import { Tag } from './Tag';

/** A small tag in a #RRGGBB tint. A `StatusPill` can be spread into it. */
export function Pill({ text, tint = colors.inkSecondary }: { text: string; tint?: string }) {
  return (
    <Tag style={[styles.pill, { backgroundColor: `${tint}2E` }]}>
      <Text style={styles.text}>{text}</Text>
    </Tag>
  );
}

const styles = StyleSheet.create({
  pill: { minHeight: 22, borderRadius: radius.pill },
  text: { ...textStyles.tag, textAlign: 'center' },
});
