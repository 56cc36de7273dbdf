import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { colors, textStyles, useLines } from '@/components/ui';

interface HintProps {
  children: ReactNode;
  tone?: 'muted' | 'warn';
  /** 0 shows every line. */
  lines?: number;
  style?: StyleProp<ViewStyle>;
}

export function Hint({ children, tone = 'muted', lines = 2, style }: HintProps) {
  return (
    <View style={style}>
      <Text
        numberOfLines={useLines(lines) || undefined}
        style={[styles.text, tone === 'warn' && styles.warn]}
      >
        {children}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  text: { ...textStyles.captionFaint, lineHeight: 17 },
  warn: { color: colors.accent },
});
