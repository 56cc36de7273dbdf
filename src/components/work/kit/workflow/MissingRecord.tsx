import { Placeholder, type EmptyProps } from '@/components/ui';
import type { Load } from '@/lib/load/useLoad';

import { WorkScreen } from '../frame/WorkScreen';

interface MissingRecordProps {
  title: string;
  /** Left out where the address names no record, so that there is nothing to ask for. */
  load?: Pick<Load<unknown>, 'loading' | 'error' | 'refreshing'> & { reload: () => unknown };
  loadingText?: string;
  /** What to say when the record does not exist. */
  empty: EmptyProps;
}

const NOTHING_ASKED = { loading: false, refreshing: false, error: '', reload: () => undefined };

/** The page in place of a record that cannot be shown: still loading, failed, or gone. */
export function MissingRecord({ title, load, loadingText, empty }: MissingRecordProps) {
  const { refreshing, ...asked } = load ?? NOTHING_ASKED;
  const state = { ...asked, loading: asked.loading || refreshing };
  return (
    <WorkScreen title={title} onRefresh={load?.reload}>
      <Placeholder load={state} loadingText={loadingText} errorTitle={state.error} empty={empty} />
    </WorkScreen>
  );
}
