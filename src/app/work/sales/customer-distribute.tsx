/*
 * Hands all customer leads that match a filter to another salesperson in one step. The former
 * advisor and the store make up the filter, which drives both the count on screen and the transfer
 * itself. Submitting checks the count and the choices, asks for confirmation with the number and
 * the names, and after success announces leadsChanged and returns to the customer list.
 */
import { useState } from 'react';

import { Button, Card, showAlert } from '@/components/ui';
import { Hint, OneOptionField, WorkScreen } from '@/components/work/kit';
import { formStyles } from '@/components/work/leads/formStyles';
import { formatNumber } from '@/lib/format/number';
import { useAction } from '@/lib/load/useAction';
import { goBackOr } from '@/lib/navigation/goBack';
import * as salesApi from '@/lib/work/facades/salesApi';
import { labeled, optionLabel } from '@/lib/work/kit/options';
import { leadsChanged } from '@/lib/work/leads/api';
import { UNASSIGNED } from '@/lib/work/leads/filters';
import { NO_ADVISORS } from '@/lib/work/leads/labels';
import {
  DISTRIBUTE_LIMIT,
  NARROW_BY_STORE,
  portalAbilities,
  validateDistribute,
} from '@/lib/work/leads/rules';
import { useCustomerLookups } from '@/lib/work/leads/useCustomerLookups';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

export default function CustomerDistributeScreen() {
  const [fromAdvisorId, setFromAdvisorId] = useState<number | null>(null);
  const [toAdvisorId, setToAdvisorId] = useState<number | null>(null);
  const [stadiumId, setStadiumId] = useState<number | null>(null);

  const lookups = useCustomerLookups();
  const { advisors } = lookups;
  // Choosing no former advisor means leads that have none, not leads of everyone, hence
  // UNASSIGNED. Choosing no store leaves stadiumId undefined, which puts no limit on the store.
  const filter = { advisorId: fromAdvisorId ?? UNASSIGNED, stadiumId: stadiumId ?? undefined };
  const count = useWorkQuery(salesApi.customerCount, [filter]);
  // Null both before the first count and after a failed one, so a number from an earlier count is
  // not offered once an error has occurred.
  const total = count.error ? null : count.data;
  const fromOptions = labeled(lookups.everyAdvisor);
  // Empty when the leads have no advisor, which submit uses to choose its wording. An advisor who
  // is chosen but not among the options gets a general label.
  const fromName = fromAdvisorId ? (optionLabel(fromOptions, fromAdvisorId) ?? '原跟进人') : '';
  const toName = lookups.advisorName(toAdvisorId) || '该销售';
  const action = useAction();

  function submit() {
    // Has to come before the validation: a failed count makes total null, and the user should
    // learn the real cause and not get a message about the missing number.
    if (count.error) return showAlert('客资数量没统计出来', `${count.error}，请下拉刷新后再试`);
    const fault = validateDistribute({ fromAdvisorId, toAdvisorId, total });
    // The second test also narrows toAdvisorId to a number for the request below.
    if (fault || !toAdvisorId) return showAlert(fault ?? '');
    const whose = fromName ? ` ${fromName} 名下` : '没有跟进人';
    return action.run({
      confirm: {
        title: '确认分配',
        message: `把${whose}的 ${formatNumber(total)} 条客资分配给 ${toName}？已建的会员和会员卡也会一起转给新的跟进人。`,
      },
      // Sends the filter and not a list of ids, so the leads are picked when the request is
      // handled, and their number may differ from the one confirmed.
      request: () => salesApi.transferCustomersByFilter(filter, toAdvisorId),
      announces: leadsChanged,
      // Prefers the number reported by the server for that reason, and uses the counted total only
      // when none is returned.
      onMade: (transferred) => void showAlert('分配成功', `${transferred ?? total} 条客资已分配给 ${toName}`),
      onDone: () => goBackOr('/work/sales/customers?scope=all'),
      onError: '分配失败',
      reload: count.reload,
    });
  }

  // True only once the list has loaded without error and is empty; otherwise the placeholder would
  // claim there are no salespeople while they are still being read.
  const noAdvisors = advisors.length === 0 && !lookups.advisorsLoading && !lookups.advisorsError;

  // The former advisor is left out of the options for the new one, since a transfer to the same
  // person would change nothing. The store field depends on the portal; where it is missing,
  // stadiumId stays null and the filter covers all stores the server allows.
  return (
    <WorkScreen
      title="客资分配"
      onRefresh={() => Promise.all([count.refresh(), lookups.refresh()])}
      refreshing={count.refreshing}
      footer={<Button fullWidth title="确定" loading={action.busy} onPress={submit} />}
    >
      <Card padded style={formStyles.fields}>
        <OneOptionField
          label="原跟进人"
          placeholder="不选（没有跟进人的客资）"
          clearLabel="不选（跟进人为空的客资）"
          list={{ options: fromOptions }}
          value={fromAdvisorId}
          unknownText={fromName}
          onChange={setFromAdvisorId}
        />
        {portalAbilities(lookups.portal).canPickStadium && (
          <OneOptionField
            label="门店"
            placeholder="全部门店"
            clearLabel="全部门店"
            list={{ options: labeled(lookups.stadiums) }}
            value={stadiumId}
            onChange={setStadiumId}
          />
        )}
        <CountLine total={total} error={count.error} />
        <OneOptionField
          required
          label="跟进人"
          placeholder={noAdvisors ? '没有可选的销售' : '请选择新的跟进人'}
          list={{
            options: labeled(advisors.filter(({ id }) => id !== fromAdvisorId)),
            loading: lookups.advisorsLoading,
            error: lookups.advisorsError,
          }}
          emptyText={NO_ADVISORS}
          value={toAdvisorId}
          unknownText={toName}
          onChange={setToAdvisorId}
        />
      </Card>
      <Hint lines={0}>只想分配其中几条：回到客资列表，长按客资多选后点「转让」。</Hint>
    </WorkScreen>
  );
}

function CountLine({ total, error }: { total: number | null; error: string }) {
  // Checked before the null case, because total is also null after an error and the line would
  // otherwise say that counting is still going on.
  if (error) return <Hint tone="warn">{`客资数量没统计出来：${error}`}</Hint>;
  if (total === null) return <Hint>正在统计符合条件的客资…</Hint>;
  const counted = `符合条件的客资：${formatNumber(total)} 条`;
  // A count equal to DISTRIBUTE_LIMIT still gets the plain hint; one more brings the warning with
  // the advice to narrow the selection.
  return total > DISTRIBUTE_LIMIT ? (
    <Hint tone="warn">{`${counted}（${NARROW_BY_STORE}）`}</Hint>
  ) : (
    <Hint>{counted}</Hint>
  );
}
