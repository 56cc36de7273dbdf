import { createContext, use, useLayoutEffect, useState, type ReactNode } from 'react';
import { ActivityIndicator, Platform, RefreshControl, StyleSheet, View } from 'react-native';
import { createStore, useStore } from 'zustand';

import { useLatest } from '@/lib/load/useLatest';
import { colors, radius, shadow, spacing } from '@/lib/theme/tokens';

import { IconButton } from './IconButton';

// A browser has no pull to refresh. There, every view that could be pulled offers its refresh to the page, and the
// page's header shows one button for all of them. On a page without such a header the button floats.

export interface RefreshProps {
  refreshing?: boolean;
  onRefresh?: () => unknown;
}

type Offer = Required<RefreshProps>;

export const HAS_PULL = Platform.OS !== 'web';

export const RELOAD_BUTTON_SIZE = 40;

const createPage = () => createStore(() => ({ offers: [] as Offer[], headers: 0 }));

// Everything outside of pages shares this one, which has no header.
const NO_PAGE = createPage();
const PageContext = createContext(NO_PAGE);

/** Joins a header to the lists under it. */
export function ReloadScope({ children }: { children: ReactNode }) {
  const [page] = useState(createPage);
  return <PageContext value={page}>{children}</PageContext>;
}

/** For a header, which must draw a `ReloadButton` from it. Null while its page has nothing to reload. */
export function usePageReload(): Offer | null {
  const page = use(PageContext);
  const offers = useStore(page, (state) => state.offers);
  useLayoutEffect(() => {
    if (HAS_PULL || page === NO_PAGE) return;
    page.setState(({ headers }) => ({ headers: headers + 1 }));
    return () => page.setState(({ headers }) => ({ headers: headers - 1 }));
  }, [page]);

  if (offers.length === 0) return null;
  return {
    refreshing: offers.some((offer) => offer.refreshing),
    onRefresh: () => offers.forEach((offer) => offer.onRefresh()),
  };
}

export function ReloadButton({ refreshing, onRefresh }: Offer) {
  return (
    <View>
      <IconButton
        icon="refresh"
        label="刷新"
        size={20}
        color={colors.inkSecondary}
        onPress={() => !refreshing && onRefresh()}
        style={refreshing && styles.hidden}
      />
      {refreshing && <ActivityIndicator aria-label="刷新中" color={colors.primary} style={styles.spinner} />}
    </View>
  );
}

/** What a scrolling view needs to be refreshed: `pull` is its refresh control, and `offer` is drawn beside it. */
export function refreshParts({ refreshing = false, onRefresh }: RefreshProps) {
  if (!onRefresh) return {};
  if (!HAS_PULL) return { offer: <ReloadOffer refreshing={refreshing} onRefresh={onRefresh} /> };
  return {
    pull: (
      <RefreshControl refreshing={refreshing} onRefresh={() => void onRefresh()} colors={[colors.primary]} />
    ),
  };
}

function ReloadOffer({ refreshing, onRefresh }: Offer) {
  const page = use(PageContext);
  const inHeader = useStore(page, (state) => state.headers > 0);
  const refresh = useLatest(onRefresh);
  useLayoutEffect(() => {
    if (!inHeader) return;
    const offer = { refreshing, onRefresh: refresh };
    page.setState(({ offers }) => ({ offers: [...offers, offer] }));
    return () => page.setState(({ offers }) => ({ offers: offers.filter((other) => other !== offer) }));
  }, [page, inHeader, refreshing, refresh]);

  if (inHeader) return null;
  return (
    <View style={styles.floating}>
      <ReloadButton refreshing={refreshing} onRefresh={onRefresh} />
    </View>
  );
}

const styles = StyleSheet.create({
  // The button is only invisible under the spinner. If it were removed or disabled, it would lose the keyboard's focus.
  hidden: { opacity: 0 },
  spinner: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  floating: {
    ...shadow.float,
    position: 'absolute',
    right: spacing.lg,
    bottom: spacing.lg,
    borderRadius: radius.pill,
    backgroundColor: colors.surface,
  },
});
