import { Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';

import { charCount } from '@/lib/format/text';
import { textStyles } from '@/lib/theme/textStyles';
import { colors, font, radius, spacing } from '@/lib/theme/tokens';

import { readableColumn } from './readable';
import { SideScroller } from './SideScroller';

interface TabRowProps<T> {
  /** Null while they are not known, when the row keeps room for them. */
  options: readonly { value: T; label: string }[] | null;
  value: T;
  onChange: (value: NoInfer<T>) => void;
  /** Each tab is as wide as its label, and the row scrolls sideways. */
  scrolls?: boolean;
}

/** Tabs of equal width under a header, the chosen one underlined. A single one is no choice, and is not drawn. */
export function TabRow<T extends string | number>({ options, value, onChange, ...props }: TabRowProps<T>) {
  const { width } = useWindowDimensions();
  if (!options) return <View style={styles.tab} />;
  if (options.length < 2) return null;
  // A browser does not shrink texts: on a zoomed page, tabs of equal width could be too narrow to read.
  const longest = Math.max(...options.map(({ label }) => charCount(label)));
  const scrolls =
    props.scrolls || (longest * font.size.base + spacing.xs) * options.length > width - 2 * spacing.sm;
  const tabs = options.map((option) => {
    const chosen = option.value === value;
    return (
      <Pressable
        key={option.value}
        role="tab"
        aria-selected={chosen}
        onPress={() => onChange(option.value)}
        style={[styles.tab, !scrolls && styles.equal]}
      >
        <Text
          numberOfLines={1}
          adjustsFontSizeToFit={!scrolls}
          style={[textStyles.bodyMuted, chosen && styles.labelChosen]}
        >
          {option.label}
        </Text>
        <View style={[styles.mark, chosen && styles.markChosen]} />
      </Pressable>
    );
  });
  return (
    <View role="tablist" style={scrolls ? readableColumn : styles.row}>
      {scrolls ? (
        <SideScroller inset={spacing.lg} gap={spacing.xl}>
          {tabs}
        </SideScroller>
      ) : (
        tabs
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    ...readableColumn,
    flexDirection: 'row',
    paddingHorizontal: spacing.sm,
  },
  equal: { flex: 1 },
  tab: { height: 40, alignItems: 'center', justifyContent: 'flex-end', gap: spacing.sm },
  labelChosen: { fontWeight: font.weight.bold, color: colors.ink },
  mark: { width: 20, height: 3, borderRadius: radius.pill },
  markChosen: { backgroundColor: colors.primary },
});
