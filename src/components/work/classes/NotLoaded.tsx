/*
 * Puts one of four bodies inside a work screen, and pull-to-refresh and the retry buttons share
 * the same reload.
 */
import { Button, Empty, LoadError, Loading } from '@/components/ui';
import { WorkScreen } from '@/components/work/kit';
import type { WorkQueryResult } from '@/lib/workSession/useWorkQuery';

interface NotLoadedProps {
  title: string;
  of: 'class' | 'course';
  query: Pick<WorkQueryResult<unknown>, 'loading' | 'error' | 'refreshing' | 'reload'>;
}

/** The screen of a class or a course that is not at hand: still loading, failed, or gone. */
export function NotLoaded({ title, of, query: { loading, error, refreshing, reload } }: NotLoadedProps) {
  // Loading wins over error, and the missing notice is what remains when both are falsy. A query
  // that loaded well would land there too, so render this only when there is no record to show.
  return (
    <WorkScreen title={title} onRefresh={reload} refreshing={refreshing}>
      {loading ? (
        <Loading text="加载中…" />
      ) : error ? (
        <LoadError error={error} onRetry={reload} />
      ) : of === 'class' ? (
        <Empty icon="people-outline" title="班级不存在或已删除" />
      ) : (
        <Empty icon="book-outline" title="课程不存在或已删除">
          <Button title="重试" variant="outline" size="sm" onPress={reload} />
        </Empty>
      )}
    </WorkScreen>
  );
}
