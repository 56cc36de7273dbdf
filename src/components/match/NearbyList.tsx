/*
 * Builds a whole screen for a list of cards: a header with a way back, an optional fixed element,
 * and a list whose own header holds the filters with the banner between them. The caller supplies
 * the data and draws the items; this component adds the side padding, the spacing and the
 * reloading on PLACES_TAKEN.
 */
import type { ComponentProps, ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppHeader, Screen, spacing } from '@/components/ui';
import { PLACES_TAKEN } from '@/lib/match/changes';

import { AIFilterHeader } from './AIFilterHeader';
import { AIListView, type AIListViewProps } from './AIListView';

/**
 * `header` and `reloadOn` are left out because they are set here. The gap and content style follow
 * the spread, so they override any passed in.
 */
interface NearbyListProps<T> extends Omit<AIListViewProps<T>, 'header' | 'reloadOn'> {
  title: string;
  subtitle: string;
  /** Stays above the list. */
  above?: ReactElement;
  /** Leads to the matching form. */
  banner: ReactElement;
  /**
   * `middle` is missing because the banner takes that place.
   */
  filters: Omit<ComponentProps<typeof AIFilterHeader>, 'middle'>;
}

/** A whole screen of cards near the member, under the place, a banner and the filters. */
export function NearbyList<T>({
  title,
  subtitle,
  above,
  banner,
  filters,
  renderItem,
  ...list
}: NearbyListProps<T>) {
  return (
    <Screen header={<AppHeader title={title} subtitle={subtitle} back />}>
      {above && <View style={styles.above}>{above}</View>}
      <AIListView
        {...list}
        reloadOn={PLACES_TAKEN}
        header={<AIFilterHeader {...filters} middle={<View style={styles.inset}>{banner}</View>} />}
        renderItem={(item) => <View style={styles.inset}>{renderItem(item)}</View>}
        gap={spacing.md}
        contentContainerStyle={styles.content}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  inset: { paddingHorizontal: spacing.lg },
  above: { paddingHorizontal: spacing.lg, paddingTop: spacing.md, paddingBottom: spacing.xs },
  content: { paddingBottom: spacing.xxl },
});
