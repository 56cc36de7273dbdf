import { router } from 'expo-router';
import { useState } from 'react';

import { PointsCard } from '@/components/points/PointsCard';
import { PointsHistory } from '@/components/points/PointsHistory';
import { SignStrip } from '@/components/points/SignStrip';
import { withSignIn } from '@/components/session/withSignIn';
import { StoreChips } from '@/components/training/StoreChips';
import { AppHeader, Empty, HeaderLink, Loading, Screen, showAlert } from '@/components/ui';
import { qs } from '@/lib/http/qs';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { getStorePoints, signToday } from '@/lib/points/api';
import { signFailureText, signRewardText } from '@/lib/points/labels';
import { useOnPointsSpent } from '@/lib/points/spending';
import { useStoreChoice } from '@/lib/training/useStoreChoice';

const TITLE = '积分中心';

function ScoreScreen() {
  const choice = useStoreChoice();
  const stadiumId = choice.store?.stadiumId ?? 0;

  // A round is a load of its own: the old figures, and their sign-in button, leave at once.
  const [round, setRound] = useState(0);
  const reload = () => setRound((last) => last + 1);
  const { data, loading } = useLoad(() => getStorePoints(stadiumId), [stadiumId, round], {
    enabled: stadiumId > 0,
  });
  useOnPointsSpent(reload);

  const { busy, run } = useAction();
  const onSign = () =>
    run({
      request: () => signToday(stadiumId),
      onDone(reward) {
        void showAlert('签到成功', signRewardText(reward));
        reload();
      },
      onError: (error) => void showAlert('签到失败', signFailureText(error)),
    });

  const openMall = () => router.push(`/mall${qs({ sid: choice.store?.stadiumId })}`);

  return (
    <Screen
      scroll
      header={<AppHeader back title={TITLE} right={<HeaderLink title="积分商城" onPress={openMall} />} />}
    >
      <StoreChips choice={choice} />
      {data ? (
        <>
          <PointsCard store={data} signing={busy} onSign={onSign} />
          {data.signEnabled && data.signInfo && <SignStrip days={data.signInfo.dateSigns} />}
          <PointsHistory history={data.history} />
        </>
      ) : choice.loading || loading ? (
        <Loading />
      ) : (
        <Empty icon="diamond-outline" title="暂无可用门店" text="成为门店会员后可签到攒积分" />
      )}
    </Screen>
  );
}

export default withSignIn(TITLE, ScoreScreen);
