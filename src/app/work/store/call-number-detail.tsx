/*
 * Shows one host number with its default user, remark, status and store. The route id is parsed
 * first, and an unusable one leads to the not-found screen without a lookup. The edit button needs
 * both a loaded row and the edit right, and passes on only the id, so the edit screen reads the
 * row for itself.
 */
import { router } from 'expo-router';
import { Text } from 'react-native';

import { textStyles } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import {
  FinanceHeadCard,
  FinanceSection,
  HeaderAction,
  KV,
  MissingRecord,
  QueryState,
  WorkScreen,
} from '@/components/work/kit';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { telStatusText } from '@/lib/work/calls/labels';
import { findCallNumber } from '@/lib/work/calls/lookups';
import { mayEditNumbers } from '@/lib/work/calls/rights';
import { numberStatus } from '@/lib/work/calls/rules';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

const TITLE = '号码详情';
const NO_NUMBER = { icon: 'keypad-outline', title: '号码不存在' } as const;

export default function CallNumberDetailScreen() {
  const id = routeId(useScreenParams().id);
  return (
    <RightsScope>{id ? <Detail id={id} /> : <MissingRecord title={TITLE} empty={NO_NUMBER} />}</RightsScope>
  );
}

/**
 * Split from the screen so that the hooks here receive a real id. Hooks cannot be called
 * conditionally, so the check for a missing id has to happen one level up.
 */
function Detail({ id }: { id: number }) {
  // Computed from the store's access and portal, so the button follows a change in either.
  const canEdit = useWorkStore((s) => mayEditNumbers(s.access, s.portal));
  const query = useWorkQuery(findCallNumber, [id], { cached: true });
  // Empty until the lookup succeeds. The header button and the cards wait for it, and QueryState
  // stands for the query in the meantime.
  const host = query.data;

  const edit = () => router.push(`/work/store/call-number-edit?id=${id}`);

  return (
    <WorkScreen
      title={TITLE}
      onRefresh={query.refresh}
      refreshing={query.refreshing}
      right={
        host &&
        canEdit && (
          <HeaderAction label="修改" icon="create-outline" accessibilityLabel="修改号码" onPress={edit} />
        )
      }
    >
      <QueryState query={query} />
      {host && (
        <>
          <FinanceHeadCard text={host.number}>
            <Text style={textStyles.captionMuted}>默认用户：{host.userName}</Text>
          </FinanceHeadCard>
          <FinanceSection>
            <KV k="备注" v={host.telRemark} />
            <KV k="状态" v={telStatusText(numberStatus(host))} />
            <KV k="门店" v={host.stadiumName} />
          </FinanceSection>
        </>
      )}
    </WorkScreen>
  );
}
