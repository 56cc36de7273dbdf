/*
 * Lists the HR flows waiting for the viewer in a sheet and opens one of them for a decision.
 * `selected` holds a flow's key and not the flow, so the detail is looked up again in the list
 * after each refresh. The sheet shows the detail if the key is found, a notice and a way back if
 * it is not, and the list if no key is set. A link can open the sheet directly through `open`.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Button, Sheet, spacing } from '@/components/ui';
import {
  blockStyles,
  HrBadge,
  HrEmpty,
  HrFeedback,
  humanDateTime,
  LinkChip,
  useNow,
} from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { hrApprovalApi } from '@/lib/work/approvals/hrApprovalApi';
import { flowKey, isOverdue, type HrApprovalFlow } from '@/lib/work/approvals/hrApprovalFlow';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { HrFlowDetail } from './HrFlowDetail';

/** The HR flows that wait for the viewer: a chip while there are any, and their sheet. `open` names one to show. */
export function HrMyApprovals({ open }: { open?: string }) {
  // Loaded again for each link, which may name a flow that is newer than the list.
  const { data, loading, refreshing, error, refresh } = useWorkQuery(hrApprovalApi.mine, [open], {
    cached: true,
  });
  // A link present at the first render opens the sheet at once, on the flow it names.
  const [visible, setVisible] = useState(!!open);
  const [selected, setSelected] = useState(open);
  // The last link that was handled. Closing the sheet leaves it as it is, so the same link does
  // not open the sheet again on the next render.
  const [linked, setLinked] = useState(open);

  // Without a key, as from the chip, the sheet opens on the list.
  function show(key?: string) {
    setSelected(key);
    setVisible(true);
  }

  // Reacts to a changed link while rendering. `linked` is set so that the condition is false on
  // the next pass; without that the render would repeat endlessly. A link that goes away is
  // recorded too, but leaves the sheet as it is.
  if (linked !== open) {
    setLinked(open);
    if (open) show(open);
  }

  function close() {
    setVisible(false);
    setSelected(undefined);
  }

  const flows = data ?? [];
  // Undefined when the key is not in the list, for example once the flow was decided and the list
  // refreshed. The detail is keyed by `selected`, so another flow gets a freshly mounted one.
  const flow = flows.find((one) => flowKey(one) === selected);
  // True once a load has ended without an error. Both empty notices wait for it, since a flow that
  // is missing during a load may still arrive.
  const isKnown = !loading && !refreshing && !error;

  return (
    <>
      {(flows.length > 0 || visible) && (
        <LinkChip icon="people-outline" label={`人事审批 ${flows.length}`} onPress={() => show()} />
      )}
      <Sheet
        visible={visible}
        placement="center"
        maxHeightRatio={0.92}
        title={flow?.title ?? `人事审批（${flows.length}）`}
        onClose={close}
      >
        <View style={styles.body}>
          <HrFeedback loading={loading} error={error} />
          {flow && (
            <HrFlowDetail key={selected} flow={flow} onBack={() => setSelected(undefined)} reload={refresh} />
          )}
          {!!selected && !flow && (
            <>
              {isKnown && (
                <HrEmpty title="这条流程已经不在你的待办里" detail="可能已经办理、被转给别人或被撤回。" />
              )}
              <Button
                fullWidth
                size="sm"
                variant="outline"
                title="返回列表"
                onPress={() => setSelected(undefined)}
              />
            </>
          )}
          {!selected && <FlowRows flows={flows} onPress={setSelected} />}
          {!selected && isKnown && flows.length === 0 && <HrEmpty title="没有轮到你审批的人事流程" />}
        </View>
      </Sheet>
    </>
  );
}

/**
 * Takes the time once for all rows, so their overdue badges are judged against the same moment. An
 * overdue flow gets an orange badge, the others a blue one.
 */
function FlowRows({ flows, onPress }: { flows: HrApprovalFlow[]; onPress: (key: string) => void }) {
  const now = useNow();
  return flows.map((flow) => (
    <Pressable
      key={flowKey(flow)}
      role="button"
      aria-label={`${flow.title}，查看并审批`}
      onPress={() => onPress(flowKey(flow))}
      style={blockStyles.card}
    >
      <View style={blockStyles.row}>
        <Text numberOfLines={2} style={styles.title}>
          {flow.title}
        </Text>
        <HrBadge tone={isOverdue(flow, now) ? 'orange' : 'blue'}>{flow.stepTitle}</HrBadge>
      </View>
      <Text style={blockStyles.muted}>
        {joined([flow.stadiumName, `${flow.applicantName} 发起`, `截止 ${humanDateTime(flow.dueAt)}`])}
      </Text>
    </Pressable>
  ));
}

const styles = StyleSheet.create({
  body: { gap: spacing.md },
  title: { ...blockStyles.title, flex: 1 },
});
