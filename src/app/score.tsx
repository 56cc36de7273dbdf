/*
 * Shows a member's points at one store, with daily sign-in, the strip of signed days and the
 * points history. The store choice comes first and drives everything else: its id feeds the load,
 * the sign-in request and the link to the mall. A sign-in doesn't edit the figures on screen but
 * has them loaded again.
 */
import { router } from 'expo-router';

import { PointsCard } from '@/components/points/PointsCard';
import { PointsHistory } from '@/components/points/PointsHistory';
import { SignStrip } from '@/components/points/SignStrip';
import { withSignIn } from '@/components/session/withSignIn';
import { StoreChips } from '@/components/training/StoreChips';
import {
  AppHeader,
  HeaderLink,
  LoadFace,
  RetryLine,
  Screen,
  alertError,
  showAlert,
  type EmptyProps,
} from '@/components/ui';
import { localDay } from '@/lib/format/time';
import { qs } from '@/lib/http/qs';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { useToday } from '@/lib/load/useNow';
import { getStorePoints, signToday } from '@/lib/points/api';
import { signFailureText, signRewardText } from '@/lib/points/labels';
import { pointsSpent } from '@/lib/points/spending';
import { useStoreChoice } from '@/lib/training/useStoreChoice';

const TITLE = '积分中心';
const NO_STORE: EmptyProps = {
  icon: 'diamond-outline',
  title: '暂无可用门店',
  text: '成为门店会员后可签到攒积分',
};

function ScoreScreen() {
  const choice = useStoreChoice();
  // 0 stands for no store chosen yet and keeps the load below disabled.
  const stadiumId = choice.store?.stadiumId ?? 0;

  const today = useToday();
  // Depends on the local day and not on the time value itself, so the figures reload when the day
  // turns but not for another moment of the same day. They also reload when points are spent
  // elsewhere in the app.
  const figures = useLoad(() => getStorePoints(stadiumId, today), [stadiumId, localDay(today)], {
    enabled: stadiumId > 0,
    reloadOn: pointsSpent,
  });

  const { busy, run } = useAction();
  const onSign = () =>
    run({
      request: () => signToday(stadiumId),
      // The void drops the alert's result, so the action isn't handed anything to wait for while
      // the alert is open.
      onMade: (reward) => void showAlert('签到成功', signRewardText(reward)),
      onError: (error) => alertError('签到失败', error, undefined, signFailureText(error)),
      reload: figures.reload,
    });

  // Reads the id from the choice again instead of using stadiumId, so the fallback 0 never ends up
  // in the address.
  const openMall = () => router.push(`/mall${qs({ sid: choice.store?.stadiumId })}`);

  // Without a store the load face is given the state of the store choice with null data, so it
  // shows that loading or failure, or else the text about having no store. Points can be null in
  // figures that did load; then only a retry line is added and the rest of the page stays usable.
  return (
    <Screen
      scroll
      header={<AppHeader back title={TITLE} right={<HeaderLink title="积分商城" onPress={openMall} />} />}
    >
      <StoreChips choice={choice} />
      <LoadFace load={choice.store ? figures : { ...choice, data: null }} empty={NO_STORE}>
        {(store) => (
          <>
            <PointsCard store={store} signing={busy} onSign={onSign} />
            {store.points === null && <RetryLine error="积分加载失败" onRetry={figures.reload} />}
            {store.signEnabled && store.signInfo && <SignStrip days={store.signInfo.dateSigns} />}
            <PointsHistory history={store.history} onRetry={figures.reload} />
          </>
        )}
      </LoadFace>
    </Screen>
  );
}

export default withSignIn(TITLE, ScoreScreen);
