/*
 * Draws small coloured labels: Tag prints a given text in a given tone, and StatusBadge feeds it
 * by turning a status number into both.
 */
import { StyleSheet, Text } from 'react-native';

import { font, radius, spacing, textStyles } from '@/components/ui';
import {
  entryStatusColor,
  entryStatusText,
  statusColor,
  statusText,
  TONES,
  type BadgeColors,
} from '@/lib/tournament/labels';

interface TagProps {
  text: string;
  tone?: BadgeColors;
  size?: 'md' | 'sm';
}

/** Draws nothing without a text. */
export function Tag({ text, tone = TONES.info, size = 'sm' }: TagProps) {
  if (!text) return null;
  return (
    <Text
      numberOfLines={1}
      style={[styles.tag, size === 'md' && styles.md, { backgroundColor: tone.bg, color: tone.fg }]}
    >
      {text}
    </Text>
  );
}

interface StatusBadgeProps extends Pick<TagProps, 'size'> {
  status: number;
  kind?: 'tournament' | 'entry';
}

export function StatusBadge({ status, kind = 'tournament', size = 'md' }: StatusBadgeProps) {
  // Text and colour functions are picked as a pair, so an entry's number is never read with the
  // tournament's wording or colours. If the text comes back empty, Tag draws no badge.
  const [text, tone] = kind === 'entry' ? [entryStatusText, entryStatusColor] : [statusText, statusColor];
  return <Tag text={text(status)} tone={tone(status)} size={size} />;
}

/**
 * alignSelf keeps a tag as wide as its text where a column would stretch it.
 */
const styles = StyleSheet.create({
  tag: {
    ...textStyles.tag,
    alignSelf: 'flex-start',
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderRadius: radius.sm,
    lineHeight: 16,
  },
  md: { paddingHorizontal: spacing.sm, paddingVertical: spacing.xs, fontSize: font.size.sm },
});
