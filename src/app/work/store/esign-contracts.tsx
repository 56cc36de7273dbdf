/*
 * Pages through the e-sign contracts for the current store scope and opens the detail screen on
 * tap.
 */
import { router } from 'expo-router';

import { RightsScope } from '@/components/work/core/ScreenGate';
import { FinanceRecordRow, Hint, WorkList, WorkScreen } from '@/components/work/kit';
import { contractsChanged } from '@/lib/work/esign/api';
import { contractPills, contractTitle, ESIGN_PAGE_SIZE } from '@/lib/work/esign/contracts';
import * as esignWorkApi from '@/lib/work/facades/esignWorkApi';
import { askPage } from '@/lib/work/kit/paging';
import { useStadiumParam } from '@/lib/workSession/useWorkScope';

const TITLE = '电子签合同列表';

export default function EsignContractsScreen() {
  return (
    <RightsScope>
      <Contracts />
    </RightsScope>
  );
}

function Contracts() {
  // Goes into each page request, so the total in the header counts contracts within this scope.
  const stadiumId = useStadiumParam();
  // The request and WorkList must share one page size, which is why both use ESIGN_PAGE_SIZE.
  // Listening to contractsChanged reloads the list after a contract is signed on the detail
  // screen, so its pills don't stay out of date.
  return (
    <WorkScreen raw title={TITLE}>
      <WorkList
        fetcher={(page) => askPage(esignWorkApi.contracts, { page, pageSize: ESIGN_PAGE_SIZE, stadiumId })}
        pageSize={ESIGN_PAGE_SIZE}
        reloadOn={contractsChanged}
        keyExtractor={({ id }) => String(id)}
        header={(total) => <Hint lines={1}>{`共 ${total} 份`}</Hint>}
        renderItem={(contract) => (
          <FinanceRecordRow
            title={contract.memberName || '未关联会员'}
            left={[contract.memberPhone]}
            code={contractTitle(contract)}
            pills={contractPills(contract)}
            onPress={() => router.push(`/work/store/esign-contract-detail?id=${contract.id}`)}
          />
        )}
        emptyIcon="document-text-outline"
        emptyTitle="暂无电子签合同"
      />
    </WorkScreen>
  );
}
