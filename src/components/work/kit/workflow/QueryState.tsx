import { Button } from '@/components/ui';

import { HrEmpty } from '../hr/HrEmpty';
import { HrFeedback } from '../hr/HrFeedback';

interface QueryStateProps {
  query: { loading: boolean; error: string; refreshing?: boolean; reload: () => unknown };
  empty?: boolean;
}

/** Stands above what a query loaded and tells how the load is doing. It never hides the data. */
export function QueryState({ query, empty }: QueryStateProps) {
  const { loading, error, refreshing, reload } = query;
  return (
    <>
      <HrFeedback loading={loading} error={error} />
      {!!error && (
        <Button title="重新加载" variant="outline" size="sm" loading={refreshing} onPress={() => reload()} />
      )}
      {empty && !loading && !error && <HrEmpty title="暂无记录" detail="试试调整筛选条件。" />}
    </>
  );
}
