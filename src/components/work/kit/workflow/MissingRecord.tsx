import { Placeholder, type EmptyProps } from '@/components/ui';
import type { WorkQueryResult } from '@/lib/workSession/useWorkQuery';

import { WorkScreen } from '../frame/WorkScreen';

interface MissingRecordProps {
  title: string;
  /** Left out where the address names no record, so that there is nothing to ask for. */
  load?: Pick<WorkQueryResult<unknown>, 'loading' | 'error' | 'refreshing'> & { reload: () => unknown };
  loadingText?: string;
  /** What to say when the record does not exist. */
  empty: EmptyProps;
}

const NOTHING_ASKED = { loading: false, error: '', refreshing: false, reload: () => undefined };

/** The page of a record that is not at hand: still loading, failed, or gone. */
export function MissingRecord({ title, load, loadingText, empty }: MissingRecordProps) {
  const { error, refreshing } = load ?? NOTHING_ASKED;
  return (
    <WorkScreen title={title} onRefresh={load?.reload} refreshing={refreshing}>
      <Placeholder load={load ?? NOTHING_ASKED} loadingText={loadingText} errorTitle={error} empty={empty} />
    </WorkScreen>
  );
}
