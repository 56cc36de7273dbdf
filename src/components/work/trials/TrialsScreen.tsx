import { router } from 'expo-router';
import { useState } from 'react';

import { HeaderAction, useToday, WorkList, WorkScreen } from '@/components/work/kit';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import * as trialsApi from '@/lib/work/facades/trialsApi';
import { askPage } from '@/lib/work/kit/paging';
import { useTrialCurrent } from '@/lib/work/trials/current';
import { pickPlanHref, trialHref } from '@/lib/work/trials/links';
import {
  emptyTrialTexts,
  firstTrialView,
  trialListQuery,
  type TrialListMode,
  type TrialListView,
} from '@/lib/work/trials/listView';
import { mayBookTrials } from '@/lib/work/trials/rules';
import type { TrialRecord } from '@/lib/work/trials/types';
import { useWorkStore } from '@/lib/workSession/workStore';

import { TrialCard } from './TrialCard';
import { TrialFilters } from './TrialFilters';

const PAGE_SIZE = 10;

export function TrialsScreen({ mode }: { mode: TrialListMode }) {
  const params = useScreenParams();
  const scheduleId = routeId(params.scheduleId) ?? undefined;
  const portal = useWorkStore((state) => state.portal);
  const mayBook = useWorkStore((state) => mayBookTrials(state.access));
  const hold = useTrialCurrent((state) => state.open);

  const [chosen, setChosen] = useState<Partial<TrialListView>>({});
  const today = useToday();
  const view = { ...firstTrialView(params, today), ...chosen };
  const query = { ...trialListQuery(view, mode, portal), scheduleId };

  function open(trial: TrialRecord) {
    hold(trial);
    router.push(trialHref(trial.id));
  }

  return (
    <WorkScreen
      raw
      title={scheduleId ? '本节体验' : '体验记录'}
      right={
        !scheduleId &&
        mayBook && (
          <HeaderAction icon="add" label="预约体验" onPress={() => router.push(pickPlanHref(portal))} />
        )
      }
    >
      <WorkList
        fetcher={(page) => askPage(trialsApi.trials, { ...query, page, pageSize: PAGE_SIZE })}
        filters={[JSON.stringify(query)]}
        pageSize={PAGE_SIZE}
        keyExtractor={({ id }) => String(id)}
        renderItem={(trial) => (
          <TrialCard item={trial} today={today} mode={mode} onPress={() => open(trial)} />
        )}
        emptyIcon="flask-outline"
        {...emptyTrialTexts(view)}
        header={
          <TrialFilters
            mode={mode}
            view={view}
            onChange={(changes) => setChosen({ ...chosen, ...changes })}
          />
        }
      />
    </WorkScreen>
  );
}
