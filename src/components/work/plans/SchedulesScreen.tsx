/*
 * Lists teaching plans page by page under a set of filters, and leads on to a plan, to related
 * pages and to the forms for a new one. The same screen also serves as a picker: a press then
 * leads to booking a trial, and the menus and share buttons are gone. Store and range are held in
 * state and turned into one query, which fetches the pages and also gives the list its filter key.
 * The header menus are told the store and day in view, so that a new plan can start from them.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Sheet, spacing } from '@/components/ui';
import { InviteShareSheet } from '@/components/work/home/InviteShareSheet';
import {
  HeaderAction,
  useNow,
  useRangeFilter,
  useStadiumNames,
  useToday,
  WorkList,
  WorkScreen,
  ymd,
} from '@/components/work/kit';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { choosesStore, storeParam } from '@/lib/work/core/portalPaths';
import * as coachApi from '@/lib/work/facades/coachApi';
import { lessonInviteContent, type InviteContent } from '@/lib/work/home/invite';
import { askPage } from '@/lib/work/kit/paging';
import { dayAhead } from '@/lib/work/kit/ranges';
import {
  LESSON_RECORDS,
  newPlanHref,
  PLAN_CALENDAR,
  planHref,
  trialBookHref,
  WAITLIST,
} from '@/lib/work/plans/links';
import { emptyListTexts, firstView, planListQuery } from '@/lib/work/plans/listView';
import { mayCreatePlans, runsStore } from '@/lib/work/plans/rights';
import { canInviteTo } from '@/lib/work/plans/rules';
import { useListStore } from '@/lib/workSession/useWorkScope';
import { useWorkStore } from '@/lib/workSession/workStore';

import { MenuRow, type MenuRowProps } from './MenuRow';
import { PlanListFilters } from './PlanListFilters';
import { ScheduleRow } from './ScheduleRow';

/**
 * Goes into the request and into the list alike; the two have to agree, or the list would count
 * pages differently from the server.
 */
const PAGE_SIZE = 10;

/**
 * A menu row that names its target instead of what a press does. `Menus` adds the press, because
 * it has to close its sheet first.
 */
type Entry = Omit<MenuRowProps, 'onPress'> & { href: string };

/**
 * What the list is narrowed to, handed to the links for a new plan. Either part may be missing.
 */
interface InView {
  stadiumId?: number;
  date?: string;
}

/**
 * Built from the view, unlike the fixed `MORE_ENTRIES`, because both links carry the store and day
 * along.
 */
const newEntries = (inView: InView): Entry[] => [
  {
    icon: 'flash-outline',
    title: '新建排课',
    desc: '沿用课程设置，快速安排一节课',
    href: newPlanHref(inView),
  },
  {
    icon: 'create-outline',
    title: '新建教学计划',
    desc: '完整设置课程、时间、教练、人数和价格',
    href: newPlanHref({ mode: 'plan', ...inView }),
  },
];

const MORE_ENTRIES: Entry[] = [
  { icon: 'grid-outline', title: '教学日历', href: PLAN_CALENDAR },
  { icon: 'reader-outline', title: '上课记录', href: LESSON_RECORDS },
  { icon: 'hourglass-outline', title: '候补列表', href: WAITLIST },
  { icon: 'clipboard-outline', title: '班级任务', href: '/work/store/class-tasks' },
];

/** The teaching plans of some days; with `pick`, those of one day on which a trial can be booked. */
export function SchedulesScreen() {
  const params = useScreenParams();
  // Route params are text, so only exactly '1' turns the picker on.
  const picking = params.pick === '1';
  const portal = useWorkStore((s) => s.portal);
  const access = useWorkStore((s) => s.access);
  const storeNames = useStadiumNames();

  // Null means that no single store is chosen, which `namesStores` below relies on.
  const [storeId, setStoreId] = useListStore(storeParam(portal, routeId(params.stadiumId)));
  const [held, setView] = useRangeFilter((now) => firstView(portal, params, now));
  const now = useNow();
  const today = useToday();
  // The screen can stay open past midnight. A held day that now lies before today is raised to
  // today for the query and the filters, while the state keeps its old value. Days are compared as
  // text, which holds only as long as `ymd` writes the year first and pads month and day.
  const view = { ...held, pickDay: held.pickDay < ymd(today) ? ymd(today) : held.pickDay };
  // Holds the content of the share sheet; null while nothing is being shared. A row's share button
  // fills it and closing the sheet empties it.
  const [invite, setInvite] = useState<InviteContent | null>(null);
  // Every filter has to end up in here. The list's key is the JSON text of this object, so a
  // render with equal values leaves the key alone, and a filter left out would change nothing in
  // the list.
  const query = planListQuery(view, portal, storeId, picking);
  // Rows name their store only where the portal lets one be chosen and none is. With a single
  // store chosen, each row would repeat the same name.
  const namesStores = choosesStore(portal) && storeId === null;

  // When picking, the params of this screen travel on to the booking, so that what they carry is
  // not lost on the way.
  function open(id: number) {
    router.push(picking ? trialBookHref(portal, id, params) : planHref(portal, id));
  }

  return (
    <WorkScreen
      raw
      title={picking ? '选择教学计划' : '教学计划'}
      right={
        !picking &&
        runsStore(portal) && (
          <Menus
            mayCreate={mayCreatePlans(access, portal)}
            inView={{ stadiumId: storeParam(portal, storeId), date: dayAhead(view.range, today) }}
          />
        )
      }
    >
      <WorkList
        fetcher={(page) => askPage(coachApi.schedules, { ...query, page, pageSize: PAGE_SIZE })}
        filters={[JSON.stringify(query)]}
        pageSize={PAGE_SIZE}
        keyExtractor={({ id }) => String(id)}
        renderItem={(plan) => (
          <ScheduleRow
            item={plan}
            today={today}
            stadiumName={namesStores ? storeNames.get(plan.stadiumId) : undefined}
            onPress={() => open(plan.id)}
            onShare={
              !picking && canInviteTo(plan, now)
                ? () => setInvite(lessonInviteContent(plan, storeNames.get(plan.stadiumId)))
                : undefined
            }
          />
        )}
        emptyIcon="calendar-outline"
        {...emptyListTexts(view, access, portal, picking)}
        header={
          <PlanListFilters
            view={view}
            onChange={setView}
            storeId={storeId}
            onStoreChange={setStoreId}
            picking={picking}
          />
        }
      />
      <InviteShareSheet content={invite} onClose={() => setInvite(null)} />
    </WorkScreen>
  );
}

/**
 * Both sheets share one state, the title of the open one, so they can never be open together. The
 * words given to `setOpen` must match a title given to `sheet` exactly, or nothing opens.
 */
function Menus({ mayCreate, inView }: { mayCreate: boolean; inView: InView }) {
  const [open, setOpen] = useState<string | null>(null);

  // Closes before it navigates: the pushed page lies over this one, which keeps its state, and the
  // sheet would still be open on the way back.
  function go(href: string) {
    setOpen(null);
    router.push(href);
  }

  // `href` is split off to serve as key and target, so two entries of one sheet must not share a
  // link.
  const sheet = (title: string, entries: Entry[]) => (
    <Sheet visible={open === title} title={title} onClose={() => setOpen(null)}>
      {entries.map(({ href, ...entry }) => (
        <MenuRow key={href} {...entry} onPress={() => go(href)} />
      ))}
    </Sheet>
  );

  return (
    <View style={styles.actions}>
      <HeaderAction
        icon="ellipsis-horizontal"
        accessibilityLabel="更多入口"
        onPress={() => setOpen('更多')}
      />
      {mayCreate && (
        <HeaderAction
          icon="add"
          label="新建"
          accessibilityLabel="新建排课或教学计划"
          onPress={() => setOpen('新建')}
        />
      )}
      {sheet('更多', MORE_ENTRIES)}
      {sheet('新建', newEntries(inView))}
    </View>
  );
}

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
});
