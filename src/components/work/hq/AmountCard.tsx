/*
 * Lays out one sum of money as a card of three lines: title and amount, detail and tag, footnote.
 * The left text of the first two lines takes the free width, which keeps the amount and the tag at
 * the right edge.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Card, spacing, textStyles, useLines } from '@/components/ui';
import { Pill } from '@/components/work/kit';
import { symbolFirst } from '@/lib/work/kit/money';

interface AmountCardProps {
  title: string;
  /** Follows the title, in a fainter ink. */
  aside?: string;
  cents: number;
  detail: string;
  /**
   * An empty string leaves out the pill.
   */
  tag: string;
  footnote: string;
}

/** One sum of money in a list of head office's: what it was, whose, and where and when. */
export function AmountCard({ title, aside, cents, detail, tag, footnote }: AmountCardProps) {
  // One limit for both the title and the detail; the footnote may wrap freely. The aside sits
  // inside the title's text, so the two are cut off as one.
  const lines = useLines(1);
  return (
    <Card padded style={styles.card}>
      <View style={styles.line}>
        <Text numberOfLines={lines} style={[textStyles.subtitle, styles.fill]}>
          {title}
          {!!aside && <Text style={styles.aside}>{`  ${aside}`}</Text>}
        </Text>
        <Text style={textStyles.title}>{symbolFirst(cents)}</Text>
      </View>
      <View style={styles.line}>
        <Text numberOfLines={lines} style={[textStyles.captionMuted, styles.fill]}>
          {detail}
        </Text>
        {!!tag && <Pill text={tag} />}
      </View>
      <Text style={textStyles.captionFaint}>{footnote}</Text>
    </Card>
  );
}

/**
 * Nested text inherits the style around it, so `aside` resets the weight that it would otherwise
 * take from the title.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.xs },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  fill: { flex: 1 },
  aside: { ...textStyles.captionFaint, fontWeight: 'normal' },
});
