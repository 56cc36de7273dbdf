/*
 * Shows daily work reports or monthly targets as one paged list, with filters above it and an
 * editor opened over it. The view from useOperationsRecords holds tab, date range, channels and
 * page; each control passes a partial change to changeView, and the records come back as reports
 * or targets and become cards. Tapping a card or the header action stores a record in `opened`,
 * and the property name it is stored under decides which of the two editors is mounted. Both
 * editors share the same options, edit right and list reload, so neither can appear before the
 * options have loaded.
 */
import { StyleSheet, View } from 'react-native';

import { Button, Empty, Segmented, spacing } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { HeaderAction, Hint, WorkScreen } from '@/components/work/kit';
import { ChannelStrip } from '@/components/work/operations/ChannelStrip';
import { OperationsEditor } from '@/components/work/operations/OperationsEditor';
import { OperationsReportEditor } from '@/components/work/operations/OperationsReportEditor';
import { QuietLine } from '@/components/work/operations/QuietLine';
import { ReadFailure } from '@/components/work/operations/ReadFailure';
import { ReportCard, TargetCard } from '@/components/work/operations/RecordCards';
import { RecordsRange } from '@/components/work/operations/RecordsRange';
import { useOpened } from '@/lib/dialog/useOpened';
import { formatNumber } from '@/lib/format/number';
import { useSessionScope } from '@/lib/work/core/useHqScope';
import { canOperations } from '@/lib/work/operations/fields';
import { spanText } from '@/lib/work/operations/ranges';
import type { OperationsReport, OperationsTarget } from '@/lib/work/operations/types';
import { useOperationsRecords, type RecordsView } from '@/lib/work/operations/useOperationsRecords';
import { useWorkStore } from '@/lib/workSession/workStore';

/**
 * The values double as keys of WORDS, so a further tab needs its wording there as well as its own
 * branch wherever the code tests for 'daily'.
 */
const TABS = [
  { value: 'daily', label: '每日填报' },
  { value: 'target', label: '月度目标' },
] as const;

// prettier-ignore
const WORDS = {
  daily: { add: '登记', addInFull: '登记每日工作', none: '当前范围暂无工作记录', unit: '份', tip: '点开查看或修改' },
  target: { add: '设目标', addInFull: '设置月度目标', none: '当前范围暂无月度目标', unit: '条', tip: '完成进度由系统统计' },
};

/** The record in the editor; null for a new one. */
type Opened = { report: OperationsReport | null } | { target: OperationsTarget | null };

/**
 * The key joins the ids and regions of the session scope, so a change of either remounts the
 * records and the old open editor does not carry over into the new scope.
 */
export default function OperationsScreen() {
  const { ids, regions } = useSessionScope();
  return (
    <RightsScope>
      <OperationsRecords key={`${ids}|${regions}`} />
    </RightsScope>
  );
}

function OperationsRecords() {
  const access = useWorkStore((s) => s.access);
  const { accessLoad, view, changeView, options, list, reports, targets, hasNextPage } =
    useOperationsRecords();
  // Null means no editor is open, while { report: null } means one is open for a new record. That
  // is why the render tests `'report' in opened` and not the value behind it.
  const [opened, setOpened] = useOpened<Opened | null>(null);

  const { tab, page } = view;
  const words = WORDS[tab];
  const isDaily = tab === 'daily';
  const mayReport = canOperations(access, 'edit');
  // Daily reports need only the edit right, while targets also need canSetTargets from the
  // options. With the edit right on the target tab and options still loading, this is true &&
  // (false || false), so the add button stays away until the options arrive.
  const mayAdd = mayReport && (isDaily || !!options.data?.canSetTargets);
  // This and hasStores are also false while the options load, so the warning about missing stores
  // or channels checks options.data first. Adding needs a channel on both tabs, but a store only
  // for targets.
  const hasChannels = !!options.data?.channels.length;
  const hasStores = !!options.data?.campuses.length;

  // Stays undefined until the options are there, which keeps both editors unmounted. canEdit
  // repeats the right that shows the add button, so without it a card still opens, with canEdit
  // false.
  const editor = options.data && {
    options: options.data,
    canEdit: mayAdd,
    onClose: () => setOpened(null),
    reload: list.reload,
  };

  const accessFailure = <ReadFailure query={accessLoad} retry="重试权限加载" />;

  // The paging buttons appear once there is somewhere to go: on page 1 with a next page, the first
  // is disabled and the second works. An open record is looked up again in the current list by key
  // or id; a new one, or one no longer on this page, falls back to what was stored when it was
  // opened.
  return (
    <WorkScreen
      title="工作内容"
      subtitle={subtitleOf(view)}
      refreshing={options.refreshing || list.refreshing}
      onRefresh={() => Promise.all([options.refresh(), list.refresh()])}
      right={
        mayAdd && (
          <HeaderAction
            icon="add"
            label={words.add}
            accessibilityLabel={words.addInFull}
            disabled={!hasChannels || (!isDaily && !hasStores)}
            onPress={() => setOpened(isDaily ? { report: null } : { target: null })}
          />
        )
      }
    >
      {accessFailure}
      <Segmented options={TABS} value={tab} onChange={(next) => changeView({ tab: next })} />
      <RecordsRange view={view} onChange={changeView} />
      <ChannelStrip
        channels={options.data?.channels}
        value={view.channelIds}
        onChange={(channelIds) => changeView({ channelIds })}
      />
      <ReadFailure query={options} retry="重试渠道加载" />
      {options.data && !(hasChannels && hasStores) && (
        <Hint tone="warn">暂无可用门店或渠道，请联系管理员配置。</Hint>
      )}

      {(list.loading || accessLoad.loading) && <QuietLine text="正在加载…" />}
      <ReadFailure query={list} retry="重试" />
      {reports?.map((report) => (
        <ReportCard key={report.key} report={report} onPress={() => setOpened({ report })} />
      ))}
      {targets?.map((target) => (
        <TargetCard key={target.id} target={target} onPress={() => setOpened({ target })} />
      ))}
      {list.data?.total === 0 && (
        <Empty
          icon="document-text-outline"
          title={words.none}
          text={isDaily || mayAdd ? undefined : '月度目标由运营负责人设置'}
        />
      )}
      {list.data && (
        <View style={styles.footer}>
          <Hint style={styles.total}>
            {`共 ${formatNumber(list.data.total)} ${words.unit} · 第 ${page} 页 · ${words.tip}`}
          </Hint>
          {(page > 1 || hasNextPage) && (
            <>
              <Button
                title="上一页"
                variant="outline"
                size="sm"
                disabled={page === 1}
                onPress={() => changeView({ page: page - 1 })}
              />
              <Button
                title="下一页"
                variant="outline"
                size="sm"
                disabled={!hasNextPage}
                onPress={() => changeView({ page: page + 1 })}
              />
            </>
          )}
        </View>
      )}

      {/* As the list has them now: one that was changed meanwhile can be saved only over that change. */}
      {editor && opened && 'report' in opened && (
        <OperationsReportEditor
          {...editor}
          report={reports?.find(({ key }) => key === opened.report?.key) ?? opened.report}
        />
      )}
      {editor && opened && 'target' in opened && (
        <OperationsEditor
          {...editor}
          row={targets?.find(({ id }) => id === opened.target?.id) ?? opened.target}
        />
      )}
    </WorkScreen>
  );
}

/**
 * Targets are shown by month, so the dates are cut to their first seven characters: '2024-03-15'
 * becomes '2024-03'. This relies on the range holding dates written year first with two-digit
 * months.
 */
const subtitleOf = ({ tab, range: { from, to } }: RecordsView) =>
  tab === 'daily' ? `${from} 至 ${to}` : `${spanText(from.slice(0, 7), to.slice(0, 7))} 月度目标`;

const styles = StyleSheet.create({
  footer: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  total: { flex: 1 },
});
