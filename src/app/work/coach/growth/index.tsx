/*
 * Lists teaching feedback in tabs, either lessons still waiting for feedback or existing records,
 * and opens the editor for the chosen one. The route parameters pick the mode, which decides the
 * title, the tabs on offer and the one shown first. Pending items either lead to their draft or
 * create a record that is then opened the same way as a tapped one. Both lists are given
 * `growthChanged` to reload on, which creation announces when its request settles.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { SplitSelectable } from '@/components/shell/SplitSelectable';
import { withSplitView } from '@/components/shell/withSplitView';
import { Card, Chip, ChipRow, colors, spacing, textStyles } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import {
  humanDate,
  Pill,
  SearchField,
  type StatusPill,
  useToday,
  WorkList,
  WorkScreen,
  ymd,
} from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { serverDate } from '@/lib/http/serverClock';
import { useAction } from '@/lib/load/useAction';
import { usePaneNav, useScreenParams, useSplitHost } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { growthChanged } from '@/lib/work/coaching/api';
import { GROWTH_TABS, growthListMode, growthPill, readingText, studentOf } from '@/lib/work/coaching/growth';
import type { GrowthPendingItem } from '@/lib/work/coaching/types';
import { mayReplaceEditor } from '@/lib/work/coaching/useGrowthEditor';
import * as coachApi from '@/lib/work/facades/coachApi';
import { askPage } from '@/lib/work/kit/paging';
import { minToHm } from '@/lib/work/plans/labels';
import { feedbackHref, feedbackListHref } from '@/lib/work/plans/links';

/**
 * Route pattern handed to `SplitSelectable` together with a record id, so it has to match the path
 * of the editor screen.
 */
const EDITOR = '/work/coach/growth/[id]';

export default withSplitView(GrowthListScreen);

function GrowthListScreen() {
  const params = useScreenParams();
  // `routeId` may give null, while the props and the request below use undefined for "no
  // schedule", hence the conversion.
  const scheduleId = routeId(params.scheduleId) ?? undefined;
  const reviewing = params.review === '1';
  // The key joins both parameters, for example `12:true`. A change in either remounts the lists,
  // which resets the tab and search text; without it the starting tab of the old mode would stay
  // selected.
  return (
    <RightsScope title="教学反馈">
      <Lists key={`${scheduleId}:${reviewing}`} scheduleId={scheduleId} reviewing={reviewing} />
    </RightsScope>
  );
}

function Lists({ scheduleId, reviewing }: { scheduleId?: number; reviewing: boolean }) {
  const { title, tabs, opensOn } = growthListMode(!!scheduleId, reviewing);
  // `opensOn` counts on the first render alone, as with any `useState` initial value. Later tab
  // changes come from the chips.
  const [tab, setTab] = useState(opensOn);
  const today = useToday();
  // `typed` follows the input box, while `keyword` is the trimmed text that goes into the request.
  // Keeping them apart means typing does not change the list until the search is submitted. Both
  // survive a visit to the pending tab, where the search box is hidden, so the keyword applies
  // again on return.
  const [typed, setTyped] = useState('');
  const [keyword, setKeyword] = useState('');
  const { push } = usePaneNav();
  const beside = useSplitHost()?.current;
  const { run } = useAction();

  // Carries the review flag into the editor's address, since the editor reads its mode from there.
  // The split view and `open` share this function, so both lead to the same mode.
  const hrefOf = ({ id }: { id: number }) => feedbackHref(id) + (reviewing ? '?review=1' : '');

  // Does nothing if the record is already showing beside the list; the ids are compared as strings
  // because route parameters are text. If another screen is beside it, `mayReplaceEditor` must
  // agree before that screen is replaced. With nothing beside, the push happens without asking.
  async function open(record: { id: number }) {
    if (beside?.params.id === String(record.id)) return;
    if (!beside || (await mayReplaceEditor())) push(hrefOf(record));
  }

  // An item that already has a draft goes to the feedback list for its schedule, so no second
  // record is created. Otherwise the enrollment id is sent as `scheduleOrderId`, and the created
  // record is passed straight to `open`. The change is announced in `finally`, so the lists are
  // told after a failed request too, which covers a pending item that has become out of date.
  function write({ hasDraft, scheduleId: planId, enrollmentId }: GrowthPendingItem) {
    if (hasDraft) return router.push(feedbackListHref(planId));
    void run({
      request: () => coachApi.createGrowth({ scheduleOrderId: enrollmentId }).finally(growthChanged.announce),
      onDone: open,
      onError: '无法创建教学反馈',
    });
  }

  // Each tab definition supplies its own request fields and its own text for an empty list. The
  // fields are spread into the records request below.
  const { query, empty } = GROWTH_TABS[tab];
  // Props shared by both lists. `as const` keeps the icon name a literal type rather than a plain
  // string.
  const list = {
    reloadOn: growthChanged,
    emptyTitle: empty,
    emptyIcon: 'leaf-outline',
  } as const;

  // The two lists sit in the same place in the tree, so their different keys make React mount a
  // fresh one when switching between pending and records. The pending list asks for the current
  // server date, not the phone's date. The records list names the tab and keyword as filters
  // because those are the fetcher inputs, besides the page, that can change while it is mounted;
  // the schedule id is fixed by the key above.
  return (
    <WorkScreen raw title={title}>
      <View style={styles.head}>
        <ChipRow inset={spacing.md}>
          {tabs.map((key) => (
            <Chip
              key={key}
              size="sm"
              label={GROWTH_TABS[key].label}
              selected={key === tab}
              onPress={() => setTab(key)}
            />
          ))}
        </ChipRow>
        {tab !== 'pending' && (
          <SearchField
            placeholder="手机号 / 昵称 / 姓名"
            value={typed}
            onChangeText={setTyped}
            onSearch={() => setKeyword(typed.trim())}
            style={styles.search}
          />
        )}
      </View>
      {tab === 'pending' ? (
        <WorkList
          key="pending"
          {...list}
          fetcher={(page) => askPage(coachApi.growthPending, { date: ymd(serverDate()), page, pageSize: 50 })}
          keyExtractor={({ enrollmentId }) => String(enrollmentId)}
          renderItem={(item) => (
            <Row
              name={item.traineeName || item.memberName || item.memberPhone}
              lines={[joined([item.scheduleName, `${minToHm(item.startMin)}-${minToHm(item.endMin)}`])]}
              pill={
                item.hasDraft
                  ? { text: '已有草稿', tint: colors.amber }
                  : { text: '写反馈', tint: colors.primary }
              }
              onPress={() => write(item)}
            />
          )}
        />
      ) : (
        <WorkList
          key="records"
          {...list}
          fetcher={(page) =>
            askPage(coachApi.growthRecords, {
              pageSize: 20,
              page,
              ...query,
              keyword,
              scheduleId,
              view: 'summary',
            })
          }
          filters={[tab, keyword]}
          keyExtractor={({ id }) => String(id)}
          splitOpen={hrefOf}
          renderItem={(record) => (
            <SplitSelectable pathname={EDITOR} id={record.id}>
              <Row
                name={studentOf(record)}
                lines={[
                  joined([humanDate(record.scheduleDate, today), record.scheduleName, record.templateName]),
                  readingText(record),
                ]}
                pill={growthPill(record)}
                onPress={() => open(record)}
              />
            </SplitSelectable>
          )}
        />
      )}
    </WorkScreen>
  );
}

function Row({
  name,
  lines,
  pill,
  onPress,
}: {
  name: string;
  /**
   * Blank entries are dropped before rendering, so callers can pass an optional line without
   * checking it. The text itself is the React key, so the lines of one row need to differ from
   * each other.
   */
  lines: string[];
  pill: StatusPill;
  onPress: () => void;
}) {
  return (
    <Card padded role="button" onPress={onPress} style={styles.row}>
      <View style={styles.top}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        <Pill {...pill} />
      </View>
      {lines.filter(Boolean).map((line) => (
        <Text key={line} numberOfLines={1} style={textStyles.captionMuted}>
          {line}
        </Text>
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { gap: spacing.sm, paddingTop: spacing.md },
  search: { marginHorizontal: spacing.md },
  row: { gap: spacing.xs },
  top: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  name: { ...textStyles.title, flex: 1 },
});
