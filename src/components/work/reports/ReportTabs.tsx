/*
 * Draws a row of tabs that scrolls sideways, with a bar under the chosen one. It holds no state: a
 * press only reports a key, and the look changes once the parent passes a new `value`.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, font, HIT_SLOP_SMALL, Pressable, radius, SideScroller, textStyles } from '@/components/ui';

interface ReportTabsProps {
  tabs: readonly { key: string; label: string }[];
  /**
   * A value that matches no key, such as '', leaves each tab unselected.
   */
  value: string;
  onChange: (key: string) => void;
  /** The space at the sides of the row, through which the tabs run on. */
  margin?: number;
}

/**
 * With a `margin` of 16 the scroller grows by 16 on both sides and gets the same 16 as its inset,
 * so the two must change together.
 */
export function ReportTabs({ tabs, value, onChange, margin = 0 }: ReportTabsProps) {
  return (
    <View role="tablist">
      <SideScroller gap={18} inset={margin} style={{ marginHorizontal: -margin }}>
        {tabs.map(({ key, label }) => (
          <Pressable
            key={key}
            role="tab"
            aria-selected={key === value}
            hitSlop={HIT_SLOP_SMALL}
            onPress={() => onChange(key)}
            style={styles.tab}
          >
            <Text style={[textStyles.detailMuted, key === value && styles.chosenLabel]}>{label}</Text>
            <View style={[styles.bar, key === value && styles.chosenBar]} />
          </Pressable>
        ))}
      </SideScroller>
    </View>
  );
}

/**
 * `bar` takes up its height without a colour too, so choosing a tab shifts nothing.
 */
const styles = StyleSheet.create({
  tab: { alignItems: 'center', gap: 6, paddingTop: 6 },
  chosenLabel: { fontWeight: font.weight.semibold, color: colors.primary },
  bar: { width: 28, height: 3, borderRadius: radius.pill },
  chosenBar: { backgroundColor: colors.primary },
});
