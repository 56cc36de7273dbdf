import { Button } from '@/components/ui';

import { HrEmpty } from '../hr/HrEmpty';
import { HrFeedback } from '../hr/HrFeedback';

interface QueryStateProps {
  query: { loading: boolean; error: string; reload: () => unknown };
  empty?: boolean;
}

/** Stands above what a query loaded and tells how the load is doing. It never hides the data. */
export function QueryState({ query: { loading, error, reload }, empty }: QueryStateProps) {
  return (
    <>
      <HrFeedback loading={loading} error={error} />
      {!!error && <Button title="重新加载" variant="outline" size="sm" onPress={() => reload()} />}
      {empty && !loading && !error && <HrEmpty title="暂无记录" detail="试试调整筛选条件。" />}
    </>
  );
}
