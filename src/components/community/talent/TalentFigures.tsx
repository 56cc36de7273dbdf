/*
 * Shows a talent's followers, posts and likes as three equally wide columns, in a small or a large
 * form.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, textStyles } from '@/components/ui';
import type { Talent } from '@/lib/community/talents';
import { formatCount } from '@/lib/format/display';

/** On a profile they are `large`, and parted by lines. */
export function TalentFigures({ talent, large }: { talent: Talent; large?: boolean }) {
  // Followers and likes go through formatCount, whereas the number of posts is written out in
  // full. The labels double as keys and must differ.
  const figures = [
    { label: '粉丝', value: formatCount(talent.followerCount) },
    { label: '动态', value: String(talent.postCount) },
    { label: '获赞', value: formatCount(talent.likeCount) },
  ];
  // Lines are drawn on the left of each column but the first, so three figures get two lines.
  return (
    <View style={styles.row}>
      {figures.map(({ label, value }, index) => (
        <View key={label} style={[styles.figure, large && index > 0 && styles.parted]}>
          <Text style={large ? textStyles.figure : textStyles.title}>{value}</Text>
          <Text style={textStyles.microFaint}>{label}</Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  figure: { flex: 1, alignItems: 'center', gap: 1 },
  parted: { borderLeftWidth: StyleSheet.hairlineWidth, borderLeftColor: colors.borderStrong },
});
