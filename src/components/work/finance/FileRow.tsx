/*
 * Draws one pressable line for a file: an optional thumbnail, the name on at most two lines, and a
 * text saying what a press does. It decides nothing about the file itself; the caller chooses
 * thumbnail, text and action.
 */
import { Pressable, StyleSheet, Text } from 'react-native';

import { Picture, radius, spacing, textStyles } from '@/components/ui';
import type { EvidenceFile } from '@/lib/work/finance/evidence';

interface FileRowProps {
  file: EvidenceFile;
  /** Left out for a file that is no image. */
  thumbnail?: { width: number; height: number };
  actionText: string;
  onPress: () => void;
}

export function FileRow({ file, thumbnail, actionText, onPress }: FileRowProps) {
  // onPress is wrapped so that the press event is not passed on to the caller's callback. The row
  // stays at least 44 high, even without a thumbnail.
  return (
    <Pressable role="button" aria-label={`查看${file.name}`} onPress={() => onPress()} style={styles.row}>
      {thumbnail && <Picture uri={file.url} cachePolicy="memory" style={[styles.thumbnail, thumbnail]} />}
      <Text numberOfLines={2} style={styles.name}>
        {file.name}
      </Text>
      <Text style={textStyles.captionMuted}>{actionText}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 44,
    paddingVertical: spacing.xs,
  },
  thumbnail: { borderRadius: radius.sm },
  name: { ...textStyles.detail, flex: 1 },
});
