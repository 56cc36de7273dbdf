import { Empty, LoadError, Loading, type IconName } from '@/components/ui';
import { WorkScreen } from '@/components/work/kit';

interface PlayMissingProps {
  title: string;
  loading: boolean;
  refreshing: boolean;
  error: string;
  onRefresh: () => void;
  icon?: IconName;
  emptyTitle?: string;
}

/** The page of a play or an enrollment that is not at hand: still loading, failed, or not there. */
export function PlayMissing(props: PlayMissingProps) {
  const { title, loading, refreshing, error, onRefresh } = props;
  const { icon = 'people-outline', emptyTitle = '没有找到这个约球' } = props;
  return (
    <WorkScreen title={title} onRefresh={onRefresh} refreshing={refreshing}>
      {loading ? (
        <Loading />
      ) : error ? (
        <LoadError error={error} onRetry={onRefresh} />
      ) : (
        <Empty icon={icon} title={emptyTitle} text="可能已被删除，或不在你的门店范围内" />
      )}
    </WorkScreen>
  );
}
