/*
 * Builds the personal tab of a workspace: the profile, the optional figures, and links to
 * notifications, contracts, settings and the way back. It loads the staff profile and the
 * contracts itself, while the unread count is handed in. One reload key drives both loads, so a
 * parent refreshes them together by changing it.
 */
import { router } from 'expo-router';
import type { ReactNode } from 'react';

import { SettingGroup, SettingRow, type IconName } from '@/components/ui';
import { Hint } from '@/components/work/kit';
import { goBack } from '@/lib/navigation/goBack';
import { WORK_ME_TIP } from '@/lib/work/home/labels';
import { useStaffMe } from '@/lib/work/home/useStaffMe';
import { pendingContractCount } from '@/lib/work/hr/myContracts';
import { myContractsApi, myContractsChanged } from '@/lib/work/hr/myContractsApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { CountBadge } from './CountBadge';
import { WorkMeCard, WorkMeStrip } from './WorkMeCard';

interface WorkMeTabProps {
  unread: number;
  reloadKey?: number;
  /** The workspace's figures, for which the profile shrinks to a strip. */
  stats?: ReactNode;
}

export function WorkMeTab({ unread, reloadKey = 0, stats }: WorkMeTabProps) {
  const { data, loading, error } = useStaffMe(reloadKey);
  // The contracts are also tied to myContractsChanged, so a change to them can refresh the count
  // without a new reloadKey from the parent.
  const contracts = useWorkQuery(myContractsApi.list, [], {
    reloadOn: myContractsChanged,
    reloadKey,
    cached: true,
  });
  const unsigned = pendingContractCount(contracts.data);
  // Both components take the same props, so the choice stays out of the JSX. Any truthy stats
  // picks the strip, even an element that draws nothing; the same test drops the tip at the
  // bottom.
  const Profile = stats ? WorkMeStrip : WorkMeCard;

  return (
    <>
      <Profile profile={data} loading={loading} error={error} />
      {stats}
      <SettingGroup>
        <WorkMeLink
          icon="notifications-outline"
          label="消息列表"
          badge={unread}
          onPress={() => router.push('/work/notifications')}
        />
        <WorkMeLink
          icon="document-text-outline"
          label="我的合同"
          hint={unsigned > 0 ? '有待签署的合同' : ''}
          badge={unsigned}
          onPress={() => router.push('/work/my-contracts')}
        />
        <WorkMeLink
          icon="settings-outline"
          label="账号与设置"
          hint="协议、关于、退出登录"
          onPress={() => router.push('/settings')}
        />
        <WorkMeLink icon="home-outline" label="返回 Ralvo首页" onPress={goBack} />
      </SettingGroup>
      {!stats && <Hint lines={0}>{WORK_ME_TIP}</Hint>}
    </>
  );
}

interface WorkMeLinkProps {
  icon: IconName;
  label: string;
  hint?: string;
  badge?: number;
  onPress: () => void;
}

/**
 * The hint becomes the row's value and the badge its right side; whatever is left in row goes to
 * SettingRow unchanged. A link without a badge still passes an undefined count to CountBadge.
 */
function WorkMeLink({ hint, badge, ...row }: WorkMeLinkProps) {
  return <SettingRow {...row} value={hint} right={<CountBadge count={badge} />} />;
}
