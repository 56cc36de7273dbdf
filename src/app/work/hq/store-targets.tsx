/*
 * Shows the monthly targets of the company and its stores and lets the owner workspace edit a
 * store's target. The chosen month drives one query, whose board feeds the company summary, the
 * store cards and the editor. Pressing edit stores only a store id, and the row is looked up in
 * the loaded board. Saving closes the editor and reloads the board, so new figures come from the
 * server and are not patched in locally.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Empty, LoadFace, spacing, textStyles } from '@/components/ui';
import { Hint, Section, SectionCard, useMonth, WorkScreen } from '@/components/work/kit';
import { Metric, metricsOf } from '@/components/work/targets/Metric';
import { MonthChips } from '@/components/work/targets/MonthChips';
import { StoreCard } from '@/components/work/targets/StoreCard';
import { StoreTargetEditor } from '@/components/work/targets/StoreTargetEditor';
import { useOpened } from '@/lib/dialog/useOpened';
import { formatNumber } from '@/lib/format/number';
import * as workbenchApi from '@/lib/work/facades/workbenchApi';
import { symbolFirst } from '@/lib/work/kit/money';
import type { StoreTargetBoard } from '@/lib/work/targets/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

export default function StoreTargetsScreen() {
  // Decides both whether the cards allow editing and whether the section explains that only
  // management may set targets.
  const canEdit = useWorkStore((s) => s.workspace === 'owner');
  const [month, setMonth] = useMonth();
  const [editingId, setEditing] = useOpened<number | null>(null);

  const load = useWorkQuery(workbenchApi.storeTargets, [month], { cached: true });

  // Looked up on each render, so the editor receives the row from the latest board. It is
  // undefined when nothing is being edited, when no data is loaded, or when the board lacks that
  // store; the editor is then not drawn.
  const editing = load.data?.stores.find(({ stadiumId }) => stadiumId === editingId);

  function onSaved() {
    setEditing(null);
    void load.reload();
  }

  // A board without a company part leaves the area below the month chips blank. The month is part
  // of each card's key, so changing it mounts new cards and no local state carries over from
  // another month.
  return (
    <WorkScreen title="门店目标" onRefresh={load.refresh} refreshing={load.refreshing}>
      <View style={styles.months}>
        <MonthChips value={month} onChange={setMonth} />
        <Text style={textStyles.detailMuted}>{month}</Text>
      </View>
      <LoadFace load={load}>
        {(board) =>
          board.company && (
            <>
              <Company board={board} company={board.company} />
              <Section title="各门店" hint={canEdit ? undefined : '仅企业管理层可设置目标'}>
                {board.stores.length === 0 && <Empty icon="storefront-outline" title="暂无门店" />}
                {board.stores.map((row) => (
                  <StoreCard
                    key={`${month} ${row.stadiumId}`}
                    row={row}
                    time={board.timeProgress}
                    canEdit={canEdit}
                    onEdit={() => setEditing(row.stadiumId)}
                  />
                ))}
                {board.notes.map((note) => (
                  <Hint key={note} lines={0}>{`· ${note}`}</Hint>
                ))}
              </Section>
            </>
          )
        }
      </LoadFace>
      {editing && (
        <StoreTargetEditor row={editing} month={month} onClose={() => setEditing(null)} onSaved={onSaved} />
      )}
    </WorkScreen>
  );
}

/**
 * The caller has already checked that company is present, which is why it comes as a separate,
 * non-null prop next to the board. The time figures are read from the board and the amounts from
 * company.
 */
function Company({
  board,
  company,
}: {
  board: StoreTargetBoard;
  company: NonNullable<StoreTargetBoard['company']>;
}) {
  // The percentage is supplied by the board, not calculated here. With timeProgress 40,
  // elapsedDays 12 and totalDays 30 the hint reads 时间进度 40%（12/30 天）.
  const { timeProgress, elapsedDays, totalDays } = board;
  // Takes the time progress as well, so all four metrics are set against the same point in the
  // month. Hints written after the spread replace any hint that a metric brings along.
  const { revenue, consume, profit, sales } = metricsOf(company, timeProgress);
  return (
    <SectionCard
      title="公司目标"
      hint={`时间进度 ${timeProgress}%（${elapsedDays}/${formatNumber(totalDays)} 天）· 已下达 ${company.storesWithTarget}/${formatNumber(company.storeCount)} 家门店`}
      style={styles.company}
    >
      <Metric label="营收" {...revenue} />
      <Metric label="确消" {...consume} />
      <Metric label="门店利润合计" {...profit} hint={`可控成本 ${symbolFirst(company.cost.total)}`} />
      <Metric label="销售目标汇总" {...sales} hint={`${formatNumber(company.salesPeople)} 位销售`} />
      <Hint>竖线为时间进度，进度落后显示橙色。</Hint>
    </SectionCard>
  );
}

const styles = StyleSheet.create({
  months: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  company: { gap: spacing.lg },
});
