/*
 * Shows one motion analysis: the full report once it is done, otherwise a block telling whether it
 * is still running or has failed. The record is read by the route id and read again after a retry.
 * Sharing, rating and deleting start from this screen, while retrying belongs to the unfinished
 * block, which calls back for the new reading.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { ActivityIndicator, Text } from 'react-native';

import { withMotionLogin } from '@/components/motion/MotionLogin';
import { prose } from '@/components/motion/Remark';
import { Report } from '@/components/motion/report/Report';
import { RetryCard } from '@/components/motion/RetryCard';
import {
  alertError,
  AppHeader,
  Block,
  Button,
  colors,
  ErrorLine,
  IconButton,
  Loading,
  Screen,
  showAlert,
} from '@/components/ui';
import { useAction } from '@/lib/load/useAction';
import { useOptimistic } from '@/lib/load/useOptimistic';
import {
  deleteMotionAnalysis,
  getMotionAnalysis,
  rateMotionAnalysis,
  retryMotionAnalysis,
} from '@/lib/motion/api';
import { canRetry, isDone, isPending } from '@/lib/motion/rules';
import type { MotionAnalysis } from '@/lib/motion/types';
import { useMotionRefresh } from '@/lib/motion/useMotionRefresh';
import { goBackOr } from '@/lib/navigation/goBack';
import { useScreenParams } from '@/lib/navigation/pane';
import { shareMotionAnalysis } from '@/lib/share/shares';

const TITLE = '分析报告';

function MotionReportScreenContent() {
  const { id = '' } = useScreenParams();

  const { data, error, reload } = useMotionRefresh(() => getMotionAnalysis(id), [id], isPending);
  const [selected, setSelected] = useState(0);
  const [chosenFeedback, setChosenFeedback] = useState('');
  // The user's choice wins over the stored rating, and an empty choice means none was made. With
  // useful stored, another tap shows at once; if that request fails, the choice goes back to empty
  // and useful shows again.
  const feedback = chosenFeedback || (data?.feedback ?? '');

  const removal = useAction();
  const remove = () =>
    removal.run({
      confirm: {
        title: '删除这条分析？',
        message: '删除后这条记录、评分和分享出去的链接都不再保留，无法恢复。',
        confirmText: '删除',
        destructive: true,
      },
      request: () => deleteMotionAnalysis(id),
      // The record is gone, so the page is left; the path is where to go when there is nothing to
      // go back to.
      onDone: () => goBackOr('/motion'),
      onError: '删除失败',
    });

  const flip = useOptimistic();
  function rate(value: string) {
    // Tapping the rating already shown sends nothing.
    if (value === feedback) return;
    void flip({
      from: chosenFeedback,
      to: value,
      show: setChosenFeedback,
      // The server gets a yes or no: useful is sent as true, another value as false.
      request: () => rateMotionAnalysis(id, value === 'useful'),
      onError: (failure) => alertError('提交失败', failure),
    });
  }

  // The error fills the screen only while no record is held. A later failed reading leaves the
  // record in place.
  if (!data) {
    return (
      <Screen scroll header={<AppHeader title={TITLE} back />}>
        {error ? <RetryCard error={error} onRetry={reload} /> : <Loading />}
      </Screen>
    );
  }

  // Sharing needs a finished report, whereas deleting is offered for unfinished records too.
  const done = isDone(data);
  const buttons = (
    <>
      {done && <IconButton icon="share-social-outline" label="分享" onPress={() => share(data)} />}
      <IconButton icon="trash-outline" label="删除这条分析" disabled={removal.busy} onPress={remove} />
    </>
  );
  return (
    <Screen scroll header={<AppHeader title={done ? TITLE : '分析记录'} back right={buttons} />}>
      {done ? (
        <Report
          report={data}
          selected={selected}
          onSelect={setSelected}
          feedback={feedback}
          onFeedback={rate}
          onShare={() => share(data)}
        />
      ) : (
        <Unfinished analysis={data} error={error} onRetried={reload} />
      )}
    </Screen>
  );
}

const MotionReportScreen = withMotionLogin(TITLE, MotionReportScreenContent);
export default MotionReportScreen;

/**
 * Joins sport and shot into one label: 网球 and 正手 become 网球 正手.
 */
const share = ({ id, sportLabel, shotLabel, overall, summary, coverUrl }: MotionAnalysis) =>
  shareMotionAnalysis({
    analysisId: id,
    shotLabel: `${sportLabel} ${shotLabel}`,
    overall,
    summary,
    coverUrl,
  });

interface UnfinishedProps {
  analysis: MotionAnalysis;
  /**
   * The failure of the latest reading, shown at the bottom of the block. The reason why the
   * analysis itself failed is in analysis.errorMessage.
   */
  error: string;
  onRetried: () => void;
}

function Unfinished({ analysis, error, onRetried }: UnfinishedProps) {
  const { busy, run } = useAction();
  const retry = () =>
    run({
      request: () => retryMotionAnalysis(analysis.id),
      onMade(reply) {
        // Only a reply that is pending again calls for the notice about background work. For
        // another outcome the reading started by onDone shows the result.
        if (!isPending(reply)) return;
        void showAlert('正在后台分析', '已重新提交，无需再次上传。你可以离开页面，稍后到分析记录查看结果。');
      },
      onDone: onRetried,
      onError: '重试失败',
    });

  // Finished records went to the report, so what isn't pending here is presented as failed.
  // Whether a retry is offered is asked separately through canRetry.
  const pending = isPending(analysis);
  // The last button uses dismissTo, which returns to a list already in the stack instead of
  // opening a second one, and passes the profile this record belongs to.
  return (
    <Block
      title={pending ? '正在后台分析' : '分析失败'}
      icon={pending ? 'time-outline' : 'alert-circle'}
      tint={pending ? colors.primary : colors.accent}
      aside={pending && <ActivityIndicator color={colors.primary} />}
    >
      <Text style={prose.detail}>
        {pending
          ? '视频已保存，无需在此等待。你可以离开页面或把 App 切到后台，稍后到分析记录查看结果。'
          : analysis.errorMessage || '分析暂未完成，请稍后重试，无需重新上传视频。'}
      </Text>
      {canRetry(analysis) && (
        <Button title="重新分析" loading={busy} loadingTitle="提交中…" onPress={retry} />
      )}
      <Button
        title="返回分析记录"
        variant="soft"
        onPress={() => router.dismissTo({ pathname: '/motion', params: { profile_id: analysis.profileId } })}
      />
      <ErrorLine text={error} />
    </Block>
  );
}
