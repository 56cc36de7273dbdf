import { useEffect, useState, type ReactElement, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomBar, Button, Screen, spacing } from '@/components/ui';
import { PLACES_TAKEN } from '@/lib/match/changes';

import { AIListView, type AIListViewProps } from './AIListView';
import { AIMatchingOverlay } from './AIMatchingOverlay';

const SHORTEST_WAIT_MS = 3000;
const WAIT_SPREAD_MS = 3000;

type Results<T> = Pick<
  AIListViewProps<T>,
  'fetcher' | 'renderItem' | 'keyExtractor' | 'numColumns' | 'emptyTitle' | 'emptyText'
>;

interface AIMatchFlowProps<T> extends Results<T> {
  header?: ReactNode;
  /** The form. Its choices belong to the screen, so that they are still there after a search. */
  form: ReactNode;
  /** Shown above the results: the conditions in a line. */
  summary?: ReactElement;
  /** Changes whenever a condition of the search does. */
  conditionKey: string;
  matchingLabel?: string;
  buttonTitle?: string;
  /** If it answers `false`, the form stays. */
  onStart?: () => boolean | void;
}

/** A whole matching screen: its form, a short wait, then the search as a paged list. */
export function AIMatchFlow<T>({
  header,
  form,
  summary,
  conditionKey,
  matchingLabel,
  buttonTitle = '开始智能匹配',
  onStart,
  ...results
}: AIMatchFlowProps<T>) {
  const [phase, setPhase] = useState<'form' | 'matching' | 'results'>('form');

  useEffect(() => {
    if (phase !== 'matching') return;
    const timer = setTimeout(
      () => setPhase('results'),
      SHORTEST_WAIT_MS + Math.floor(Math.random() * WAIT_SPREAD_MS),
    );
    return () => clearTimeout(timer);
  }, [phase]);

  function start() {
    if (onStart?.() !== false) setPhase('matching');
  }

  if (phase === 'matching') {
    return (
      <Screen header={header}>
        <AIMatchingOverlay label={matchingLabel} />
      </Screen>
    );
  }

  if (phase === 'form') {
    const bar = (
      <BottomBar key={phase}>
        <Button fullWidth size="lg" icon="sparkles" title={buttonTitle} onPress={start} />
      </BottomBar>
    );
    return (
      <Screen scroll header={header} footer={bar}>
        {form}
      </Screen>
    );
  }

  const bar = (
    <BottomBar key={phase}>
      <Button
        fullWidth
        variant="soft"
        icon="options"
        title="重新匹配 / 调整条件"
        onPress={() => setPhase('form')}
      />
    </BottomBar>
  );
  // Each search has a new list, which loads afresh even for the same conditions.
  return (
    <Screen header={header} footer={bar}>
      <AIListView
        {...results}
        reloadKey={conditionKey}
        reloadOn={PLACES_TAKEN}
        header={summary && <View style={styles.summary}>{summary}</View>}
        gap={spacing.md}
        contentContainerStyle={styles.results}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  results: { padding: spacing.lg },
  summary: { paddingBottom: spacing.md },
});
