import { Button } from '@/components/ui';
import type { Load } from '@/lib/load/useLoad';

import { HrEmpty } from '../hr/HrEmpty';
import { HrFeedback } from '../hr/HrFeedback';

interface QueryStateProps {
  query: Pick<Load<unknown>, 'loading' | 'error'> & { refreshing?: boolean; refresh: () => unknown };
  empty?: boolean;
}

/** Stands above what a query loaded and tells how the load is doing. It never hides the data. */
export function QueryState({ query, empty }: QueryStateProps) {
  const { loading, error, refreshing, refresh } = query;
  return (
    <>
      <HrFeedback loading={loading} error={error} />
      {!!error && (
        <Button title="重新加载" variant="outline" size="sm" loading={refreshing} onPress={() => refresh()} />
      )}
      {empty && !loading && !error && <HrEmpty title="暂无记录" detail="试试调整筛选条件。" />}
    </>
  );
}
