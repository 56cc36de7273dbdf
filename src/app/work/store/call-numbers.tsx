/*
 * Lists the host numbers, each row opening its detail screen by id. A single request supplies the
 * list, so it is handed over as having no further page. Numbers cannot be added here, which is why
 * the empty state points to the web back office.
 */
import { router } from 'expo-router';

import { RightsScope } from '@/components/work/core/ScreenGate';
import { FinanceRecordRow, WorkList, WorkScreen } from '@/components/work/kit';
import { numberRowLines, numberStatus, telStatusPills } from '@/lib/work/calls/rules';
import * as cccApi from '@/lib/work/facades/cccApi';

const TITLE = '号码管理';

export default function CallNumbersScreen() {
  return (
    <RightsScope>
      <WorkScreen raw title={TITLE}>
        <WorkList
          fetcher={async () => ({ items: await cccApi.callNumbers(), hasMore: false })}
          keyExtractor={({ id }) => String(id)}
          renderItem={(host) => (
            <FinanceRecordRow
              {...numberRowLines(host)}
              pills={telStatusPills(numberStatus(host))}
              onPress={() => router.push(`/work/store/call-number-detail?id=${host.id}`)}
            />
          )}
          emptyTitle="暂无号码"
          emptyText="号码需要先在网页后台的呼叫中心里开通"
          emptyIcon="keypad-outline"
        />
      </WorkScreen>
    </RightsScope>
  );
}
