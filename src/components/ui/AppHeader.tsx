import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { usePaneBack } from '@/lib/navigation/pane';
import { textStyles } from '@/lib/theme/textStyles';
import { colors, font, HIT_SLOP_TEXT, spacing } from '@/lib/theme/tokens';

import { BackButton } from './BackButton';
import { useCompact } from './density';
import { PageTitle } from './PageTitle';
import { RELOAD_BUTTON_SIZE, ReloadButton, usePageReload } from './refresh';
import { useLines } from './textRoom';

export interface AppHeaderProps {
  title?: string;
  subtitle?: string;
  back?: boolean;
  onBack?: () => void;
  right?: ReactNode;
  transparent?: boolean;
  borderless?: boolean;
  /** Overrides the density. */
  compact?: boolean;
}

export function AppHeader({
  title,
  subtitle,
  back,
  onBack,
  right,
  transparent,
  borderless,
  compact,
}: AppHeaderProps) {
  const insets = useSafeAreaInsets();
  const pane = usePaneBack();
  const reload = usePageReload();
  const inherited = useCompact();
  const dense = compact ?? inherited;
  const subtitleLines = useLines(1);

  return (
    <View
      style={[
        { paddingTop: insets.top + (dense ? 2 : 6), paddingBottom: dense ? 4 : 10 },
        !transparent && styles.filled,
        !transparent && !borderless && styles.divided,
      ]}
    >
      {!!title && <PageTitle text={title} />}
      <View style={styles.row}>
        <View style={styles.left}>
          {back && pane.canBack && <BackButton hitSlop={HIT_SLOP_TEXT} onPress={onBack ?? pane.back} />}
        </View>
        {!!reload && !!right && <View style={styles.counterweight} />}
        <View style={styles.centre}>
          {!!title && (
            <Text
              role="heading"
              numberOfLines={1}
              style={[textStyles.heading, dense && !!subtitle && styles.titleCompact]}
            >
              {title}
            </Text>
          )}
          {!!subtitle && (
            <Text
              numberOfLines={subtitleLines}
              style={[textStyles.captionFaint, styles.subtitle, dense && styles.subtitleCompact]}
            >
              {subtitle}
            </Text>
          )}
        </View>
        <View style={styles.right}>
          {reload && <ReloadButton {...reload} />}
          {right}
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  filled: { backgroundColor: colors.surface },
  divided: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: colors.border },
  row: { minHeight: 40, flexDirection: 'row', alignItems: 'center', paddingHorizontal: spacing.sm },
  // These two keep the title in the middle. They shrink first, since a title that lacks a fraction of a point is cut.
  left: { width: 52, minWidth: 40, flexShrink: 1e6 },
  counterweight: { width: RELOAD_BUTTON_SIZE, flexShrink: 1e6 },
  centre: { flexGrow: 1, flexShrink: 1, alignItems: 'center' },
  right: { minWidth: 52, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
  titleCompact: { fontSize: font.size.base, lineHeight: 20 },
  subtitle: { textAlign: 'center' },
  subtitleCompact: { fontSize: font.size.xs, lineHeight: 14 },
});
