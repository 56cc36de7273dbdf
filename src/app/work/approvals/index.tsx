/*
 * Lists work approvals by scope and type, and lets the user decide, withdraw or create them. The
 * rules module settles which scopes are offered and which actions each approval gets, based on the
 * viewer's access and portal. Deciding goes through a review sheet, withdrawing through a
 * confirmation and creating through its own sheet. All three end in `reload`, which raises the
 * counter that the list watches.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Chip, ChipRow, Segmented, spacing } from '@/components/ui';
import { ApprovalCard } from '@/components/work/approvals/ApprovalCard';
import { ApprovalReview } from '@/components/work/approvals/ApprovalReview';
import { CreateApprovalSheet } from '@/components/work/approvals/CreateApprovalSheet';
import { HrMyApprovals } from '@/components/work/approvals/HrMyApprovals';
import { RightsScope } from '@/components/work/core/ScreenGate';
import {
  HeaderAction,
  LinkChip,
  toggleOption,
  usePending,
  WorkList,
  WorkScreen,
} from '@/components/work/kit';
import { useOpened } from '@/lib/dialog/useOpened';
import { useAction } from '@/lib/load/useAction';
import { usePaneNav, useScreenParams } from '@/lib/navigation/pane';
import { linkedFlowKey } from '@/lib/work/approvals/hrApprovalFlow';
import { APPROVAL_TYPE, type WorkApproval } from '@/lib/work/approvals/workApproval';
import {
  initialScope,
  initialTypes,
  mayDecide,
  mayWithdraw,
  scopeInForce,
  scopeOptions,
} from '@/lib/work/approvals/workApprovalRules';
import type { ReviewDecision } from '@/lib/work/core/types';
import { financeDocAccess } from '@/lib/work/documents/rules';
import * as workbenchApi from '@/lib/work/facades/workbenchApi';
import { useWorkStore } from '@/lib/workSession/workStore';

const TITLE = '工作审批';

export default function ApprovalsScreen() {
  return (
    <RightsScope title={TITLE}>
      <Approvals />
    </RightsScope>
  );
}

function Approvals() {
  const params = useScreenParams();
  const nav = usePaneNav();
  // Two selectors are used because one that built this object would return a new reference each
  // time it ran, which a store comparing by reference would take for a change.
  const viewer = { access: useWorkStore((s) => s.access), portal: useWorkStore((s) => s.portal) };
  const scopes = scopeOptions(viewer);
  const [chosenScope, setScope] = useState(() => initialScope(viewer, params.tab));
  // The chosen scope is checked against the viewer on each render, since access or portal may
  // change after the choice. Code below should use `scope`, not `chosenScope`.
  const scope = scopeInForce(viewer, chosenScope);
  // An empty array stands for all types: the first chip is selected when the length is 0, and
  // pressing it empties the array.
  const [types, setTypes] = useState(() => initialTypes(params.type));
  // A change in this number makes the list load again even when scope and types stay the same.
  const [changes, setChanges] = useState(0);
  const reload = () => setChanges((count) => count + 1);

  const [creating, setCreating] = useOpened(false);
  // Holds the approval together with the decision that was pressed, so the review sheet opens
  // already knowing which of the two it is for.
  const review = usePending<{ approval: WorkApproval; decision: ReviewDecision } | null>(null);
  const { run } = useAction();

  // The request is passed as a function, so nothing is sent when `withdraw` itself is called;
  // `run` receives the confirmation, the request, the error text and the reload together.
  const withdraw = ({ id, title }: WorkApproval) =>
    run({
      confirm: { title: '撤回申请', message: `撤回「${title}」？`, confirmText: '撤回', destructive: true },
      request: () => workbenchApi.withdrawApproval(id),
      onError: '撤回失败',
      reload,
    });

  // Switches to the user's own applications, where the new one belongs. The reload is needed as
  // well: if the scope is already "mine", setting it again changes nothing and the list would keep
  // its old rows.
  function showCreated() {
    setScope('mine');
    reload();
  }

  // The scope switch is left out when there is one scope or none. The types are joined into a
  // string for `filters`, since a string compares by content and an array by reference: two chosen
  // keys "a" and "b" give "a,b". A card gets undefined instead of a handler for an action the
  // rules do not allow. The review sheet is keyed by approval id, so its state does not carry over
  // from one approval to another.
  return (
    <WorkScreen
      raw
      title={TITLE}
      right={
        <HeaderAction
          icon="add"
          label="发起"
          accessibilityLabel="发起审批"
          onPress={() => setCreating(true)}
        />
      }
    >
      <View style={styles.filters}>
        {scopes.length > 1 && <Segmented options={scopes} value={scope} onChange={setScope} />}
        <View>
          <ChipRow>
            <Chip size="sm" label="全部类型" selected={types.length === 0} onPress={() => setTypes([])} />
            {Object.entries(APPROVAL_TYPE).map(([key, label]) => (
              <Chip
                key={key}
                checkbox
                size="sm"
                label={label}
                selected={types.includes(key)}
                onPress={() => setTypes(toggleOption(types, key))}
              />
            ))}
          </ChipRow>
          <View style={styles.links}>
            <HrMyApprovals open={linkedFlowKey(params.hr)} />
            {financeDocAccess(viewer.access, viewer.portal).allowed && (
              <LinkChip
                icon="receipt-outline"
                label="财务单据"
                onPress={() => nav.push('/work/finance/documents')}
              />
            )}
          </View>
        </View>
      </View>
      <WorkList
        fetcher={async () => ({
          items: await workbenchApi.approvals({ scope, type: types }),
          hasMore: false,
        })}
        filters={[scope, types.join()]}
        reloadKey={changes}
        keyExtractor={({ id }) => String(id)}
        renderItem={(approval) => (
          <ApprovalCard
            approval={approval}
            onDecide={
              mayDecide(viewer, scope, approval)
                ? (decision) => review.open({ approval, decision })
                : undefined
            }
            onWithdraw={mayWithdraw(scope, approval) ? () => withdraw(approval) : undefined}
          />
        )}
        emptyTitle={scope === 'todo' ? '没有待你审批的申请' : '暂无审批'}
        emptyText={scope === 'mine' ? '点右上角「发起」提交当前岗位支持的申请' : undefined}
        emptyIcon="document-text-outline"
      />
      {review.choice && (
        <ApprovalReview
          key={review.choice.approval.id}
          {...review.choice}
          visible={review.visible}
          onClose={review.close}
          onDone={reload}
        />
      )}
      <CreateApprovalSheet
        visible={creating}
        viewer={viewer}
        onClose={() => setCreating(false)}
        onCreated={showCreated}
      />
    </WorkScreen>
  );
}

/**
 * The `top` offset on the links moves them down without changing the space they take, so the list
 * below does not shift with them.
 */
const styles = StyleSheet.create({
  filters: { gap: spacing.sm, paddingHorizontal: spacing.md, paddingTop: spacing.md },
  links: { flexDirection: 'row', gap: spacing.lg, top: spacing.xs + 2 },
});
