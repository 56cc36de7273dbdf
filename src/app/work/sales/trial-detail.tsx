/*
 * Shows one trial lesson with its facts and feedback, and offers the steps that its state and the
 * user's rights allow: collecting the fee, signing in, topping up, writing feedback and
 * cancelling. The screen loads the trial and passes it down, along with a reload function. The
 * actions part keeps track of which sheet is open and reloads the trial after a change, so the
 * buttons follow its new state.
 */
import { router } from 'expo-router';
import { StyleSheet } from 'react-native';

import { Button, LoadFace, type ButtonProps } from '@/components/ui';
import { FilterRow, HeaderAction, Hint, OptionSheet, WorkScreen } from '@/components/work/kit';
import { TrialFacts, TrialFeedbacks } from '@/components/work/trials/TrialFacts';
import { TrialPaySheet } from '@/components/work/trials/TrialPaySheet';
import { TrialSheet } from '@/components/work/trials/TrialSheet';
import { useOpened } from '@/lib/dialog/useOpened';
import { useAction } from '@/lib/load/useAction';
import * as coachApi from '@/lib/work/facades/coachApi';
import * as trialsApi from '@/lib/work/facades/trialsApi';
import { useRouteTrial } from '@/lib/work/trials/current';
import { NO_TRIAL, TRIAL_SIGN_OPTIONS } from '@/lib/work/trials/labels';
import { rechargeHref, trialEditHref } from '@/lib/work/trials/links';
import { isOffTheRoll, mayEditTrials, trialActions, trialPaymentPending } from '@/lib/work/trials/rules';
import { TRIAL_STATUS, type FeedbackField, type TrialRecord } from '@/lib/work/trials/types';
import { useWorkStore } from '@/lib/workSession/workStore';

export default function TrialDetailScreen() {
  // LoadFace gets the trial as its data, while the facts are told separately whether the query
  // itself has answered. Keep the two apart when changing this.
  const { id, query, trial } = useRouteTrial();
  const mayEdit = useWorkStore((state) => mayEditTrials(state.access));
  // Pulling to refresh is offered only with an id, since there is nothing to fetch without one.
  const { error, refreshing, refresh, reload } = query;

  return (
    <WorkScreen
      title="体验详情"
      onRefresh={id ? refresh : undefined}
      refreshing={refreshing}
      right={
        trial &&
        mayEdit && (
          <HeaderAction
            icon="create-outline"
            label="修改"
            accessibilityLabel="修改体验信息"
            onPress={() => router.push(trialEditHref(id))}
          />
        )
      }
    >
      <LoadFace
        load={{ ...query, data: trial }}
        loadingText="正在加载…"
        errorTitle={error}
        empty={{ ...NO_TRIAL, text: '可能已被删除，或不在你能看的范围内' }}
      >
        {(shown) => (
          <>
            <TrialFacts trial={shown} loaded={query.data !== null} />
            <TrialFeedbacks trial={shown} />
            <Actions key={id} trial={shown} reload={reload} />
          </>
        )}
      </LoadFace>
    </WorkScreen>
  );
}

/**
 * Mounted with the trial's id as key, so an open sheet or a running action doesn't carry over to
 * another trial.
 */
function Actions({ trial, reload }: { trial: TrialRecord; reload: () => Promise<void> }) {
  const { id, enrollmentId, memberId, signStatus } = trial;
  const portal = useWorkStore((state) => state.portal);
  const access = useWorkStore((state) => state.access);
  const may = trialActions(trial, access, portal);
  // One value for all the sheets, so at most one is open and null closes it. For feedback the
  // value is also the name of the field to edit, which TrialSheet receives as it is.
  const [sheet, setSheet] = useOpened<'sign' | 'fee' | FeedbackField | null>(null);
  const { busy, run } = useAction();

  // The option sheet reports a list, of which only the first code counts. An empty list sends
  // nothing, nor does a trial without an enrollment, as the request is addressed by enrollment id.
  // A code of 0 would count as no choice.
  function sign([code]: number[]) {
    if (!code || !enrollmentId) return;
    void run({
      request: () => coachApi.signEnrollment(enrollmentId, { signStatus: code }),
      onError: '签到失败',
      reload,
    });
  }

  // Runs through the same action as signing in, so either one puts both buttons into the loading
  // state.
  const cancel = () =>
    run({
      confirm: {
        title: '取消体验',
        message: '确定取消这次体验预约？名额会释放；已收款的体验需要先处理退款。',
        cancelText: '再想想',
        confirmText: '取消体验',
        destructive: true,
      },
      // Changes the status and deletes nothing, so the record can still be loaded by the reload
      // that follows.
      request: () => trialsApi.updateTrial(id, { status: TRIAL_STATUS.canceled }),
      onError: '取消失败',
      reload,
    });

  // Steps that aren't allowed become false and are skipped when drawn. The variants leave one main
  // button at a time: collecting the fee comes before signing in, and signing in before topping
  // up. With sign and topUp but no collect, signing in is primary and topping up is outlined; with
  // topUp alone, that one is primary. Entries without a variant take the outline set before the
  // spread.
  const offered: (ButtonProps | false)[] = [
    may.sign && {
      title: '学员签到',
      variant: may.collect ? 'outline' : 'primary',
      loading: busy,
      onPress: () => setSheet('sign'),
    },
    may.topUp && {
      title: '会员充值',
      variant: may.sign || may.collect ? 'outline' : 'primary',
      // Does nothing without a member id, since the recharge address is built from it.
      onPress: () => memberId && router.push(rechargeHref(portal, memberId)),
    },
    may.coachFeedback && {
      title: trial.coachFeedback ? '修改课后反馈' : '写课后反馈',
      onPress: () => setSheet('coachFeedback'),
    },
    may.internalFeedback && {
      title: trial.internalFeedback ? '修改内部反馈' : '填写内部反馈',
      onPress: () => setSheet('internalFeedback'),
    },
    may.cancel && { title: '取消体验', loading: busy, onPress: cancel },
  ];

  // The button titles serve as React keys, so no two offered at the same time may share one. The
  // fee button stands outside the row to take the full width.
  return (
    <>
      {may.collect && <Button title="继续收体验费（微信扫码）" fullWidth onPress={() => setSheet('fee')} />}
      <FilterRow>
        {offered.map(
          (button) =>
            button && <Button key={button.title} variant="outline" {...button} style={styles.button} />,
        )}
      </FilterRow>
      {trialPaymentPending(trial) && (
        <Hint lines={3}>
          预约时选了微信扫码，体验费还没到账：名额先占着，超时没付系统会自动取消这次预约。
        </Hint>
      )}
      {isOffTheRoll(trial) && <Hint>这条体验还没挂到教学计划的上课名单，不能在这里签到。</Hint>}
      <OptionSheet
        visible={sheet === 'sign'}
        title="学员签到"
        options={TRIAL_SIGN_OPTIONS}
        value={signStatus === null ? [] : [signStatus]}
        onChange={sign}
        onClose={() => setSheet(null)}
      />
      {(sheet === 'coachFeedback' || sheet === 'internalFeedback') && (
        <TrialSheet trial={trial} field={sheet} onSaved={() => reload()} onClose={() => setSheet(null)} />
      )}
      {sheet === 'fee' && (
        <TrialPaySheet
          trialId={id}
          onPaid={reload}
          onClose={() => {
            setSheet(null);
            // Closing reloads whether or not the sheet reported a payment, so one that arrived in
            // the meantime still shows up. The sheet closes first and doesn't wait for the answer.
            void reload();
          }}
        />
      )}
    </>
  );
}

/**
 * Every button starts from a width of 140 and grows at the same rate, so those in a row share the
 * spare room evenly.
 */
const styles = StyleSheet.create({
  button: { flexGrow: 1, flexBasis: 140 },
});
