/*
 * Draws two buttons side by side: one leaves sharing to the caller, the other builds a poster and
 * opens the publishing page with it. The poster request runs through `useAction`, and its `busy`
 * flag puts only the poster button into the loading state.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Button, showAlert, spacing } from '@/components/ui';
import { useAction } from '@/lib/load/useAction';
import { publishHref } from '@/lib/motion/rules';
import type { MotionPoster } from '@/lib/motion/types';

interface ShareActionsProps {
  shareTitle: string;
  onShare: () => void;
  /** Answers null while there is nothing to compare. */
  buildPoster: () => Promise<MotionPoster | null>;
}

/** Share as a link, or as a poster in a note. */
export function ShareActions({ shareTitle, onShare, buildPoster }: ShareActionsProps) {
  const { busy, run } = useAction();
  const postToFeed = () =>
    run({
      request: buildPoster,
      // A null poster is a finished request with nothing to compare, so it gets its own
      // explanation here. The `onError` text is for a request that failed.
      onDone(poster) {
        if (poster) router.push(publishHref(poster));
        else void showAlert('还不能分享变化', '至少完成两次分析才有对比');
      },
      onError: '生成海报失败',
    });

  return (
    <View style={styles.row}>
      <Button
        title={shareTitle}
        icon="share-social-outline"
        variant="outline"
        onPress={onShare}
        style={styles.half}
      />
      <Button
        title="推送到笔记"
        icon="images-outline"
        loading={busy}
        loadingTitle="生成海报…"
        onPress={postToFeed}
        style={styles.half}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.md },
  half: { flex: 1, paddingHorizontal: spacing.sm },
});
