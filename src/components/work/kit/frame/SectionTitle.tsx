import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import {
  colors,
  dimmedWhenPressed,
  HIT_SLOP_TEXT,
  Icon,
  Pressable,
  spacing,
  starred,
  textStyles,
  useLines,
} from '@/components/ui';

export interface SectionTitleProps {
  title: string;
  titleLines?: number;
  hint?: string;
  right?: ReactNode;
  /** The text of a link at the end of the line. */
  action?: string;
  onAction?: () => void;
}

/** The title alone, for the head of a list. What a page shows under a title stands in a `Section`. */
export function SectionTitle({ title, titleLines = 1, hint, right, action, onAction }: SectionTitleProps) {
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <Text role="heading" numberOfLines={useLines(titleLines)} style={textStyles.title}>
          {starred(title)}
        </Text>
        {!!hint && <Text style={textStyles.captionFaint}>{hint}</Text>}
      </View>
      {right}
      {!!action && (
        <Pressable
          role="button"
          aria-label={action}
          hitSlop={HIT_SLOP_TEXT}
          onPress={onAction}
          style={dimmedWhenPressed(styles.link)}
        >
          <Text style={textStyles.captionMuted}>{action}</Text>
          <Icon name="chevron-forward" size={14} color={colors.inkSecondary} />
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    marginTop: spacing.xs,
    marginBottom: 6,
  },
  texts: { flex: 1, gap: 2 },
  link: { flexDirection: 'row', alignItems: 'center', gap: 2 },
});
