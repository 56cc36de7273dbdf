/*
 * Shows a coach's portrait beside the name and a note, at a size the caller chooses.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Avatar, spacing, textStyles } from '@/components/ui';

interface CoachRowProps {
  name: string;
  avatar: string;
  note: string;
  size: number;
  noteLines?: number;
}

export function CoachRow({ name, avatar, note, size, noteLines = 3 }: CoachRowProps) {
  // An empty note is replaced by "授课教练", so the second line is never blank. Longer notes are cut
  // after noteLines lines, 3 by default.
  return (
    <View style={styles.row}>
      <Avatar size={size} uri={avatar} name={name} />
      <View style={styles.texts}>
        <Text style={textStyles.subtitle}>{name}</Text>
        <Text numberOfLines={noteLines} style={textStyles.captionMuted}>
          {note || '授课教练'}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: 2 },
});
