/*
 * Shows one month's salary records, filtered by state, with the steps for auditing, submitting,
 * paying out, accepting and returning them. usePayroll supplies the list, the actions and the
 * messages for the chosen month; the panels either call its actions directly or ask for a sheet
 * through one shared state. The detail and payout sheets are given list.reload, while the
 * arrangement and return sheets work through the payroll object. The access rights decide which
 * parts appear.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';

import { Button } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import {
  blockStyles,
  ChipStrip,
  HeaderAction,
  HrEmpty,
  HrFeedback,
  HrMonth,
  LinkChip,
  useMonth,
  WorkScreen,
} from '@/components/work/kit';
import { ArrangementSheet } from '@/components/work/payroll/ArrangementSheet';
import { MessageLine } from '@/components/work/payroll/MessageLine';
import { PayrollDetail } from '@/components/work/payroll/PayrollDetail';
import { PayrollPanel } from '@/components/work/payroll/PayrollPanel';
import { PayrollPayout } from '@/components/work/payroll/PayrollPayout';
import { payrollStyles } from '@/components/work/payroll/payrollStyles';
import { ReturnSheet } from '@/components/work/payroll/ReturnSheet';
import { SalaryParams } from '@/components/work/payroll/SalaryParams';
import { useOpened } from '@/lib/dialog/useOpened';
import { useScreenParams } from '@/lib/navigation/pane';
import { isMonth } from '@/lib/work/core/workflow';
import { filterChips, openingFilter } from '@/lib/work/payroll/filters';
import {
  canHandoffSalary,
  canViewPayroll,
  hrMay,
  isDisputed,
  isHrSide,
  payrollFilterMatch,
  type PayoutTarget,
} from '@/lib/work/payroll/rules';
import type { SalaryRecord } from '@/lib/work/payroll/types';
import { usePayroll } from '@/lib/work/payroll/usePayroll';
import { useWorkStore } from '@/lib/workSession/workStore';

/**
 * What each sheet needs to open: the first two need nothing more, detail and return need a
 * record's id, and payout needs its target. Checking kind before rendering is what lets TypeScript
 * reach id or target.
 */
type OpenSheet =
  | { kind: 'params' | 'arrangement' }
  | { kind: 'detail' | 'return'; id: number }
  | { kind: 'payout'; target: PayoutTarget };

const TITLE = '工资审核与交接';

export default function PayrollScreen() {
  return (
    <RightsScope>
      <Payroll />
    </RightsScope>
  );
}

/**
 * The hooks run before the view right is checked, as hooks must not depend on a condition. The
 * rights are therefore handed to usePayroll too, and the check in the markup decides between the
 * list and the text about the missing right.
 */
function Payroll() {
  const params = useScreenParams();
  const access = useWorkStore((state) => state.access);
  // A month's pay is worked out once the month is over.
  const [month, setMonth] = useMonth(params.period, -1);
  // Passed as a function, so the route's filter counts on the first render alone; later changes
  // come from the chips.
  const [filter, setFilter] = useState(() => openingFilter(params.filter));
  // A single value for all sheets, so opening one replaces another and null closes whichever is
  // open.
  const [sheet, setSheet] = useOpened<OpenSheet | null>(null);

  const payroll = usePayroll(month, access, sheet);
  const { list } = payroll;
  // The empty list is for filtering and chips. Where "not loaded" differs from "no records",
  // list.data is used instead: the month's empty notice and the counts both depend on that.
  const records = list.data ?? [];
  const shown = records.filter((record) => payrollFilterMatch(record, filter, canHandoffSalary));
  // The first non-empty text wins: a message from an action hides a list error, which in turn
  // hides an error of the prompt.
  const message = payroll.message || list.error || payroll.prompt.error;
  // Guards the link as well as the sheet, so the arrangement sheet is not rendered while the month
  // is invalid.
  const canArrange = isHrSide(access) && isMonth(month);

  const close = () => setSheet(null);

  return (
    <WorkScreen
      title={TITLE}
      onRefresh={list.refresh}
      refreshing={list.refreshing}
      footer={message && <MessageLine text={message} />}
      right={
        hrMay(access, 'salary_params.view') && (
          <HeaderAction
            icon="options-outline"
            label="模板数值"
            accessibilityLabel="模板数值管理"
            onPress={() => setSheet({ kind: 'params' })}
          />
        )
      }
    >
      {canViewPayroll(access) ? (
        <>
          <HrMonth value={month} onChange={setMonth} />
          {!isMonth(month) && <Text style={blockStyles.muted}>请输入有效月份</Text>}
          <ChipStrip options={filterChips(records, isHrSide(access))} value={filter} onChange={setFilter} />
          <View style={blockStyles.row}>
            <Counts records={list.data} />
            {canArrange && (
              <LinkChip label="确认安排与提醒" onPress={() => setSheet({ kind: 'arrangement' })} />
            )}
          </View>
          <HrFeedback loading={list.loading} error={list.error} />
          {!!list.error && <Button title="重新加载工资" variant="outline" size="sm" onPress={list.reload} />}
          {list.data?.length === 0 && (
            <HrEmpty title="暂无工资记录" detail="切换月份，或先在工资核算中生成工资。" />
          )}
          {records.length > 0 && shown.length === 0 && !list.error && (
            <HrEmpty title="当前筛选下没有工资记录" detail="切换状态可查看其他工资。" />
          )}
          {shown.map((record) => (
            <PayrollPanel
              key={record.id}
              record={record}
              access={access}
              filter={filter}
              busy={payroll.busy}
              onAudit={(id) => setSheet({ kind: 'detail', id })}
              onSubmit={payroll.submit}
              onPayout={(target) => setSheet({ kind: 'payout', target })}
              onAccept={payroll.accept}
              onReturn={(id) => setSheet({ kind: 'return', id })}
            />
          ))}
        </>
      ) : (
        <Text style={blockStyles.muted}>需要公司级人事或财务的工资交接查看权限。</Text>
      )}

      {sheet?.kind === 'params' && <SalaryParams onClose={close} />}
      {canArrange && (
        <ArrangementSheet
          visible={sheet?.kind === 'arrangement'}
          access={access}
          payroll={payroll}
          onClose={close}
        />
      )}
      {sheet?.kind === 'detail' && (
        <PayrollDetail id={sheet.id} access={access} onSaved={list.reload} onClose={close} />
      )}
      {sheet?.kind === 'return' && <ReturnSheet id={sheet.id} payroll={payroll} onClose={close} />}
      {sheet?.kind === 'payout' && <PayrollPayout {...sheet.target} reload={list.reload} onClose={close} />}
    </WorkScreen>
  );
}

/** Of the whole month, whatever the filter. */
function Counts({ records }: { records: SalaryRecord[] | null }) {
  // A null list gives a dash, but a loaded list without matches gives 0, because ?? lets 0
  // through. With four records of which one is disputed, the first two figures read 4 and 1.
  const count = (test: (record: SalaryRecord) => boolean) => (
    <Text style={payrollStyles.strong}>{records?.filter(test).length ?? '—'}</Text>
  );
  // The three tests each run over the full list on their own, so the last two figures need not add
  // up to the first.
  return (
    <Text style={[blockStyles.muted, payrollStyles.column]}>
      工资 {count(() => true)} · 待处理异议 {count(isDisputed)} · 待交财务 {count(canHandoffSalary)}
    </Text>
  );
}
