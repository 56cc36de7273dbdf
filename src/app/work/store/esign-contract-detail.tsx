/*
 * Shows one e-sign contract with its parties, signing times and log, and lets an entitled user
 * sign for the merchant. The route id is checked first, then the contract and its logs load as two
 * separate queries that are refreshed together. Signing asks for confirmation, sends the request,
 * announces the change to other screens and reloads both queries. The facts section makes a
 * further query for the member, which depends on the loaded contract.
 */
import { useState } from 'react';
import { Text } from 'react-native';

import { Button, showAlert, textStyles } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { EsignContentSheet } from '@/components/work/esign/EsignContentSheet';
import {
  DetailRow,
  FinanceHeadCard,
  FinanceLogs,
  FinanceSection,
  HeaderAction,
  KV,
  MissingRecord,
  QueryState,
  useStadiumNames,
  WorkScreen,
} from '@/components/work/kit';
import { CustomerPhone } from '@/components/work/leads/CustomerPhone';
import { useAction } from '@/lib/load/useAction';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import {
  canMerchantSign,
  contractTitle,
  esignContractRemark,
  esignContractState,
  esignLogLines,
  esignPartyState,
  esignSigned,
  maySeal,
  mayViewContracts,
} from '@/lib/work/esign/contracts';
import { contractsChanged } from '@/lib/work/esign/api';
import type { EsignContract, EsignContractLog } from '@/lib/work/esign/types';
import * as esignWorkApi from '@/lib/work/facades/esignWorkApi';
import { dateTimeText } from '@/lib/work/finance/dateTimeText';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

const TITLE = '电子签合同详情';
export default function EsignContractDetailScreen() {
  // A route id that doesn't parse gives a falsy value, which shows the missing record screen, so
  // Detail can rely on a usable number.
  const id = routeId(useScreenParams().id);
  return (
    <RightsScope>
      {id ? (
        <Detail id={id} />
      ) : (
        <MissingRecord title={TITLE} empty={{ icon: 'document-text-outline', title: '合同不存在或已失效' }} />
      )}
    </RightsScope>
  );
}

function Detail({ id }: { id: number }) {
  // Holds back both queries below until the user may view contracts.
  const enabled = useWorkStore((s) => mayViewContracts(s.access));
  const hasSealRight = useWorkStore((s) => maySeal(s.access, s.portal));
  const query = useWorkQuery(esignWorkApi.contract, [id], { enabled, cached: true });
  const logs = useWorkQuery(esignWorkApi.contractLogs, [id], { enabled, cached: true });
  const contract = query.data;
  const [reading, setReading] = useState(false);
  const { busy, run } = useAction();

  // The logs are fetched separately from the contract, so both must be refreshed or a new
  // signature could show without its log entry.
  const refresh = () => Promise.all([query.refresh(), logs.refresh()]);

  // Offered just when canMerchantSign accepts both the contract and the user's seal right. After
  // success the reload brings in the new state, from which the footer decides again whether to
  // show the button.
  const seal = () =>
    run({
      confirm: { title: '提示', message: '是否确认签名？' },
      // The contract list reloads on contractsChanged, so its status pills follow a signature made
      // here.
      request: () => esignWorkApi.signContract(id),
      announces: contractsChanged,
      onMade: () => void showAlert('操作成功'),
      onError: '签章失败',
      reload: refresh,
    });

  return (
    <WorkScreen
      title={TITLE}
      onRefresh={refresh}
      refreshing={query.refreshing || logs.refreshing}
      right={
        contract && (
          <HeaderAction label="合同正文" accessibilityLabel="查看合同正文" onPress={() => setReading(true)} />
        )
      }
      footer={
        contract &&
        canMerchantSign(contract, hasSealRight) && (
          <Button title="商户确认签章" fullWidth loading={busy} onPress={seal} />
        )
      }
    >
      <QueryState query={query} />
      {contract && (
        <>
          <FinanceHeadCard text={contractTitle(contract)}>
            <Text selectable style={textStyles.detailMuted}>{`订单编号：${contract.orderNo}`}</Text>
          </FinanceHeadCard>
          <Facts contract={contract} logs={logs.data ?? []} />
          <EsignContentSheet
            visible={reading}
            onClose={() => setReading(false)}
            title={contract.title || '合同正文'}
            content={contract.content}
          />
        </>
      )}
    </WorkScreen>
  );
}

/**
 * Kept apart from Detail so that the member query starts with a real memberId from a loaded
 * contract.
 */
function Facts({ contract, logs }: { contract: EsignContract; logs: EsignContractLog[] }) {
  const { memberId, stadiumId } = contract;
  const stores = useStadiumNames();
  // A memberId of 0 or below means there is no member to ask for; the name and phone stored on the
  // contract are shown then.
  const { data: member } = useWorkQuery(esignWorkApi.contractMember, [memberId], {
    enabled: memberId > 0,
    cached: true,
  });
  // Each signing time is shown only if that party counts as signed, so a date can't appear beside
  // an unsigned state.
  const { customer, merchant } = esignSigned(contract);
  // Uses || and not ??, so an empty phone on the member record also falls back to the contract's
  // own. The same goes for the name below; a store missing from the map shows its number, e.g. 门店
  // #12.
  const phone = member?.phone || contract.memberPhone;
  return (
    <FinanceSection>
      <KV k="门店" v={stadiumId === null ? '' : (stores.get(stadiumId) ?? `门店 #${stadiumId}`)} />
      <KV k="用户签章状态" v={esignPartyState(customer).text} />
      <KV k="用户签字时间" v={customer ? dateTimeText(contract.customerSignedAt) : ''} />
      <KV k="商户签章状态" v={esignPartyState(merchant).text} />
      <KV k="商户签字时间" v={merchant ? dateTimeText(contract.merchantSignedAt) : ''} />
      <KV k="会员姓名" v={member?.name || contract.memberName} />
      {phone ? (
        <DetailRow label="会员手机">
          <CustomerPhone phone={phone} />
        </DetailRow>
      ) : (
        <KV k="会员手机" />
      )}
      <KV k="备注" v={esignContractRemark(contract)} />
      <FinanceLogs logs={esignLogLines(logs)} />
      <KV strong k="状态" v={esignContractState(contract).text} />
    </FinanceSection>
  );
}
