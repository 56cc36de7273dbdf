/*
 * Draws one past analysis as a card with cover, title, detail and time, and opens its page by id
 * when pressed.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, FallbackImage, Icon, radius, spacing, textStyles } from '@/components/ui';
import { analysisTime, historyTexts } from '@/lib/motion/rules';
import type { MotionAnalysis } from '@/lib/motion/types';

export function HistoryRow({ analysis }: { analysis: MotionAnalysis }) {
  // The title serves twice, as visible text and as the card's name for screen readers.
  const { title, detail } = historyTexts(analysis);
  return (
    <Card
      role="button"
      aria-label={title}
      onPress={() => router.push(`/motion/${analysis.id}`)}
      style={styles.row}
    >
      <FallbackImage
        sources={[analysis.coverUrl]}
        style={styles.cover}
        fallback={
          <View style={[styles.cover, styles.placeholder]}>
            <Icon name="videocam-outline" color={colors.inkTertiary} />
          </View>
        }
      />
      <View style={styles.texts}>
        <Text style={textStyles.subtitle}>{title}</Text>
        <Text numberOfLines={1} style={textStyles.detailMuted}>
          {detail}
        </Text>
        <Text style={textStyles.captionFaint}>{analysisTime(analysis)}</Text>
      </View>
      <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
    </Card>
  );
}

/**
 * The placeholder is drawn with `cover` as well, so a row without a picture keeps the 64 by 64
 * space and its texts line up with other rows. `texts` takes the remaining width, which cuts a
 * long detail and holds the chevron at the right edge.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, padding: spacing.md },
  cover: { width: 64, height: 64, borderRadius: radius.md },
  placeholder: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.surfaceAlt },
  texts: { flex: 1, gap: 3 },
});
