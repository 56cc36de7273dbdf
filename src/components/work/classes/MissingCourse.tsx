/*
 * Stands in for a course that cannot be shown, passing the query's state to MissingRecord and
 * putting a retry button inside the empty notice.
 */
import { Button } from '@/components/ui';
import { MissingRecord } from '@/components/work/kit';
import type { Load } from '@/lib/load/useLoad';
import { NO_COURSE } from '@/lib/work/classes/labels';

interface MissingCourseProps {
  title: string;
  query: Pick<Load<unknown>, 'loading' | 'error' | 'refreshing' | 'refresh'>;
}

export function MissingCourse({ title, query }: MissingCourseProps) {
  const retry = <Button title="重试" variant="outline" size="sm" onPress={query.refresh} />;
  // The query has refresh but no reload, so refresh is handed on under both names.
  return (
    <MissingRecord
      title={title}
      load={{ ...query, reload: query.refresh }}
      loadingText="加载中…"
      empty={{ ...NO_COURSE, children: retry }}
    />
  );
}
