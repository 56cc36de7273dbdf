/*
 * Lists invoice titles to choose from, under a hint line. Pressing a row hands the whole
 * suggestion to the caller, so title and tax number can be filled in together; nothing is
 * remembered here about the choice.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, radius, spacing, textStyles } from '@/components/ui';
import { blockStyles } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import type { InvoiceTitleSuggestion } from '@/lib/work/invoices/types';

interface TitleSuggestionsProps {
  suggestions: readonly InvoiceTitleSuggestion[];
  hint: string;
  /**
   * Adds the `count` of each suggestion at the right end of its row.
   */
  withCounts?: boolean;
  onPick: (suggestion: InvoiceTitleSuggestion) => void;
}

/**
 * Rows are keyed by title plus tax number, so one title may appear with two tax numbers, but the
 * same pair must not occur twice in the list.
 */
export function TitleSuggestions({ suggestions, hint, withCounts, onPick }: TitleSuggestionsProps) {
  // An empty list hides the panel and its hint too, so callers need no check of their own.
  if (suggestions.length === 0) return null;
  return (
    <View style={styles.panel}>
      <Text style={[blockStyles.muted, styles.hint]}>{hint}</Text>
      {suggestions.map((suggestion) => (
        <Pressable
          key={`${suggestion.title} ${suggestion.taxNo}`}
          role="button"
          aria-label={`选择 ${suggestion.title}`}
          onPress={() => onPick(suggestion)}
          style={[blockStyles.row, styles.row]}
        >
          <View style={styles.texts}>
            <Text style={textStyles.label}>{suggestion.title}</Text>
            {!!suggestion.taxNo && <Text style={blockStyles.muted}>{suggestion.taxNo}</Text>}
          </View>
          {withCounts && <Text style={blockStyles.muted}>{`${formatNumber(suggestion.count)} 张`}</Text>}
        </Pressable>
      ))}
    </View>
  );
}

/**
 * Each row draws its line on top, which also parts the first row from the hint.
 */
const styles = StyleSheet.create({
  panel: {
    paddingHorizontal: spacing.md,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
    backgroundColor: colors.surface,
  },
  hint: { paddingVertical: spacing.sm },
  row: { minHeight: 44, paddingVertical: spacing.sm, borderTopWidth: 1, borderTopColor: colors.border },
  texts: { flex: 1, gap: 2 },
});
