/*
 * Shows the feed's categories as a row of tabs that scrolls sideways. The chosen one lives in the
 * feed store, so a press here reaches whatever else reads that store, and a change made elsewhere
 * moves the mark.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, font, radius, SideScroller, spacing, textStyles } from '@/components/ui';
import { CATEGORIES, useFeedStore } from '@/lib/community/feedStore';

export function CategoryTabs() {
  // Selecting single fields keeps the tabs from rendering again when other parts of the store
  // change.
  const category = useFeedStore((state) => state.category);
  const setCategory = useFeedStore((state) => state.setCategory);
  return (
    <SideScroller role="tablist" inset={spacing.lg} gap={spacing.xl}>
      {CATEGORIES.map(({ label, value }) => {
        const chosen = value === category;
        return (
          <Pressable
            key={value}
            role="tab"
            aria-selected={chosen}
            onPress={() => setCategory(value)}
            style={styles.tab}
          >
            <Text style={[textStyles.bodyMuted, chosen && styles.labelChosen]}>{label}</Text>
            <View style={[styles.mark, chosen && styles.markChosen]} />
          </Pressable>
        );
      })}
    </SideScroller>
  );
}

/**
 * The mark takes its 18 by 3 under every tab and only gains a colour when chosen, so the labels
 * stay at one height.
 */
const styles = StyleSheet.create({
  tab: { height: 42, alignItems: 'center', justifyContent: 'flex-end', gap: 5, paddingBottom: spacing.xs },
  labelChosen: { ...textStyles.title, fontSize: font.size.base + 1 },
  mark: { width: 18, height: 3, borderRadius: radius.pill },
  markChosen: { backgroundColor: colors.accent },
});
