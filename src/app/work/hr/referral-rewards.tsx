/*
 * Lists the referral rewards with their amount, status and history, under a card of team figures,
 * and opens a sheet for the steps the user may take. Rewards and figures are separate queries that
 * are refreshed together. The sheet does not show the tapped record itself but its current match
 * in the list, so refreshed data decides whether it stays open.
 */
import { Text } from 'react-native';

import { Button, textStyles } from '@/components/ui';
import { EventHistory } from '@/components/work/approvals/EventHistory';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { RewardSheet } from '@/components/work/hr/referrals/RewardSheet';
import { TeamStatsCard } from '@/components/work/hr/referrals/TeamStatsCard';
import { sheetStyles } from '@/components/work/hr/sheetStyles';
import { HrBadge, HrPanel, QueryState, WorkScreen } from '@/components/work/kit';
import { useOpened } from '@/lib/dialog/useOpened';
import { useLatest } from '@/lib/load/useLatest';
import { codeText } from '@/lib/work/hr/labels';
import { referralApi, rewardApi } from '@/lib/work/hr/referrals/referralApi';
import { REWARD_STATUS, rewardActions } from '@/lib/work/hr/referrals/rewards';
import { rewardHeading } from '@/lib/work/hr/referrals/texts';
import type { ReferralReward } from '@/lib/work/hr/referrals/types';
import { formatCents } from '@/lib/work/kit/money';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

const TITLE = '内推奖励';

export default function ReferralRewardsScreen() {
  return (
    <RightsScope>
      <Rewards />
    </RightsScope>
  );
}

function Rewards() {
  // Used twice with rewardActions: a reward without actions gets no button, and the sheet gets the
  // actions of the current record.
  const access = useWorkStore((s) => s.access);
  // The reward as it was when tapped. Its status is kept for comparison with the list after a
  // refresh.
  const [opened, setOpened] = useOpened<ReferralReward | null>(null);
  const rewards = useWorkQuery(rewardApi.list, [], { cached: true });
  const stats = useWorkQuery(referralApi.teamStats, [], { cached: true });

  // Starts both queries but returns the promise of the rewards alone, since that is the list the
  // sheet's closing is judged by. Waiting for it does not mean that the figures have arrived.
  function refresh() {
    void stats.refresh();
    return rewards.refresh();
  }

  // Closes once the reward was decided, here or elsewhere, so that the next step does not start with the text for this
  // one.
  const chosen = rewards.data?.find(({ id, status }) => id === opened?.id && status === opened.status);
  // Asked after the refresh that follows a save. If reward 7 was opened in one status and comes
  // back in another, find matches nothing, chosen is undefined and the answer is true. A plain
  // closure would still hold the chosen of the render before the refresh.
  const isOpenedGone = useLatest(() => opened !== null && !chosen);

  // The names of the rewards come from the figures, so both are shown together.
  const shown = stats.loading ? { ...rewards, data: null, loading: true } : rewards;
  // An amount of null means not yet set and shows a text; 0 is an amount and is formatted as
  // money.
  return (
    <WorkScreen title={TITLE} onRefresh={refresh} refreshing={rewards.refreshing}>
      {stats.data && <TeamStatsCard stats={stats.data} />}
      <QueryState query={shown} empty={shown.data?.length === 0} />
      {shown.data?.map((reward) => (
        <HrPanel
          key={reward.id}
          {...rewardHeading(reward, stats.data)}
          action={<HrBadge>{codeText(REWARD_STATUS, reward.status)}</HrBadge>}
        >
          <Text style={textStyles.figure}>
            {reward.amount === null ? '金额待核定' : formatCents(reward.amount)}
          </Text>
          <EventHistory title="核定记录" events={reward.events} line={({ at, note }) => `${at} · ${note}`} />
          {rewardActions(access, reward).length > 0 && (
            <Button
              title="办理奖励"
              variant="outline"
              size="sm"
              style={sheetStyles.start}
              onPress={() => setOpened(reward)}
            />
          )}
        </HrPanel>
      ))}
      {chosen && (
        <RewardSheet
          reward={chosen}
          actions={rewardActions(access, chosen)}
          onClose={() => setOpened(null)}
          onSaved={() => refresh().then(isOpenedGone)}
        />
      )}
    </WorkScreen>
  );
}
