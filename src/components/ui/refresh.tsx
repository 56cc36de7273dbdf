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
 * Given the height of a first row whose right end is free, it stands there and takes no room.
 */
export function refreshParts(
  { refreshing = false, onRefresh }: RefreshProps,
  content: StyleProp<ViewStyle>,
  rowHeight?: number,
) {
  if (!onRefresh) return {};
  const refresh = () => void onRefresh();
  if (Platform.OS !== 'web') {
    return { pull: <RefreshControl refreshing={refreshing} onRefresh={refresh} colors={[colors.primary]} /> };
  }

  const { paddingTop, paddingVertical, padding } = StyleSheet.flatten(content) ?? {};
  const top = Math.max(BUTTON_HEIGHT, Number(paddingTop ?? paddingVertical ?? padding ?? 0));
  return {
    room: rowHeight ? undefined : { paddingTop: top },
    button: (
      <Pressable
        role="button"
        aria-label="刷新"
        disabled={refreshing}
        onPress={refresh}
        style={[styles.button, { height: rowHeight ?? BUTTON_HEIGHT }]}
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
    zIndex: 1,
    top: 0,
    right: spacing.sm,
    width: 40,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
