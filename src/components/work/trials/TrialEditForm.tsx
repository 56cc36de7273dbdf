import { StyleSheet, View } from 'react-native';

import { Button, Chip, showAlert, spacing, TextField } from '@/components/ui';
import { Divider, FilterRow, Hint, PickRowLabel, SectionCard, WorkScreen } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { forThisPlace } from '@/lib/http/workSender';
import { useAction } from '@/lib/load/useAction';
import { useEdits } from '@/lib/load/useEdits';
import { goBackOr } from '@/lib/navigation/goBack';
import * as trialsApi from '@/lib/work/facades/trialsApi';
import { optionName } from '@/lib/work/kit/options';
import { useTrialCurrent } from '@/lib/work/trials/current';
import {
  lifecycleAfterEdit,
  marksFailed,
  trialEditDraft,
  trialEditPatch,
  trialEditPlan,
  trialEditSelectedKey,
  validateTrialEdit,
} from '@/lib/work/trials/editForm';
import { staffChoices } from '@/lib/work/trials/labels';
import { trialHref } from '@/lib/work/trials/links';
import type { TrialRecord } from '@/lib/work/trials/types';
import { useTrialStaff } from '@/lib/work/trials/useTrialStaff';
import { useWorkStore } from '@/lib/workSession/workStore';

import { StaffPickRow } from './StaffPickRow';

const STATES_HINT =
  '「体验成单」在会员办卡付款后自动更新，不用手动选。体验完成 30 天没成单、预约后没到场的，系统也会自动记为体验失败。挂了教学计划的体验，完成与否以课堂点名为准。';

export function TrialEditForm({ title, trial }: { title: string; trial: TrialRecord }) {
  const portal = useWorkStore((state) => state.portal);
  const merge = useTrialCurrent((state) => state.merge);
  const plan = trialEditPlan(portal, trial);
  const staff = useTrialStaff({ coach: plan.showCoach, advisor: plan.showAdvisor });
  const { busy, run } = useAction();
  const [draft, change, edits] = useEdits(trialEditDraft(trial));
  const selected = trialEditSelectedKey(trial, draft.status);

  function save() {
    const counts = { coachCount: staff.coaches.length, advisorCount: staff.advisors.length };
    const fault = validateTrialEdit(draft, { ...plan, ...counts });
    if (fault) return void showAlert(fault);
    void run({
      async request() {
        const now = await forThisPlace(trialsApi.trial(trial.id));
        const coachName = optionName(staff.coaches, draft.coachId);
        const patch = trialEditPatch(now, { ...trialEditDraft(now), ...edits }, coachName);
        const { markedFailed, ...saved } = await trialsApi.updateTrial(trial.id, patch);
        const failed = markedFailed || !!patch.markFailed;
        return {
          ...saved,
          lifecycle: lifecycleAfterEdit(now, saved.status, failed),
          manualFailed: failed || now.manualFailed,
          advisorName: optionName(staff.advisors, saved.advisorId) || now.advisorName,
        };
      },
      onDone(saved) {
        merge(saved);
        goBackOr(trialHref(trial.id));
      },
      onError: '保存失败',
    });
  }

  return (
    <WorkScreen title={title} footer={<Button title="确定" fullWidth loading={busy} onPress={save} />}>
      <SectionCard
        title="体验记录信息"
        hint={joined([
          trial.trialNickname || trial.trialPhone,
          trial.scheduleName || trial.courseName || '未绑定课程',
        ])}
      >
        <View style={styles.states}>
          <PickRowLabel text="体验状态" required />
          <FilterRow>
            {plan.statusOptions.map(({ key, label, pick, disabled }) => (
              <Chip
                key={key}
                size="sm"
                label={label}
                selected={key === selected}
                disabled={disabled && key !== selected}
                onPress={() => disabled || change({ status: pick })}
              />
            ))}
          </FilterRow>
          {!!plan.reasons && <Hint lines={0}>{plan.reasons}</Hint>}
          {marksFailed(trial, draft.status) && (
            <Hint tone="warn" lines={0}>
              标成体验失败后不能再改回预约 / 完成，也不能取消或改约；之后会员办卡，仍会自动变成体验成单。
            </Hint>
          )}
          <Hint lines={0}>{STATES_HINT}</Hint>
        </View>
        <Divider />
        {plan.showCoach && (
          <StaffPickRow
            required
            label="教练/老师"
            placeholder="请选择教练/老师"
            options={staffChoices(staff.coaches, '教练')}
            loading={staff.loadsCoaches}
            value={draft.coachId}
            knownName={draft.coachId === trial.coachId ? trial.coachName : ''}
            onChange={(coachId) => change({ coachId })}
          />
        )}
        {plan.showAdvisor && (
          <StaffPickRow
            required
            label="体验顾问"
            placeholder="请选择体验顾问"
            options={staffChoices(staff.advisors, '顾问')}
            loading={staff.loadsAdvisors}
            value={draft.advisorId}
            knownName={draft.advisorId === trial.advisorId ? trial.advisorName : ''}
            onChange={(advisorId) => change({ advisorId })}
          />
        )}
        <Divider />
        <View style={styles.remark}>
          <PickRowLabel text="备注" required />
          <TextField
            multiline
            aria-label="备注"
            placeholder="请输入备注"
            maxLength={255}
            value={draft.remark}
            onChangeText={(remark) => change({ remark })}
          />
        </View>
      </SectionCard>
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  states: { gap: spacing.sm, marginBottom: spacing.sm },
  remark: { gap: spacing.sm, marginTop: spacing.sm },
});
