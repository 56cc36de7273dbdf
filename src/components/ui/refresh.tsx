import {
  ActivityIndicator,
  Platform,
  Pressable,
  RefreshControl,
  StyleSheet,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import { colors, spacing } from '@/lib/theme/tokens';

import { Icon } from './Icon';

export interface RefreshProps {
  refreshing?: boolean;
  onRefresh?: () => unknown;
}

const BUTTON_HEIGHT = 24;

/**
 * What a scrolling view needs to be refreshed: the pull on a device; in a browser, which has no such
 * gesture, a small button that stands in the top padding of the content, made high enough for it.
 */
export function refreshParts({ refreshing = false, onRefresh }: RefreshProps, content: StyleProp<ViewStyle>) {
  if (!onRefresh) return {};
  const refresh = () => void onRefresh();
  if (Platform.OS !== 'web') {
    return { pull: <RefreshControl refreshing={refreshing} onRefresh={refresh} colors={[colors.primary]} /> };
  }

  const { paddingTop, paddingVertical, padding } = StyleSheet.flatten(content) ?? {};
  return {
    room: { paddingTop: Math.max(BUTTON_HEIGHT, Number(paddingTop ?? paddingVertical ?? padding ?? 0)) },
    button: (
      <Pressable
        role="button"
        aria-label="刷新"
        disabled={refreshing}
        onPress={refresh}
        style={styles.button}
      >
        {refreshing ? (
          <ActivityIndicator size={14} color={colors.primary} />
        ) : (
          <Icon name="refresh" size={14} color={colors.inkTertiary} />
        )}
      </Pressable>
    ),
  };
}

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    top: 0,
    right: spacing.sm,
    width: 40,
    height: BUTTON_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
