/*
 * Lists the labor-cost handoffs of one month and lets permitted staff submit a new one. The month
 * is the shared input: it selects the query, goes to the submit sheet and resets the workflow
 * action's context. The cards and the sheet use the same action, which is given the query's reload
 * and whose feedback appears in the footer.
 */
import { Text } from 'react-native';

import { RightsScope } from '@/components/work/core/ScreenGate';
import { HandoffCard } from '@/components/work/documents/HandoffCard';
import { HandoffSheet } from '@/components/work/documents/HandoffSheet';
import {
  blockStyles,
  HeaderAction,
  Hint,
  HrMonth,
  QueryState,
  useMonth,
  useStadiumNames,
  useWorkflowAction,
  WorkScreen,
} from '@/components/work/kit';
import { useOpened } from '@/lib/dialog/useOpened';
import { useScreenParams } from '@/lib/navigation/pane';
import { isMonth } from '@/lib/work/core/workflow';
import { canSubmitHandoff } from '@/lib/work/documents/handoffs/rules';
import * as documentsApi from '@/lib/work/facades/documentsApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

const TITLE = '人力成本交接';

export default function CostHandoffsScreen() {
  return (
    <RightsScope>
      <Handoffs />
    </RightsScope>
  );
}

function Handoffs() {
  const { period } = useScreenParams();
  // Controls whether the submit button is shown. The sheet is mounted regardless, but this button
  // is what opens it here.
  const maySubmit = useWorkStore(({ access }) => canSubmitHandoff(access));
  const stadiumNames = useStadiumNames();
  // The `period` route parameter is offered as the starting month, so a link can lead to a given
  // month.
  const [month, setMonth] = useMonth(period);
  const [submitting, setSubmitting] = useOpened(false);
  // Guards both the request and the submit button. With an invalid month no query is sent, and a
  // line asks for a valid one.
  const validMonth = isMonth(month);

  const query = useWorkQuery(documentsApi.costHandoffs, [month], { enabled: validMonth, cached: true });
  // The month and the sheet's open state are passed as the action's context, so its feedback is
  // tied to the month and sheet it came from.
  const action = useWorkflowAction([month, submitting], query.reload);

  // The empty state requires loaded data: before that, `query.data?.length` is undefined, which
  // does not equal 0, so the list is not reported as empty while loading.
  return (
    <WorkScreen
      title={TITLE}
      right={
        maySubmit && (
          <HeaderAction
            icon="add"
            label="提交"
            accessibilityLabel="提交门店成本"
            disabled={!validMonth}
            onPress={() => setSubmitting(true)}
          />
        )
      }
      refreshing={query.refreshing}
      onRefresh={query.refresh}
      footer={action.feedback}
    >
      <HrMonth value={month} onChange={setMonth} />
      <Hint>仅展示门店成本分类汇总。原成本变化后需重新交接，不会重复入账。</Hint>
      <QueryState query={query} empty={query.data?.length === 0} />
      {!validMonth && <Text style={blockStyles.muted}>请选择有效月份</Text>}
      {query.data?.map((handoff) => (
        <HandoffCard
          key={handoff.id}
          handoff={handoff}
          stadiumName={stadiumNames.get(handoff.stadiumId)}
          action={action}
        />
      ))}
      <HandoffSheet visible={submitting} month={month} action={action} onClose={() => setSubmitting(false)} />
    </WorkScreen>
  );
}
