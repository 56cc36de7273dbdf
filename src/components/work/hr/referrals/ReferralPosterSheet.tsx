/*
 * Shows the recruitment poster of one job while it is being made, when that failed, and once it is
 * ready to share. The caller's `PosterState` drives everything and no state is kept here. When a
 * poster exists, `Channels` fills the footer and passes it with the job's id to the sharing
 * helpers.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { Button, colors, Picture, Sheet, showAlert, spacing } from '@/components/ui';
import { blockStyles, HrFeedback } from '@/components/work/kit';
import { copyPosterText, sendPosterToWechat } from '@/lib/work/hr/referrals/sharing';
import type { ReferralJob, ReferralPoster } from '@/lib/work/hr/referrals/types';
import type { PosterState } from '@/lib/work/hr/referrals/usePoster';

import { sheetStyles } from '../sheetStyles';

interface ReferralPosterSheetProps {
  state: PosterState | null;
  onClose: () => void;
  /**
   * Gets the job back out of the state, so the caller need not remember which poster failed.
   */
  onRetry: (job: ReferralJob) => void;
}

export function ReferralPosterSheet({ state, onClose, onRetry }: ReferralPosterSheetProps) {
  // The sheet below is always `visible`, so this line is what hides it. The caller has to set the
  // state to null in `onClose`, or the sheet stays up.
  if (!state) return null;
  // Loading, error and poster are tested separately, not as exclusive cases. A state that kept its
  // old poster while loading would show the spinner and the picture together.
  const { job, loading, poster, error } = state;
  return (
    <Sheet
      visible
      maxHeightRatio={0.92}
      title={`${job.stadiumName} · ${job.roleName}`}
      footer={poster && <Channels poster={poster} jobId={job.id} />}
      onClose={onClose}
    >
      <View style={sheetStyles.stack}>
        {loading && (
          <View style={styles.waiting}>
            <ActivityIndicator color={colors.primary} />
            <Text style={blockStyles.muted}>正在生成海报…</Text>
          </View>
        )}
        <HrFeedback error={error} />
        {!!error && <Button title="重新生成" variant="outline" onPress={() => onRetry(job)} />}
        {poster && (
          <>
            <Picture
              uri={poster.posterUrl}
              alt={`${job.stadiumName}${job.roleName}招聘海报`}
              contentFit="contain"
              style={styles.poster}
            />
            <Text style={blockStyles.muted}>
              对方扫码或点开链接，会直接进入这个岗位的申请页。想存到相册，可以直接截屏。
            </Text>
          </>
        )}
      </View>
    </Sheet>
  );
}

function Channels({ poster, jobId }: { poster: ReferralPoster; jobId: number }) {
  async function copy() {
    // The confirmation depends on the helper's result, so a falsy one shows no message here.
    if (await copyPosterText(poster, jobId)) void showAlert('已复制', '分享文字和这个岗位的链接已复制');
  }

  return (
    <View style={styles.channels}>
      <View style={sheetStyles.pair}>
        <Button
          title="发给微信好友"
          style={sheetStyles.fill}
          onPress={() => sendPosterToWechat(poster, jobId, 'session')}
        />
        <Button
          title="发到朋友圈"
          variant="soft"
          style={sheetStyles.fill}
          onPress={() => sendPosterToWechat(poster, jobId, 'timeline')}
        />
      </View>
      <Button title="复制文字和链接" variant="outline" onPress={copy} />
    </View>
  );
}

/**
 * The poster's height follows from its width: 280 × 667 / 375 is about 498.
 */
const styles = StyleSheet.create({
  waiting: { alignItems: 'center', gap: spacing.sm, paddingVertical: spacing.xxl },
  // Narrow enough that the QR code at its foot shows without scrolling.
  poster: { alignSelf: 'center', width: 280, aspectRatio: 375 / 667, backgroundColor: colors.surface },
  channels: { gap: spacing.sm },
});
