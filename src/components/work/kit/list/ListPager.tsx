/*
 * Draws two buttons around the current position and the total, and reports the neighbouring page
 * when one is pressed.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, spacing, textStyles } from '@/components/ui';
import { formatNumber } from '@/lib/format/number';

interface ListPagerProps {
  /**
   * Counted from 1.
   */
  page: number;
  pageCount: number;
  /**
   * The rows of all pages together, not of this one.
   */
  total: number;
  onPage: (page: number) => void;
}

/** For a list that is loaded as a whole; the caller keeps the page and cuts the rows. */
export function ListPager({ page, pageCount, total, onPage }: ListPagerProps) {
  // Covers an empty list with a count of 0 as well as a single page.
  if (pageCount <= 1) return null;
  // On page 1 of 3 only 2 can be asked for. The comparison with `>=` also keeps the next button
  // off when `page` lies beyond a shortened list.
  return (
    <View style={styles.row}>
      <Button
        title="上一页"
        variant="outline"
        size="sm"
        disabled={page <= 1}
        onPress={() => onPage(page - 1)}
      />
      <Text style={styles.position}>{`第 ${page} / ${pageCount} 页 · 共 ${formatNumber(total)} 条`}</Text>
      <Button
        title="下一页"
        variant="outline"
        size="sm"
        disabled={page >= pageCount}
        onPress={() => onPage(page + 1)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, paddingVertical: spacing.sm },
  position: { ...textStyles.captionMuted, flex: 1, textAlign: 'center' },
});
