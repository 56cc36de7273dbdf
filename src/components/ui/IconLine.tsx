import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';

import type { IconName } from '@/lib/theme/icons';
import { textStyles } from '@/lib/theme/textStyles';
import { colors, spacing } from '@/lib/theme/tokens';

import { Icon } from './Icon';
import { useLines } from './textRoom';

interface IconLineProps {
  icon: IconName;
  text: string;
  textStyle?: StyleProp<TextStyle>;
  /** Shown after the text, and never cut. */
  children?: ReactNode;
}

/** A small fact on a card in a list, cut to one line. A page's facts are `InfoLine`s. */
export function IconLine({ icon, text, textStyle = textStyles.captionMuted, children }: IconLineProps) {
  return (
    <View style={styles.line}>
      <Icon name={icon} size={13} color={colors.inkTertiary} />
      <Text numberOfLines={useLines(1)} style={[textStyle, styles.text]}>
        {text}
      </Text>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  text: { flexShrink: 1 },
});
