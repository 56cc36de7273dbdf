import { Empty, LoadError, Loading } from '@/components/ui';
import type { WorkQueryResult } from '@/lib/workSession/useWorkQuery';

interface TrialNotLoadedProps {
  query: Pick<WorkQueryResult<unknown>, 'loading' | 'error' | 'reload'>;
  /** For a trial that does not exist. */
  advice: string;
}

/** In place of a trial that is not at hand: still loading, failed, or gone. */
export function TrialNotLoaded({ query: { loading, error, reload }, advice }: TrialNotLoadedProps) {
  if (loading) return <Loading text="正在加载…" />;
  if (error) return <LoadError title={error} error={error} onRetry={reload} />;
  return <Empty icon="flask-outline" title="没有找到这条体验记录" text={advice} />;
}
