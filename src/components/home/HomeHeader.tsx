/*
 * Draws the bar at the top of the home screen: the place picker, a search pill that opens the
 * search route, and a reload button. The bar pads itself by the top safe-area inset, so it can sit
 * right under the status bar. What usePageReload returns decides both whether the button is drawn
 * and how wide the right margin is.
 */
import { router } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AILocationHeader } from '@/components/match/AILocationHeader';
import { colors, Icon, radius, ReloadButton, spacing, textStyles, usePageReload } from '@/components/ui';

export function HomeHeader() {
  const { top } = useSafeAreaInsets();
  // Falsy when the page offers no reload. Then no button is drawn, and styles.padded, which comes
  // last in the style array, replaces the narrower right padding.
  const reload = usePageReload();
  return (
    <View style={[styles.header, { paddingTop: top + spacing.xs }, !reload && styles.padded]}>
      <View style={styles.place}>
        <AILocationHeader />
      </View>
      <Pressable role="button" onPress={() => router.push('/search')} style={styles.search}>
        <Icon name="search" size={16} color={colors.inkTertiary} />
        <Text numberOfLines={1} style={textStyles.detailFaint}>
          搜用户 / 帖子
        </Text>
      </Pressable>
      {reload && <ReloadButton {...reload} />}
    </View>
  );
}

/**
 * The place shrinks before the search pill does: it may take up to 220 but has flexShrink, while
 * the pill fills what is left and never goes under 130.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingRight: spacing.xs,
    paddingBottom: spacing.xs,
    backgroundColor: colors.surface,
  },
  padded: { paddingRight: spacing.md },
  place: { maxWidth: 220, flexShrink: 1 },
  search: {
    flex: 1,
    minWidth: 130,
    height: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: spacing.md,
    borderRadius: radius.pill,
    backgroundColor: colors.surfaceAlt,
  },
});
